import { ConditionTypeEnum, type FilterColumn, type SelectionValue } from './columns/filterColumn';
import { isSet, plainAmounts } from './conditions/bounds';
import type { FilterConditionValue, FilterResult } from './conditions/FilterItem';

export type FilterRequestFields = Record<string, SelectionValue | SelectionValue[]>;

/**
 * The fields that a list request takes for a filter result: a range as "<code>_from" and "<code>_to", a text or a
 * single choice under its code, a multiple choice as a list. The order ("sort") is left to the screen.
 */
export function getFilterRequestFields(result: FilterResult, columns: readonly FilterColumn[]): FilterRequestFields {
  const fields: FilterRequestFields = {};
  for (const column of columns) {
    for (const [name, value] of Object.entries(fieldsOf(column, result[column.code] ?? {}))) {
      if (isSet(value)) fields[name] = value;
    }
  }
  return fields;
}

function fieldsOf({ code, type, condition_type }: FilterColumn, value: FilterConditionValue) {
  const fields: Partial<FilterRequestFields> = {};
  switch (condition_type) {
    case ConditionTypeEnum.Scope: {
      const { min, max } = plainAmounts(value);
      const isAmount = type.includes('amount');
      fields[`${code}_from`] = isAmount ? min : value.start;
      fields[`${code}_to`] = isAmount ? max : value.end;
      break;
    }
    case ConditionTypeEnum.Like:
      fields[code] = value.search_text;
      break;
    case ConditionTypeEnum.In:
    case ConditionTypeEnum.NotIn:
      if (value.selected?.length) fields[code] = value.selected;
      break;
    case ConditionTypeEnum.Equal:
      fields[code] = value.selected?.[0];
      break;
  }
  return fields;
}
