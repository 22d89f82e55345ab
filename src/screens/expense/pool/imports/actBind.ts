/** Records come to back lines that exist: the edited one, those of an allocation, or some that were picked. */
import type { ClaimHeader } from '@contract/claim';
import { unique } from '@/common/lists';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { groupClaimExpense } from '@/services/api/expenses';
import { returnToAllocation } from '@/services/document/opening';
import { readSlot } from '@/services/document/slots';
import { isChangedMeanwhile, refusal } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { store } from '@/store';
import { getBindingEdits } from '../../bindingEdits';
import { EVERYWHERE, syncClaim, tellOutdated } from '../../claimSync';
import { fetchRecord, isGone } from '../../fetchRecord';
import { idsOf, type ListedExpense, type Pool, type PoolParams } from '../pool';
import { claimSlotOf, getBoundLines } from './readEdits';
import { mergeRecords, runImport } from './steps';

const claimOf = (params: PoolParams) => readSlot(claimSlotOf(params)).claim ?? {};

function boundLines(params: PoolParams, claim: ClaimHeader) {
  return getBoundLines(claim, params, store.getState().claimHeaderReducer.currentClaimLineIndexData);
}

/** A merge whose answer was lost may have taken along what the lines had. Then only what is picked counts. */
async function idsWithOwn({ own }: Pool, picked: readonly ListedExpense[]): Promise<number[]> {
  if (own.mayBeGone && own.expenseId && (await withBusy(isGone(own.expenseId)).catch(ignoreFailure)))
    own.expenseId = undefined;
  return unique([...idsOf(picked), ...(own.expenseId ? [own.expenseId] : [])]);
}

async function merge({ navigator, params, own }: Pool, ids: number[]): Promise<number | undefined> {
  const request = () => groupClaimExpense(ids, claimOf(params).header_id);
  const { answer } = await mergeRecords(navigator, request, tellOutdated(navigator));
  if (answer) own.expenseId = answer;
  else own.mayBeGone = true;
  return answer;
}

/** The server must know what each line has before they share another record. False when others have changed the claim. */
async function saveShares({ navigator, params }: Pool): Promise<boolean> {
  const claim = claimOf(params);
  if (!claim.document_id || boundLines(params, claim).length < 2) return true;
  const { answer: edits, failure } = await syncClaim(navigator, claim);
  if (edits) await runImport(params, edits, EVERYWHERE);
  return !isChangedMeanwhile(failure);
}

function bind({ params }: Pool, expenseId: number, picked: readonly ListedExpense[]): Promise<boolean> {
  const place = claimSlotOf(params);
  async function edits(claim: ClaimHeader) {
    const lines = boundLines(params, claim);
    // The assistant may have removed all of them while the pool was open.
    if (lines.length === 0) throw refusal(t('LineBatch.repick_your_lines'));
    if (lines.length === 1) return getBindingEdits(claim, lines, { expense_id: expenseId });
    // A merged record is none of those that were picked.
    const record = picked.find(({ expense_id }) => expense_id === expenseId) ?? (await fetchRecord(expenseId));
    return getBindingEdits(claim, lines, record);
  }
  return runImport(params, edits, place === 'working' ? EVERYWHERE : [place]);
}

function leave({ navigator, params }: Pool, expenseId: number): void {
  if (params.LineBindingFlag) navigator.handBack(params.Root);
  else if (params.ItemizeUpdateFlag) returnToAllocation(navigator, expenseId);
  else navigator.goBack();
}

/** A line has one expense, so several records are merged first, with what it has already. Answers whether the pool was left. */
export async function bindRecords(pool: Pool, picked: readonly ListedExpense[]): Promise<boolean> {
  const ids = await idsWithOwn(pool, picked);
  const isMerge = ids.length > 1;
  const expenseId = isMerge ? await merge(pool, ids) : ids[0];
  if (!expenseId) return false;
  const isBound = (!isMerge || (await saveShares(pool))) && (await bind(pool, expenseId, picked));
  if (isBound) leave(pool, expenseId);
  // What was picked is in the merged record now, which can be picked instead.
  else if (isMerge) pool.refresh();
  return isBound;
}
