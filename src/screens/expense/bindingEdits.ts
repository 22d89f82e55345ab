/** Binding lines to an expense record. One line takes the record's amounts; of several, each would claim all of it. */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { asNumber } from '@/common/json';
import { groupBy } from '@/common/lists';
import type { LinePlace } from '@/services/document/lineBindings';

function ownAmounts({ tax_amount, original_amount, receipt_amount }: ClaimLine) {
  const [spent, claimed] = [asNumber(original_amount), asNumber(receipt_amount)];
  return {
    tax_amount: asNumber(tax_amount) ?? 0,
    original_amount: spent ?? claimed ?? 0,
    receipt_amount: claimed ?? spent ?? 0,
  };
}

/** Lines that share the record keep their own amounts. Without an expense the lines let go of theirs. */
export function getBindingEdits(
  claim: ClaimHeader,
  places: readonly LinePlace[],
  expense_id: number | null,
): ClaimModification[] {
  return [...groupBy(places, ({ path }) => path)].flatMap(([path, group]) =>
    group.flatMap(({ index }) => {
      const isShared = expense_id && group.length > 1;
      const values = { expense_id, ...(isShared && ownAmounts(claim[path]?.[index] ?? {})) };
      return Object.entries(values).map(([name, value]) => ({ path: `${path}/${index}/${name}`, value }));
    }),
  );
}
