/*
 * Builds the company's fixed set-up for receipts and expenses: which kinds of receipt exist, which
 * columns each one asks for, and the settings, sources, groups and entrances around them. The
 * codes in `RECEIPT` tie it together, since both the receipt types and the invoice type settings
 * are made from them. A code added there gets its setting by itself, because the settings loop
 * over the object, but its receipt type has to be written by hand. Builders that carry labels take
 * `say` and go through `bilingual`; data without labels is a plain constant.
 */
import type { ExpenseGroup } from '@contract/api/expenses';
import type { ColumnDefinition } from '@contract/columns';
import type { ExpenseSource, InvoiceTypeSetting, ReceiptType } from '@contract/expense';
import type { Say } from '../language';
import { bilingual } from '../language';
import { GUEST_TYPE } from './accounting';
import { amountHint, column, required } from './columns';

/**
 * `as const` keeps the codes as literal strings. They are text, so the leading zero of '01' is
 * part of the code and comparisons must be made with strings.
 */
export const RECEIPT = {
  specialVat: '01',
  ordinaryVat: '04',
  electronicVat: '10',
  digitalSpecialVat: '18',
  fullyElectronic: '19',
  redLetter: '20',
  taxi: '21',
  railInvoice: '22',
  airInvoice: '23',
  train: '24',
  flight: '27',
  foreign: '66',
  blockchain: '98',
  other: '99',
} as const;

/**
 * Makes one definition of each column for a language, so that receipt types using the same column
 * share label and rules. The keys are only handles for the code below; the first argument of
 * `column` is the field name, so `cityTo` fills `destination_city_to`. The pattern for the number
 * is anchored at both ends: "INV-2024" passes, "INV 2024" does not.
 */
function describeColumns(say: Say) {
  return {
    amount: column('amount', 'amount', say('Amount', '金额'), required, amountHint),
    currency: column('currency', 'currency', say('Currency', '币种'), required),
    tax: column('tax_amount', 'amount', say('Tax', '税额'), amountHint),
    date: column('receipt_date', 'date', say('Date', '日期'), required),
    number: column('invoice_num', 'text', say('Receipt Number', '票据号码'), {
      validation: '^[A-Za-z0-9-]+$',
      hint: say('Letters, digits and hyphens', '字母、数字和连字符'),
    }),
    shop: column('shop_name', 'text', say('Seller', '商户')),
    city: column('destination_city', 'city', say('City', '城市')),
    cityTo: column('destination_city_to', 'city', say('To City', '到达城市')),
    from: column('location_from', 'text', say('From', '出发地')),
    to: column('location_to', 'text', say('To', '目的地')),
    seat: column('train_class', 'lov', say('Seat', '座位等级'), { lov_name: 'Train Class' }),
    scene: column('consume_scene', 'consume_scene', say('Kind of Expense', '消费场景')),
    guests: column('guests', 'integer', say('Guests', '用餐人数')),
    passengers: column('passengers', 'multi_external_person', say('Passengers', '同车人'), {
      scope: { type_id: GUEST_TYPE },
    }),
    traveller: column('traveller', 'user', say('Traveller', '乘机人')),
    department: column('charge_department', 'department', say('Department', '部门')),
    stops: column('stops', 'cities', say('Stopovers', '经停城市')),
    address: column('shop_address', 'address', say('Address', '地址')),
    flights: column('flight_detail', 'flight_detail', say('Flights', '航班')),
    nights: column('nights', 'integer', say('Nights', '住宿晚数')),
    comments: column('comments', 'textarea', say('Comments', '备注')),
  };
}

