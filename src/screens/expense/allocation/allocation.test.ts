/** The allocation screen's acts on the real document engine. */
import { Alert } from 'react-native';
import { beforeEach, expect, it, vi } from 'vitest';
import type { UnknownRecord } from '@contract/base';
import type { DocumentDataSource } from '@contract/engine';
import { writeMain, writeWorking } from '@/services/document/writers';
import { create, CREDIT_NOTE, dataEngine, edit, LINE, TYPE } from '@/services/engine/testCompany';
import { sumMoney } from '@/common/money';
import { selectCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { translations } from '@/i18n';
import { readSlot } from '@/services/document/slots';
import { _NetworkError_ } from '@/services/failures';
import type { AllocationParams } from '@/services/navigation/params/expense';
import { testNavigator } from '@/services/navigation/testNavigator';
import { store } from '@/store';
import * as actions from '@/store/actions';
import { addAllocation, autoAllocate, changeAmount, finishAllocation, removeAllocation } from './actAllocate';
import { getValidText } from './amountText';
import { readRows } from './readRows';
import { readView } from './readView';

// The tax question ends in an alert, so this spy shows whether it was asked and lets a test answer
// it.
vi.spyOn(Alert, 'alert');
// Replaced by a bare mock, so that a refused edit can be counted instead of being shown.
vi.mock('@/services/failures', () => ({ _NetworkError_: vi.fn() }));

// The alert's buttons are found by their English text, so the language has to be fixed.
translations.setLanguage('en_US');

const expenseId = 100;
/**
 * Reads the claim itself, whereas the acts work on the working copy: an expected value here also
 * proves that the edit reached both.
 */
const lines = () => readSlot('main').claim?.claim_line ?? [];
const valuesOf = (name: string) => lines().map((line) => line[name]);
const idOf = (index: number) => String(lines()[index]?.['_DE:id']);

/** A new claim with one line that has all of the record. */
async function open(facts: UnknownRecord = {}, ...edits: [path: string, value: unknown][]) {
  const expenses = { expense_id: expenseId, type_id: LINE.meal, receipt_amount: 100, tax_amount: 10, ...facts };
  // Answers every lookup with the same record, whatever is asked for; the rest of the engine's
  // data source stays as it is.
  const source = { ...dataEngine, getDataById: async () => expenses } as DocumentDataSource;
  const claim = create(TYPE.claim, { dataEngine: source });
  // The line is created by giving it the record; the extra edits follow and can rely on
  // `claim_line/0`.
  const document = await edit(claim, ['claim_line/__NEXT__/expense_id', expenseId], ...edits);
  writeMain(document);
  // Both slots start from the same document, as the acts write their edits into both.
  writeWorking(document);
  store.dispatch(actions.updateCurrentExpenseReceiptDataAction({ expenses }));
  return { params: { expenseId, CreateNew: true }, navigator: testNavigator() };
}

/**
 * Presses the named button as soon as the alert is raised, or calls `onDismiss` as a tap beside it
 * would.
 */
function answerTaxQuestion(answer: 'Yes' | 'No' | 'dismiss') {
  vi.mocked(Alert.alert).mockImplementation((_title, _message, buttons, options) =>
    answer === 'dismiss' ? options?.onDismiss?.() : buttons?.find(({ text }) => text === answer)?.onPress?.(),
  );
}

beforeEach(() => {
  // Clears the recorded calls, while the answer from an earlier test could remain; that is why
  // "Yes" is set again below.
  vi.clearAllMocks();
  store.dispatch(actions.updateAccumulationTypeDataAction([{ type_id: CREDIT_NOTE, enabled: 'Y', factor: -1 }]));
  answerTaxQuestion('Yes');
});

/**
 * The same arithmetic has to hold for a negative factor and for foreign currencies; the rate is
 * given only where a case needs its own.
 */
const RECORDS: [string, UnknownRecord, rate?: number][] = [
  ['an invoice', {}],
  ['a credit note', { accumulation_type_id: CREDIT_NOTE }],
  ['a dear foreign currency', { receipt_currency: 'USD' }],
  ['a cheap foreign currency', { receipt_currency: 'JPY' }, 0.048],
];
const atRate = (rate?: number): [string, unknown][] => (rate ? [['claim_line/0/exchange_rate', rate]] : []);

it.each(RECORDS)('splits %s three ways, to the cent', async (_name, facts, rate) => {
  const screen = await open(facts, ...atRate(rate));
  // The second tap of a double one adds nothing.
  await Promise.all([addAllocation(screen), addAllocation(screen)]);
  // Both are started together, yet the even split must also cover the line being added. 100 over
  // three lines gives 33.33 twice and 33.34 once, which sums to 100 again; the tax of 10 splits
  // likewise.
  await Promise.all([addAllocation(screen), autoAllocate(screen)]);
  expect(valuesOf('receipt_amount')).toEqual([33.33, 33.34, 33.33]);
  expect(valuesOf('tax_amount')).toEqual([3.33, 3.34, 3.33]);
  expect(new Set(valuesOf('_DE:id')).size).toBe(3);
  await finishAllocation(screen);
  // The taxes add up to 10, the tax of the record, so there is nothing to ask.
  expect(Alert.alert).not.toHaveBeenCalled();
  expect(screen.navigator.goBack).toHaveBeenCalledOnce();
});

it.each(RECORDS)(
  'gives a new line what a typed amount leaves of %s, without touching its tax, and settles the last cent of tax',
  async (_name, facts, rate) => {
    const screen = await open(facts, ...atRate(rate));
    // The new line is worked out after the typed amount has landed: 100 - 33.33 = 66.67. The first
    // line still holds the whole tax of 10, so none is left for the second.
    await Promise.all([changeAmount(screen, idOf(0), '33.33'), addAllocation(screen)]);
    expect(valuesOf('receipt_amount')).toEqual([33.33, 66.67]);
    expect(valuesOf('tax_amount')).toEqual([10, 0]);

    const { engine } = readSlot('working');
    // Sets the taxes directly, past the screen's acts: 3.32 + 6.67 = 9.99, one cent short of 10.
    // Finishing asks, gets "Yes" and puts the cent on the second line.
    const taxes = [3.32, 6.67].map((value, index) => ({ path: `claim_line/${index}/tax_amount`, value }));
    writeWorking(await engine!.modifyClaim(taxes));
    await finishAllocation(screen);
    expect(valuesOf('tax_amount')).toEqual([3.32, 6.68]);
  },
);

it('gives a new line what is left of a negative invoice', async () => {
  const screen = await open(
    { receipt_amount: -100, tax_amount: -10 },
    ['claim_line/0/receipt_amount', -33.33],
    ['claim_line/0/tax_amount', -3.33],
  );
  // The remainder keeps the sign of the record: -100 + 33.33 = -66.67, and -10 + 3.33 = -6.67 for
  // the tax.
  await addAllocation(screen);
  expect(valuesOf('receipt_amount')).toEqual([-33.33, -66.67]);
  expect(valuesOf('tax_amount')).toEqual([-3.33, -6.67]);
});

// With 120 taken out of 100 the remainder would be -20. The new line gets 0 instead, and the same
// goes for the tax, where 12 exceeds 10.
it.each([{}, { accumulation_type_id: CREDIT_NOTE }])('never makes an over-allocation worse: %j', async (facts) => {
  const screen = await open(facts, ['claim_line/0/receipt_amount', 120], ['claim_line/0/tax_amount', 12]);
  await addAllocation(screen);
  expect(valuesOf('receipt_amount')).toEqual([120, 0]);
  expect(valuesOf('tax_amount')).toEqual([12, 0]);
});

// The lines hold 60 and 40 with taxes of 3 and 7. A tax of 150 fills both up to their amounts, and
// 50 finds no place. A tax of 1 means taking off 9: first the whole 7, then 2 of the 3, which
// leaves 1 and 0.
it.each<[string, tax: number | undefined, expected: number[]]>([
  ['fills the lines up to their amounts', 150, [60, 40]],
  ['takes tax off, largest first and none below 0', 1, [1, 0]],
  ['takes all tax off for a record without any', undefined, [0, 0]],
])('the tax rule %s', async (_name, tax_amount, expected) => {
  const second = { type_id: LINE.meal, expense_id: expenseId };
  const screen = await open(
    { tax_amount },
    ['claim_line/__NEXT__', second],
    ['claim_line/0/receipt_amount', 60],
    ['claim_line/0/tax_amount', 3],
    ['claim_line/1/receipt_amount', 40],
    ['claim_line/1/tax_amount', 7],
  );
  await finishAllocation(screen);
  expect(valuesOf('tax_amount')).toEqual(expected);
});

// Both answers keep the tax, but only "No" leaves the screen; dismissing the alert stays on it.
it.each([
  ['No', 1],
  ['dismiss', 0],
] as const)('leaves the tax alone on "%s"', async (answer, timesLeft) => {
  // 9.99 against a tax of 10 is the difference that brings up the question.
  const screen = await open({}, ['claim_line/0/tax_amount', 9.99]);
  answerTaxQuestion(answer);
  await finishAllocation(screen);
  expect(valuesOf('tax_amount')).toEqual([9.99]);
  expect(screen.navigator.goBack).toHaveBeenCalledTimes(timesLeft);
});

// Three lines hold 100, 0 and 0. The ids are read before either edit lands, so the 7 follows its
// line from the second place to the first. The text "seven" is refused and reported once, and the
// amounts stay.
it('gives an amount to its own line when another is removed first, and reports one that is refused', async () => {
  const screen = await open();
  await addAllocation(screen);
  await addAllocation(screen);
  await Promise.all([removeAllocation(screen, idOf(0)), changeAmount(screen, idOf(1), '7')]);
  await changeAmount(screen, idOf(0), 'seven');
  expect(valuesOf('receipt_amount')).toEqual([7, 0]);
  expect(_NetworkError_).toHaveBeenCalledOnce();

  // The added line waits for both removals and therefore receives the whole 100.
  await Promise.all([removeAllocation(screen, idOf(0)), removeAllocation(screen, idOf(1)), addAllocation(screen)]);
  expect(sumMoney(valuesOf('receipt_amount'))).toBe(100);
});

it('groups nothing into a record without a line to follow it', async () => {
  // The profile value is stored as JSON text, hence the `stringify` below.
  const company_interface = { enable_merge_expense_in_document_editing: 'Y' };
  store.dispatch(
    actions.updateProfileCodeAction([{ profile_code: 'company_interface', value: JSON.stringify(company_interface) }]),
  );
  const screen = await open();
  const mayMerge = () => readView(store.getState(), screen.params).mayMerge;
  expect(mayMerge()).toBe(true);
  // The only line goes, and with it the permission to merge, although the setting is still on.
  await removeAllocation(screen, idOf(0));
  expect(mayMerge()).toBe(false);
});

// The status decides unless the params do: `CreateNew` allows changes without a status, and
// `ViewOnly` forbids them even for a new claim.
it.each<[AllocationParams, status: string | undefined, editable: boolean]>([
  [{}, 'withdrawed', true],
  [{}, 'submitted', false],
  [{}, undefined, false],
  [{ CreateNew: true }, undefined, true],
  [{ CreateNew: true, ViewOnly: true }, 'incomplete', false],
])('with %j, a claim that is %s offers changes: %s', async (params, status, editable) => {
  await open();
  // Only the working copy gets the status, since that is the slot in which the acts place their
  // edits.
  writeWorking({ ...readSlot('working'), claim: { claim_line: lines(), status: status as 'submitted' } });
  const state = store.getState();
  const rows = readRows(readView(state, { expenseId, ...params }), selectCardMasterData(state));
  // The rows with buttons stand for the right to change; they must appear exactly when the view is
  // editable.
  expect(rows.some(({ kind }) => kind === 'add_new' || kind === 'allocation_action')).toBe(editable);
  // The store knows no line types here.
  expect(rows.at(-1)).toMatchObject({ line: { title: 'Invalid Line Type', editable: false, percentage: '100 %' } });
});

// Surplus decimals are cut off and ask for a blur, two being kept when no precision is given.
// Thousands separators go, a lone 0 becomes empty, and with precision 0 the typed point survives
// as "12.".
it.each([
  ['12.345', undefined, '12.34', true],
  ['0', undefined, '', false],
  ['1,234,567.5', undefined, '1234567.5', false],
  ['12.3', 0, '12.', true],
])('cleans the typed amount %s', (typed, precision, value, blurFlag) => {
  expect(getValidText(typed, precision)).toEqual({ value, blurFlag });
});
