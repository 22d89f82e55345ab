/*
 * Checks how entries made in an open editor are joined with a receipt that others have saved
 * meanwhile. `join` lays the differences of a case over one opened receipt, builds full drafts and
 * the receipt as it is now, and answers with the request that would be sent and the list of what
 * it undoes. The tests of an invoice's own fields and of files call `joinEntries` directly,
 * because they need other drafts than `join` builds.
 */
import { describe, expect, test } from 'vitest';
import type { UnknownRecord } from '@contract/base';
import type { InvoiceInput, ReceiptRecord } from '@contract/expense';
import { asRecord } from '@/common/json';
import { t } from '@/i18n';
import { blankDraft, type ReceiptDraft } from '../editor/editor';
import { testView } from '../editor/testView';
import { readInitialValues } from '../form/values';
import { joinEntries } from './joinEntries';
import { generateReceiptUpdateParams, generateVatUpdateParams } from './readRequest';

/**
 * A type that is undone is expected as this title alone, a column as its title and value.
 */
const TYPE = t('ReceiptDetail.InvoiceType');

const opened = {
  receipt_id: 4,
  invoice_type: '99',
  amount: 10,
  currency: 'CNY',
  tax_amount: 1,
  invoice_num: '7',
  shop_name: 'Inn',
  consume_scene: 'stay',
  nights: 1,
} as const;

// A server keeps only what the type and the scene ask for.
const slip = {
  invoice_type: '21',
  tax_amount: undefined,
  invoice_num: undefined,
  consume_scene: undefined,
  nights: undefined,
};
/**
 * Unlike `slip` this keeps the type with its tax and number, and changes only the scene and what
 * hangs on it.
 */
const meal = { consume_scene: 'eat', guests: 3, nights: undefined };

/**
 * Each field holds differences only, and what is left out is as it was opened. With `here` {
 * shop_name: 'Mine' } and `there` { amount: 20 }, both changes are laid over the same receipt.
 */
interface Case {
  /** What the receipt held otherwise when it was opened. */
  before?: UnknownRecord;
  /** What was entered since the receipt was opened, with the type if it was changed. */
  here?: UnknownRecord;
  /**
   * What the receipt holds by now, where it differs from the opened one; undefined stands for a
   * value that is gone.
   */
  there?: UnknownRecord;
  /** Each as `here` was when it was sent. */
  unanswered?: UnknownRecord[];
  /** What is sent otherwise than it was opened. */
  sent?: UnknownRecord;
  /**
   * The titles of what others changed and this save replaces, with the value that stands there. A
   * changed type comes first.
   */
  undone?: string[];
}

/** A server files a credit note under a kind of its own. */
const hold = (receipt: ReceiptRecord, expense_id: number) => ({
  receipt,
  expenses: { expense_id, accumulation_type_id: receipt.red_letter_flag === 'Y' ? 2 : 1 },
});

function join(
  { before, here = {}, there = {}, unanswered = [] }: Case,
  receipt: ReceiptRecord = { ...opened, ...before },
) {
  const params = hold(receipt, 8);
  // Taken from the opened receipt, so that a draft without entries equals what the editor started
  // with. Otherwise each default would count as entered.
  const initial = readInitialValues(testView({}, params));
  const draftWith = ({
    invoice_type = receipt.invoice_type,
    invoice_input,
    ...values
  }: UnknownRecord): ReceiptDraft => ({
    ...blankDraft,
    invoice_type: String(invoice_type),
    invoice_input: asRecord(invoice_input),
    receipt_obj: { ...initial, currency: 'CNY', ...values },
    proposedCurrency: receipt.currency ? undefined : 'CNY',
  });
  // The expense has another number than the 8 it was opened with, which shows that the joined view
  // takes its expense from `now`.
  const now = hold({ ...receipt, ...there }, 9);
  // Each unanswered draft is completed just like the current one, since all their values are
  // compared. If 'Typo' was sent and 'Inn' is back in the editor, 'Inn' differs from a draft that
  // may be stored, so it counts as entered and replaces 'Typo' without being reported.
  const { joined, undone } = joinEntries(testView(draftWith(here), params), now, unanswered.map(draftWith));
  // The request is JSON text, where undefined values vanish. `toEqual` takes undefined for absent,
  // so `tax_amount: undefined` in a case means that no tax is sent.
  return { sent: JSON.parse(generateReceiptUpdateParams(joined)), undone };
}

