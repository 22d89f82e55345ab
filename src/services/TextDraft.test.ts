/*
 * Plays the life of a text cell against `TextDraft` and checks which texts reach the owner and
 * what the cell shows meanwhile. Fake timers separate the blur from the hand-over that follows it
 * on a timer.
 */
import { afterEach, beforeEach, expect, test, vi } from 'vitest';
import { finishDrafts, TextDraft } from './TextDraft';

beforeEach(() => void vi.useFakeTimers());
// The set of unfinished drafts belongs to the module, so a draft left over here would be handed
// over in the next test.
afterEach(() => {
  finishDrafts();
  vi.useRealTimers();
});

/** A focused cell whose owner holds "10", with "12" typed into it. */
function editedCell(answer?: Promise<void>) {
  // `typed` is what the cell shows in place of the owner's value; undefined means that the value
  // itself is on show.
  const cell = { typed: undefined as string | undefined, handedOver: [] as string[] };
  const draft = new TextDraft((typed) => (cell.typed = typed));
  draft.deliverTo((text) => {
    cell.handedOver.push(text);
    return answer;
  });
  draft.follow('10');
  draft.focus();
  draft.type('12');
  return { cell, draft };
}

test('a blur hands over on the next turn, and a refused text gives way to the value', async () => {
  const { cell, draft } = editedCell();
  draft.blur();
  expect(cell.handedOver).toEqual([]);
  await vi.runAllTimersAsync();
  expect(cell).toEqual({ handedOver: ['12'], typed: undefined });
});

// Finishing takes the draft out of the unfinished ones and clears its timer, so the later blur
// finds nothing to hand over.
test.each([
  ['before the blur', () => {}],
  ['between the blur and its timer', (draft: TextDraft) => draft.blur()],
])('saving %s gets the text at once, and only once', async (_, before) => {
  const { cell, draft } = editedCell();
  before(draft);
  finishDrafts();
  expect(cell.handedOver).toEqual(['12']);
  draft.blur();
  await vi.runAllTimersAsync();
  expect(cell.handedOver).toEqual(['12']);
});

test('a cell that goes away hands over what was typed, once', () => {
  const { cell, draft } = editedCell();
  draft.leave();
  draft.leave();
  expect(cell.handedOver).toEqual(['12']);
});

test('a visit without typing hands over nothing', async () => {
  const { cell, draft } = editedCell();
  draft.finish();
  // Neither visit types anything, so the draft never becomes unfinished again.
  for (const end of [() => draft.blur(), finishDrafts]) {
    draft.focus();
    end();
    await vi.runAllTimersAsync();
  }
  expect(cell.handedOver).toEqual(['12']);
});

test('a correction that arrives after the blur is handed over too', async () => {
  const { cell, draft } = editedCell();
  draft.blur();
  await vi.runAllTimersAsync();
  draft.type('120');
  await vi.runAllTimersAsync();
  expect(cell.handedOver).toEqual(['12', '120']);
});

// "10" is the unchanged value and is ignored during typing. `follow` then only stores "99", so "5"
// differs from it, replaces the typed text and is handed over in its place.
test("typing survives what an earlier edit makes of the value, but gives way to the owner's own text", () => {
  const { cell, draft } = editedCell();
  draft.replace('10');
  draft.follow('99');
  expect(cell.typed).toBe('12');
  draft.replace('5');
  finishDrafts();
  expect(cell.handedOver).toEqual(['5']);
});

// When the answer to "12" settles, the cell already holds "125" and is unfinished again; either
// would keep the text.
test("the text stays while a slow owner works, and the owner's late answer doesn't wipe newer typing", async () => {
  let answer = () => {};
  const { cell, draft } = editedCell(new Promise((resolve) => (answer = resolve)));
  draft.blur();
  await vi.runAllTimersAsync();
  expect(cell.typed).toBe('12');

  draft.focus();
  draft.type('125');
  draft.follow('12.00');
  answer();
  await vi.runAllTimersAsync();
  expect(cell.typed).toBe('125');
});

test('an owner that follows every key leaves a half-typed text alone', () => {
  const { cell, draft } = editedCell();
  draft.type('1,2');
  draft.follow('1.2');
  expect(cell.typed).toBe('1,2');
});
