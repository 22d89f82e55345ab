import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult, DocumentOption } from '@contract/engine';
import { sameId } from '@/common/json';
import { onOpening } from '@/common/opening';
import { store, type AppState, type StoredDocument } from '@/store';
import { swapOpenDocumentAction } from '@/store/actions';
import type { ScreenParams } from '../navigation';
import { fetchLineLookups, fetchWorkingLookups } from './lineLookups';
import { readSlot, type Destination } from './slots';
import { ensureComplete, showEngineMessages, write, type RunResult } from './writers';

const emptySlots = {
  claim_header: {},
  document_engine: {},
  document_config: {},
  document_misc: {},
  document_rule_result: [],
  claim_header_type_config: {},
  claim_header_line_types: [],
  versionClaimHeaderData: {},
  versionDocumentConfig: {},
  currentClaimHeaderData: {},
  currentDocumentEngine: {},
  currentDocumentConfig: {},
  currentDocumentMisc: {},
  currentClaimLineIndexData: {},
  currentExpenseReceiptData: {},
} satisfies Slots;

type Slots = Partial<AppState['claimHeaderReducer']>;

function slotsInStore(): Slots {
  return Object.fromEntries(Object.entries(store.getState().claimHeaderReducer).filter(([name]) => name in emptySlots));
}

/** What only the screen that shows a document knows of it. */
export interface DocumentOwner {
  isEditable(): boolean;
  /** Whether something is entered that the server doesn't have. */
  hasUnsavedEntries(): boolean;
  /** Whether the screen offers the user this edit of `document`, which need not be stored yet. */
  offers(edit: ClaimModification, document: StoredDocument): boolean;
  /** Whether the user is looking at the very claim that `params` would open, in the same role. */
  isShowing(params: ScreenParams<'ClaimMain'>): boolean;
  /** For a fresh engine run. */
  option(claim: ClaimHeader): DocumentOption;
  /** Fetches the texts and users that the document newly needs. */
  fetchLookups(): void;
  /** Has the host download the document's files. */
  fetchAttachments(): void;
  /** Shows the document as the server has just sent it. What is entered and not saved stays on top. */
  receive(claim: ClaimHeader): Promise<void>;
}

/** An editor whose entries are in a copy of the document until it commits them. */
export interface CopyEditor {
  /** Shows what a change from outside has made of the document. */
  follow(result: DocumentEngineResult): void;
  /** Commits what the user would keep by going back. */
  keepEntries(): void;
}

/** None while the document hasn't been saved. */
const documentIdOf = (lease: SlotLease) => readSlot('main', lease.read()).claim?.document_id || undefined;

/**
 * The store has one set of document slots, where side screens and the assistant expect "the" claim, while the stack
 * may hold several claims. The topmost has the slots; the others keep their documents here meanwhile.
 */
export class SlotLease {
  private static open: SlotLease[] = [];
  private static holder = new SlotLease();

  /** While no claim is open, this one is empty and has no owner. */
  static get front(): SlotLease {
    return SlotLease.holder;
  }

  /** The store starts afresh, and no parked document may come back into it. */
  static forgetAll(): void {
    SlotLease.open = [];
    SlotLease.holder = new SlotLease();
  }

  owner?: DocumentOwner;
  /** The document may have been saved, submitted or decided on above, in another claim that shows it. */
  isBehind = false;
  private parked: Slots = emptySlots;
  private editors: CopyEditor[] = [];

  take(): void {
    SlotLease.open = [...SlotLease.open.filter((other) => other !== this), this];
    this.succeed();
  }

  /** The slots go back to the claim beneath, or are emptied. */
  release(): void {
    SlotLease.open = SlotLease.open.filter((other) => other !== this);
    if (SlotLease.holder === this) (SlotLease.open.at(-1) ?? new SlotLease()).succeed();
  }

  /** The store with this lease's document in the slots. */
  read(): AppState {
    const state = store.getState();
    if (SlotLease.holder === this) return state;
    return { ...state, claimHeaderReducer: { ...state.claimHeaderReducer, ...this.parked } };
  }

  /** Has the slots for one synchronous write. Nothing is drawn in between. */
  borrow(work: () => void): void {
    const { holder } = SlotLease;
    this.moveIn();
    try {
      work();
    } finally {
      holder.moveIn();
    }
  }

  /** Keeps a state of the document and fetches what it needs for display. Half a state is a failure, and isn't written. */
  keep(result: RunResult, into: readonly Destination[]): void {
    ensureComplete(result);
    showEngineMessages(result);
    const former = readSlot('working', this.read());
    this.borrow(() => into.forEach((destination) => write(result, destination)));

    const state = this.read();
    if (into.includes('main') || into.includes('revision')) this.owner?.fetchLookups();
    else if (into.includes('working')) fetchWorkingLookups(result, [former, readSlot('main', state)]);
    if (into.some((destination) => destination === 'line' || typeof destination === 'object')) {
      const { data, config, path = 'claim_line', index = 0 } = state.claimHeaderReducer.currentClaimLineIndexData;
      if (data) fetchLineLookups({ line: data, columns: config?.[path]?.[index]?.columns });
    }
  }

  /** Editors that are piled up share one line, so only the last to register counts, until it calls what this returns. */
  register(editor: CopyEditor): () => void {
    this.editors = [...this.editors, editor];
    return () => (this.editors = this.editors.filter((other) => other !== editor));
  }

  get editor(): CopyEditor | undefined {
    return this.editors.at(-1);
  }

  /** Takes over from a claim that closes or is covered. */
  private succeed(): void {
    const { holder, open } = SlotLease;
    const id = documentIdOf(holder);
    for (const other of open) if (other !== holder && sameId(id, documentIdOf(other))) other.isBehind = true;
    this.moveIn();
  }

  private moveIn(): void {
    if (SlotLease.holder === this) return;
    SlotLease.holder.parked = slotsInStore();
    SlotLease.holder = this;
    store.dispatch(swapOpenDocumentAction(this.parked));
  }
}

onOpening(() => SlotLease.forgetAll());