// Amount, currency and tax are kept or given up together. With 30 entered here, and USD and a tax
// of 2 saved there, the request holds 30 with the opened CNY and tax of 1, and both of their
// changes are reported.
describe('what is sent of a receipt that another phone has changed too, and what that undoes', () => {
  // A field that their type has no place for holds on to the type here. Nights of '2' entered here
  // keep type 99 against their 21, and since entries for two types are not mixed, their amount of
  // 99 is undone as well.
  test.each<[string, Case]>([
    ['nothing was entered here', { there: { ...slip, amount: 20 }, sent: { ...slip, amount: 20 } }],
    [
      'different fields',
      {
        here: { shop_name: 'Mine' },
        there: { amount: 20, currency: 'USD', invoice_num: undefined },
        sent: { shop_name: 'Mine', amount: 20, currency: 'USD', invoice_num: undefined },
      },
    ],
    [
      'the same field',
      {
        here: { shop_name: 'Mine' },
        there: { shop_name: 'Hotel' },
        sent: { shop_name: 'Mine' },
        undone: ['shop_name: Hotel'],
      },
    ],
    ['the same entry', { here: { amount: '20.00' }, there: { amount: 20 }, sent: { amount: '20.00' } }],
    [
      'an amount here, currency and tax there',
      {
        here: { amount: '30' },
        there: { currency: 'USD', tax_amount: 2 },
        sent: { amount: '30' },
        undone: ['currency: USD', 'tax_amount: 2.00'],
      },
    ],
    [
      'the type here, fields there',
      {
        here: { invoice_type: '21' },
        there: { amount: 20, shop_name: 'Hotel', consume_scene: 'eat' },
        sent: {
          invoice_type: '21',
          amount: 20,
          shop_name: 'Hotel',
          consume_scene: 'eat',
          tax_amount: undefined,
          invoice_num: undefined,
          nights: undefined,
        },
      },
    ],
    [
      'the type there, a field here that it has too',
      { here: { amount: '30' }, there: slip, sent: { ...slip, amount: '30' } },
    ],
    [
      'the type there, a field here that it lacks',
      { here: { nights: '2' }, there: { ...slip, amount: 99 }, sent: { nights: '2' }, undone: [TYPE, 'amount: 99.00'] },
    ],
    [
      'different types',
      {
        here: { invoice_type: '66' },
        there: slip,
        sent: { invoice_type: '66', tax_amount: undefined, invoice_num: undefined },
        undone: [TYPE],
      },
    ],
    [
      'the type there, which was only looked at here',
      {
        before: slip,
        here: { shop_name: 'Mine' },
        there: { ...opened, ...meal },
        sent: { ...meal, shop_name: 'Mine' },
      },
    ],
    [
      'the same type on both, and no credit note any more there',
      {
        before: { red_letter_flag: 'Y' },
        here: { invoice_type: '21' },
        there: { ...slip, red_letter_flag: undefined },
        sent: { invoice_type: '21', tax_amount: undefined, invoice_num: undefined },
      },
    ],
    [
      'different types, and a credit note there',
      {
        here: { invoice_type: '21' },
        there: { invoice_type: '66', red_letter_flag: 'Y' },
        sent: { invoice_type: '21', tax_amount: undefined, invoice_num: undefined, red_letter_flag: 'Y' },
        undone: [TYPE],
      },
    ],
    [
      'a credit note here, and a type there that does not show it',
      { here: { red_letter_flag: 'Y' }, there: slip, sent: { ...slip, red_letter_flag: 'Y' } },
    ],
    ['the scene there', { there: meal, sent: meal }],
    [
      'the scene there, a field here that it lacks',
      {
        here: { hotel: 'Ritz' },
        there: meal,
        sent: { hotel: 'Ritz' },
        undone: [`consume_scene: ${t('ReceiptConsumeScene.eat')}`],
      },
    ],
    ['the scene here, a field there that it lacks', { here: meal, there: { nights: 2 }, sent: meal }],
    [
      'sent without an answer, and stored',
      {
        here: { shop_name: 'Mine' },
        unanswered: [{ shop_name: 'Typo ' }],
        there: { shop_name: 'Typo' },
        sent: { shop_name: 'Mine' },
      },
    ],
    [
      'sent without an answer, stored and taken back',
      { unanswered: [{ shop_name: 'Typo' }], there: { shop_name: 'Typo' } },
    ],
    [
      'sent without an answer and lost',
      { here: { shop_name: 'Mine' }, unanswered: [{ shop_name: 'Mine' }], sent: { shop_name: 'Mine' } },
    ],
    ['a type that was stored without an answer and taken back', { unanswered: [{ invoice_type: '21' }], there: slip }],
    [
      'the same, but with an amount that was changed there meanwhile',
      { unanswered: [{ invoice_type: '21' }], there: { ...slip, amount: 20 }, undone: ['amount: 20.00'] },
    ],
    ['a scene that was stored without an answer and taken back', { unanswered: [meal], there: meal }],
    [
      'an invoice that was verified without an answer and taken back',
      {
        unanswered: [{ invoice_type: '01', invoice_input: { No: '3' } }],
        there: { ...slip, invoice_type: '04', invoice_input: { No: '3' }, amount: 99, shop_name: 'Hotel' },
        sent: { invoice_input: { No: '3' } },
      },
    ],
  ])('%s', (_case, { sent = {}, undone = [], ...given }) => {
    // What goes out if nobody changed anything: the opened values, the number of the current
    // expense, and the defaults for the mark and the files.
    const unchanged = { ...opened, expense_id: 9, red_letter_flag: 'N', invoice_attachments: [] };
    expect(join(given)).toEqual({ sent: { ...unchanged, ...sent }, undone });
  });
});

