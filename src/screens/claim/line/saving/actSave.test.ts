/** The editor on the real document engine. */
import { expect, it, onTestFinished, vi } from 'vitest';
import type { DocumentEngineResult } from '@contract/engine';
import { ignoreFailure } from '@/common/promises';
import { column } from '@/common/testSupport';
import { takeAttachments } from '@/components/columns/attachmentTyping';
import { agreesToLoseChanges } from '@/services/alerts';
import { getAttachmentType } from '@/services/api/attachmentTyping';
import { editsSettled, inTurn } from '@/services/document/editing';
import { getOpenDocument, keepEntries } from '@/services/document/openDocument';
import { testOwner } from '@/services/document/testOwner';
import { readSlot } from '@/services/document/slots';
import { writeLine, writeMain, writeWorking } from '@/services/document/writers';
import { COMPANY_CARD, create, edit, GUESTS, LINE, line } from '@/services/engine/testCompany';
import { store } from '@/store';
import { importClaimHeaderLineTypesAction, updateAiAttachmentConfigDataAction } from '@/store/actions';
import { setFields } from '../bridge/edit';
import { formOf } from '../form/lineForm';
import { followOutsideChanges } from '../opening/actAssistant';
import { takeHandBack, takeHostAnswer } from '../opening/actResults';
import { testEditor } from '../screen/testLine';
import type { LineRouteParams, LineScreen } from '../screen/types';
import { addAnotherLine, batchAddLines, goBack, saveLine } from './actSave';

// These modules are replaced, so that no test waits for a user or a server. A test that needs an
// answer sets it through vi.mocked.
vi.mock('@/services/alerts');
vi.mock('@/services/api/attachmentTyping');
vi.mock('@/services/document/lookups');

/**
 * One meal line for each amount, in the order given: meals(10, 20) leads to a claim with 10 at
 * index 0 and 20 at index 1.
 */
const meals = (...amounts: number[]) =>
  edit(create(), ...amounts.map((receipt_amount) => line(LINE.meal, { receipt_amount })));
/**
 * Reads one field from every claim line of a slot. The slots are "main" for the claim screen,
 * "working", and "line" for the editor, so a test can tell an entry from a committed one.
 */
const linesOf = (slot: 'main' | 'working' | 'line', name: string) =>
  readSlot(slot).claim?.claim_line?.map((each) => each[name]);

/** Opens the last line of `working`, while the claim screen shows `saved`. */
function open(saved: DocumentEngineResult, params: LineRouteParams = {}, working = saved) {
  // A batch keeps its template under another path, so the path comes from the parameters and the
  // index from the list at that path.
  const path = params.LinePath ?? 'claim_line';
  store.dispatch(importClaimHeaderLineTypesAction([{ type_id: LINE.meal, enabled: 'Y' }]));
  writeMain(saved);
  writeWorking(saved);
  // Only the line slot receives `working`. A line that exists there but not in `saved` is thus a
  // new one that has not been committed.
  writeLine(working, path, (working.claim[path]?.length ?? 0) - 1);
  return testEditor(params);
}

it.each([saveLine, goBack])('commits an edit that is still under way, and leaves once: %o', async (finish) => {
  const screen = open(await meals(10, 20));
  // The edit is deliberately not awaited. Leaving has to wait for it, or the total would still be
  // 30 instead of 10 + 25.5 = 35.5.
  void setFields(screen, { receipt_amount: 25.5 });
  // The second call comes while the first is still waiting, and has to be turned away by the
  // screen's `exclusively`. Otherwise the navigator would go back twice.
  await Promise.all([finish(screen), finish(screen)]);
  expect(readSlot('main').claim?.total_amount).toBe(35.5);
  expect(screen.navigator.goBack).toHaveBeenCalledOnce();
});

// The number is how often the navigator may go back. Saving stays so that the user can enter the
// value again, while back passes `evenIfFailed`.
it.each([
  [saveLine, 0],
  [goBack, 1],
])('leaves after a failed edit only by back: %o', async (finish, leavings) => {
  const screen = open(await meals(10));
  // Puts a failing turn into the same queue that `settle` waits for. The rejection is swallowed
  // here only for this caller, so that it does not end the test by itself.
  inTurn(() => Promise.reject(new Error('The engine is gone'))).catch(ignoreFailure);
  await finish(screen);
  expect(screen.navigator.goBack).toHaveBeenCalledTimes(leavings);
});

it.each([{ ViewOnlyFlag: true }, { CacheDataFlag: true }, { RelatedViewOnly: true }])(
  'changes nothing with %j',
  async (params) => {
    const saved = await meals(10);
    // The editor holds a second line that the claim lacks, so a commit by mistake would show in
    // the main slot.
    const screen = open(saved, params, await edit(saved, line(LINE.meal)));
    await takeHostAnswer(screen, { value: { receipt_amount: '99' } });
    await goBack(screen);
    expect(linesOf('line', 'receipt_amount')).not.toContain(99);
    // Compares identity, not content: even an equal copy of the claim would mean that something
    // had been written.
    expect(readSlot('main').claim).toBe(saved.claim);
  },
);

