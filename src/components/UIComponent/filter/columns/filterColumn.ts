import type { Maybe } from '@contract/base';
import type { ValueOf } from '@/common/enums';
import { t, type TextKey } from '@/i18n';

/** The screen that owns a filter bar. */
export const ConditionSource = {
  ApproveList: 'approveList',
  ApproveHistory: 'approveHistory',
  TransSerial: 'transSerial',
  MyDocuments: 'myDocuments',
  TransactionFlow: 'TransactionFlow',
  LinkDocument: 'LinkDocument',
  LinkDocumentBook: 'LinkDocumentBook',
  ClaimRepayment: 'ClaimRepayment',
  TallyCraftDesk: 'TallyCraftDesk',
  UserPicker: 'UserPicker',
  TransSerialMain: 'TransSerialMain',
  ClaimAiApproval: 'ClaimAiApproval',
  OrderMain: 'OrderMain',
  LeaseContractLedger: 'LeaseContractLedger',
  TripRecord: 'TripRecord',
} as const;
export type ConditionSource = ValueOf<typeof ConditionSource>;

export const ConditionTypeEnum = {
  /** One value of a list. */
  Equal: 'equal',
  /** Several values of a list. */
  In: 'in',
  NotIn: 'not in',
  /** A range of days or amounts. */
  Scope: 'scope',
  /** A typed text. */
  Like: 'like',
  /** The "filter" and "sort" buttons. */
  Extra: 'extra',
} as const;
export type ConditionTypeEnum = ValueOf<typeof ConditionTypeEnum>;

/** The pages of the preference screen. */
export const PreferenceSettingEnum = {
  Filter: 'filter',
  BottomAction: 'BottomAction',
} as const;
export type PreferenceSettingEnum = ValueOf<typeof PreferenceSettingEnum>;

/** Code and type of the pseudo-column that opens the advanced panel. */
export const FILTER_CODE = 'filter';
/** Code and type of the pseudo-column that opens the sort orders. */
export const SORT_CODE = 'sort';

export type SelectionValue = string | number;
export type SelectionTexts = Record<string, string | undefined>;

/** Epoch milliseconds. */
export interface DateRange {
  start?: number;
  end?: number;
}

/** A bound is a number when it comes from a band, and a text when it was typed. */
export interface AmountRange {
  min?: number | string;
  max?: number | string;
}

export type FilterDefault = SelectionValue | SelectionValue[] | (DateRange & AmountRange);

/** One thing that a list can be filtered by. */
export interface FilterColumn {
  /** Key of the value in the filter result, and the base of the request field names. */
  code: string;
  name?: Maybe<string>;
  type: string;
  lov_name?: string;
  /** The type that the condition reports, where it differs from `type`. */
  column_type?: string;
  condition_type?: ConditionTypeEnum;
  enabled_flag?: string;
  sequence_num?: number | null;
  hint?: string;
  list?: SelectionValue[];
  hash?: SelectionTexts;
  default_value?: FilterDefault;
  /** Query fields that the column's picker applies. */
  scope?: Record<string, unknown>;
  /** Drawn as a chip. */
  base_flag?: boolean;
  /** Drawn in the search row. */
  search_flag?: boolean;
}

/** A column that a screen offers by itself, whatever the company has set up. */
export function filterColumn(
  code: string,
  name: TextKey,
  type: string,
  condition_type: ConditionTypeEnum,
  more?: Partial<FilterColumn>,
): FilterColumn {
  return { code, name: t(name), type, condition_type, enabled_flag: 'Y', ...more };
}

/** Advanced columns wait behind the "filter" button. */
export const isAdvancedColumn = (column: FilterColumn) => !column.base_flag && !column.search_flag;

/** The default of a date or amount column; empty when it has none. */
export function defaultRangeOf({ default_value }: FilterColumn): DateRange & AmountRange {
  return default_value && typeof default_value === 'object' && !Array.isArray(default_value) ? default_value : {};
}
