/** What the serial list asks for, and what a selection of serials amounts to. */
import type { UnknownRecord } from '@contract/base';
import type { TransSerialRecord } from '@contract/travel';
import { sortedBy } from '@/common/lists';
import { toDecimal } from '@/common/money';
import { sumByCurrency } from '@/components/UIComponent/expense/bindings';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import {
  ConditionTypeEnum,
  filterColumn,
  type FilterColumn,
} from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { t } from '@/i18n';

/**
 * A serial whose id is known to be there, as the list admits no others.
 */
export type ListedSerial = TransSerialRecord & { serial_id: number };

const { Equal, In, Like, Scope } = ConditionTypeEnum;

/**
 * The first name is the field that the condition fills, the second the key of its label. branch_id
 * uses In, which is why readConditions wraps a single branch in a list.
 */
export function serialFilterColumns(): FilterColumn[] {
  return generateFilterColums([
    filterColumn('rec_pay_id', 'TransSerialDetail.rec_pay_id', 'lov:Transaction Flag', Equal),
    filterColumn('receipt_amount', 'Filter.Amount', 'amount', Scope),
    filterColumn('receipt_date', 'Filter.DateRange', 'date', Scope),
    filterColumn('comments', 'TransSerialDetail.comments', 'text', Like),
    filterColumn('remarks', 'TransSerialDetail.remarks', 'text', Like),
    filterColumn('branch_id', 'TransSerialDetail.branch_id', 'branch', In),
    filterColumn('customer_account_name', 'TransSerialDetail.customer_account_name', 'text', Like),
  ]);
}

/** The user's conditions replace those of the claim's scope. */
export function readConditions(
  { branch_id, ...scope }: UnknownRecord = {},
  fields: FilterRequestFields,
): UnknownRecord {
  // Later spreads win. A scope with branch_id 5 asks for [5] until the user picks branches, whose
  // branch_id then takes its place. A branch_id in the scope that is no number is dropped.
  return { ...scope, ...(typeof branch_id === 'number' && { branch_id: [branch_id] }), ...fields };
}

/** Picks that a search hides come last. */
export function inListOrder(picked: readonly ListedSerial[], listed: readonly ListedSerial[]): ListedSerial[] {
  // With 11, 12, 13 listed and 13, 40, 11 picked, the places are 2, 3 and 0, so the result is 11,
  // 13, 40. The length of the list serves as the place of an unlisted serial because it is greater
  // than any real one.
  const places = new Map(listed.map(({ serial_id }, place) => [serial_id, place]));
  return sortedBy(picked, ({ serial_id }) => places.get(serial_id) ?? listed.length);
}

export function readSelectionSummary(serials: readonly TransSerialRecord[]) {
  // A serial without a currency counts as CNY and joins that sum, while other currencies get
  // amounts of their own, parted by commas. An empty selection gives an empty countInfo, which the
  // bottom bar reads as nothing picked.
  const sums = sumByCurrency(serials.map((serial) => [serial.receipt_currency || 'CNY', serial.receipt_amount]));
  return {
    countInfo: serials.length > 0 ? t('component.Selected') + serials.length : '',
    amountInfo: sums.map(([currency, sum]) => `${currency} ${toDecimal(sum).toFixed()}`).join(', '),
  };
}

/** A missing id agrees with any; a missing name or number does not. */
export function areOfOneAccount(serials: readonly TransSerialRecord[]): boolean {
  // Each list may hold at most one distinct value. Branch ids 3 and missing leave [3], which
  // passes; names "A" and missing leave "A" and "", which fails. Names missing throughout are a
  // single "" and pass, as does an empty selection.
  return [
    serials.flatMap((serial) => serial.branch_id || []),
    serials.flatMap((serial) => serial.delivery_branch_account_id || []),
    serials.map((serial) => serial.branch_account_name || ''),
    serials.map((serial) => serial.branch_account_number || ''),
  ].every((values) => new Set<unknown>(values).size <= 1);
}
