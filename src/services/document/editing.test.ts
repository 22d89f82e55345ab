import { expect, it, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { DocumentEngineResult, EngineMessage } from '@contract/engine';
import { store } from '@/store';
import { _HandleHud_ } from '../host/hud';
import { editDocument, editsSettled, type DocumentEdit } from './editing';
import { commitCopy, readSlot, writeMain, writeWorking } from './slots';

vi.mock('../host/hud');

/** A document whose handle sets header fields, slowly, and refuses the path "bad". */
function documentOf(claim: ClaimHeader, info: EngineMessage[] = []): DocumentEngineResult {
  const data = { claim, config: {}, misc: {}, log: [] };
  return {
    ...data,
    info,
    engine: {
      checkClaim: () => [],
      getClaimData: () => data,
      async modifyClaim(edits) {
        await new Promise((resolve) => setTimeout(resolve, 2));
        if (edits.some(({ path }) => path === 'bad')) throw new Error('Unknown path');
        return documentOf({ ...claim, ...Object.fromEntries(edits.map(({ path, value }) => [path, value])) });
      },
    },
  };
}

const editMain = (edits: DocumentEdit['edits']) => editDocument({ from: 'main', edits, write: writeMain });

it('runs each edit on the result of the one before, past a failing one', async () => {
  writeMain(documentOf({}));
  void editMain([{ path: 'a', value: 1 }]);
  const failing = expect(editMain([{ path: 'bad' }])).rejects.toThrow('Unknown path');
  void editMain((claim) => [{ path: 'b', value: claim.a }]).then(() => editMain([{ path: 'c', value: 3 }]));
  expect(await editsSettled()).toBe(false);
  expect(await editsSettled()).toBe(true);
  expect(readSlot('main').claim).toEqual({ a: 1, b: 1, c: 3 });
  await failing;
});

it('drops a late result when another document has been opened', async () => {
  writeMain(documentOf({ header_id: 1 }));
  const late = editMain([{ path: 'a', value: 1 }]);
  await Promise.resolve();
  writeMain(documentOf({ header_id: 2 }));
  expect(await late).toBeUndefined();
  expect(readSlot('main').claim).toEqual({ header_id: 2 });
});

it('keeps a working copy out of the document until it is committed', async () => {
  writeMain(documentOf({}));
  await editDocument({ from: 'main', edits: [{ path: 'a', value: 1 }], write: writeWorking });
  expect(readSlot('main').claim).toEqual({});
  commitCopy('working');
  expect(readSlot('main').claim).toEqual({ a: 1 });
});

it("shows the engine's trouble and keeps the texts that the document carries", () => {
  const info = [
    { level: 3, data: 'A' },
    { level: 5, data: 'B' },
    { level: 7, data: 'C' },
  ];
  writeMain(documentOf({ supplier: [{ supplier_id: 4, supplier_name: 'Inn', supplier_code: 'S4' }] }, info));
  expect(_HandleHud_).toHaveBeenCalledWith('error', 'A, B', -1);
  expect(store.getState().claimHeaderReducer.global_display_info).toEqual({ 'supplier-|-4': 'Inn (S4)' });
});
