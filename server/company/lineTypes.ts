/*
 * Defines the kinds of lines that documents are made of, in two halves joined by the names in
 * `LINE`. `lineTypes` holds how each kind is called and looks, ready in both languages.
 * `describeLines` builds the form behind it, with columns, price standards and checks, for the
 * language of the `say` it is given. Its results carry no id, so a document type that takes one
 * over adds `line_type_id` itself. The columns that several kinds have in common come from
 * `describeColumns`.
 */
import type { LineType } from '@contract/config';
import type { AssignedLineType, DocumentColumn } from '@contract/documentTypes';
import type { Say } from '../language';
import { bilingual } from '../language';
import { ACCUMULATION, PAY_METHOD } from './accounting';
import { advanced, amountHint, column, hidden, readOnly, required } from './columns';
import { COMPANY_CURRENCY } from './organisation';
import { samplerColumns } from './sampler';

/**
 * The keys matter as much as the numbers: `lineTypes` turns them into `internal_type` and
 * `type_code`, so renaming a key changes the data and not just the code.
 */
export const LINE = {
  taxi: 31,
  flight: 32,
  train: 33,
  hotel: 34,
  mileage: 35,
  meal: 36,
  office: 37,
  other: 38,
  advance: 39,
  goods: 40,
  pager: 41,
  instalment: 42,
  drive: 43,
  sample: 44,
  bankItem: 80,
} as const;

/**
 * As `describeLines` returns a record over this union, a name added to `LINE` does not compile
 * until its columns are described. The list in `lineTypes` has no such check and must be extended
 * by hand.
 */
export type LineTypeName = keyof typeof LINE;

/**
 * Document types spread these pairs too, as the invoicing requests do with green, so a change of
 * shade reaches beyond the lines.
 */
export const COLOURS = {
  blue: { tint_color: '#2F7BEA', background_color: '#E8F1FE' },
  green: { tint_color: '#1F9D61', background_color: '#E6F7EE' },
  orange: { tint_color: '#E67E17', background_color: '#FFF2E3' },
  purple: { tint_color: '#7A56D9', background_color: '#F0EBFD' },
};

export const lineTypes = bilingual((say): LineType[] => {
  // `travel` and `daily` join a category with a colour. Types that are given a bare entry of
  // `COLOURS`, such as advances and goods, have no category.
  const travel = { category: say('Travel', '差旅'), ...COLOURS.blue };
  const daily = { category: say('Everyday', '日常'), ...COLOURS.orange };
  // Fills in what follows from the name: `bankItem` becomes id 80 with the code `BANKITEM`. `more`
  // is spread last so that it can override the defaults, as the pager does to switch itself off.
  const type = (name: LineTypeName, title: string, icon: string, more: object): LineType => ({
    type_id: LINE[name],
    type_code: name.toUpperCase(),
    type: title,
    internal_type: name,
    enabled: 'Y',
    attachment_url: icon,
    ...more,
  });
  // The pager stays in the list with `enabled: 'N'`, so its id can still be looked up here.
  return [
    type('taxi', say('Taxi', '出租车'), 'ico_taxi', travel),
    type('flight', say('Flight', '机票'), 'ico_flight', travel),
    type('train', say('Train', '火车'), 'ico_train', travel),
    type('hotel', say('Hotel', '住宿'), 'ico_hotel', travel),
    type('mileage', say('Own Car', '私车公用'), 'ico_car', travel),
    type('meal', say('Meal', '餐饮'), 'ico_meal', daily),
    type('office', say('Office Supplies', '办公用品'), 'ico_office', daily),
    type('other', say('Other', '其他'), 'ico_others', daily),
    type('advance', say('Advance', '借款'), 'ico_advance', COLOURS.green),
    type('goods', say('Goods', '物品'), 'ico_purchase', COLOURS.purple),
    type('bankItem', say('Bank Item', '银行收支'), 'ico_advance', daily),
    type('instalment', say('Instalment', '合同款'), 'ico_invoice', COLOURS.green),
    type('drive', say('Recorded Drive', '行车记录'), 'ico_car', travel),
    type('sample', say('Sample', '示例'), 'ico_others', COLOURS.purple),
    type('pager', say('Pager', '寻呼机'), 'ico_others', { ...daily, enabled: 'N' }),
  ];
});

