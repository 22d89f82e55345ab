import type { Screens } from '@/services/navigation';
import { ClaimItemizeManagerScreen } from './allocation/ClaimItemizeManagerScreen';
import { PendingInvoiceScreen } from './pool/pending/PendingInvoiceScreen';
import { TallyCraftDeskScreen } from './pool/TallyCraftDeskScreen';
import { ExpenseImportQuickLook } from './quickLook/ExpenseImportQuickLook';
import { BasicItemPicker } from './itemPicker/BasicItemPicker';
import { AttachmentCategoryEdit } from './receipt/categories/AttachmentCategoryEdit';
import { ReceiptDetail } from './receipt/ReceiptDetail';
import { ReceiptTypePicker } from './receipt/ReceiptTypePicker';

export const expenseScreens: Screens = {
  TallyCraftDesk: TallyCraftDeskScreen,
  PendingInvoice: PendingInvoiceScreen,
  ExpenseItemize: ClaimItemizeManagerScreen,
  LinkExpenseItemize: ClaimItemizeManagerScreen,
  ExpenseImportQuickLook,
  ReceiptDetail,
  ReceiptTypePicker,
  AttachmentCategoryEdit,
  BasicItemPicker,
};
