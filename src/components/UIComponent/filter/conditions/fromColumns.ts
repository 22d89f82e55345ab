/*
 * Turns column descriptions into the condition objects behind the filter controls, and moves
 * values between those objects and the plain records of a filter result. conditionOf picks the
 * class from the column's condition type and, for ranges, from its data type. valueOf and
 * applyValue branch on the same classes, so a new kind of condition has to be added to all three.
 */
import { getFormattedColumnType } from '@/common/columns/types';
import { t } from '@/i18n';
import { ConditionTypeEnum, defaultRangeOf, type FilterColumn, type SelectionTexts } from '../columns/filterColumn';
import { AmountItem } from './AmountItem';
import { DateItem } from './DateItem';
import type { FilterConditionValue, FilterItem } from './FilterItem';
import { SearchTextItem } from './SearchTextItem';
import { SelectionItem } from './SelectionItem';

/**
 * A column can yield no condition, so pair conditions with columns by code, never by position.
 * @public
 */
export function generateConditionsFromColumns(columns: readonly FilterColumn[]): FilterItem[] {
  // flatMap flattens away the empty array that stands for a column without a condition.
  return columns.flatMap((column) => conditionOf(column) ?? []);
}

export function conditionOf(column: FilterColumn): FilterItem | undefined {
  const { code, type, default_value } = column;
  const name = column.name ?? '';
  const fixed = fixedTexts(type);
  // A type with fixed values takes precedence over the list and hash of the column, even if it has
  // some.
  const list = fixed ? Object.keys(fixed) : column.list;
  const hash = fixed ?? column.hash;
  // findPicker loads a missing list by column_type, so an empty one falls back to the type.
  const info = { ...column, column_type: column.column_type || type };
  switch (column.condition_type) {
    case ConditionTypeEnum.Equal:
      return new SelectionItem(code, name, false, list, hash, false, {}, info);
    case ConditionTypeEnum.In:
    case ConditionTypeEnum.NotIn:
      return new SelectionItem(code, name, true, list, hash, false, {}, info);
    case ConditionTypeEnum.Like:
      // A default that isn't a text, such as a number or a list, is ignored and the search starts
      // empty.
      return new SearchTextItem(code, name, typeof default_value === 'string' ? default_value : '', info);
    case ConditionTypeEnum.Scope: {
      const { start, end, min, max } = defaultRangeOf(column);
      // Dates need an exact type, while an amount needs just "amount" somewhere in its type. A
      // range over another type yields no condition.
      if (type === 'date' || type === 'datetime') return new DateItem(code, name, start, end);
      return type.includes('amount') ? new AmountItem(code, name, min, max) : undefined;
    }
    case ConditionTypeEnum.Extra:
      // A pseudo-condition has no values to offer; the column's type serves as the icon of its
      // button.
      return new SelectionItem(code, name, false, [], {}, true, { title: name, icon: type }, info);
    default:
      return undefined;
  }
}

/** The values of the types that are the same in every company. */
function fixedTexts(type: string): SelectionTexts | undefined {
  // The texts are looked up at each call, so they follow the language in force when the conditions
  // are built.
  switch (getFormattedColumnType(type)) {
    case 'step_source':
      return {
        M: t('StepSource.M'),
        F: t('StepSource.F'),
        A: t('StepSource.A'),
        R: t('StepSource.R'),
        N: t('StepSource.N'),
      };
    case 'answer_status':
      return {
        none: t('AnswerStatus.None'),
        answering: t('AnswerStatus.Answering'),
        answered: t('AnswerStatus.Answered'),
      };
    default:
      return undefined;
  }
}

/** The value fields of a condition, as the filter result holds them. */
export function valueOf(condition: FilterItem): FilterConditionValue {
  // The record shares the `selected` array with the condition. Presses build a new array, so an
  // earlier record keeps its values.
  if (condition instanceof SelectionItem) {
    return { selected: condition.selected, force_display: condition.force_display };
  }
  if (condition instanceof SearchTextItem) return { search_text: condition.search_text };
  if (condition instanceof DateItem) return { start: condition.start, end: condition.end };
  return condition instanceof AmountItem ? { min: condition.min, max: condition.max } : {};
}

/** Replaces the value of a condition. */
export function applyValue(condition: FilterItem, value: FilterConditionValue): void {
  // Fields missing from the record are cleared, not kept: {} empties a selection, a text or a
  // range.
  if (condition instanceof SelectionItem) {
    condition.selected = value.selected ?? [];
    condition.force_display = value.force_display;
  } else if (condition instanceof SearchTextItem) {
    condition.search_text = value.search_text ?? '';
  } else if (condition instanceof DateItem) {
    condition.start = value.start;
    condition.end = value.end;
  } else if (condition instanceof AmountItem) {
    condition.min = value.min;
    condition.max = value.max;
  }
}
