import { uniqueBy } from '@/common/lists';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { fetchPagingExpense } from '@/services/api/expenses';
import { findHolders, holdsAnyOf } from '../../holders';
import { idsOf, type ListedExpense, type PoolParams } from '../pool';
import { readRecords } from '../records/readRecords';

const receiptsOf = ({ receipts }: ListedExpense) => formatReceipts(receipts);

/**
 * The records as they are now: an earlier try may have merged some of them without an answer. One that can't be found
 * stays, and the server says what is wrong with it.
 */
export async function rereadRecords(records: readonly ListedExpense[], params: PoolParams): Promise<ListedExpense[]> {
  const stored = readRecords(await fetchPagingExpense({ expense_id: idsOf(records) }));
  const gone = records.filter(({ expense_id }) => !idsOf(stored).includes(expense_id));
  const holders = gone.length > 0 ? await findHolders(gone.flatMap(receiptsOf), params) : [];
  const now = records.flatMap((record) => {
    const known = stored.find(({ expense_id }) => expense_id === record.expense_id);
    const found = known ? [known] : holders.filter((holder) => holdsAnyOf(holder, receiptsOf(record)));
    return found.length > 0 ? found : record;
  });
  return uniqueBy(now, ({ expense_id }) => expense_id);
}