/**
 * Makes the columns that several line types share. Those that belong together are arrays, to be
 * spread into a list; the others are single columns.
 */
function describeColumns(say: Say) {
  // For the exchange rate and the claimed amount, which say nothing new when the receipt is
  // already in the currency of the claim.
  const atHome = { hidden_when: '&receipt_currency == &claim_currency' };
  // `city` and `cities` both use the name `destination_city`, so a line type takes one or the
  // other. In `city` it is the place itself; in `cities` it is where the journey starts, and
  // `destination_city_to` is where it ends.
  return {
    receipts: column('receipts', 'receipt', say('Receipt', '发票')),
    amount: column('receipt_amount', 'amount', say('Amount', '金额'), required, amountHint),
    currency: [
      column('receipt_currency', 'currency', say('Currency', '币种'), required, { default_value: COMPANY_CURRENCY }),
      column('exchange_rate', 'exchange_rate', say('Exchange Rate', '汇率'), atHome),
      column('claim_amount', 'amount', say('Claimed Amount', '报销金额'), readOnly, atHome),
    ],
    date: column('receipt_date', 'date', say('Date', '日期'), required, { default_formula: 'TODAY()' }),
    tax: [
      column('tax_code_id', 'tax_code', say('Tax Rate', '税率')),
      column('tax_amount', 'amount', say('Tax', '税额'), amountHint),
    ],
    booking: [
      column('pay_method_id', 'pay_method', say('Paid With', '支付方式'), { default_value: PAY_METHOD.ownMoney }),
      column('accumulation_type_id', 'accumulation_type', say('Counts As', '累计类型'), hidden, {
        default_value: ACCUMULATION.expense,
      }),
      column('charge_department', 'department', say('Department', '费用部门'), {
        default_formula: '&__CLAIM__/charge_department',
      }),
    ],
    notes: [
      column('comments', 'textarea', say('Comments', '备注')),
      column('attachments', 'attachments', say('Attachments', '附件')),
    ],
    city: column('destination_city', 'city', say('City', '城市')),
    cities: [
      column('destination_city', 'city', say('From City', '出发城市')),
      column('destination_city_to', 'city', say('To City', '到达城市')),
    ],
  };
}

