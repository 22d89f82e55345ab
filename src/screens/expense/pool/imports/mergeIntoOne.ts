import { uniqueBy } from '@/common/lists';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { fetchPagingExpense, type groupClaimExpense } from '@/services/api/expenses';
import { isDeclined, outdated } from '@/services/failures';
import { readFirst, send } from '@/services/sending';
import { tellOutdated } from '../../claimSync';
import { findHolders, holdsAnyOf } from '../../holders';
import { lookAgain } from '../../lookAgain';
import { idsOf, type ListedExpense, type Pool, type PoolParams } from '../pool';
import { readRecords } from '../records/readRecords';
import { mergeRecords } from './steps';

type Records = readonly ListedExpense[];

const receiptsOf = ({ receipts }: ListedExpense) => formatReceipts(receipts);

const receiptIdsOf = (records: Records) => records.flatMap(receiptsOf).map(({ receipt_id }) => String(receipt_id));

/**
 * The records as they are now. One that can't be found stays, and the server says what is wrong with it. A group with
 * other receipts doesn't take the place of a record: nobody has picked those. Nor do several take that of the line's:
 * what was taken out of it stays out.
 */
async function reread(records: Records, params: PoolParams): Promise<Records> {
  const stored = readRecords(await fetchPagingExpense({ expense_id: idsOf(records) }));
  const gone = records.filter(({ expense_id }) => !idsOf(stored).includes(expense_id));
  const holders = gone.length > 0 ? await findHolders(gone.flatMap(receiptsOf), params) : [];
  const heirsOf = (record: ListedExpense) => holders.filter((holder) => holdsAnyOf(holder, receiptsOf(record)));
  const picked = receiptIdsOf(records);
  const isLineSplit = gone.some((record) => record.expense_id === params.lineExpenseId && heirsOf(record).length > 1);
  if (isLineSplit || !receiptIdsOf(holders).every((id) => picked.includes(id)))
    throw outdated(t('Expense.groupedElsewhere'));
  const now = records.flatMap((record) => {
    const known = stored.find(({ expense_id }) => expense_id === record.expense_id);
    const found = known ? [known] : heirsOf(record);
    return found.length > 0 ? found : record;
  });
  return uniqueBy(now, ({ expense_id }) => expense_id);
}

const idOfWhole = ([whole, ...others]: Records) => (others.length > 0 ? undefined : whole?.expense_id);

/**
 * Answers with the id of the one record that holds all of them. The server may have merged some without an answer, now
 * or at an earlier try: then what has become of them takes their place.
 */
export async function mergeIntoOne(
  { navigator, params }: Pool,
  records: Records,
  merge: (ids: number[]) => ReturnType<typeof groupClaimExpense>,
): Promise<number | undefined> {
  const { answer: parts } = await send(navigator, {
    busy: t('HUD.Sending'),
    request: () => readFirst(reread(records, params)),
    // What the line has can be picked again only once the claim has been read.
    tell: params.lineExpenseId ? tellOutdated(navigator) : undefined,
  });
  if (!parts) return undefined;
  const known = idOfWhole(parts);
  if (known) return known;
  const { answer, failure } = await mergeRecords(navigator, () => merge(idsOf(parts)), tellOutdated(navigator));
  if (!failure || isDeclined(failure)) return answer;
  return idOfWhole((await lookAgain(() => reread(parts, params), t('Expense.mayBeGrouped'))) ?? parts);
}
