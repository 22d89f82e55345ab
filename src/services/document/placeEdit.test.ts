/*
 * Checks where an edit from a side screen lands, using real slots and a mocked engine. Before each
 * test the main slot is filled with a document described as "open". A test then queues what the
 * engine answers, calls editAtPlace, and compares the slots or the engine's arguments. The three
 * tests cover the main document, a revision and a line that has moved.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { DocumentEngineResult } from '@contract/engine';
import { readSlot } from '@/services/document/slots';
import { engineModifyClaim, modifyClaim } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { editAtPlace } from './placeEdit';
import { writeLine, writeMain } from './writers';

vi.mock('@/services/engine', () => ({
  // A plain object with live set to true passes for an engine handle, so run() can build documents
  // without a real engine.
  isLiveHandle: (handle?: { live?: boolean }) => handle?.live === true,
  engineModifyClaim: vi.fn(),
  modifyClaim: vi.fn(),
}));
vi.mock('@/services/failures', () => ({ _NetworkError_: vi.fn() }));

const run = (description: string) =>
  ({ claim: { description }, engine: { live: true }, config: {}, misc: {} }) as unknown as DocumentEngineResult;
const stale = { description: 'as the picker opened' };

beforeEach(() => writeMain(run('open')));

// The queued answers are used up in order: the first write meets the rejection, the second gets
// the edited document.
it('edits the open document on its live handle, and leaves it alone when that fails', async () => {
  vi.mocked(engineModifyClaim).mockRejectedValueOnce(new Error('no line')).mockResolvedValueOnce(run('edited'));
  const write = () => editAtPlace({ edit_type: 'new_header', claim: stale }, [{ path: 'project_id', value: 7 }]);
  // Array elements are evaluated from left to right, so the slot is read only after the write has
  // settled.
  expect([await write(), readSlot('main').claim?.description]).toEqual([false, 'open']);
  expect(_NetworkError_).toHaveBeenCalledOnce();
  expect([await write(), readSlot('main').claim?.description]).toEqual([true, 'edited']);
});

it('runs a revision afresh, beside the open document', async () => {
  vi.mocked(modifyClaim).mockResolvedValueOnce(run('revised'));
  const edits = [{ path: 'project_id', value: null }];
  await editAtPlace({ edit_type: 'version_header', claim: stale, ApproveFlag: true }, edits);
  // The claim from the parameters is the one that gets modified here, and readOnly comes from
  // ApproveFlag.
  expect(modifyClaim).toHaveBeenCalledWith(stale, edits, expect.objectContaining({ readOnly: true }));
  expect([readSlot('revision').claim?.description, readSlot('main').claim?.description]).toEqual(['revised', 'open']);
});

it('writes to the edited line where that stands now', async () => {
  const moved = { ...run('moved'), claim: { claim_line: [{}] } };
  // The line now stands at 0 while the parameters still say 1, so claim_line/1/city has to reach
  // the engine as claim_line/0/city.
  writeLine(moved, 'claim_line', 0);
  vi.mocked(engineModifyClaim).mockResolvedValueOnce(moved);
  await editAtPlace({ edit_type: 'line', line_index: 1, claim: stale }, [{ path: 'claim_line/1/city', value: 7 }]);
  expect(engineModifyClaim).toHaveBeenCalledWith(moved.engine, [{ path: 'claim_line/0/city', value: 7 }]);
});
