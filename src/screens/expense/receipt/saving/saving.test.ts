/*
 * Runs the check that precedes saving and the two request builders against views from testView,
 * without rendering anything or calling a server. Each case lays a few values over that view and
 * compares the marked column names or the body that comes out. The first table also pins the order
 * of the checks: missing values, then malformed ones, then the tax rule. The update body is JSON
 * text, so those tests parse it before they compare.
 */
import { expect, test } from 'vitest';
import { testView } from '../editor/testView';
import { readProblem } from './readProblem';
import { generateReceiptUpdateParams, generateVatUpdateParams } from './readRequest';

// Each row holds a title, the values typed and the names expected to be marked; undefined stands
// for a receipt that may be saved.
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
  // The values come after the currency, so a row can replace CNY with a blank. Without this
  // default the required currency would be reported first and hide what the other rows test.
  expect(readProblem(testView({ receipt_obj: { currency: 'CNY', ...values } }))?.names).toEqual(names);
});

test('a type that says nothing needs an attachment; a standard one only by the company setting', () => {
  // Its required columns are a list that the receipt came with and one that is read-only.
  expect(readProblem(testView({ invoice_type: '66' }))?.names).toEqual(['invoice_attachments']);
  // The attachment would head the list if it were required here, so its absence is part of what is
  // tested.
  expect(readProblem(testView({ invoice_type: '01' }))?.names).toEqual(['No', 'Date']);
});

// One input holds the fields of both shapes, so each body also shows what is left out.
test('a blockchain invoice is sent with region, seller and type, the others with date and amount', () => {
  const invoice_input = { No: '1', Date: '20240305', Amount: '9', region: '北京市', seller_tax_code: 'S' };
  const body = (invoice_type: string) =>
    generateVatUpdateParams(testView({ invoice_type, invoice_input }, { PurchaseInvoiceFlag: true }, ['98']));
  // Code and VCode are not in the input and still come out as null. toEqual ignores keys that are
  // undefined, which is why receipt_id need not be listed.
  const common = { No: '1', Code: null, VCode: null, invoice_attachments: [], purchase_invoice: 'Y' };
  expect(body('01')).toEqual({ ...common, Date: '20240305', Amount: '9' });
  expect(body('98')).toEqual({ ...common, region: '北京市', seller_tax_code: 'S', invoice_type: '98' });
});

// The comparison covers the whole body, so a field that slips through fails it, as does one that
// gets lost.
test('another receipt is sent whole, but without nulls, other scenes and what its type cannot carry', () => {
  // city and invoice_detail are here to disappear: the first is overridden by the null in
  // receipt_obj, the second is left out by name.
  const receipt = { receipt_id: 4, source: 'manual', invoice_code: '1', invoice_num: '2', city: 3, invoice_detail: {} };
  const receipt_obj = {
    consume_scene: 'eat',
    guests: '2',
    nights: '1',
    city: null,
    Items: [{ Name: 'Tea', Price: null }],
  };
  const view = testView({ receipt_obj }, { receipt, expenses: { expense_id: 8 } });
  // nights is gone because the scene is eat, and Price because nulls are dropped inside items as
  // well.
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

test('a scene without columns of its own sends none of the others', () => {
  // No column belongs to the scene 'other', so nights counts as typed under a different one.
  const view = testView({ receipt_obj: { consume_scene: 'other', nights: '2' } });
  expect(JSON.parse(generateReceiptUpdateParams(view))).not.toHaveProperty('nights');
});

test('a type without scenes sends all that it shows, whatever the scene was under another type', () => {
  // nights belongs neither to the scene eat nor to the columns this type shows, while hotel is
  // kept.
  const view = testView({ invoice_type: '21', receipt_obj: { consume_scene: 'eat', hotel: 'Inn', nights: '2' } });
  const sent = JSON.parse(generateReceiptUpdateParams(view));
  expect(sent).toHaveProperty('hotel', 'Inn');
  expect(sent).not.toHaveProperty('nights');
});
