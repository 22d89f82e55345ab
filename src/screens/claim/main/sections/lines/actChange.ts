/** Changes of lines that are made without their editor. */
import type { ClaimHeader, ClaimLine, DocumentLine, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { removalOf } from '@/common/claim/linePaths';
import { claimStringify } from '@/common/claim/upload';
import { asRecords } from '@/common/json';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { readClaim } from '@/services/api/answers';
import { sendLineLinkage } from '@/services/api/documents';
import { inTurn, settle } from '@/services/document/editing';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { send } from '@/services/sending';
import { editClaim, runClaim } from '../../bridge/edit';
import { storeDocument } from '../../bridge/write';
import { getLineData } from '../../facts/document';
import type { ClaimScreen } from '../../screen/types';
import { getLedgerActionName } from './readCard';

/** Where the line stands when its edit's turn has come: an edit before it may have moved or removed it. */
function indexNow(claim: ClaimHeader, path: LinePath, line: DocumentLine): number {
  const id = line['_DE:id'];
  return (claim[path] ?? []).findIndex((other) => (id === undefined ? other === line : other['_DE:id'] === id));
}

function deletionOf(claim: ClaimHeader, path: LinePath, line: DocumentLine): ClaimModification[] {
  const index = indexNow(claim, path, line);
  return index < 0 ? [] : removalOf(claim, `${path}/${index}`);
}

export async function deleteDocumentLine(screen: ClaimScreen, path: LinePath, index: number): Promise<void> {
  const line = getLineData(screen, path)[index];
  const question = { title: t('HUD.ConfirmToDelete'), confirmText: t('button.delete'), destructive: true };
  if (!line || !(await confirm(question))) return;
  const deletion = editClaim(screen, (claim) => deletionOf(claim, path, line));
  await withBusy(deletion, t('HUD.Deleting')).catch(_NetworkError_);
}

async function setLedgerFlag(screen: ClaimScreen, line: ClaimLine, from: string, to: string): Promise<void> {
  const edit = editClaim(screen, (claim) => {
    const index = indexNow(claim, 'claim_line', line);
    if (index < 0) return [];
    const links = asRecords(claim.claim_line?.[index]?.link_ledger_lines);
    const value = links.map((link) => (link['change_flag'] === from ? { ...link, change_flag: to } : link));
    return [{ path: `claim_line/${index}/link_ledger_lines`, value }];
  });
  await withBusy(edit, t('HUD.Updating')).catch(_NetworkError_);
}

/** Lets the user say whether the line changes or deletes its ledger lines. */
export function changeLineLedger(screen: ClaimScreen, line: ClaimLine, currentFlag: string): void {
  screen.modal.showActionSheet({
    options: (['C', 'D'] as const).map((flag) => ({
      name: getLedgerActionName(flag),
      onPress: () => setLedgerFlag(screen, line, currentFlag, flag),
    })),
  });
}

/**
 * Has the server work on the claim, as the company has configured for this button. Like an upload it takes its turn
 * among the edits, so that its answer overwrites none.
 */
export async function runLineLinkage(screen: ClaimScreen, linkage_id: unknown): Promise<void> {
  const linkage = async () => {
    const answer = await sendLineLinkage(claimStringify({ ...screen.claim, linkage_id }));
    if (!answer.data?.data) return;
    // A server that echoes the request must not make the linkage part of every later upload.
    const { linkage_id: _echoed, ...changed } = readClaim(answer.data.data);
    const result = await runClaim(screen, changed);
    storeDocument(screen, result);
  };
  const request = async () => {
    await settle();
    return inTurn(linkage);
  };
  await send(screen.navigator, { busy: t('HUD.Processing'), request });
}

/** Has the engine work out the amounts of all budget lines from their ratios, or the other way round. */
export async function recalculateBudgetLines(
  screen: ClaimScreen,
  direction: 'ratio_to_amount' | 'amount_to_ratio',
): Promise<void> {
  await settle();
  const command = editClaim(screen, [{ path: `_DE:budget_line_${direction}`, value: Date.now() }]);
  await withBusy(command, t('HUD.Processing')).catch(_NetworkError_);
}
