/*
 * Covers the pure readers behind the pool: the query for the server, the choices of the filter
 * pickers, the kinds of capture on offer, and what a selection allows and adds up to. Most cases
 * pass plain objects straight to a function. The picker test is the exception: it fills the shared
 * store first and then passes its state along, so its dispatches have to come before the first
 * route is read. Lists of codes are joined with spaces, which makes the comparisons check the
 * order as well.
 */
import { describe, expect, it } from 'vitest';
import { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import { store } from '@/store';
import * as actions from '@/store/actions';
import { readCaptureKinds } from './capture/readCaptureKinds';
import { readColumns } from './filter/readColumns';
import { readPickerRoute } from './filter/readPickerRoute';
import { readQuery, type Question } from './list/readQuery';
import { ExpenseListStatus } from './pool';
import { getCommonTags, getSelectActions, getSelectSummary } from './records/readSelection';

const { Pending, Giving } = ExpenseListStatus;

describe('the query', () => {
  const columns = readColumns(Pending, false, [{ id: 5, name: 'Fair' }]);
  const claim = { header_id: 9, header_type_id: 3 };
  // The defaults describe a pending list with a claim but no import flag, and each case overrides
  // only what it is about.
  const ask = (question: Partial<Question>) =>
    readQuery({ status: Pending, params: {}, columns, filterResult: {}, sortBy: undefined, claim, ...question });

  it('gives each condition the form that the server takes', () => {
    // Months count from 0, so this is 11 March 2026, 16:00 UTC, which is midnight of 12 March at
    // UTC+8. The text_ field is expected as that later day, while creation_date keeps the
    // milliseconds.
    const start = Date.UTC(2026, 2, 11, 16);
    const filterResult = {
      invoice_type: { selected: ['ZZ'] },
      group_id_list: { selected: ['5'] },
      receipt_amount: { min: 0 },
      creation_date: { start },
      text_receipt_date: { start },
      sort: { selected: ['receipt_date_asc'] },
    };
    // The minimum of 0 has to survive, so a check for truthiness would break it. The "sort"
    // condition adds no field of its own; order_by comes from sortBy.
    expect(ask({ status: Giving, filterResult, sortBy: 'receipt_date_asc' })).toEqual({
      status: 'null',
      giving: 'true',
      invoice_type: 'ZZ',
      group_id_list: [5],
      receipt_amount_from: 0,
      creation_date_from: start,
      text_receipt_date_from: '2026-03-12',
      order_by: [{ receipt_date: 'asc' }],
    });
  });

  it('names the claim that imports, except in the purchase pool', () => {
    const params = { HeaderImportFlag: true, occupied: [7] };
    // The list is the pending one, so header_type_id 3 also shows that the claim replaces the 0
    // set for that status.
    expect(ask({ params })).toMatchObject({ ...claim, occupied_expenses: [7], occupied_expense: [7] });
    // With the purchase flag the same import flag counts for nothing: the claim and the occupied
    // records are left out, and the 0 stays.
    expect(ask({ params: { ...params, PurchaseInvoiceFlag: true } })).toEqual({
      status: 'pending',
      giving: 'false',
      header_type_id: 0,
      purchase_invoice: 'Y',
    });
  });
});

it('offers the standard invoices as one choice before the first of them, and platforms only for expenses', () => {
  const types = [{ invoice_type: '22' }, { invoice_type: '01', vat_flag: 'Y' }, { invoice_type: '04', vat_flag: 'Y' }];
  // The type 'off' is stored as a receipt type but not as an enabled invoice type, and is expected
  // to be missing from the choices.
  store.dispatch(actions.updateReceiptTypeAction([...types, { invoice_type: 'off' }]));
  store.dispatch(actions.updateInvoiceTypeAction(types.map((type) => ({ ...type, enabled_flag: 'Y' }))));
  store.dispatch(actions.updateExpenseSourceAction([{ source: 'manual' }, { source: 'desk' }]));
  const route = (column_type: string, purchase: boolean) => {
    const condition = Object.assign(new SelectionItem(column_type), { column_info: { column_type } });
    const found = readPickerRoute(condition, purchase, store.getState());
    return found?.target === 'BasicItemPicker'
      ? [found.items?.map(({ value }) => value).join(' '), found.MultiFlag]
      : found;
  };
  // ZZ stands before 01, the first type with a vat_flag, and not at the very front. Of the two
  // sources only 'desk' is added, not 'manual'.
  expect(route('invoice_type', false)).toEqual(['22 ZZ 01 04 desk', false]);
  expect(route('invoice_type', true)).toEqual(['22 ZZ 01 04', false]);
  expect(route('pay_method', false)).toBeUndefined();
});

const entrances = [
  { entrance_code: 'manual', entrance_type: 'expense', enabled_flag: 'Y' },
  { entrance_code: 'ocr', entrance_type: 'expense', enabled_flag: 'Y' },
  { entrance_code: 'didi', entrance_type: 'expense', enabled_flag: 'N' },
  { entrance_code: 'customs', entrance_type: 'purchase', enabled_flag: 'Y' },
] as const;
const invoiceProfile = { inv_didi: 'Y', inv_customs: 'Y', inv_ocr: 'N', pi_manual: 'Y' };

// The first two rows give entrances, the next two only a profile, and the last two neither, so
// that just the setup narrows the kinds. In the first row Didi is missing although inv_didi is
// 'Y', because its entrance is switched off. The result also has its own order: 'manual' is the
// first entrance but comes last.
it.each([
  [{ entrances, invoiceProfile }, false, 'OCR FileOCR Manual'],
  [{ entrances }, true, 'InvCustoms'],
  [{ invoiceProfile }, false, 'InvCustoms Didi'],
  [{ invoiceProfile }, true, 'Manual'],
  [{ invoiceSetup: { invoice_scan: 'N' } }, false, 'OCR FileOCR Wechat Alipay Didi Manual'],
  [{ invoiceSetup: { invoice_ocr: 'N' } }, true, 'QRScan Manual'],
])('capture kinds, case %#', (setup, purchase, expected) => {
  const kinds = readCaptureKinds({ entrances: [], invoiceProfile: {}, invoiceSetup: {}, ...setup }, purchase);
  expect(kinds.map(({ code }) => code).join(' ')).toBe(expected);
});

describe('a selection', () => {
  const [own, received] = [{ submit_user: 1 }, { submit_user: 2 }];

  // The current user is 1, and only the source 'manual' may be deleted. A record without a source
  // still allows "remove", but one from 'desk' among those picked takes it away. Mixing an own
  // record with a received one leaves neither "forward" nor "refund".
  it.each([
    [[], ''],
    [[own], 'forward remove create editTag'],
    [[{ ...own, source: 'desk' }], 'forward create editTag'],
    [[own, { ...own, source: 'desk' }], 'forward group create editTag'],
    [[received], 'refund create editTag'],
    [[own, received], 'group create editTag'],
  ])('of %j allows "%s"', (records, expected) => {
    const allowed = Object.entries(getSelectActions(records, 1, { manual: { delete_flag: 'Y' } }));
    expect(allowed.flatMap(([action, yes]) => (yes ? action : [])).join(' ')).toBe(expected);
  });

  it('adds up exactly, by currency and less credit notes, and shares only the tags that all carry', () => {
    // The third record has no currency and counts as EUR, and its type has the factor -1, so EUR
    // is 0.3 - 0.1. Plain floating point would give 0.19999999999999998 and fail. The USD record
    // has no amount, yet its currency is still listed with 0.
    const records = [
      { receipt_amount: 0.3, receipt_currency: 'EUR', group_id_list: [{ id: 1 }, { id: 2 }] },
      { receipt_currency: 'USD', group_id_list: [{ id: 2 }, { id: 1 }] },
      { receipt_amount: 0.1, accumulation_type_id: 2, group_id_list: [{ id: 2 }, { id: 3 }] },
    ];
    const master = { displayInfo: {}, accumulationTypes: [{ type_id: 2, factor: -1, enabled: 'Y' as const }] };
    expect(getSelectSummary(records, 'EUR', master)).toEqual([
      { currency: 'EUR', amount: 0.2 },
      { currency: 'USD', amount: 0 },
    ]);
    // The tags are {1, 2}, {2, 1} and {2, 3}, so only 2 is in all three, whatever its position.
    expect(getCommonTags(records)).toEqual([2]);
  });
});
