/*
 * Offers the ways of adding an expense and starts the one chosen. The kinds come from the store by
 * way of `readCaptureKinds` and fill a sheet, which passes the choice to `start`. From there the
 * host captures, a web page opens for ride invoices, or the detail screen opens for manual entry.
 * What the host captured comes back through `NativeNotification`.
 */
import { useState } from 'react';
import { Platform } from 'react-native';
import { ExpenseImportTypeEnum as Kind } from '@/common/enums';
import { asRecord, asText } from '@/common/json';
import { useCalendarSheet } from '@/components/UIComponent/calendar/CalendarProvider';
import { getExpenseTypeItems } from '@/components/UIComponent/expense/importKinds';
import { t } from '@/i18n';
import { fetchThirdPlatform } from '@/services/api/booking';
import { _HandleError_, _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useNavigator, type Navigator } from '@/services/navigation';
import { pageOfSignOn } from '@/services/signOn';
import { useAppSelector } from '@/store';
import { Root, type PoolParams } from '../pool';
import { readCaptureKinds } from './readCaptureKinds';

/** The host captures these itself, and reports with a `NativeNotification`. */
const HOST_KEYS = new Map<string, string>([
  [Kind.QRScan, 'scan_qr_code'],
  [Kind.OCR, 'image_ocr'],
  [Kind.FileOCR, 'file_ocr'],
  [Kind.Wechat, 'wechat'],
  [Kind.InvCustoms, 'invhg_ocr'],
  [Kind.Alipay, 'alipay'],
  [Kind.International, 'international_image_ocr'],
  [Kind.InternationalFile, 'international_file_ocr'],
]);

/**
 * Asks for a sign-on page and opens it in the web view. A reply without `sso_type`, or one from
 * which `pageOfSignOn` gets nothing, ends in an error message.
 */
async function openRideInvoices(navigator: Navigator): Promise<void> {
  const equipment = Platform.OS === 'ios' ? 'iOS' : 'Android';
  const { data: reply } = await withBusy(fetchThirdPlatform('didiPersonal', equipment));
  const source = reply?.data?.sso_type && pageOfSignOn(reply.data);
  // The server's own message is used only when the reply has no data at all; data without a usable
  // page gives the general text.
  if (!source) return _HandleError_((!reply?.data && reply?.resMsg) || t('MSG.ServerError'));
  navigator.push('WebView', { source, title: 'uri' in source ? t('Expense.didi') : '' });
}

export interface Capture {
  available: boolean;
  openMenu(): void;
  /** The recognitions that the host has reported during this visit. */
  identificationIds: ReadonlySet<string>;
}

/** The menu for adding an expense, and what the host reports of its captures. */
export function useCapture({ PurchaseInvoiceFlag }: PoolParams): Capture {
  const navigator = useNavigator();
  const { showCalendarWithOptions } = useCalendarSheet();
  const [identificationIds, setIdentificationIds] = useState<ReadonlySet<string>>(new Set());
  const entrances = useAppSelector((state) => state.expenseReceiptConfigReducer.expense_import_type);
  const profile = useAppSelector((state) => state.baseDataReducer.profile);
  const company = useAppSelector((state) => state.baseDataReducer.user_data.company);
  // Recomputed on each render, so the menu follows the store once the configuration has loaded.
  const kinds = readCaptureKinds(
    { entrances, invoiceProfile: asRecord(profile.invoice), invoiceSetup: asRecord(company?.invoice_setup) },
    PurchaseInvoiceFlag,
  );

  useHostEvent('NativeNotification', (event) => {
    // A scanned code opens the detail screen at once with the host's input; it adds no recognition
    // ID.
    if (event.type === 'scan_qr_code') {
      const receipt = { invoice_input: event.key.invoice_input };
      navigator.push('ReceiptDetail', { Root, receipt, PurchaseInvoiceFlag, QRCodeFlag: true });
    }
    const id = event.type === 'refresh' && asText(event.key?.expense?.identification_id);
    // A new set is made because React wouldn't notice a change inside the old one. Starting from
    // `known` keeps both IDs when two notifications arrive before a render.
    if (id) setIdentificationIds((known) => new Set(known).add(id));
  });

  // Kinds in `HOST_KEYS` go to the host. Of those that `readCaptureKinds` can give, only Didi and
  // manual entry are left, so the last branch serves manual entry.
  function start(kind: string) {
    const key = HOST_KEYS.get(kind);
    if (key) _ShowNativePicker_(null, key, 'import_expense', { purchase_invoice: PurchaseInvoiceFlag ? 'Y' : 'N' });
    else if (kind === Kind.Didi) openRideInvoices(navigator).catch(_NetworkError_);
    else navigator.push('ReceiptDetail', { PurchaseInvoiceFlag, Root });
  }

  const available = kinds.length > 0;
  function openMenu() {
    // The call may come from a finished load and not from a press, when the user may already be on
    // another screen.
    if (!available || !navigator.isFocused()) return;
    showCalendarWithOptions({ type: 'expense_item', required: 'Y', expenseTypes: getExpenseTypeItems(kinds) }, start);
  }

  return { available, openMenu, identificationIds };
}
