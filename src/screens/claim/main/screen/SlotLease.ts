import { store, type AppState } from '@/store';
import { swapOpenDocumentAction } from '@/store/actions';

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
} satisfies Slots;

type Slots = Partial<AppState['claimHeaderReducer']>;

function slotsInStore(): Slots {
  return Object.fromEntries(Object.entries(store.getState().claimHeaderReducer).filter(([name]) => name in emptySlots));
}

/**
 * The store has one set of document slots, where child screens and the assistant expect "the" claim, while the stack
 * may hold several claims. The one in front has the slots; the others keep their documents here meanwhile.
 */
export class SlotLease {
  private static holder: SlotLease | undefined;
  private parked: Slots = emptySlots;

  take(): void {
    if (SlotLease.holder === this) return;
    SlotLease.holder?.release();
    SlotLease.holder = this;
    store.dispatch(swapOpenDocumentAction(this.parked));
  }

  release(): void {
    if (SlotLease.holder !== this) return;
    this.parked = slotsInStore();
    SlotLease.holder = undefined;
  }

  /** The store with this lease's document in the slots. */
  read(): AppState {
    const state = store.getState();
    if (SlotLease.holder === this) return state;
    return { ...state, claimHeaderReducer: { ...state.claimHeaderReducer, ...this.parked } };
  }

  /** Has the slots for one synchronous write. Nothing is drawn in between. */
  borrow(write: () => void): void {
    const { holder } = SlotLease;
    this.take();
    try {
      write();
    } finally {
      if (holder) holder.take();
      else this.release();
    }
  }
}