it('keeps on the way back what an approver without column rights has attached', async () => {
  // The path id matches the PathId among the parameters below, which makes this user the approver
  // whose turn it is.
  const workflow = [{ path_id: 5, type: 'P', status: 'approving' }];
  const submitted = await edit(meals(10), ['status', 'submitted'], ['workflow', workflow]);
  const screen = open(submitted, { ApproveFlag: true, PathId: 5 });
  await setFields(screen, { attachments: [{ attachment_url: 'bill.png' }] });
  await goBack(screen);
  // The file has to be in the main slot although the approver only went back and never pressed
  // save.
  expect(linesOf('main', 'attachments')).toMatchObject([[{ attachment_url: 'bill.png' }]]);
});

// The host answers with c alone. File a has an attachment_id, so it is stored and must survive; b
// has none and may be dropped; c is new. What remains is a and c, in that order.
it("keeps the owner's saved files, whatever list the host answers to an approver", async () => {
  const [stored, own, added] = [
    { attachment_url: 'a', attachment_id: 1 },
    { attachment_url: 'b' },
    { attachment_url: 'c' },
  ];
  const workflow = [{ path_id: 5, type: 'P', status: 'approving' }];
  const submitted = await edit(meals(10), ['claim_line/0/attachments', [stored, own]], ['workflow', workflow]);
  const screen = open(submitted, { ApproveFlag: true, PathId: 5 });
  await takeAttachments(formOf(screen), column('attachments', 'attachments'), JSON.stringify([added]));
  await goBack(screen);
  expect(linesOf('main', 'attachments')).toEqual([[stored, added]]);
});

it('gives a file the category that is recognised after Done, while the next line is being edited', async () => {
  store.dispatch(updateAiAttachmentConfigDataAction([{ id: 9 }]));
  const file = { attachment_url: 'bill.png', attachment_type_id: 3 };
  // Stays empty only until the promise below is created, whose executor runs at once and puts the
  // real function here. The test thereby decides when recognition ends.
  let recognise = () => {};
  vi.mocked(getAttachmentType).mockReturnValue(
    new Promise((resolve) => (recognise = () => resolve({ recognized: true, ...file }))),
  );
  const screen = open(await meals(10, 20));
  // The scope asks for a category, allows type 3 and names the configuration 9 that was put into
  // the store above.
  const typed = column('attachments', 'attachments', {
    scope: { enable_attachment_type: 'Y', available_attachment_type: [3], ai_attachment: 9 },
  });
  await takeAttachments(formOf(screen), typed, [{ attachment_url: 'bill.png' }]);
  await saveLine(screen);
  // The navigator is only a mock and closes nothing, so the test marks the first editor as closed
  // itself.
  screen.isOpen = false;

  writeLine(readSlot('main'), 'claim_line', 0);
  const next = testEditor();
  await setFields(next, { receipt_amount: 11 });
  recognise();
  await editsSettled();
  expect(linesOf('main', 'attachments')?.[1]).toEqual([file]);
  await saveLine(next);
  expect(readSlot('main').claim?.claim_line).toMatchObject([{ receipt_amount: 11 }, { attachments: [file] }]);
});

// Each inner array is the argument list of one run, so the values are a list, an object and a
// plain string. The host gets them as JSON, which puts even the string "A" into quotes.
it.each([[[{ code: 'A' }]], [{ code: 'A' }], ['A']])("gives the host a button's own query %j", async (value) => {
  const button = column('lookup', 'button', { scope: { query_data: { value } } });
  expect(formOf(open(await meals(10))).hostParams?.(button).claim).toBe(JSON.stringify(value));
});

it('commits the line and opens one more, however often the button is tapped', async () => {
  const screen = open(await meals(10), { Root: 'ClaimMain', addNewFlag: true });
  void setFields(screen, { receipt_amount: 11 });
  await Promise.all([addAnotherLine(screen), addAnotherLine(screen)]);
  // The main slot has the one committed line with 11. The line slot has two meals, because the new
  // line exists only in the editor until it is saved in turn.
  expect([linesOf('main', 'receipt_amount'), linesOf('line', 'type_id')]).toEqual([[11], [LINE.meal, LINE.meal]]);
  expect(screen.navigator.push).toHaveBeenCalledExactlyOnceWith('LineDetail', {
    Root: 'ClaimMain',
    addNewFlag: true,
    LinePath: 'claim_line',
  });
});

