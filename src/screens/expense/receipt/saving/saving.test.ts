import { describe, expect, test } from 'vitest';
import type { ReceiptRecord } from '@contract/expense';
import { t } from '@/i18n';
import { blankDraft } from '../editor/editor';
import { testView } from '../editor/testView';
import { joinEntries } from './joinEntries';
import { readProblem } from './readProblem';
import { generateReceiptUpdateParams, generateVatUpdateParams } from './readRequest';

test.each([
  ['a missing value hides a malformed one', { currency: ' ', invoice_num: 'x' }, ['currency']],
  ['a list from which all was removed is missing', { currency: [] }, ['currency']],
  ['a malformed value hides the tax rule', { invoice_num: 'x', amount: '1', tax_amount: '2' }, ['invoice_num']],
  ['a cleared optional field needs no pattern', { invoice_num: '' }, undefined],
  ['a broken pattern is skipped', { shop_name: 'Any' }, undefined],
  ['the tax must stay below the amount', { amount: '100', tax_amount: 100 }, ['tax_amount']],
  ['they compare as numbers', { amount: '100', tax_amount: '99.99' }, undefined],
  ['a tax needs an amount', { tax_amount: '5' }, ['tax_amount']],
  ['unless both are empty', { amount: '' }, undefined],
  ['a refund needs no tax', { amount: '-100' }, undefined],
  ['nor does a tax of zero stop it', { amount: '-100', tax_amount: '0.00' }, undefined],
  ['a refund gives its tax back', { amount: '-100', tax_amount: '-6' }, undefined],
  ['but no more than its amount', { amount: '-100', tax_amount: '-106' }, ['tax_amount']],
  ['and charges none', { amount: '-100', tax_amount: '6' }, ['tax_amount']],
  ['a column of the scene is required', { consume_scene: 'stay' }, ['nights']],
  ['one of another scene is not', { consume_scene: 'eat' }, undefined],
  ['letters are left to the server', { amount: 'abc', tax_amount: '5' }, undefined],
])('%s', (_case, values, names) => {
  expect(readProblem(testView({ receipt_obj: { currency: 'CNY', ...values } }))?.names).toEqual(names);
});

test('a type that says nothing needs an attachment; a standard one only by the company setting', () => {
  // Its required columns are a list that the receipt came with and one that is read-only.
  expect(readProblem(testView({ invoice_type: '66' }))?.names).toEqual(['invoice_attachments']);
  expect(readProblem(testView({ invoice_type: '01' }))?.names).toEqual(['No', 'Date']);
});

test('a blockchain invoice is sent with region, seller and type, the others with date and amount', () => {
  const invoice_input = { No: '1', Date: '20240305', Amount: '9', region: '北京市', seller_tax_code: 'S' };
  const body = (invoice_type: string) =>
    generateVatUpdateParams(testView({ invoice_type, invoice_input }, { PurchaseInvoiceFlag: true }, ['98']));
  const common = { No: '1', Code: null, VCode: null, invoice_attachments: [], purchase_invoice: 'Y' };
  expect(body('01')).toEqual({ ...common, Date: '20240305', Amount: '9' });
  expect(body('98')).toEqual({ ...common, region: '北京市', seller_tax_code: 'S', invoice_type: '98' });
});

test.each([
  [true, { No: '24312000000012345678', Code: null, VCode: null, Amount: '9' }],
  [false, { No: '24312000000012345678', Code: '3100182130', VCode: '123456', Amount: '9' }],
])('what is no longer asked for is sent as scanned, not as typed (typed: %s)', (isInvoiceTyped, sent) => {
  const invoice_input = { No: '24312000000012345678', Code: '3100182130', VCode: '123456', Amount: '9' };
  const body = generateVatUpdateParams(testView({ invoice_type: '01', invoice_input, isInvoiceTyped }));
  expect(body).toMatchObject(sent);
});

test('another receipt is sent whole, but without nulls, other scenes and what its type cannot carry', () => {
  const receipt = { receipt_id: 4, source: 'manual', invoice_code: '1', invoice_num: '2', city: 3, invoice_detail: {} };
  const receipt_obj = {
    consume_scene: 'eat',
    guests: '2',
    nights: '1',
    city: null,
    Items: [{ Name: 'Tea', Price: null }],
  };
  const view = testView({ receipt_obj }, { receipt, expenses: { expense_id: 8 } });
  expect(JSON.parse(generateReceiptUpdateParams(view))).toEqual({
    receipt_id: 4,
    expense_id: 8,
    invoice_type: '99',
    source: 'manual',
    invoice_num: '2',
    consume_scene: 'eat',
    guests: '2',
    items: [{ name: 'Tea' }],
    invoice_attachments: [],
  });
});

test('what another phone has saved meanwhile stays, under what was entered here', () => {
  const file = (attachment_url: string) => ({ attachment_url });
  const receipt = {
    receipt_id: 4,
    amount: 10,
    currency: 'CNY',
    shop_name: 'Inn',
    comments: 'Old',
    invoice_attachments: [file('a'), file('b')],
  };
  const now = {
    ...receipt,
    amount: 20,
    currency: 'USD',
    shop_name: 'Hotel',
    comments: 'Theirs',
    invoice_attachments: [file('b'), file('theirs')],
  };
  const { amount, currency, shop_name } = receipt;
  const saved = (entered: object) => {
    const receipt_obj = { amount, currency, shop_name, ...entered };
    const invoice_attachments = [file('a'), file('b'), file('mine')];
    const view = testView({ receipt_obj, invoice_attachments }, { receipt });
    return JSON.parse(generateReceiptUpdateParams(joinEntries(view, { receipt: now, expenses: {} }).joined));
  };
  const joined = { ...now, invoice_type: '99', invoice_attachments: [file('b'), file('mine'), file('theirs')] };
  expect(saved({ shop_name: 'Mine' })).toEqual({ ...joined, shop_name: 'Mine' });
  // An amount keeps its currency.
  expect(saved({ amount: '30' })).toEqual({ ...joined, amount: '30', currency: 'CNY' });
});

