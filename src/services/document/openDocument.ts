/** The open document, for those who stand outside its screens. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { t } from '@/i18n';
import type { StoredDocument } from '@/store';
import { endEditing } from '../endEditing';
import { inTurn, runEdits, settle } from './editing';
import { SlotLease, type DocumentOwner } from './SlotLease';
import { readSlot } from './slots';

type Run = (document: StoredDocument, edits: readonly ClaimModification[]) => Promise<DocumentEngineResult>;

/**
 * Works out what becomes of the document, as it is when its turn comes. It may look values up, but must not wait for an
 * edit.
 */
type Change = (document: StoredDocument, run: Run) => Promise<DocumentEngineResult>;

type Requests = Pick<DocumentOwner, 'offers' | 'hasUnsavedEntries' | 'isShowing' | 'receive'>;

export interface OpenDocument extends StoredDocument, Requests {
  claim: ClaimHeader;
  /**
   * Keeps what the change answers, or nothing when it rejects. What was entered before goes first, also in an open line;
   * what is typed meanwhile follows, and an open editor shows the result.
   */
  edit(change: Change): Promise<DocumentEngineResult>;
}

/** For who reads the open claim, or closes all that stands on it: an editor of a copy commits what was entered. */
export async function keepEntries(): Promise<void> {
  await settle();
  SlotLease.front.editor?.keepEntries();
}

async function editFromOutside(lease: SlotLease, owner: DocumentOwner, work: Change) {
  const read = () => readSlot('main', lease.read());

  async function change() {
    lease.editor?.keepEntries();
    const before = read();
    const result = await work(before, (document, edits) => runEdits(document, edits, owner.option));
    // The claim may have been submitted or closed while this waited.
    if (!owner.isEditable() || read().claim !== before.claim) throw new Error(t('MSG.ServerError'));
    lease.keep(result, ['main', 'working']);
    owner.fetchAttachments();
    lease.editor?.follow(result);
    return result;
  }

  endEditing();
  // A failure changes nothing, so it is no reason to hold back a save that was asked for meanwhile.
  const [outcome] = await inTurn(() => Promise.allSettled([change()]));
  if (outcome.status === 'rejected') throw outcome.reason;
  return outcome.value;
}

/** The topmost claim as it is now, whichever screen has the focus. None while it loads, or when all have closed. */
export function getOpenDocument(): OpenDocument | undefined {
  const lease = SlotLease.front;
  const { owner } = lease;
  const { claim = {}, ...rest } = readSlot('main');
  if (!owner || Object.keys(claim).length === 0) return undefined;
  return {
    ...rest,
    claim,
    offers: owner.offers,
    hasUnsavedEntries: owner.hasUnsavedEntries,
    isShowing: owner.isShowing,
    receive: owner.receive,
    edit: (change) => editFromOutside(lease, owner, change),
  };
}
