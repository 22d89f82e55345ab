/** The one door through which the open document changes. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult, DocumentOption } from '@contract/engine';
import { onOpening } from '@/common/opening';
import { nextTask } from '@/common/promises';
import { t } from '@/i18n';
import type { StoredDocument } from '@/store';
import { endEditing } from '../endEditing';
import { engineModifyClaim, isLiveHandle, modifyClaim } from '../engine';
import { withBusy } from '../host/hud';
import type { Navigator } from '../navigation';
import { SlotLease } from './SlotLease';
import { readSlot, type Destination, type Slot } from './slots';
import { ensureComplete } from './writers';

type Edits = readonly ClaimModification[];

export interface DocumentEdit {
  /** The state that the edits run on, read when their turn comes. */
  place: Slot;
  /** Give a function where the edits depend on the document: it sees what the edits before it left. */
  edits: Edits | ((claim: ClaimHeader) => Edits | Promise<Edits>);
  /** Where the result is kept, if not just in `place`. */
  into?: readonly Destination[];
  /** For a fresh run, when the place holds no handle: its option, and the claim to take instead of the place's. */
  option?: (claim: ClaimHeader) => DocumentOption;
  claim?: ClaimHeader;
  /** Runs afresh even where the place holds a handle, which would keep the option that it was opened with. */
  afresh?: boolean;
  /** Whose document is meant. Unless told, the one that is in front when the edit is asked for. */
  lease?: SlotLease;
}

let queue: Promise<unknown> = Promise.resolve();
let failures = 0;
onOpening(() => {
  queue = Promise.resolve();
});

/** Runs `work` when every edit asked for before it is done, and holds later ones back. It must not wait for an edit. */
export function inTurn<Result>(work: () => Result | Promise<Result>): Promise<Result> {
  const turn = queue.then(work);
  queue = turn.catch(() => (failures += 1));
  return turn;
}

/** Resolves when no edit is left, also none that an earlier one led to. Answers whether all of them went through. */
export async function editsSettled(): Promise<boolean> {
  const failuresBefore = failures;
  let seen;
  do {
    seen = queue;
    await seen;
    // Whoever waited for the last edit gets to ask for the next one first.
    await nextTask();
  } while (seen !== queue);
  return failures === failuresBefore;
}

/** From here on, a press that has to wait looks like one that was missed. */
const FELT_MS = 300;

/**
 * Before saving, submitting, leaving or opening a child: takes what is being typed, and waits for every edit, which
 * may have to ask the server. Answers false when one of them failed, which its own caller has shown.
 */
export async function settle(): Promise<boolean> {
  endEditing();
  const settled = editsSettled();
  const isFelt = new Promise<true>((resolve) => setTimeout(() => resolve(true), FELT_MS));
  const takesLong = await Promise.race([isFelt, settled.then(() => false)]);
  return takesLong ? withBusy(settled, t('HUD.Processing')) : settled;
}

/** Settles before a child opens. Answers false when the user has left meanwhile, or another tap has opened one. */
export async function settleForChild(screen: { isOpen: boolean; navigator: Pick<Navigator, 'isFocused'> }) {
  await settle();
  return screen.isOpen && screen.navigator.isFocused();
}

/**
 * Runs edits on a document's handle, or afresh when it has none. It stores nothing and doesn't queue. Half a result is
 * a failure.
 */
export async function runEdits(
  { claim, engine }: StoredDocument,
  edits: readonly ClaimModification[],
  option?: DocumentEdit['option'],
): Promise<DocumentEngineResult> {
  const result = isLiveHandle(engine)
    ? await engineModifyClaim(engine, edits)
    : await modifyClaim(claim, edits, option?.(claim ?? {}));
  ensureComplete(result);
  return result;
}

/**
 * Edits run one after another, each on the result of the one before. A failing edit rejects and changes nothing.
 * When another document took the slot during the run, the result is dropped and nothing is answered.
 */
export function editDocument(edit: DocumentEdit): Promise<DocumentEngineResult | undefined> {
  const { place, edits, into = [place], option, claim, lease = SlotLease.front } = edit;
  const read = () => readSlot(place, lease.read());
  return inTurn(async () => {
    const before = edit.afresh ? { claim: read().claim } : read();
    const start = claim && !isLiveHandle(before.engine) ? { claim } : before;
    const result = await runEdits(start, typeof edits === 'function' ? await edits(start.claim ?? {}) : edits, option);
    if (read().claim !== before.claim) return undefined;
    lease.keep(result, into);
    return result;
  });
}

/** For what holds whether or not a copy is committed. A place that is empty, or has nothing to change, is left alone. */
export function editEveryCopy(
  places: readonly Slot[],
  edits: (claim: ClaimHeader) => readonly ClaimModification[],
  lease = SlotLease.front,
): Promise<unknown> {
  const concerned = places.filter((place) => {
    const { claim = {}, engine } = readSlot(place, lease.read());
    return isLiveHandle(engine) && edits(claim).length > 0;
  });
  return Promise.all(concerned.map((place) => editDocument({ place, edits, lease })));
}

/** Makes a copy the document. */
export function commitCopy(place: 'working' | 'line', lease = SlotLease.front): void {
  lease.keep(readSlot(place, lease.read()), ['working', 'main']);
}
