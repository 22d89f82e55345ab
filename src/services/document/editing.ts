/** The one door through which the open document changes. */
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult, DocumentOption } from '@contract/engine';
import type { StoredDocument } from '@/store';
import { engineModifyClaim, isLiveHandle, modifyClaim } from '../engine';
import { readSlot, type Slot } from './slots';

export interface DocumentEdit {
  /** The state that the edits run on, read when their turn comes. */
  from: Slot | (() => StoredDocument);
  /** Give a function where the edits depend on the document: it sees what the edits before it left. */
  edits: readonly ClaimModification[] | ((claim: ClaimHeader) => readonly ClaimModification[]);
  /** For a fresh run, when the slot holds no handle. */
  option?: (claim: ClaimHeader) => DocumentOption;
  /** Keeps the result, before the next edit starts: `writeMain`, `writeWorking`, `writeLine`… */
  write: (result: DocumentEngineResult) => void;
}

let queue: Promise<unknown> = Promise.resolve();
let failures = 0;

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
    await new Promise<void>((resolve) => setTimeout(resolve));
  } while (seen !== queue);
  return failures === failuresBefore;
}

/** Runs edits on a document's handle, or afresh when it has none. It stores nothing and doesn't queue. */
export async function runEdits(
  { claim, engine }: StoredDocument,
  edits: readonly ClaimModification[],
  option?: DocumentEdit['option'],
): Promise<DocumentEngineResult> {
  return isLiveHandle(engine) ? engineModifyClaim(engine, edits) : modifyClaim(claim, edits, option?.(claim ?? {}));
}

/**
 * Edits run one after another, each on the result of the one before. A failing edit rejects and changes nothing.
 * When another document took the slot during the run, the result is dropped and nothing is answered.
 */
export function editDocument({ from, edits, option, write }: DocumentEdit): Promise<DocumentEngineResult | undefined> {
  const read = typeof from === 'function' ? from : () => readSlot(from);
  return inTurn(async () => {
    const before = read();
    const result = await runEdits(before, typeof edits === 'function' ? edits(before.claim ?? {}) : edits, option);
    if (read().claim !== before.claim) return undefined;
    write(result);
    return result;
  });
}