export const receiptTypes = bilingual((say): ReceiptType[] => {
  // The columns that are named here serve the helpers or several types; the rest stay in `more`,
  // from which the flight and foreign types take theirs directly.
  const { amount, currency, tax, date, number, shop, comments, ...more } = describeColumns(say);
  // VAT kinds carry no `columns` key at all, unlike the plain kinds, so a reader of the list must
  // allow for its absence.
  const vat = (invoice_type: string, type_meaning: string) => ({
    invoice_type,
    type_meaning,
    vat_flag: 'Y',
    icon_url: 'rec_vat',
  });
  // Puts amount and currency in front and comments at the end, so callers pass just what lies
  // between. A taxi receipt passes five columns and ends up with eight; the blockchain invoice
  // passes none and still has three. An attachment is demanded for the foreign code alone.
  const plain = (type: string, meaning: string, icon: string, columns: ColumnDefinition[]) => ({
    invoice_type: type,
    type_meaning: meaning,
    vat_flag: 'N',
    icon_url: icon,
    attachment_required_flag: type === RECEIPT.foreign ? 'Y' : 'N',
    columns: [amount, currency, ...columns, comments],
  });
  const { city, cityTo, from, to, seat, scene, guests, nights, passengers } = more;
  return [
    vat(RECEIPT.specialVat, say('Special VAT Invoice', '增值税专用发票')),
    vat(RECEIPT.ordinaryVat, say('Ordinary VAT Invoice', '增值税普通发票')),
    vat(RECEIPT.electronicVat, say('Electronic VAT Invoice', '增值税电子普通发票')),
    vat(RECEIPT.fullyElectronic, say('Digital Invoice', '数电发票')),
    vat(RECEIPT.digitalSpecialVat, say('Digital Special Invoice', '数电专用发票')),
    vat(RECEIPT.redLetter, say('Red-Letter Invoice', '红字发票')),
    vat(RECEIPT.railInvoice, say('Railway E-Ticket', '铁路电子客票')),
    vat(RECEIPT.airInvoice, say('Air E-Ticket', '航空电子客票行程单')),
    plain(RECEIPT.taxi, say('Taxi Receipt', '出租车票'), 'rec_taxi', [date, city, from, to, passengers]),
    plain(RECEIPT.train, say('Train Ticket', '火车票'), 'rec_train', [date, city, cityTo, seat]),
    plain(RECEIPT.flight, say('Flight Itinerary', '机票行程单'), 'ico_flight', [
      date,
      more.traveller,
      more.department,
      more.stops,
      more.flights,
    ]),
    plain(RECEIPT.foreign, say('Foreign Receipt', '境外票据'), 'rec_others', [date, shop, more.address]),
    plain(RECEIPT.blockchain, say('Blockchain Invoice', '区块链发票'), 'rec_vat', []),
    plain(RECEIPT.other, say('Other Receipt', '其他票据'), 'rec_others', [
      tax,
      date,
      number,
      shop,
      scene,
      guests,
      nights,
      from,
      to,
    ]),
  ];
});

/**
 * One setting for each of the fourteen codes, then 'ZZ', which is not in `RECEIPT` and therefore
 * brings its own meaning. The foreign code gets USA and USD, the others CHN and CNY; only the
 * flight code shows details.
 */
export const invoiceTypeSettings = bilingual((say): InvoiceTypeSetting[] => [
  ...Object.values(RECEIPT).map((invoice_type) => ({
    invoice_type,
    enabled_flag: 'Y',
    country: invoice_type === RECEIPT.foreign ? 'USA' : 'CHN',
    default_currency: invoice_type === RECEIPT.foreign ? 'USD' : 'CNY',
    show_detail: invoice_type === RECEIPT.flight ? 'Y' : 'N',
  })),
  { invoice_type: 'ZZ', type_meaning: say('VAT Invoice', '增值税发票'), enabled_flag: 'Y' },
]);

/**
 * These are field names as given to `column`, not the handles used in `describeColumns`. Renaming
 * a field there means renaming it here too.
 */
const sceneColumns = { eat: ['guests'], stay: ['nights'], traffic: ['location_from', 'location_to'] };

/**
 * `all` is derived from the scenes and comes to guests, nights, location_from, location_to. A new
 * scene joins it without further work.
 */
export const columnsByScene = { ...sceneColumns, all: Object.values(sceneColumns).flat() };

/**
 * The intersection adds `delete_flag` to the contract's type and makes it mandatory, so an entry
 * without it does not compile.
 */
export const expenseSources = bilingual((say): (ExpenseSource & { delete_flag: string })[] => [
  { source: 'manual', source_meaning: say('Captured by Hand', '手工录入'), delete_flag: 'Y' },
  {
    source: 'travel_desk',
    source_meaning: say('Travel Desk Order', '商旅订单'),
    icon_url: 'ico_flight',
    delete_flag: 'N',
  },
]);

export const expenseGroups = bilingual((say): ExpenseGroup[] => [
  { id: 771, name: say('Beijing Trip', '北京出差'), enabled_flag: 'Y' },
  { id: 772, name: say('Trade Fair', '展会'), enabled_flag: 'Y' },
  { id: 773, name: say('Customer Care', '客户维护'), enabled_flag: 'Y' },
  { id: 774, name: say('Home Office', '居家办公'), enabled_flag: 'Y' },
  { id: 775, name: say('Last Year', '去年'), enabled_flag: 'N' },
]);

/**
 * Crosses two entrance types with three codes into six enabled entries, the three for 'expense'
 * first.
 */
export const captureEntrances = ['expense', 'purchase'].flatMap((entrance_type) =>
  ['scan_mobile', 'ocr', 'manual'].map((entrance_code) => ({
    entrance_code,
    entrance_type,
    enabled_flag: 'Y',
  })),
);