describe('a receipt that another phone has changed', () => {
  const stood = { amount: 10, shop_name: 'Inn', nights: 1, consume_scene: 'stay' as const };
  const receipt = { receipt_id: 4, invoice_type: '99', ...stood };
  const shown = { ...stood, currency: 'CNY', red_letter_flag: 'N' };
  const join = (
    entered: object,
    theirs: ReceiptRecord,
    { accumulation_type_id = 1, unanswered = [] as object[] } = {},
  ) => {
    const draft = (values: object) => ({
      ...blankDraft,
      proposedCurrency: 'CNY',
      receipt_obj: { ...shown, ...values },
      invoice_attachments: 'file' in values ? [{ attachment_url: 'mine' }] : [],
    });
    const view = testView(draft(entered), { receipt, expenses: { expense_id: 8 } });
    const now = { receipt: { ...receipt, ...theirs }, expenses: { expense_id: 9, accumulation_type_id } };
    return joinEntries(view, now, unanswered.map(draft));
  };
  const saved = (...given: Parameters<typeof join>) => JSON.parse(generateReceiptUpdateParams(join(...given).joined));

  test.each([
    ['keeps the amount beside a currency that was only proposed', {}, { amount: 20, currency: 'USD' }],
    ['keeps an amount that was only touched', { amount: '10' }, { amount: 20, currency: 'USD' }],
  ])('%s', (_case, entered, theirs) => {
    expect(saved(entered, theirs)).toMatchObject({ ...theirs, expense_id: 9 });
  });

  test('stays a credit note, and keeps an emptied field empty', () => {
    const sent = saved({}, { shop_name: undefined }, { accumulation_type_id: 2 });
    expect(sent).toMatchObject({ red_letter_flag: 'Y', currency: 'CNY' });
    expect(sent).not.toHaveProperty('shop_name');
  });

  test.each([
    ['what was entered for it', { hotel: 'Inn' }, []],
    ['what stood there, when it is chosen again after a save without an answer', {}, [{ consume_scene: 'eat' }]],
  ])('takes a scene whole, with %s', (_case, entered, unanswered) => {
    const theirs = { consume_scene: 'eat', nights: undefined } as const;
    expect(saved(entered, theirs, { unanswered })).toMatchObject({ ...stood, ...entered });
    expect(saved({}, theirs)).toMatchObject({ consume_scene: 'eat' });
  });

  test('goes back to its type whole, but with an amount that was corrected meanwhile', () => {
    const dropped = { invoice_type: '66', shop_name: undefined, nights: undefined, consume_scene: undefined };
    expect(saved({}, dropped)).toMatchObject({ ...stood, invoice_type: '99' });
    expect(saved({}, { ...dropped, amount: undefined })).toMatchObject(stood);
    expect(saved({}, { ...dropped, amount: 99 })).toMatchObject({ ...stood, amount: 99 });
  });

  test('takes back what a save without an answer has stored', () => {
    const stored = { shop_name: 'Typo', invoice_attachments: [{ attachment_url: 'mine' }] };
    const unanswered = [{ shop_name: 'Typo', file: true }];
    expect(saved({}, stored, { unanswered })).toMatchObject({ shop_name: 'Inn', invoice_attachments: [] });
    expect(saved({ file: true }, {}, { unanswered }).invoice_attachments).toHaveLength(1);
  });

  test.each([
    ['an amount whose currency was changed here', { currency: 'USD' }, { amount: 20 }, [], ['amount: 20.00']],
    ['a name that was changed on both', { shop_name: 'Mine' }, { shop_name: 'Hotel' }, [], ['shop_name: Hotel']],
    [
      'a scene without what went with it',
      { nights: 2 },
      { consume_scene: 'eat' as const, nights: undefined },
      [],
      [`consume_scene: ${t('ReceiptConsumeScene.eat')}`],
    ],
    ['a type', {}, { invoice_type: '66' }, [], [t('ReceiptDetail.InvoiceType')]],
    ['nothing that was changed only there', { shop_name: 'Mine' }, { amount: 20, currency: 'USD' }, [], []],
    ['nothing that was entered the same', { amount: '20.00' }, { amount: 20 }, [], []],
    ['nothing that was sent from here', { amount: '30' }, { amount: 20 }, [{ amount: '20.0' }], []],
  ])('names what a save would undo: %s', (_case, entered, theirs, unanswered, expected) => {
    expect(join(entered, theirs, { unanswered }).undone).toEqual(expected);
  });

  test('is saved with all that stands here when it has got another type', () => {
    const theirs = { invoice_type: '66', shop_name: undefined, nights: undefined, comments: 'Theirs' };
    expect(saved({}, theirs)).toMatchObject({ ...receipt, comments: 'Theirs' });
  });
});
