import type { Id } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { AttachmentType } from '@contract/config';
import type { ExpenseRecord, ReceiptRecord } from '@contract/expense';
import type { Receiver, ReturnTo } from '../declared';
import type {
  AttachmentCategoryAnswer,
  ColumnAnswer,
  ColumnPlace,
  ExpenseRefresh,
  FilterAnswer,
  FilterBarResults,
  ItemAnswer,
  Refresh,
  SelectionAnswer,
} from '../results';

export interface AllocationParams {
  /** The record whose lines are shown. Screens that replace the record come back with the new one. */
  expenseId?: number;
  /** The claim's document type, which names the allocation dimension. */
  headerTypeId?: number;
  ViewOnly?: boolean;
  /** The record belongs to the cached document `linkHeaderId`. */
  RelatedViewOnly?: boolean;
  linkHeaderId?: number;
  ViewOnlyFlag?: boolean;
  ApproveFlag?: boolean;
  ApproveHistoryFlag?: boolean;
  /** The claim is being created, and editable whatever its status. */
  CreateNew?: boolean;
}

export interface ReceiptDetailParams {
  Root?: Receiver<ExpenseRefresh>;
  /** Absent for a receipt that is typed in. After a scan it holds only `invoice_input`. */
  receipt?: ReceiptRecord;
  /** The record that holds the receipt. */
  expenses?: ExpenseRecord;
  ViewOnlyFlag?: boolean;
  /** Leaves out the document that uses the record. */
  ClaimHiddenFlag?: boolean;
  PurchaseInvoiceFlag?: boolean;
  /** Opened from the pending invoices, where a standard receipt keeps its type. */
  pendingInvoiceFlag?: boolean;
  /** Opened by a scan, so the type that the user chose last doesn't count. */
  QRCodeFlag?: boolean;
}

export interface AttachmentCategoryEditParams {
  Root?: Receiver<AttachmentCategoryAnswer>;
  application_column_name: string;
  attachmentTypes: readonly AttachmentType[];
  attachments?: readonly Attachment[];
  /** Only attachments that aren't stored yet can be given a category. */
  Editable?: boolean;
  /** With `RequiredFlag`, "done" is refused while a category is missing. */
  ValidationFlag?: boolean;
  RequiredFlag?: boolean;
}

export interface BasicItemPickerParams {
  items?: readonly { title?: string; value: Id }[];
  selected?: readonly Id[];
  title?: string;
  /** Both are echoed in the answer. */
  application_column_name?: string;
  type?: string;
}

type ItemPickerMode =
  | {
      EditType: 'document_modify';
      edit_type?: undefined;
      MultiFlag?: boolean;
      InitParams?: ColumnPlace;
      Root?: Receiver<ColumnAnswer>;
    }
  | { EditType?: undefined; edit_type: 'filter'; MultiFlag?: boolean; Root?: Receiver<FilterAnswer> }
  | { EditType?: undefined; edit_type?: undefined; MultiFlag: true; Root?: Receiver<SelectionAnswer> }
  | { EditType?: undefined; edit_type?: undefined; MultiFlag?: false; Root?: Receiver<ItemAnswer> };

/** Without an import flag, the pool turns a selection into a new claim. */
export interface ExpensePoolParams {
  Root?: ReturnTo;
  PurchaseInvoiceFlag?: boolean;
  /** The menu of capture kinds opens after the first load. */
  AutoImportFlag?: boolean;
  /** Records become new lines of the open claim. */
  HeaderImportFlag?: boolean;
  /** A record comes to back the line that is being edited. */
  LineImportFlag?: boolean;
  /** With `LineImportFlag`: records join the expense that is being allocated in the working copy. */
  ItemizeUpdateFlag?: boolean;
  /** A record comes to back the lines `lineIndexList` of the open claim. */
  LineBindingFlag?: boolean;
  lineIndexList?: readonly number[];
  /** The same lines by their `_DE:id`, which stays when the assistant removes others. */
  lineIds?: readonly Id[];
  /** The expense that the line has already, into which the picked records are merged. */
  lineExpenseId?: number | null;
  /** The expenses that the claim's lines use. */
  occupied?: readonly number[];
}

declare module '../declared' {
  interface Takes {
    TallyCraftDesk: ExpensePoolParams;
    PendingInvoice: { PurchaseInvoiceFlag?: boolean };

    ReceiptDetail: ReceiptDetailParams;
    ReceiptTypePicker: { selected?: string };
    AttachmentCategoryEdit: AttachmentCategoryEditParams;
    BasicItemPicker: BasicItemPickerParams & ItemPickerMode;
    ExpenseItemize: AllocationParams;
    LinkExpenseItemize: AllocationParams;
    ExpenseImportQuickLook: {
      Root?: ReturnTo;
      /** The records that have just been imported. */
      expenseIds?: readonly number[];
    };
  }

  interface Receives {
    TallyCraftDesk: ExpenseRefresh & Refresh & FilterBarResults & { ForwardedFlag?: boolean };
    /** It reloads whenever it regains the focus, told or not. */
    PendingInvoice: ExpenseRefresh;
    ReceiptDetail: ColumnAnswer & { selected_invoice_type?: string };
  }
}
