/** Records come to back lines that exist: the edited one, those of an allocation, or some that were picked. */
import type { ClaimHeader } from '@contract/claim';
import type { ReceiptRecord } from '@contract/expense';
import { asRecords } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { groupClaimExpense } from '@/services/api/expenses';
import { getLinesOfExpense, type LinePlace } from '@/services/document/lineBindings';
import { returnToAllocation } from '@/services/document/opening';
import { readSlot } from '@/services/document/slots';
import { refusal } from '@/services/failures';
import { store } from '@/store';
import { getBindingEdits } from '../../bindingEdits';
import { EVERYWHERE, syncClaim } from '../../claimSync';
import type { ListedExpense, Pool, PoolParams } from '../pool';
import { mergeIntoOne } from './mergeIntoOne';
import { claimSlotOf, getBoundLines } from './readEdits';
import { runImport } from './steps';

const editedLine = () => store.getState().claimHeaderReducer.currentClaimLineIndexData;
const claimOf = ({ params }: Pool) => readSlot(claimSlotOf(params)).claim ?? {};

/** The assistant may have removed all of them while the pool was open. */
function requireLines(lines: readonly LinePlace[]) {
  if (lines.length === 0) throw refusal(t('LineBatch.repick_your_lines'));
  return lines;
}

async function synchronise(pool: Pool): Promise<void> {
  const { answer: edits } = await syncClaim(pool.navigator, claimOf(pool));
  if (edits) await runImport(pool.params, edits, EVERYWHERE);
}

/** What the lines have now: none if they have let go of theirs. Undefined when they could not be changed. */
type Bound = number | null | undefined;

async function bind({ params }: Pool, expenseId: number | null, tell?: (failure: unknown) => void): Promise<Bound> {
  const edited = editedLine();
  const place = claimSlotOf(params);
  const edits = (claim: ClaimHeader) =>
    getBindingEdits({ ...readSlot(place), claim }, requireLines(getBoundLines(claim, params, edited)), expenseId);
  return (await runImport(params, edits, place === 'working' ? EVERYWHERE : [place], tell)) ? expenseId : undefined;
}

function leave({ navigator, params }: Pool, expenseId: number | null): void {
  const { LineBindingFlag, ItemizeUpdateFlag, Root } = params;
  if (LineBindingFlag) navigator.handBack(Root);
  else if (!ItemizeUpdateFlag) navigator.goBack();
  else if (expenseId) returnToAllocation(navigator, expenseId);
  else navigator.returnTo(navigator.topClaim());
}

/** The record that the lines name is merged away: they must follow, or let go of it when the user gives up. */
async function follow(pool: Pool, mergedId: number): Promise<Bound> {
  if (await bind(pool, mergedId, ignoreFailure)) return mergedId;
  const triesAgain = await confirm({
    title: t('Expense.notFollowed'),
    message: t('ReceiptList.leaveStranded'),
    confirmText: t('List.retry'),
    cancelText: t('button.back'),
    cancelable: false,
  });
  return triesAgain ? follow(pool, mergedId) : bind(pool, null);
}

/** What the line has already, with the receipts that it names: the record itself may be gone. */
function recordOfLine({ lineExpenseId }: PoolParams, claim: ClaimHeader): ListedExpense[] {
  const [place] = getLinesOfExpense(claim, lineExpenseId);
  const line = place && claim[place.path]?.[place.index];
  return typeof lineExpenseId === 'number'
    ? [{ expense_id: lineExpenseId, receipts: asRecords<ReceiptRecord>(line?.['receipts']) }]
    : [];
}

/** A line has one expense, so several records are merged first. Answers whether the pool was left. */
export async function bindRecords(pool: Pool, picked: readonly ListedExpense[]): Promise<boolean> {
  const own = recordOfLine(pool.params, claimOf(pool));
  const records = [...picked, ...own];
  const linesOf = (claim: ClaimHeader) => getBoundLines(claim, pool.params, editedLine());
  const isMerge = records.length > 1;
  const expenseId = isMerge
    ? await mergeIntoOne(pool, records, async (ids) => {
        const claim = claimOf(pool);
        requireLines(linesOf(claim));
        return groupClaimExpense(ids, claim.header_id);
      })
    : records[0]?.expense_id;
  if (!expenseId) return false;

  // The server has put the new record behind lines that it knows, and must hear what they share of it.
  const savesAlong = isMerge && Boolean(claimOf(pool).document_id) && linesOf(claimOf(pool)).length > 1;
  const bound = await (isMerge && own.length > 0 ? follow : bind)(pool, expenseId);
  if (bound === undefined) {
    if (isMerge) pool.refresh();
    return false;
  }
  if (savesAlong) await synchronise(pool);
  leave(pool, bound);
  return true;
}
