/*
 * Finds the price standard that a line has to keep to and copies its details into the line. The
 * conditions are compiled once, when the step is built; each run then tests them in their given
 * order and writes the fields prepared for the first that holds.
 */
import type { UnknownRecord } from '@contract/base';
import type { PriceStandard } from '@contract/documentTypes';
import { holds } from '../formula/functions';
import type { Formulas } from '../model/Formulas';
import type { UsableLineType } from '../model/misc';
import type { Step } from '../model/steps';

const TRAVEL_KINDS = ['flight', 'train', 'ship'];

/**
 * The same names come back with or without a standard, so assigning them leaves nothing behind
 * from one that applied earlier.
 */
function fieldsOf(standard: PriceStandard | undefined, kind = ''): UnknownRecord {
  const { standard_id = null, price = null, currency_code = null, seat, description = [] } = standard ?? {};
  return {
    standard_id,
    standard_price: price,
    standard_currency: currency_code,
    standard_obj: standard ? { standard: price, currency_code, description, detail: seat ? [{ seat }] : [] } : null,
    ...(TRAVEL_KINDS.includes(kind) && { [`standard_${kind}_class`]: seat ?? null }),
  };
}

/** Writes the first of a line type's price standards that applies to a line into it. */
export function standardSteps(type: UsableLineType | undefined, formulas: Formulas): Step[] {
  if (!type?.standards?.length) return [];
  const none = fieldsOf(undefined, type.internal_type);
  // A standard without a condition applies to every line, so those listed after it are never
  // reached.
  const standards = type.standards.map((standard) => ({
    ...formulas.ofLine(standard.when ?? 'TRUE'),
    fields: fieldsOf(standard, type.internal_type),
  }));
  return [
    {
      reads: standards.flatMap(({ reads }) => reads),
      writes: Object.keys(none),
      run(scope) {
        Object.assign(scope.record, standards.find(({ evaluate }) => holds(evaluate(scope)))?.fields ?? none);
      },
    },
  ];
}
