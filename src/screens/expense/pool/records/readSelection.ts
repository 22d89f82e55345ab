/** What can be done with the selected records, and what they add up to. */
import type { Maybe } from '@contract/base';
import type { ExpenseRecord, ExpenseSource } from '@contract/expense';
import { asRecords, isYes, sameId } from '@/common/json';
import { groupBy } from '@/common/lists';
import { sumMoney } from '@/common/money';
import { signedAmount } from '@/components/UIComponent/expense/expenseCard';
import type { CardMasterData } from '@/components/UIComponent/expense/masterData';

export function getSelectActions(
  records: readonly ExpenseRecord[],
  userId: number | undefined,
  sources: Readonly<Record<string, ExpenseSource>>,
) {
  const any = records.length > 0;
  const isOwn = ({ submit_user }: ExpenseRecord) => sameId(submit_user, userId);
  const isDeletable = ({ source }: ExpenseRecord) => isYes(sources[source || 'manual']?.delete_flag);
  const allOwn = any && records.every(isOwn);
  return {
    forward: allOwn,
    refund: any && !records.some(isOwn),
    group: records.length > 1,
    remove: allOwn && records.every(isDeletable),
    create: any,
    editTag: any,
  };
}

/** Credit notes count against the others, as their cards show them. The currencies keep the order in which they were first picked. */
export function getSelectSummary(
  records: readonly ExpenseRecord[],
  companyCurrency: Maybe<string>,
  master: CardMasterData,
) {
  const byCurrency = groupBy(records, ({ receipt_currency }) => receipt_currency || companyCurrency || 'CNY');
  return [...byCurrency].map(([currency, group]) => ({
    currency,
    amount: sumMoney(
      group.map((record) => signedAmount(record.receipt_amount ?? 0, record.accumulation_type_id, master)),
    ),
  }));
}

/** The ids of the tags that every record carries. */
export function getCommonTags(records: readonly ExpenseRecord[]): unknown[] {
  const [first = [], ...others] = records.map(({ group_id_list }) => asRecords(group_id_list).map(({ id }) => id));
  return first.filter((id) => others.every((ids) => ids.includes(id)));
}
