/** What the home page offers and announces. */
import type { Application, CompanyNotice, ItineraryDay } from '@contract/api/home';
import type { Say } from '../language';
import { bilingual } from '../language';
import { daysAgo, fiscalDay, HOUR } from '../values';
import { documentTypes, isCreatable, TYPE } from './documentTypes';
import { LEDGER, ledgerConfigs } from './ledgers';
import { COLOURS } from './lineTypes';

/** The other types come last, since a delegate's home page holds only the first fifteen applications. */
const EVERYDAY_TYPES = 8;

export const applicationGroups = bilingual((say, language): { title: string; list: Application[] }[] => {
  const app = (key_value: string, name: string, icon: string, more: object) => ({
    key_value,
    name,
    title: name,
    icon,
    attachment_url: icon,
    ...more,
  });
  const documents = documentTypes[language].filter(isCreatable).map((type) => {
    const { type_id, type_code, tint_color, background_color, enabled, staff_flag } = type;
    const facts = { type_code, tint_color, background_color, enabled, staff_flag };
    return app(`expHeaderType-${type_id}`, type.type ?? '', type.attachment_url ?? '', facts);
  });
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
        app('transSerial', say('Bank Serials', '银行流水'), 'ico_advance', COLOURS.blue),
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

export const notice = (say: Say): CompanyNotice => ({
  notice_id: 1,
  title: say('New hotel limit', '住宿标准调整'),
  notice_content: say(
    'From this month on, hotels may cost up to CNY 600 a night.',
    '自本月起，住宿标准调整为每晚 600 元。',
  ),
  agree_flag: 'N',
});

/** A trip to Beijing that starts tomorrow. */
export function upcomingTrip(say: Say): ItineraryDay[] {
  const [shanghai, beijing] = [say('Shanghai', '上海'), say('Beijing', '北京')];
  const leg = (day: number, hour: number, hours: number, from: string, to: string) => ({
    order_status: 2,
    dep_date_time: day + hour * HOUR,
    arr_date_time: day + (hour + hours) * HOUR,
    dep_city_name: from,
    arr_city_name: to,
  });
  const meal = (order_id: string, merchant_name: string) => ({
    order_id,
    order_status: 2,
    merchant_name,
    city_name: beijing,
  });
  const [out, back] = [daysAgo(-1), daysAgo(-3)];
  const seconds = (hours: number) => (hours * HOUR) / 1000;
  return [
    {
      date: out + 12 * HOUR,
      flight_itineraries: [
        {
          ...leg(out, 9, 2.25, shanghai, beijing),
          order_id: 'F1',
          air_company: say('Demo Air', '示例航空'),
          flight_no: 'HB1502',
          dep_airport: say('Hongqiao ', '虹桥'),
          dep_term: 'T2',
          arr_airport: say('Capital ', '首都'),
          arr_term: 'T3',
          flight_duration_seconds: seconds(2.25),
        },
      ],
      taxi_itineraries: [
        {
          ...leg(out, 12, 0.75, beijing, beijing),
          order_id: 'C1',
          car_type: 2,
          location_from: say('Capital Airport T3', '首都机场 T3'),
          location_to: say('18 River Road', '江畔路 18 号'),
          mileage: 28.5,
          taxi_duration_seconds: seconds(0.75),
        },
      ],
      meal_itineraries: [meal('M1', say('Lotus Garden', '荷园餐厅'))],
      hotel_itineraries: [
        {
          order_id: 'H1',
          order_status: 2,
          hotel_name: say('Riverside Hotel', '江畔酒店'),
          city_name: beijing,
          room_type: say('Double room', '大床房'),
          meal_type: say('with breakfast', '含早'),
          check_in_date: fiscalDay(out),
          check_out_date: fiscalDay(back),
          nights: 2,
          rooms: 1,
        },
      ],
    },
    { date: daysAgo(-2) + 12 * HOUR, meal_itineraries: [meal('M2', say('Old Town Noodles', '老城面馆'))] },
    {
      date: back + 12 * HOUR,
      train_itineraries: [
        {
          ...leg(back, 14, 4.5, beijing, shanghai),
          order_id: 'T1',
          train_no: 'G17',
          train_class_name: say('Second Class', '二等座'),
          dep_station_name: say('Beijing South', '北京南'),
          arr_station_name: say('Shanghai Hongqiao', '上海虹桥'),
          seat_no: '06-12F',
          travel_duration_seconds: seconds(4.5),
        },
      ],
    },
  ];
}
