/*
 * Checks the functions that turn a receipt into what the invoice screen shows, together with the
 * neighbouring item card and risk report. Small records go straight into a reader and the
 * resulting keys or texts are compared, so no component is rendered. Expected titles are the
 * English ones, which is why the language is set before the tests.
 */
import { expect, it } from 'vitest';
import type { InvoiceDetailItem, ReceiptRecord } from '@contract/expense';
import type { VatReceiptParams } from '@/services/navigation/params/invoices';
import { translations } from '@/i18n';
import { store } from '@/store';
import { readItemCard } from '../items/readItems';
import { readReport } from '../risk/readReport';
import { readCells, readStamp } from './readCells';
import { readBaseRows, readSummaryRows, readTicketRows, type InvoiceRow } from './readRows';
import { readSalesLines } from './readSalesLines';
import { readTrips } from './readTravel';

translations.setLanguage('en_US');

const texts = (rows: InvoiceRow[]) => rows.map(({ title, value }) => `${title}=${value}`);

// Covers the conditions for a section to appear: an empty comment needs ViewOnlyFlag to be false,
// trips may come as JSON text, and a document_id of 0 brings no claim. In the last case the zero
// amount, the empty buyer and a seat without a matching invoice type add nothing.
it.each<[ReceiptRecord, Partial<VatReceiptParams>, string[]]>([
  [{}, { ViewOnlyFlag: false }, ['Comments']],
  [{ trips: 'no list' }, { ViewOnlyFlag: true, expenses: { document_id: 0 } }, []],
  [
    { comments: 'Lunch', trips: '[{}]' },
    { ViewOnlyFlag: true, expenses: { document_id: 5 } },
    ['Comments', 'Trips', 'Claim'],
  ],
  [{ creation_date: 1 }, { expenses: { document_id: 5 }, ClaimHiddenFlag: true }, ['Description']],
  [
    { invoice_detail: { Amount: 0, Buyer: {}, Saler: { Name: 'Shop' }, Items: [{}], seat: '1' } },
    {},
    ['Saler', 'Items'],
  ],
])('%j opened with %j has the sections %j', (receipt, params, keys) => {
  expect(readCells(receipt, { receipt, ...params }, store.getState()).map(({ key }) => key)).toEqual(keys);
});

it('words the rows by the kind of invoice, and leaves out what is empty or zero', () => {
  // The boarding date is midnight at +08:00, still 6 March in UTC, so the expected 7 March fixes
  // the zone in which days are read. The tax amount "0.00" is text but must count as zero.
  const invoice_detail = {
    boarding_date: Date.parse('2024-03-07T00:00+08:00'),
    Date: '2024-03-05T08:00:00Z',
    VCode: '77',
    Amount: '1234.5',
    TaxAmount: '0.00',
    seat: '1A',
    dkbs: 'Y',
  };
  expect(texts(readBaseRows({ invoice_type: '19', business_type: '退', invoice_detail }))).toEqual([
    'Boarding Date=2024-03-07',
    'Invoice Date=2024-03-05',
    'Business type=Refund',
    'Full electronic paper invoice code=77',
  ]);
  expect(texts(readSummaryRows({ invoice_detail }, {}))).toEqual(['Net Amount=1,234.50']);
  // One and the same detail is read as three types: 22 shows the seat, 23 the proxy mark, and 01
  // neither.
  const details = ['22', '23', '01'].map((invoice_type) => texts(readTicketRows({ invoice_type, invoice_detail })));
  expect(details).toEqual([['Seat=1A'], ['Proxy identification=yes'], []]);
});

// With fractions on, 0.07 becomes 7%; with it off, "13" becomes 13%. A rate that isn't a number is
// kept as it is, and a zero rate is blank. The price is joined with the quantity or the unit, and
// a quantity without a price shows nothing.
it.each<[InvoiceDetailItem, boolean, string, string]>([
  [{ TaxRate: 0.07, Price: 5, Quantity: 2 }, true, '7%', '5 * 2'],
  [{ TaxRate: '13', Price: '5.00', Unit: 'kg' }, false, '13%', '5.00/kg'],
  [{ TaxRate: 0, Quantity: 2 }, false, '', ''],
  [{ TaxRate: '免税' }, true, '免税', ''],
])('the sales line %j (fractions: %s) has the rate "%s" and the price "%s"', (item, fractions, TaxRate, Price) => {
  expect(readSalesLines({ invoice_detail: { Items: [item] } }, {}, fractions)).toMatchObject([{ TaxRate, Price }]);
});

// Midnight UTC is expected as 08:00. The earliest start belongs to the second trip, so the order
// of the list must not matter. Trips without dates are counted but don't affect the period, and
// with no end at all the right side stays blank.
it('runs the trips from the earliest start to the latest end', () => {
  const at = (day: number) => Date.UTC(2024, 2, day);
  const trips = [{ start_datetime: at(5), end_datetime: at(6) }, { start_datetime: at(2), end_datetime: null }, {}];
  expect(readTrips({ trips })).toEqual({ count: 3, period: '2024-03-02 08:00 -- 2024-03-06 08:00' });
  expect(readTrips({ trips: trips.slice(1) }).period).toBe('2024-03-02 08:00 -- ');
});

// The invoice status is "Y" in all three cases, so the first two pass only if the abnormal status
// is looked at first.
it('stamps a reversal or cancellation over the verification', () => {
  const stamps = ['30', '20', undefined].map(
    (abnormal_status) => readStamp({ abnormal_status, invoice_status: 'Y' })?.[0],
  );
  expect(stamps).toEqual(['ReceiptRedReversal', 'ReceiptCancellation', 'ReceiptVerified']);
});

// An entry with nothing but a description still yields three values, the two absent ones as empty
// strings. Broken JSON gives an empty list instead of an error.
it('reports only the risks that have entries, and nothing of an unreadable report', () => {
  const report = {
    serious_illegal_risk: [],
    major_tax_illegal_risk: {},
    customized_tax_blacklist: [{ description: 'No' }],
  };
  expect(
    readReport(JSON.stringify(report)).map(({ title, entries }) => [title, entries.flat().map(({ value }) => value)]),
  ).toEqual([
    ['Invalid tax number', []],
    ['Normal household', []],
    ['Customized blacklist of invoicing parties', ['', '', 'No']],
  ]);
  expect(readReport('{')).toEqual([]);
});

// A price of zero is left out, and the tax rate isn't mentioned though it is given. Money gets two
// decimals, so 12.5 reads 12.50, while the quantity stays 2.
it.each([
  [{ Price: 0, Quantity: 2, TaxRate: 9 }, 'Quantity: 2'],
  [{ Price: 12.5, Quantity: 2, TaxAmount: 3.25 }, 'Price: 12.50,Quantity: 2,Tax amount: 3.25'],
])('describes the item %j', (item, description) => {
  expect(readItemCard(item, {}).formulaDescription?.description).toBe(description);
});