// The second entry lists the users whose lines should end up in the claim: one line each for 7 and
// 8 after adding, none after going back.
it.each([
  [batchAddLines, [7, 8]],
  [goBack, []],
])("never lets a batch's template into the document: %o", async (finish, users) => {
  const saved = await create();
  const params = {
    LinePath: 'custom_line',
    BatchAddFlag: true,
    custom_application_column_name: 'user_id',
    custom_selected: [7, 8],
  } as const;
  // The template is created in the line slot only, and the saved claim has no custom lines at all.
  const screen = open(saved, params, await edit(saved, ['custom_line/__NEXT__/type_id', GUESTS]));
  // The first attempt gets no consent from the mocked question, so the editor has to stay. Only
  // the second is answered with yes, and the shared call below then leaves.
  if (finish === goBack) {
    await goBack(screen);
    expect(screen.navigator.goBack).not.toHaveBeenCalled();
    vi.mocked(agreesToLoseChanges).mockResolvedValueOnce(true);
  }
  await finish(screen);
  expect(screen.navigator.goBack).toHaveBeenCalledOnce();
  const lines = readSlot('main').claim?.custom_line ?? [];
  expect(lines.map(({ user_id }) => user_id)).toEqual(users);
  // Every new line is a copy of the template with another user, so this makes sure that the copies
  // do not share one id.
  expect(new Set(lines.map((each) => each['_DE:id'])).size).toBe(users.length);
});

it("carries an expense's new pay method into all its lines, without committing anything else", async () => {
  const bound = line(LINE.meal, { expense_id: 100 });
  const screen = open(await edit(meals(10), bound, bound));
  await setFields(screen, { comments: 'Not yet' });
  const new_value = { expense_id: 100, pay_method_id: COMPANY_CARD };
  await takeHandBack(screen, { ModifyFlag: true, ModifyParams: { application_column_name: 'expenses', new_value } });
  for (const slot of ['line', 'main', 'working'] as const)
    expect(linesOf(slot, 'pay_method_id')?.map((id) => id === COMPANY_CARD)).toEqual([false, true, true]);
  // The pay method goes into all slots at once, but the comment typed before is still an entry of
  // this editor and must not travel with it.
  expect(linesOf('main', 'comments')).not.toContain('Not yet');
});

/**
 * Edits the open document from outside the editor, in one run and in the order given. A null value
 * at a line's path removes that line.
 */
async function assistantEdits(screen: LineScreen, ...edits: [path: string, value: unknown][]) {
  screen.lease.owner = testOwner();
  // Following has to start before the edit, or the editor would miss the change. It ends even if
  // the edit fails.
  const stopFollowing = followOutsideChanges(screen);
  const list = edits.map(([path, value]) => ({ path, value }));
  await getOpenDocument()
    ?.edit((document, run) => run(document, list))
    .finally(stopFollowing);
}

it("follows the assistant's change to the line's new place, and keeps what was entered", async () => {
  const saved = await meals(10, 20);
  const screen = open(saved);
  await setFields(screen, { comments: 'Mine' });
  await Promise.all([
    assistantEdits(screen, ['claim_line/1/receipt_amount', 30], ['claim_line/0', null]),
    setFields(screen, { attribute1: 'Meanwhile' }),
  ]);
  await saveLine(screen);
  expect(readSlot('main').claim?.claim_line).toMatchObject([
    { receipt_amount: 30, comments: 'Mine', attribute1: 'Meanwhile' },
  ]);
});

it('keeps an expense that was bound just before the assistant changed another line', async () => {
  const saved = await meals(10, 20);
  const screen = open(saved);
  await takeHostAnswer(screen, { value: { expense_id: '[100]' } });
  await assistantEdits(screen, ['claim_line/0/receipt_amount', 15]);
  await saveLine(screen);
  expect(readSlot('main').claim?.claim_line).toMatchObject([{ receipt_amount: 15 }, { expense_id: 100 }]);
});

it('lets the assistant change a new line that is still open', async () => {
  const saved = await meals(10);
  const screen = open(saved, {}, await edit(saved, line(LINE.meal, { receipt_amount: 20 })));
  // Index 1 exists only in the editor, as the saved claim has a single line. The change must reach
  // it there, and saving then adds it with 15 instead of 20.
  await assistantEdits(screen, ['claim_line/1/receipt_amount', 15]);
  await saveLine(screen);
  expect(linesOf('main', 'receipt_amount')).toEqual([10, 15]);
});

it.each([
  [{}, 'Mine'],
  [{ BatchAddFlag: true }, undefined],
])('closed from elsewhere, it keeps what was entered, but no template of a batch: %j', async (params, kept) => {
  const screen = open(await meals(10), params);
  // Registered first, so that following also ends when a later step fails. The callback runs after
  // the test, when the constant below has its value.
  onTestFinished(() => stopFollowing?.());
  const stopFollowing = followOutsideChanges(screen);
  void setFields(screen, { comments: 'Mine' });
  // Called without a screen, as something outside the editor would do it. The comment is still
  // being entered at this point, so keeping has to include it.
  await keepEntries();
  expect(linesOf('main', 'comments')).toEqual([kept]);
});

it('leads back to the claim when the assistant removes the line, whatever lies above it', async () => {
  const screen = open(await meals(10, 20));
  // Stands for another screen lying on top of the editor. Going back one step would then not be
  // enough, so the claim is named as the target.
  screen.navigator.isFocused = () => false;
  await assistantEdits(screen, ['claim_line/1', null]);
  expect(screen.navigator.returnTo).toHaveBeenCalledWith('ClaimMain');
  expect(linesOf('main', 'receipt_amount')).toEqual([10]);
});
