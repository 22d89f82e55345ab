/** Records come to back lines that exist: the edited one, those of an allocation, or some that were picked. */
import type { ClaimHeader } from '@contract/claim';
import { ExpenseSortBy } from '@/common/enums';
import { ignoreFailure } from '@/common/promises';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { groupClaimExpense } from '@/services/api/expenses';
import type { LinePlace } from '@/services/document/lineBindings';
import { returnToAllocation } from '@/services/document/opening';
import { readSlot } from '@/services/document/slots';
import { isChangedMeanwhile, refusal } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { store } from '@/store';
import { getBindingEdits } from '../../bindingEdits';
import { EVERYWHERE, syncClaim, tellOutdated } from '../../claimSync';
import { isGone } from '../../fetchRecord';
import { fetchPoolPage } from '../list/fetchPoolPage';
import { readQuery } from '../list/readQuery';
import { idsOf, type ListedExpense, type Pool } from '../pool';
import { claimSlotOf, getBoundLines } from './readEdits';
import { mergeRecords, runImport } from './steps';

/** How many of the newest records are searched for one that was just made. */
const LATEST = 20;

const editedLine = () => store.getState().claimHeaderReducer.currentClaimLineIndexData;
const claimOf = ({ params }: Pool) => readSlot(claimSlotOf(params)).claim ?? {};

/** The assistant may have removed all of them while the pool was open. */
function requireLines(lines: readonly LinePlace[]) {
  if (lines.length === 0) throw refusal(t('LineBatch.repick_your_lines'));
  return lines;
}

/** Answers whether the binding may go on: only a claim changed elsewhere stops it. */
async function synchronise(pool: Pool, claim: ClaimHeader): Promise<boolean> {
  const { answer: edits, failure } = await syncClaim(pool.navigator, claim);
  if (edits) await runImport(pool.params, edits, EVERYWHERE);
  return !isChangedMeanwhile(failure);
}

/** Without an expense the lines let go of theirs. */
async function bind(
  { navigator, params }: Pool,
  expenseId: number | null,
  tell?: (failure: unknown) => void,
): Promise<boolean> {
  const { LineBindingFlag, ItemizeUpdateFlag, Root } = params;
  const edited = editedLine();
  const place = claimSlotOf(params);
  const edits = (claim: ClaimHeader) =>
    getBindingEdits({ ...readSlot(place), claim }, requireLines(getBoundLines(claim, params, edited)), expenseId);
  if (!(await runImport(params, edits, place === 'working' ? EVERYWHERE : [place], tell))) return false;
  if (LineBindingFlag) navigator.handBack(Root);
  else if (!ItemizeUpdateFlag) navigator.goBack();
  else if (expenseId) returnToAllocation(navigator, expenseId);
  else navigator.navigate(navigator.topClaim());
  return true;
}

/** The record that the lines name is merged away: they must follow, or let go of it when the user gives up. */
async function follow(pool: Pool, mergedId: number): Promise<boolean> {
  if (await bind(pool, mergedId, ignoreFailure)) return true;
  const triesAgain = await confirm({
    title: t('Expense.notFollowed'),
    message: t('ReceiptList.leaveStranded'),
    confirmText: t('List.retry'),
    cancelText: t('button.back'),
    cancelable: false,
  });
  return triesAgain ? follow(pool, mergedId) : bind(pool, null);
}

/**
 * A merge may be carried out without an answer, now or at an earlier try. The lines then name a record that is gone, and
 * the one that has taken its place is known by its receipts.
 */
async function findMerged({ params, status }: Pool, claim: ClaimHeader, records: readonly ListedExpense[]) {
  if (!(await isGone(params.lineExpenseId))) return undefined;
  const idsIn = ({ receipts }: ListedExpense) => formatReceipts(receipts).map(({ receipt_id }) => receipt_id);
  const wanted = records.flatMap(idsIn);
  const query = readQuery({ status, params, columns: [], filterResult: {}, sortBy: ExpenseSortBy.Desc, claim });
  const { rows } = await fetchPoolPage(params, query, 1, LATEST);
  return rows.find((record) => idsIn(record).some((id) => id && wanted.includes(id)))?.expense_id;
}

/** A line has one expense, so several records are merged first. Answers whether the pool was left. */
export async function bindRecords(pool: Pool, records: readonly ListedExpense[]): Promise<boolean> {
  const { lineExpenseId } = pool.params;
  const hasExpense = typeof lineExpenseId === 'number';
  const ids = hasExpense ? [...idsOf(records), lineExpenseId] : idsOf(records);
  const [first] = ids;
  if (first && ids.length === 1) return bind(pool, first);

  const linesOf = (claim: ClaimHeader) => getBoundLines(claim, pool.params, editedLine());
  async function merge() {
    const claim = claimOf(pool);
    requireLines(linesOf(claim));
    return groupClaimExpense(ids, claim.header_id);
  }
  const mergedId =
    (await mergeRecords(pool.navigator, merge, tellOutdated(pool.navigator))) ??
    (await withBusy(findMerged(pool, claimOf(pool), records)).catch(ignoreFailure));
  if (!mergedId) return false;
  const claim = claimOf(pool);
  const savesFirst = Boolean(claim.document_id) && linesOf(claim).length > 1;
  const mayBind = !savesFirst || (await synchronise(pool, claim));
  const bound = mayBind && (await (hasExpense ? follow : bind)(pool, mergedId));
  if (!bound) pool.refresh();
  return bound;
}
