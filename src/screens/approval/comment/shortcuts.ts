/** The comments that a user keeps for reuse. The store holds the one list of them. */
import type { Id } from '@contract/base';
import { withLabel } from '@/common/format';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { addApprovalShortcut, deleteApprovalShortcut, getApprovalShortcut } from '@/services/api/approval';
import { showFailure } from '@/services/failures';
import { send, type Sender } from '@/services/sending';
import { store } from '@/store';
import { updateShortcutAction } from '@/store/actions';

// Shortcuts are a convenience: failing to list them must not get in the way of a decision.
async function refreshShortcuts(): Promise<void> {
  const shortcuts = await getApprovalShortcut().catch(ignoreFailure);
  if (shortcuts) store.dispatch(updateShortcutAction(shortcuts));
}

export async function loadMissingShortcuts(): Promise<void> {
  if (store.getState().baseDataReducer.shortcut.length === 0) await refreshShortcuts();
}

/** Keeps the comment as it was typed, unless it is blank. A failure names it, or it would seem to be the decision's. */
export async function saveShortcut(note: string): Promise<void> {
  const remark = withLabel(t('ApprovalNote.saveCommentAsShortcut'), note);
  const tell = (failure: unknown) => showFailure(failure, { remark });
  if (note.trim()) await addApprovalShortcut(note).then(refreshShortcuts, tell);
}

export async function deleteShortcut(from: Sender, cid: Id): Promise<void> {
  await send(from, { busy: t('HUD.Processing'), request: () => deleteApprovalShortcut(cid).then(refreshShortcuts) });
}
