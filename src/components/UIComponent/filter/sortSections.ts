import {
  ApprovalListSortBy,
  ClaimHeaderSortBy,
  ClaimRepaymentSortBy,
  ExpenseSortBy,
  LinkDocumentSortBy,
  OrderSortBy,
  TransactionFlowSortBy,
  TripRecordSortBy,
  UserInterfaceEnum,
} from '@/common/enums';
import { findText } from '@/i18n';
import type { SortConfigSection } from '@/services/preferences';
import type { ConditionSource } from './columns/filterColumn';
import type { FilterConditionValue } from './conditions/FilterItem';

export type { SortConfigSection };

/** Each preference has one name for its profile key, its values and its texts. */
const SORT_PREFERENCES = {
  TripRecord: 'TripRecordSortBy',
  myDocuments: 'ClaimHeaderSortBy',
  approveList: 'ApprovalListSortBy',
  LinkDocument: 'LinkDocumentSortBy',
  ClaimRepayment: 'ClaimRepaymentSortBy',
  TallyCraftDesk: 'ExpenseSortBy',
  TransactionFlow: 'TransactionFlowSortBy',
  OrderMain: 'OrderSortBy',
} as const;

const SORT_VALUES = {
  TripRecordSortBy,
  ClaimHeaderSortBy,
  ApprovalListSortBy,
  LinkDocumentSortBy,
  ClaimRepaymentSortBy,
  ExpenseSortBy,
  TransactionFlowSortBy,
  OrderSortBy,
};

const isSortable = (source: ConditionSource | undefined): source is keyof typeof SORT_PREFERENCES =>
  source !== undefined && source in SORT_PREFERENCES;

/** Expenses and orders name the direction first: the text of "start_date_asc" stands under "asc.start_date". */
function optionText(preference: string, value: string): string {
  const directionFirst = value.replace(/^(.+)_(asc|desc)$/, '$2.$1');
  const textOf = (name: string) => findText(`UserInterface.${preference}.${name}`);
  return textOf(value) ?? textOf(directionFirst) ?? value;
}

/** The orders that a list offers; none for a list without sorting. */
export function generateSortConfigSections(source: ConditionSource | undefined): SortConfigSection[] | undefined {
  if (!isSortable(source)) return undefined;
  const preference = SORT_PREFERENCES[source];
  const key = UserInterfaceEnum[preference];
  const data = Object.values<string>(SORT_VALUES[preference]).map((value) => ({
    section: key,
    value,
    value_meaning: optionText(preference, value),
  }));
  return [
    { title: findText(`UserInterface.${preference}`) ?? '', key, data, startsUnchosen: source === 'TallyCraftDesk' },
  ];
}

/** The value of the "sort" condition for choices by profile key. Choices that a section doesn't offer are left out. */
export function sortValueOf(sections: readonly SortConfigSection[], choices: Record<string, unknown>) {
  const chosen = sections.flatMap(({ key, data }) => data.filter(({ value }) => value === choices[key]));
  return {
    selected: chosen.map(({ value }) => value),
    force_display: chosen.map(({ value_meaning }) => value_meaning).join(', '),
  } satisfies FilterConditionValue;
}

/** The way back: choices by profile key for the values of the "sort" condition. */
export function sortChoicesOf(sections: readonly SortConfigSection[], selected: readonly unknown[]) {
  const chosen = sections.flatMap(({ data }) => data.filter(({ value }) => selected.includes(value)));
  return Object.fromEntries(chosen.map(({ section, value }) => [section, value]));
}