test('a proposed currency gives way to a chosen one, and a credit note stays one', () => {
  // Without a currency of its own the receipt gets the proposed CNY in the editor. That counts as
  // opened and not as entered, so the USD chosen there wins.
  const unpriced = { ...opened, currency: undefined };
  expect(join({ there: { amount: 20, currency: 'USD' } }, unpriced).sent).toMatchObject({
    amount: 20,
    currency: 'USD',
  });
  // Here the server still has no currency, so the proposal stays. The mark comes from the kind of
  // the expense, which `hold` sets to 2.
  expect(join({ there: { red_letter_flag: 'Y' } }, unpriced).sent).toMatchObject({
    currency: 'CNY',
    red_letter_flag: 'Y',
  });
});

test('an entry that the type there has only in another scene is not lost', () => {
  // The type equals the one it was opened with, so the hotel is the only entry.
  const here = { invoice_type: '21', hotel: 'Ritz' };
  const { sent, undone } = join({ here, there: { ...opened, ...meal } }, { ...opened, ...slip });
  // Their scene 'eat' doesn't show the hotel, so it is grouped with the type. Keeping the entry
  // therefore means keeping type 21, and their change to 99 has to be reported.
  expect(sent).toMatchObject(here);
  expect(undone).toContain(TYPE);
});

