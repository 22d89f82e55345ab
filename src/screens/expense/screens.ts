/*
 * Gathers the expense screens into one table, where each key is a route name and each value the
 * component shown for it. Most entries use the shorthand form, so the name of the component is
 * also that of the route. Renaming such an import would therefore rename the route; to keep the
 * route, spell out the key as the first entries do. Importing this table loads all of the listed
 * screen modules.
 */
import type { Screens } from '@/services/navigation';
import { ClaimItemizeManagerScreen } from './allocation/ClaimItemizeManagerScreen';
import { LineBatchEdit } from './batch/LineBatchEdit';
import { LineBatchEditManager } from './batch/LineBatchEditManager';
import { LineBatchPicker } from './batch/LineBatchPicker';
import { CredentialDetail } from './credential/CredentialDetail';
import { CustomColumnInfo } from './columnInfo/CustomColumnInfo';
import { ReceiptList } from './group/ReceiptList';
import { VatReceiptDetail } from './invoice/VatReceiptDetail';
import { InvoiceDetailItems, InvoiceDetailItemsDetail } from './items/InvoiceDetailItems';
import { RequestInvoice } from './outputInvoices/RequestInvoice';
import { PendingInvoiceScreen } from './pool/pending/PendingInvoiceScreen';
import { TallyCraftDeskScreen } from './pool/TallyCraftDeskScreen';
import { ExpenseImportQuickLook } from './quickLook/ExpenseImportQuickLook';
import { BasicItemPicker } from './itemPicker/BasicItemPicker';
import { AttachmentCategoryEdit } from './receipt/categories/AttachmentCategoryEdit';
import { ReceiptDetail } from './receipt/ReceiptDetail';
import { ReceiptTypePicker } from './receipt/ReceiptTypePicker';
import { RepaymentPicker } from './repayment/RepaymentPicker';
import { ClaimSetting } from './settings/ClaimSetting';
import { ShareManager } from './share/ShareManager';
import { PivotTableSummary } from './summary/PivotTableSummary';
import { BlackListReason } from './risk/BlackListReason';
import { ClaimSplitByItems } from './split/ClaimSplitByItems';

/**
 * `satisfies` checks the keys and components against Screens and still keeps the exact type of the
 * table. Because of Partial, a route that is absent here raises no error at this place.
 * ExpenseItemize and LinkExpenseItemize are two routes to one component.
 */
export const expenseScreens = {
  TallyCraftDesk: TallyCraftDeskScreen,
  PendingInvoice: PendingInvoiceScreen,
  ExpenseItemize: ClaimItemizeManagerScreen,
  LinkExpenseItemize: ClaimItemizeManagerScreen,
  LineBatchPicker,
  LineBatchEditManager,
  LineBatchEdit,
  CredentialDetail,
  ExpenseImportQuickLook,
  RepaymentPicker,
  PivotTableSummary,
  ShareManager,
  ClaimSetting,
  CustomColumnInfo,
  ClaimSplitByItems,
  VatReceiptDetail,
  ReceiptList,
  BlackListReason,
  InvoiceDetailItems,
  InvoiceDetailItemsDetail,
  RequestInvoice,
  ReceiptDetail,
  ReceiptTypePicker,
  AttachmentCategoryEdit,
  BasicItemPicker,
} satisfies Partial<Screens>;
