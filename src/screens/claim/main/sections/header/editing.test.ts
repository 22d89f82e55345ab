/*
 * Checks how header edits reach the claim, the revision copy and the store, with real screens over
 * the real store. Only the engine's `modifyClaim`, attachment typing and text lookups are
 * replaced. Most tests open a screen on a document from `documentOf`, send values through
 * `setHeaderValues`, `takeHeaderResult` or `editClaim`, and then read `screen.claim` or the
 * revision copy. Edits end a little later than they start, so a test must await them, or
 * `editsSettled`, before it looks.
 */
import { expect, it, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { column, columnHash } from '@/common/testSupport';
import { openColumnEditor } from '@/components/columns/openColumnEditor';
import { getAttachmentType } from '@/services/api/attachmentTyping';
import { commitCopy, editsSettled } from '@/services/document/editing';
import { fetchDisplayTexts } from '@/services/document/lookups';
import { readSlot } from '@/services/document/slots';
import { store } from '@/store';
import { updateAiAttachmentConfigDataAction } from '@/store/actions';
import { editClaim } from '../../bridge/edit';
import { deriveRevisionCopy } from '../../bridge/revision';
import { documentShown } from '../../bridge/write';
import { getRevisionCopy } from '../../facts/document';
import { mayLoseInput } from '../../facts/unsaved';
import { testScreen } from '../../screen/testScreen';
import { setHeaderValues, takeHeaderResult } from './actHeader';
import { headerForm } from './headerForm';

vi.mock('@/services/api/attachmentTyping');
vi.mock('@/services/document/lookups');
// Vitest lifts this call above the imports. That is no problem for `documentOf`, which is needed
// only when an edit runs, long after the file has loaded.
vi.mock('@/services/engine', async (original) => ({
  ...(await original()),
  modifyClaim: (claim: ClaimHeader, edits: ClaimModification[]) => documentOf(claim).engine.modifyClaim(edits),
}));

/**
 * The 9 in `ai_attachment` is the id of the configuration that the typing test puts into the
 * store.
 */
const files = column('files', 'attachments', {
  scope: { enable_attachment_type: 'Y', available_attachment_type: [1], ai_attachment: 9 },
});
const hash = columnHash(column('project_id', 'project', { row_id: 1, revision_flag: 'Y' }), files);

/** A document whose handle sets header fields, slowly. */
function documentOf(claim: ClaimHeader): DocumentEngineResult {
  const data = { claim, config: { columns: { list: Object.keys(hash), hash } }, misc: {}, log: [] };
  async function modifyClaim(edits: readonly ClaimModification[]) {
    // A real wait, so that a second edit, or a second screen, can start while the first edit is
    // still under way.
    await new Promise((resolve) => setTimeout(resolve, 2));
    // A path is taken as a plain key of the claim: nothing is merged below the first level, and
    // `custom_line/__NEXT__` becomes a member of that name. The result is a new document whose
    // handle works on the new claim.
    return documentOf({ ...claim, ...Object.fromEntries(edits.map(({ path, value }) => [path, value])) });
  }
  return { ...data, info: [], engine: { checkClaim: () => [], getClaimData: () => data, modifyClaim } };
}

it('keeps two claims on one stack apart, also when an edit of the lower one ends late', async () => {
  const lower = testScreen(documentOf({ description: 'lower' }));
  // Not awaited on purpose: the upper claim opens and takes the slots before this edit ends.
  const lateEdit = editClaim(lower, [{ path: 'note', value: 'late' }]);
  const upper = testScreen(documentOf({ description: 'upper' }));
  await lateEdit;
  // The late note shows up neither in the upper claim nor in the store's slots, which belong to
  // the upper claim by now.
  expect([upper.claim, readSlot('main').claim]).toEqual([{ description: 'upper' }, { description: 'upper' }]);

  lower.comeToFront();
  // The edit was not lost meanwhile: it comes back into the slots together with its own claim.
  expect(readSlot('main').claim).toEqual({ description: 'lower', note: 'late' });
  expect(upper.claim).toEqual({ description: 'upper' });
});

it('loses neither of two quick edits of one sub-record', async () => {
  const screen = testScreen(documentOf({ project_json: { enabled_flag: 'Y' } }));
  // Both writes start before either ends. As the engine here replaces `project_json` whole, the
  // second must build on the result of the first; built on the claim as it was at the tap, it
  // would drop `code`.
  for (const name of ['code', 'name'])
    void headerForm(screen).write(column(name, 'text', { source: 'project_json' }), () => name);
  await editsSettled();
  expect(screen.claim.project_json).toEqual({ enabled_flag: 'Y', code: 'code', name: 'name' });
});

it('writes a picked value into the revision alone, but new lines into the claim', async () => {
  const screen = testScreen(
    documentOf({ project_id: 1, new_version: { revision_status: 'incomplete', new_value: { project_id: 2 } } }),
  );
  deriveRevisionCopy(screen);
  // The copy takes the 2 from `new_value`, while the claim itself still has its 1.
  expect(getRevisionCopy(screen).project_id).toBe(2);
  await takeHeaderResult(screen, {
    ModifyFlag: true,
    ModifyParams: { application_column_name: 'project_id', new_value: 3 },
  });
  expect([screen.claim.project_id, getRevisionCopy(screen).project_id]).toEqual([1, 3]);

  const source = 'custom_line/__NEXT__';
  await takeHeaderResult(screen, {
    ModifyFlag: true,
    ModifyParams: { source, application_column_name: 'user', new_value: [7], extra_info: { type_id: 4 } },
  });
  // The picked list of one user, `[7]`, is stored as 7, and `extra_info` supplies the `type_id` of
  // the new line.
  expect([screen.claim[source], getRevisionCopy(screen)[source]]).toEqual([{ type_id: 4, user: 7 }, undefined]);
});

it('keeps what was entered in a revision when its claim is read again', async () => {
  const columns = columnHash(
    ...['project_id', 'note'].map((name) => column(name, 'text', { row_id: 1, revision_flag: 'Y' })),
  );
  // Gives a new claim object at each call, as a fresh answer from the server would.
  const revised = (new_value: object): ClaimHeader => ({
    status: 'approved',
    new_version: { revision_status: 'incomplete', new_value },
  });
  const screen = testScreen({
    ...documentOf(revised({ project_id: 1, note: 'Old' })),
    config: { columns: { list: ['project_id', 'note'], hash: columns } },
  });
  deriveRevisionCopy(screen);
  // A copy just derived does not count as input, although it differs from the empty record that
  // the screen starts with.
  expect(mayLoseInput(screen)).toBe(false);
  await setHeaderValues(screen, { note: 'Mine' });
  expect(mayLoseInput(screen)).toBe(true);
  // The server still says `Old`. The typed note must survive this, and the untouched `project_id`
  // must still be there.
  await screen.lease.owner?.receive(revised({ project_id: 1, note: 'Old' }));
  expect(getRevisionCopy(screen)).toMatchObject({ project_id: 1, note: 'Mine' });
});

it("adds an approver's file to the claim that the decision sends, also during a revision", async () => {
  const [stored, added] = [{ attachment_url: 'stored', attachment_id: 1 }, { attachment_url: 'added' }];
  const claim: ClaimHeader = {
    files: [stored],
    new_version: { revision_status: 'submitted', new_value: {} },
    workflow: [{ path_id: 5, sequence_num: 1, type: 'P', status: 'approving' }],
  };
  // `pathId` matches the `path_id` of the approving node, which makes this screen that approver's.
  const screen = testScreen(documentOf(claim), { ApproveFlag: true, pathId: 5 });
  deriveRevisionCopy(screen);
  // The answer names the new file alone; the stored one must stay, in front of it.
  await setHeaderValues(screen, { files: JSON.stringify([added]) });
  expect(screen.claim['files']).toEqual([stored, added]);
});

it('looks up the texts of a line once, unless the lookup failed', async () => {
  const screen = testScreen(documentOf({ claim_line: [{ tax_code_id: 5 }] }));
  vi.mocked(fetchDisplayTexts).mockResolvedValueOnce(false).mockResolvedValue(true);
  for (const value of ['a', 'b', 'c']) await editClaim(screen, [{ path: 'note', value }]);
  // The first lookup fails, so the second edit asks for the same value again; that one succeeds,
  // and the third edit has nothing left to ask.
  expect(vi.mocked(fetchDisplayTexts).mock.calls.map(([values]) => values.length)).toEqual([1, 1, 0]);
});

it.each([column('files', 'attachments'), column('files', 'cities')])(
  'changes nothing when the answer for $column_type cannot be read',
  async (field) => {
    const document = documentOf({ files: [{ attachment_url: 'a' }] });
    const screen = testScreen({ ...document, config: { columns: { list: ['files'], hash: columnHash(field) } } });
    // Text that breaks off, valid JSON that is no list, and no text at all: each must reject, not
    // pass for an empty list and clear the field.
    for (const files of ['[{"attachment_url":', '{}', ''])
      await expect(setHeaderValues(screen, { files })).rejects.toThrow();
    // `toBe` asks for the very same object, so even writing back an equal claim would fail here.
    expect(screen.claim).toBe(document.claim);
  },
);

it('drops what the host answers for a field that can only be read', async () => {
  const screen = testScreen(documentOf({ status: 'submitted', project_id: 1 }));
  // A submitted claim's field is not editable, so `setHeaderValues` returns before it starts an
  // edit.
  await setHeaderValues(screen, { project_id: '2' });
  expect(screen.claim.project_id).toBe(1);
});

it('types only new attachments, and keeps both the chosen and the recognised categories', async () => {
  store.dispatch(updateAiAttachmentConfigDataAction([{ id: 9 }]));
  // Keeps the resolver of each typing request by address, so that the test decides when, and in
  // which order, the categories arrive.
  const answers = new Map<unknown, (typeId?: number) => void>();
  vi.mocked(getAttachmentType).mockImplementation(
    (_scope, file) =>
      new Promise((resolve) =>
        answers.set(file?.attachment_url, (attachment_type_id) =>
          resolve({ recognized: true, attachment_url: file?.attachment_url, attachment_type_id }),
        ),
      ),
  );
  const [old, known, picked] = ['old', 'known', 'picked'].map((attachment_url) => ({ attachment_url }));
  const beingTyped = () => Object.keys(store.getState().baseDataReducer.ai_attachment_type_hash);
  const screen = testScreen(documentOf({ files: [old], claim_line: [{}] }));

  await setHeaderValues(screen, { files: JSON.stringify([old, known, picked]) });
  // `old` was in the claim before the answer came, so it is not sent for typing.
  expect(beingTyped()).toEqual(['known', 'picked']);
  const chosen = { ...picked, attachment_type_id: 2 };
  const choice = { AttachmentCategoryEditFlag: true, application_column_name: 'files', attachments: [chosen] };
  // A copy of the first line is set aside while both typings are still open; it is committed at
  // the end.
  screen.lease.keep(documentShown(screen), [{ path: 'claim_line', index: 0 }]);
  await takeHeaderResult(screen, choice);
  // The user has already chosen 2 for this file, so the recognised 3 comes too late and must not
  // replace it. `known` has no choice, and takes its 1.
  answers.get('picked')?.(3);
  answers.get('known')?.(1);
  await editsSettled();
  expect(screen.claim['files']).toEqual([old, { ...known, attachment_type_id: 1 }, chosen]);
  // Committing the line copy, made before the categories arrived, must not bring back the older
  // files.
  commitCopy('line');
  expect(screen.claim['files']).toContainEqual({ ...known, attachment_type_id: 1 });
  expect(beingTyped()).toEqual([]);
});

// Each value becomes a plain list of ids or codes: `[{ city_id: 4 }]` gives `[4]`, the text `'12'`
// gives the number 12, and a single `'A'` gives `['A']`.
it.each<[ColumnDefinition, unknown, string, object]>([
  [column('field', 'cities'), [{ city_id: 4 }], 'CityPicker', { selected: [4], MultiFlag: true }],
  [column('field', 'user'), '12', 'UserPicker', { selected: [12], MultiFlag: false }],
  [column('field', 'branches'), [1, 2], 'AbstractLongWebConfigPicker', { type: 'branch', selected: [1, 2] }],
  [column('field', 'train_class'), 'A', 'AbstractLongWebConfigPicker', { type: 'lov:Train Class', selected: ['A'] }],
])('opens the picker of $column_type on its value', (pressed, field, picker, params) => {
  const screen = testScreen(documentOf({ field }));
  openColumnEditor(headerForm(screen), pressed);
  // The picker needs both to answer: the screen to return to, and the column that its value is
  // for.
  const wayBack = { Root: 'ClaimMain', InitParams: { application_column_name: 'field' } };
  expect(screen.navigator.push).toHaveBeenCalledWith(picker, expect.objectContaining({ ...params, ...wayBack }));
});
