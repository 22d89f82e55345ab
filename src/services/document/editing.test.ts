/*
 * Tests the queue through which a document changes, on fake documents whose handle merges edits
 * straight into the claim. Each result brings a handle of its own, so the next edit runs on what
 * the one before left. The queue is shared by the whole module, so tests put their own document
 * into a slot first and read back from there what was kept. The later ones stack several leases,
 * to see which claim is in front and how edits from outside mix with typed ones.
 */
import { expect, it, onTestFinished, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult, EngineMessage } from '@contract/engine';
import { store } from '@/store';
import { withBusy } from '../host/hud';
import { ReactActionHandler } from '../host/nativeModules';
import { commitCopy, editDocument, editsSettled, inTurn, settle, type DocumentEdit } from './editing';
import { getOpenDocument } from './openDocument';
import { SlotLease } from './SlotLease';
import { readSlot } from './slots';
import { testOwner } from './testOwner';
import { writeMain } from './writers';

/** A document whose handle sets header fields, slowly, and refuses the path "bad". */
function documentOf(claim: ClaimHeader, info: EngineMessage[] = []): DocumentEngineResult {
  const data = { claim, config: {}, misc: {}, log: [] };
  return {
    ...data,
    info,
    engine: {
      checkClaim: () => [],
      getClaimData: () => data,
      // Answers with a new document and leaves this one as it is: `{ a: 1 }` edited with b = 2
      // gives `{ a: 1, b: 2 }` on a further handle. The `info` isn't passed on.
      async modifyClaim(edits) {
        // Keeps an edit under way long enough for others to queue up, or for another document to
        // take the slot.
        await new Promise((resolve) => setTimeout(resolve, 2));
        if (edits.some(({ path }) => path === 'bad')) throw new Error('Unknown path');
        return documentOf({ ...claim, ...Object.fromEntries(edits.map(({ path, value }) => [path, value])) });
      },
    },
  };
}

const editMain = (edits: DocumentEdit['edits']) => editDocument({ place: 'main', edits });

it('runs each edit on the result of the one before, past a failing one', async () => {
  writeMain(documentOf({}));
  void editMain([{ path: 'a', value: 1 }]);
  // The expectation is attached at once, because the edit rejects while the test is still waiting
  // for the queue, where nobody else would handle it.
  const failing = expect(editMain([{ path: 'bad' }])).rejects.toThrow('Unknown path');
  // The function runs when its turn comes and so reads a = 1. The edit of c is asked for only once
  // b is done, which makes `editsSettled` go round again.
  void editMain((claim) => [{ path: 'b', value: claim['a'] }]).then(() => editMain([{ path: 'c', value: 3 }]));
  // False, as the failure count rose during this wait. The next call starts from the new count and
  // finds no further failure.
  expect(await editsSettled()).toBe(false);
  expect(await editsSettled()).toBe(true);
  expect(readSlot('main').claim).toEqual({ a: 1, b: 1, c: 3 });
  await failing;
});

it('shows that a press waits for a slow edit, and not for a quick one', async () => {
  vi.useFakeTimers();
  onTestFinished(() => void vi.useRealTimers());
  const kinds = () => vi.mocked(ReactActionHandler.handleHUD).mock.calls.map(([kind]) => kind);
  writeMain(documentOf({}));
  void editMain([{ path: 'a', value: 1 }]);
  void settle();
  // The edit ends after 2 ms, well within the 300 ms that `settle` lets pass before it shows
  // anything.
  await vi.advanceTimersByTimeAsync(1000);
  expect(kinds()).toEqual([]);

  // Holds the queue for 2000 ms without touching a document, so the wait is felt after 300 ms and
  // still goes on at 1000.
  void inTurn(() => new Promise((resolve) => setTimeout(resolve, 2000)));
  void settle();
  await vi.advanceTimersByTimeAsync(1000);
  expect(kinds()).toEqual(['loading']);
  await vi.advanceTimersByTimeAsync(2000);
  expect(kinds()).toEqual(['loading', 'hide']);
});

it('drops a late result when another document has been opened', async () => {
  writeMain(documentOf({ header_id: 1 }));
  const late = editMain([{ path: 'a', value: 1 }]);
  // Lets the queued edit start and read claim 1. Without this step it would first read claim 2,
  // and its result would be kept.
  await Promise.resolve();
  writeMain(documentOf({ header_id: 2 }));
  expect(await late).toBeUndefined();
  expect(readSlot('main').claim).toEqual({ header_id: 2 });
});