describe('an invoice', () => {
  const typed = { No: '1', Code: '2', Date: '20260301' };
  // The opened receipt holds its invoice fields as JSON text, while the current one below holds
  // them as an object; both forms have to compare alike.
  const receipt = { receipt_id: 4, invoice_type: '04', invoice_input: JSON.stringify(typed) };
  const date = t('ReceiptDetail.Date');

  // After the name come the fields in the editor, those on the server now, those sent, and what is
  // undone. The fields go as one: in the second case No '3' is sent without their Code and Date.
  // Only the date is reported, because their No and Code are still the opened ones.
  test.each<[string, InvoiceInput, InvoiceInput, InvoiceInput, string[]]>([
    ['as it was corrected there', typed, { No: '3' }, { No: '3' }, []],
    // Nothing of the other may be mixed into it.
    ['as it was scanned here', { No: '3' }, { ...typed, Date: '20260302' }, { No: '3' }, [`${date}: 2026-03-02`]],
  ])('is verified %s', (_case, invoice_input, there, sent, undone) => {
    const view = testView({ invoice_type: '04', invoice_input }, { receipt });
    const joined = joinEntries(view, { receipt: { ...receipt, invoice_input: there }, expenses: {} });
    // Fields without a value are expected as null, so a Code or Date that slipped in from the
    // other side would fail the comparison.
    const unsent = { Code: null, Date: null, VCode: null };
    expect(generateVatUpdateParams(joined.joined)).toEqual({
      ...unsent,
      ...sent,
      receipt_id: 4,
      invoice_attachments: [],
    });
    expect(joined.undone).toEqual(undone);
  });

  test('that a receipt becomes here replaces what others have entered, and says so', () => {
    const here = { invoice_type: '01', invoice_input: typed };
    // Nobody else changed anything, so there is nothing to report although the receipt's values
    // are replaced.
    expect(join({ here }).undone).toEqual([]);
    // Neither field was entered here, yet both are lost, because an invoice takes over everything
    // but the comments.
    expect(join({ here, there: { amount: 20, shop_name: 'Hotel' } }).undone).toEqual([
      'amount: 20.00',
      'shop_name: Hotel',
    ]);
  });

  test('that a receipt has become is not replaced by an entry unsaid', () => {
    const there = { ...slip, invoice_type: '01', invoice_input: { No: '3' }, amount: 99 };
    // With no entry here, their type and amount are taken over and nothing needs to be kept.
    expect(join({ there }).sent).toMatchObject({ invoice_type: '01', amount: 99 });
    // Neither the shop name nor the mark has a place on their invoice, so either entry brings back
    // type 99 and the opened amount of 10.
    for (const here of [{ shop_name: 'Mine' }, { red_letter_flag: 'Y' }])
      expect(join({ here, there })).toMatchObject({
        sent: { ...opened, ...here },
        undone: [TYPE, 'amount: 99.00'],
      });
  });
});

// The lists are the files when opened, in the editor, on the server now, in the unanswered draft,
// and expected. A file that is only on the server is normally someone else's and stays, but one
// that was sent from here and is no longer in the editor was removed by this user.
test.each([
  ['added on both', [], ['mine'], ['theirs'], [], ['mine', 'theirs']],
  ['removed there', ['a', 'b'], ['a', 'b'], ['b'], [], ['b']],
  ['removed here', ['a', 'b'], ['b'], ['a', 'b'], [], ['b']],
  ['stored without an answer, and removed here', [], [], ['mine'], ['mine'], []],
  ['sent without an answer, and lost', [], ['mine'], [], ['mine'], ['mine']],
])('files: %s', (_case, before, here, there, tried, expected) => {
  const files = (urls: string[]) => urls.map((attachment_url) => ({ attachment_url }));
  const receipt = { ...opened, invoice_attachments: files(before) };
  const draft = { ...blankDraft, invoice_attachments: files(here) };
  const now = { receipt: { ...receipt, invoice_attachments: files(there) }, expenses: {} };
  // The unanswered draft differs from the current one in its files alone, so nothing else can
  // affect the result.
  const { joined } = joinEntries(testView(draft, { receipt }), now, [{ ...draft, invoice_attachments: files(tried) }]);
  expect(joined.draft.invoice_attachments).toEqual(files(expected));
});
