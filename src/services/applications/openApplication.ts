/** What a press on an application opens. */
import type { Application } from '@contract/api/home';
import type { HeaderType } from '@contract/config';
import { asText } from '@/common/json';
import { agentOf, mayBookTravel } from '@/common/users';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { getWebConfigByIds } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store } from '@/store';
import { updateGlobalExpHeaderTypeAction } from '@/store/actions';
import { kindOf, type ApplicationKind, type PageKind } from './keys';
import { openBookingPlatform, openExternalUrl, openReport } from './outsidePages';

/**
 * May return a promise, which `openApplication` awaits so that a failure in it gets reported.
 */
type Opener = (navigator: Navigator, application: Application) => void | Promise<void>;

const NO_IMPORT = { LineImportFlag: false, HeaderImportFlag: false };

export function showExpenses(navigator: Navigator, params?: ScreenParams<'TallyCraftDesk'>): void {
  // The defaults come first, so that a caller's own flags win over them.
  navigator.push('TallyCraftDesk', { ...NO_IMPORT, ...params });
}

function showAllApplications(navigator: Navigator): void {
  const user = store.getState().baseDataReducer.user_data;
  navigator.push('MoreApplication', {
    company_id: user.company?.company_id,
    AgentHomeFlag: agentOf(user) !== undefined,
  });
}

/**
 * Takes the number after the first hyphen: `expHeaderType-12` gives 12. A key without a number
 * gives NaN, which opens nothing, and so does 0.
 */
async function showDocumentsOfType(navigator: Navigator, { key_value = '' }: Application): Promise<void> {
  const headerTypeId = parseInt(key_value.split('-')[1] ?? '', 10);
  if (!headerTypeId) return;
  // The type is requested only if the store doesn't list it yet. `ClaimList` gets no more than the
  // id, so the type is put into the store before the screen is pushed. If the request fails, the
  // screen stays closed.
  if (!store.getState().claimHeaderReducer.global_exp_header_type.list.includes(headerTypeId)) {
    const [type] = await withBusy(getWebConfigByIds<HeaderType>('header_type_full', [headerTypeId]));
    store.dispatch(updateGlobalExpHeaderTypeAction(type));
  }
  navigator.push('ClaimList', { headerTypeId });
}

/** For a delegate the company's profile decides, which may not be in yet. */
export async function isBookingOpen(): Promise<boolean> {
  // Users who act for themselves skip this wait.
  if (agentOf(store.getState().baseDataReducer.user_data) !== undefined) await loadMissing(commonNeeds('profile'));
  // The state is read again after the wait, so that a profile which has just come in counts.
  return mayBookTravel(store.getState().baseDataReducer);
}

/** All applications are listed in whole groups, so a delegate may see a platform that is closed to them. */
async function openBookingIfAllowed(navigator: Navigator, application: Application): Promise<void> {
  // The answer may take a request, so the press is judged here and not when the list is drawn.
  if (await isBookingOpen()) return openBookingPlatform(navigator, application);
  _HandleError_(t('Delegation.noBooking'), '', t('button.confirm'));
}

/**
 * The record type demands an opener for each page kind, so a new kind won't compile without one.
 * These openers finish at once and read at most the title, which is what lets `openPageOf` do
 * without a full application.
 */
const PAGE_OPENERS: Record<PageKind, (navigator: Navigator, application: Application) => void> = {
  static_more: showAllApplications,
  queryDelivery: (navigator) => navigator.push('FinanceDelivery'),
  transSerial: (navigator) => navigator.push('TransSerialMain', NO_IMPORT),
  consumptionFlow: (navigator) => navigator.push('TransactionFlowManager'),
  purchaseInvoice: (navigator) => showExpenses(navigator, { PurchaseInvoiceFlag: true }),
  invoiceInfo: (navigator) => navigator.push('InvoiceInfo', {}),
  receiptImport: (navigator) => showExpenses(navigator, { AutoImportFlag: true }),
  'ORDER_LIST-': (navigator, { title }) => navigator.push('OrderMain', { title, type: 'common' }),
  'ORDER_LIST_REPAYMENT-': (navigator, { title }) => navigator.push('OrderMain', { title, type: 'repayment' }),
  approve: (navigator) => navigator.push('ApprovalList'),
  expenseList: (navigator) => showExpenses(navigator),
  myDocument: (navigator) => navigator.push('MyDocuments'),
};

/**
 * Adds the kinds that need more than a page: further fields of the application, a request, or a
 * native picker. An opener that reads such fields belongs here and not in `PAGE_OPENERS`.
 */
const OPENERS: Record<ApplicationKind, Opener> = {
  ...PAGE_OPENERS,
  // Both pickers belong to the host, so no screen is pushed and the navigator goes unused.
  invoiceScan: () => _ShowNativePicker_(null, 'scan_qr_code', 'import_expense'),
  invoiceRecognize: () => _ShowNativePicker_(null, 'image_ocr', 'import_expense'),
  'expHeaderType-': showDocumentsOfType,
  'TMC-': openBookingIfAllowed,
  tripRecordList: (navigator) => navigator.push('TripRecord'),
  'smartbi-': (navigator, { resource_id, name }) => openReport(navigator, asText(resource_id), name),
  'thirdLinkMenu-': (navigator, { url, title }) => openExternalUrl(navigator, asText(url), title),
  'standardLedger-': (navigator, { type_id }) =>
    navigator.push('LedgerList', { type_id: Number(type_id), ledger_config_id: Number(type_id) }),
};

/**
 * Passes an application that has nothing but a title. An opener that read its key or address would
 * find them undefined.
 */
export const openPageOf = (navigator: Navigator, kind: PageKind, title?: string) =>
  PAGE_OPENERS[kind](navigator, { title });

/** A key that the client doesn't know opens nothing. */
export async function openApplication(
  navigator: Navigator,
  application: Application,
  kind = kindOf(application),
): Promise<void> {
  try {
    // The `await` matters: without it, a rejected promise would slip past the `catch`. A caller
    // may name the kind itself; if it leaves it out, the key decides.
    if (kind) await OPENERS[kind](navigator, application);
  } catch (failure) {
    // Failures end here, so callers needn't catch anything.
    _NetworkError_(failure);
  }
}