it('keeps a working copy out of the document until it is committed', async () => {
  writeMain(documentOf({}));
  await editDocument({ place: 'main', edits: [{ path: 'a', value: 1 }], into: ['working'] });
  expect(readSlot('main').claim).toEqual({});
  commitCopy('working');
  expect(readSlot('main').claim).toEqual({ a: 1 });
});

it("shows the engine's trouble once the work has ended, and keeps the texts that the document carries", async () => {
  const info = [
    { level: 3, data: 'A' },
    { level: 5, data: 'B' },
    { level: 7, data: 'C' },
  ];
  await withBusy(async () => {
    const supplier = [{ supplier_id: 4, supplier_name: 'Inn', supplier_code: 'S4' }];
    SlotLease.front.keep(documentOf({ supplier }, info), ['working']);
    // An inner step that ends must not bring the message out early. It is expected as the last
    // call, after the outer work, and without the text of level 7.
    await withBusy(() => 'a further step');
  });
  expect(ReactActionHandler.handleHUD).toHaveBeenLastCalledWith('error', 'A, B', -1);
  expect(store.getState().claimHeaderReducer.global_display_info).toEqual({ 'supplier-|-4': 'Inn (S4)' });
});

it('fails on half a result, and keeps the copy', async () => {
  const document = documentOf({ a: 1 });
  // A result without a claim has to fail in `runEdits`, before `lease.keep` could overwrite the
  // copy.
  vi.spyOn(document.engine, 'modifyClaim').mockResolvedValue({ info: [] } as unknown as DocumentEngineResult);
  SlotLease.front.keep(document, ['working']);
  await expect(editDocument({ place: 'working', edits: [] })).rejects.toThrow();
  expect(readSlot('working').claim).toEqual({ a: 1 });
});

function openClaim(claim: ClaimHeader, isEditable = () => true): SlotLease {
  const lease = new SlotLease();
  lease.owner = testOwner(isEditable);
  lease.take();
  lease.keep(documentOf(claim), ['main', { path: 'claim_line', index: 0 }]);
  onTestFinished(() => lease.release());
  return lease;
}

it('counts the topmost claim as open, then the one beneath with its line, then none', () => {
  const lower = openClaim({ header_id: 1 });
  const upper = openClaim({ header_id: 2 });
  expect(getOpenDocument()?.claim).toEqual({ header_id: 2 });
  upper.release();
  expect([getOpenDocument()?.claim, readSlot('line').claim]).toEqual([{ header_id: 1 }, { header_id: 1 }]);
  lower.release();
  expect([getOpenDocument(), readSlot('main').engine, readSlot('line')]).toEqual([undefined, {}, {}]);
});

it('knows which document may have changed above, in another claim that shows it', () => {
  const lower = openClaim({ document_id: 1 });
  const between = openClaim({ document_id: 2 });
  // Shares its `document_id` with the lowest claim only, so just that one counts as behind
  // afterwards.
  openClaim({ document_id: 1 }).release();
  expect([lower.isBehind, between.isBehind]).toEqual([true, false]);
});

it('keeps all batches from outside or none, and what is typed meanwhile, and holds back no save', async () => {
  let isEditable = true;
  openClaim({ header_id: 1 }, () => isEditable);
  const open = getOpenDocument()!;
  // The first batch goes through and the second fails, so x must not reach the slot either.
  const failing = open.edit(async (document, run) =>
    run(await run(document, [{ path: 'x', value: 1 }]), [{ path: 'bad' }]),
  );
  // Both are awaited together so that the wait overlaps the failing run, which must not count as a
  // failed edit.
  await Promise.all([expect(failing).rejects.toThrow('Unknown path'), expect(editsSettled()).resolves.toBe(true)]);
  await Promise.all([
    open.edit(async (document, run) => {
      const result = await run(document, [{ path: 'a', value: 1 }]);
      return run(result, [{ path: 'b', value: result.claim['a'] }]);
    }),
    editMain([{ path: 'typed', value: 2 }]),
  ]);
  // The handle in `open` was taken while the claim was editable, so this checks that the answer is
  // asked for anew at each edit.
  isEditable = false;
  await expect(open.edit((document, run) => run(document, [{ path: 'y', value: 1 }]))).rejects.toThrow();
  expect(readSlot('main').claim).toEqual({ header_id: 1, a: 1, b: 1, typed: 2 });
});
