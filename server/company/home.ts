/** What the home page offers and announces. */
import type { Application, CompanyNotice } from '@contract/api/home';
import type { Say } from '../language';
import { bilingual } from '../language';
import { documentTypes, isCreatable, TYPE } from './documentTypes';
import { LEDGER, ledgerConfigs } from './ledgers';
import { COLOURS } from './lineTypes';

/** The other types come last, since a delegate's home page holds only the first fifteen applications. */
const EVERYDAY_TYPES = 8;

/**
 * Documents are split at EVERYDAY_TYPES into the first and the last group, so a type appears in
 * exactly one of them. Eight documents and five receipt applications make thirteen, which leaves
 * places fourteen and fifteen to the travel desk and Trans Serial. The keys are repeated as text
 * in defaultApplicationKeys, so a key changed here has to be changed there too.
 */
export const applicationGroups = bilingual((say, language): { title: string; list: Application[] }[] => {
  // Fills name and title with the same text, and both icon fields with the same icon. The extra
  // fields are spread last, so they can add to these or replace them.
  const app = (key_value: string, name: string, icon: string, more: object) => ({
    key_value,
    name,
    title: name,
    icon,
    attachment_url: icon,
    ...more,
  });
  // Filtering comes before the split, so a type that cannot be created does not use up one of the
  // eight everyday places.
  const documents = documentTypes[language].filter(isCreatable).map((type) => {
    const { type_id, type_code, tint_color, background_color, enabled, staff_flag } = type;
    // Only these few facts go along with the application; the type's columns, lines and blocks
    // stay out of the home page.
    const facts = { type_code, tint_color, background_color, enabled, staff_flag };
    // The expense claim becomes expHeaderType-11. Name and icon are optional in a type, so a
    // missing one turns into an empty text.
    return app(`expHeaderType-${type_id}`, type.type ?? '', type.attachment_url ?? '', facts);
  });
  // The order of the groups counts as much as that inside them, because a shortened home page
  // keeps the applications that come first.
  return [
    { title: say('Documents', '单据'), list: documents.slice(0, EVERYDAY_TYPES) },
    {
      title: say('Receipts', '发票'),
      list: [
        app('invoiceScan', say('Scan Invoice', '扫码录入'), 'inv_scan_mobile', COLOURS.blue),
        app('invoiceRecognize', say('Snap Receipt', '拍照识别'), 'inv_ocr', COLOURS.orange),
        app('purchaseInvoice', say('Purchase Invoices', '采购发票'), 'ico_invoice', COLOURS.green),
        app('invoiceInfo', say('Invoicing Info', '开票信息'), 'ico_document', COLOURS.purple),
        app('queryDelivery', say('Paper Receiving', '财务收单'), 'ico_delivery', COLOURS.orange),
      ],
    },
    {
      title: say('Services', '服务'),
      list: [
        app('TMC-travel_desk', say('Travel Desk', '商旅预订'), 'ico_flight', {
          ...COLOURS.blue,
          source: 'travel_desk',
          destination: 'home',
          plat: 1,
        }),
        app('transSerial', say('Trans Serial', '银行流水'), 'ico_advance', COLOURS.blue),
        app('consumptionFlow', say('Card Transactions', '商务卡流水'), 'ico_invoice', COLOURS.purple),
        app('ORDER_LIST-all', say('My Orders', '我的订单'), 'ico_travel', COLOURS.green),
        app('ORDER_LIST_REPAYMENT-all', say('Repayments', '还款订单'), 'ico_purchase', COLOURS.orange),
        app('tripRecordList', say('Trips', '行程记录'), 'ico_car', COLOURS.orange),
        ...ledgerConfigs[language].map(({ id, ledger_title = '' }) =>
          app(`standardLedger-${id}`, ledger_title, 'ico_book', { ...COLOURS.green, type_id: id }),
        ),
        app('thirdLinkMenu-policy', say('Travel Policy', '差旅制度'), 'ico_book', {
          ...COLOURS.purple,
          url: 'pages/travel-policy',
        }),
        app('smartbi-spending', say('My Spending', '我的支出'), 'ico_advance', {
          ...COLOURS.green,
          resource_id: 'spending',
        }),
      ],
    },
    { title: say('Other Documents', '其他单据'), list: documents.slice(EVERYDAY_TYPES) },
  ];
});

/** The lists behind the home page's counters. As applications they serve the assistant, which opens nothing else. */
export const listApplications = (say: Say) => ({
  title: say('Lists', '列表'),
  list: [
    { key_value: 'approve', name: say('Approvals', '审批') },
    { key_value: 'myDocument', name: say('My Documents', '我的单据') },
    { key_value: 'expenseList', name: say('Expenses', '费用记录') },
  ],
});

/** On the home page until a person chooses their own. */
export const defaultApplicationKeys = [
  ...[TYPE.dailyClaim, TYPE.travelClaim, TYPE.travelRequest].map((id) => `expHeaderType-${id}`),
  'invoiceRecognize',
  'TMC-travel_desk',
  'ORDER_LIST-all',
  'tripRecordList',
  'smartbi-spending',
  'consumptionFlow',
  'transSerial',
  `standardLedger-${LEDGER.payment}`,
];

/** The company's own pages, by the last part of their address. */
export const articles = bilingual((say) => [
  {
    name: 'travel-policy',
    title: say('Travel policy', '差旅制度'),
    paragraphs: [
      say('Fly economy, and take second class on trains.', '飞机乘坐经济舱，火车乘坐二等座。'),
      say('Hotels may cost up to CNY 600 a night.', '住宿每晚不超过 600 元。'),
    ],
  },
  {
    name: 'month-end',
    title: say('Submit this month’s claims by the 25th', '请于 25 日前提交本月报销'),
    paragraphs: [say('Claims that are approved by then are paid with your salary.', '届时已批准的报销将随工资发放。')],
  },
]);

/**
 * Takes say directly, so a call returns a new object, with agree_flag still 'N'. The limit of CNY
 * 600 is also written in the travel policy above and in the travel claim's description, so the
 * three have to be changed together.
 */
export const notice = (say: Say): CompanyNotice => ({
  notice_id: 1,
  title: say('New hotel limit', '住宿标准调整'),
  notice_content: say(
    'From this month on, hotels may cost up to CNY 600 a night.',
    '自本月起，住宿标准调整为每晚 600 元。',
  ),
  agree_flag: 'N',
});
