/** The vocabulary of application keys. */
import type { Application } from '@contract/api/home';

const FIXED_KEYS = [
  'static_more',
  'queryDelivery',
  'transSerial',
  'consumptionFlow',
  'invoiceScan',
  'invoiceRecognize',
  'purchaseInvoice',
  'invoiceInfo',
  'receiptImport',
] as const;

/** The server adds an identifier of its own to these. */
const KEY_FAMILIES = [
  'expHeaderType-',
  'TMC-',
  'tripRecordList',
  'ORDER_LIST-',
  'ORDER_LIST_REPAYMENT-',
  'smartbi-',
  'thirdLinkMenu-',
  'standardLedger-',
] as const;

/** The home page reaches these by its counters, and knows no such applications. */
const LIST_KEYS = ['approve', 'expenseList', 'myDocument'] as const;

export type ApplicationKind = (typeof FIXED_KEYS | typeof KEY_FAMILIES | typeof LIST_KEYS)[number];

export function kindOf({ key_value: key }: Application): ApplicationKind | undefined {
  if (typeof key !== 'string') return undefined;
  return FIXED_KEYS.find((fixed) => key === fixed) ?? KEY_FAMILIES.find((family) => key.includes(family));
}

const HomeAppWhiteList: readonly ApplicationKind[] = [
  'transSerial',
  'invoiceScan',
  'invoiceRecognize',
  'purchaseInvoice',
  'consumptionFlow',
];

const MOST_AGENT_APPLICATIONS = 15;

/** The applications that somebody may use while acting for another user. */
export function getValidAgentHomeList(applications: readonly Application[], bookingAllowed = true): Application[] {
  const allowed = new Set<ApplicationKind | undefined>([...HomeAppWhiteList, 'expHeaderType-', 'ORDER_LIST-']);
  if (bookingAllowed) allowed.add('TMC-');
  return applications.filter((application) => allowed.has(kindOf(application))).slice(0, MOST_AGENT_APPLICATIONS);
}

/** What the assistant's catalogue offers: screens that open without a question or a request. */
const AGENT_PAGES = [
  'transSerial',
  'consumptionFlow',
  'purchaseInvoice',
  'ORDER_LIST-',
  'ORDER_LIST_REPAYMENT-',
] as const;
const PAGES = [...AGENT_PAGES, ...LIST_KEYS, 'static_more', 'queryDelivery', 'invoiceInfo', 'receiptImport'] as const;

export type PageKind = (typeof PAGES)[number];

export function catalogKindOf(key: string, asAgent: boolean): PageKind | undefined {
  return (asAgent ? AGENT_PAGES : PAGES).find((kind) => (kind.endsWith('-') ? key.startsWith(kind) : key === kind));
}

/** What the assistant's tool opens: nothing that needs more of an application than its key. */
export function toolKindOf(key: string): ApplicationKind | undefined {
  const kinds = [...PAGES, 'invoiceScan', 'invoiceRecognize', 'expHeaderType-'] as const;
  return kinds.find((kind) => (kind.endsWith('-') ? key.includes(kind) : key === kind));
}