/** The columns, price standards and checks of each line type; all document types use them alike. */
export function describeLines(say: Say): Record<LineTypeName, Omit<AssignedLineType, 'line_type_id'>> {
  const { receipts, amount, currency, date, tax, booking, notes, city, cities } = describeColumns(say);
  // The condition holds when an expense was paid with the company card but the line names another
  // way of paying. A line left on the default, the employee's own money, therefore meets it if its
  // expense went through the card.
  const paidByCompany = {
    when: `&expenses/pay_method_id == ${PAY_METHOD.companyCard} AND &pay_method_id != ${PAY_METHOD.companyCard}`,
    message: say('The company has paid this order itself', '该订单已由公司支付'),
  };
  // Frame for lines backed by a receipt: the type's own columns go between the date and the
  // booking columns. Called without any, as for the pager, it gives just the frame. The check on
  // the company card comes with it.
  const withReceipt = (...own: DocumentColumn[]) => ({
    columns: [receipts, amount, ...currency, date, ...own, ...booking, ...notes],
    checks: [paidByCompany],
  });
  // Takes the place of the typed amount under the same column name, so references to
  // `&receipt_amount` go on working. The user does not fill it in, hence no longer required. 33.33
  // kilometres at 1.2 make 39.996, rounded to 40.00. A type that uses it needs columns named
  // `quantity` and `price`.
  const computedAmount = { ...amount, formula: 'ROUND(&quantity * &price, 2)', required_flag: 'N' } as const;
  // Cards show the claimed amount, for which these types have no column.
  const inHomeCurrency = { crd_line_amount: '&receipt_amount' };
  // Shared by own car and recorded drive. The rate is a read-only default, so the kilometres alone
  // decide the amount.
  const distance = [
    column('quantity', 'decimal', say('Kilometres', '公里数'), required),
    column('price', 'amount', say('Rate per Kilometre', '每公里单价'), readOnly, { default_value: 1.2 }),
    computedAmount,
    date,
  ];
  // Where a type needs more than columns, `withReceipt` is spread first and standards or card
  // texts are added beside it. The hotel limit stands twice, as `price` and in the wording of its
  // description, and both must change together. For meals the two conditions on the customer are
  // opposites, so the field is either hidden or required. An instalment has the columns of a bank
  // item, except that its exchange rate is read-only.
  return {
    taxi: withReceipt(
      city,
      column('location_from', 'text', say('From', '出发地')),
      column('location_to', 'text', say('To', '目的地')),
    ),
    flight: {
      ...withReceipt(...cities, column('flight_class', 'flight_class', say('Cabin', '舱位'))),
      standards: [{ standard_id: 1, seat: ['Y'], description: [say('Economy class', '经济舱')] }],
    },
    train: withReceipt(...cities, column('train_class', 'train_class', say('Seat', '座位等级'))),
    hotel: {
      ...withReceipt(city, column('nights', 'integer', say('Nights', '住宿晚数')), ...tax),
      crd_line_description: '&default_date - &destination_city - &comments',
      standards: [
        {
          standard_id: 2,
          price: 600,
          currency_code: COMPANY_CURRENCY,
          description: [say('Up to CNY 600 a night', '每晚不超过 600 元')],
        },
      ],
    },
    mileage: {
      ...inHomeCurrency,
      columns: [...distance, column('route', 'route', say('Route', '路线')), ...notes],
    },
    meal: withReceipt(
      column('meal_kind', 'lov:Meal Kind', say('Meal', '餐别'), advanced({ use_radio_group: 'Y' })),
      column('with_customers', 'checkbox', say('With Customers', '招待客户')),
      column('customer_id', 'customer', say('Customer', '客户'), {
        hidden_when: "&with_customers != 'Y'",
        required_when: "&with_customers == 'Y'",
      }),
      ...tax,
    ),
    office: withReceipt(column('supplier_id', 'supplier', say('Supplier', '供应商')), ...tax),
    other: withReceipt(...tax),
    advance: {
      columns: [amount, ...currency, column('due_date', 'date', say('Due Date', '预计还款日')), ...notes],
    },
    goods: {
      ...inHomeCurrency,
      crd_line_description: '&article - &quantity_with_label',
      columns: [
        column('article', 'text', say('Article', '物品名称'), required),
        column('quantity', 'decimal', say('Quantity', '数量'), required, { default_value: 1 }),
        column('price', 'amount', say('Unit Price', '单价'), required, amountHint),
        computedAmount,
        column('discount', 'percentage', say('Discount Obtained', '已获折扣')),
        column('needed_at', 'datetime', say('Needed By', '需求时间')),
        column('budget_month', 'month_string', say('Budget Month', '预算月份')),
        column('delivery_address', 'address', say('Delivery Address', '收货地址')),
        column('recipients', 'users', say('Recipients', '领用人')),
        column('sites', 'cities', say('Sites', '使用城市')),
        column('is_asset', 'yesno', say('Fixed Asset', '固定资产')),
        ...notes,
      ],
    },
    bankItem: {
      columns: [
        column('trans_serial', 'trans_serial', say('Bank Transaction', '银行流水')),
        amount,
        ...currency,
        ...notes,
      ],
    },
    instalment: {
      columns: [
        column('trans_serial', 'trans_serial', say('Bank Transaction', '银行流水')),
        amount,
        // Contracts are paid at the company's rate.
        ...currency.map((known) => (known.column_type === 'exchange_rate' ? { ...known, ...readOnly } : known)),
        ...notes,
      ],
    },
    drive: {
      ...inHomeCurrency,
      columns: [column('trip_record_id', 'trip_record', say('Trip', '行程')), ...distance, ...notes],
    },
    sample: { ...inHomeCurrency, columns: [amount, ...samplerColumns(say)] },
    pager: withReceipt(),
  };
}
