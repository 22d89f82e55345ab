/** Records come to back lines that exist: the edited one, those of an allocation, or some that were picked. */
import type { ClaimHeader } from '@contract/claim';
import { claimStringify } from '@/common/claim/upload';
import { t } from '@/i18n';
import { syncClaimToServer } from '@/services/api/documents';
import { groupClaimExpense } from '@/services/api/expenses';
import { sendModificationLog } from '@/services/document/modificationLog';
import { returnToAllocation } from '@/services/document/opening';
import { readSlot } from '@/services/document/slots';
import { _HandleError_, isChangedMeanwhile } from '@/services/failures';
import { send } from '@/services/sending';
import { store } from '@/store';
import { idsOf, type ListedExpense, type Pool } from '../pool';
import { claimSlotOf, getBoundLines, getRebindEdits } from './readEdits';
import { mergeRecords, runImport } from './steps';

const editedIndex = () => store.getState().claimHeaderReducer.currentClaimLineIndexData.index;
const claimOf = ({ params }: Pool) => readSlot(claimSlotOf(params)).claim ?? {};

const EVERYWHERE = ['main', 'working', 'line'] as const;

/** It may be asked for when the pool has gone already. */
function reloadClaim({ navigator }: Pool): void {
  navigator.navigate(navigator.topClaim(), { handBack: { RefreshFlag: true } });
}

/** A claim that was changed elsewhere must be loaded again. */
const tellOutdated = (pool: Pool) => (failure: unknown, asUsual: () => void) =>
  isChangedMeanwhile(failure)
    ? _HandleError_('', t('MSG.ErrorNeedRefresh'), t('button.confirm'), () => reloadClaim(pool))
    : asUsual();

/** Saves the claim as it stands. Answers whether the binding may go on: only a claim changed elsewhere stops it. */
async function synchronise(pool: Pool, claim: ClaimHeader): Promise<boolean> {
  sendModificationLog(claim, 'incomplete');
  const { answer, failure } = await send(pool.navigator, {
    busy: t('HUD.Synchronizing'),
    followsUp: true,
    request: () => syncClaimToServer(claimStringify(claim), claim.document_id),
    tell: tellOutdated(pool),
  });
  if (!answer) return !isChangedMeanwhile(failure);
  const edits = [{ path: 'header_id', value: answer.data?.header_id ?? claim.header_id }];
  return runImport(pool.params, edits, EVERYWHERE);
}

async function bind({ navigator, params }: Pool, expenseId: number): Promise<boolean> {
  const { LineBindingFlag, ItemizeUpdateFlag, Root } = params;
  const index = editedIndex();
  const edits = (claim: ClaimHeader) => getRebindEdits(claim, getBoundLines(claim, params, index), expenseId);
  const place = claimSlotOf(params);
  if (!(await runImport(params, edits, place === 'working' ? EVERYWHERE : [place]))) return false;
  if (LineBindingFlag) navigator.handBack(Root);
  else if (ItemizeUpdateFlag) returnToAllocation(navigator, expenseId);
  else navigator.goBack();
  return true;
}

/** A line has one expense, so several records are merged first. Answers whether the pool was left. */
export async function bindRecords(pool: Pool, records: readonly ListedExpense[]): Promise<boolean> {
  const { lineExpenseId } = pool.params;
  const ids = typeof lineExpenseId === 'number' ? [...idsOf(records), lineExpenseId] : idsOf(records);
  const [first] = ids;
  if (first && ids.length === 1) return bind(pool, first);

  const claim = claimOf(pool);
  const mergedId = await mergeRecords(
    pool.navigator,
    () => groupClaimExpense(ids, claim.header_id),
    tellOutdated(pool),
  );
  if (!mergedId) return false;
  const savesFirst = Boolean(claim.document_id) && getBoundLines(claim, pool.params).length > 1;
  const bound = (!savesFirst || (await synchronise(pool, claim))) && (await bind(pool, mergedId));
  if (!bound) pool.refresh();
  return bound;
}
