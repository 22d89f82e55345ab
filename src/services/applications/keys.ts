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

export type ApplicationKind = (typeof FIXED_KEYS)[number] | (typeof KEY_FAMILIES)[number];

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
