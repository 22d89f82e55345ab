/*
 * Works out a screen's title, and whether it opens as a card, from nothing but the route's name
 * and parameters. For a few names a title in the parameters wins; otherwise a table leads from the
 * name to a text key, which is translated when the title is asked for and not when the module
 * loads. A name without a key gets an empty title.
 */
import { asRecord, asText } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import type { StackScreenName } from './names';

/** Screens that aren't listed set their titles themselves. */
const titleKeys: Partial<Record<string, TextKey>> = {
  MoreApplication: 'Home.AllApplications',
  MyDocuments: 'claim.MyDocuments',
  CompanyBulletin: 'Home.Bulletin',
  InvoiceInfo: 'Home.InvoiceInfo',
  FinanceDelivery: 'Home.FinanceDelivery',
  PrivacyPolicy: 'Home.PrivacyPolicy',
  LedgerList: 'Ledger.detail',
  LedgerDetail: 'Ledger.detail',
  LedgerUpdateHistory: 'Ledger.UpdateHistory.title',
  LedgerUpdateHistoryDetail: 'Ledger.UpdateHistory.detail.title',
  LinkDocumentPicker: 'claim.PickLinkDocument',
  LinkLinePicker: 'claim.PickLinkLine',
  HeaderTypePicker: 'NAVI:PickDocumentType',
  LineTypePicker: 'NAVI:PickLineType',
  ExpenseItemize: 'itemize.Allocation',
  LinkExpenseItemize: 'itemize.Allocation',
  WorkflowHistory: 'workflow.HistoryWorkflow',
  WorkflowEdit: 'Approval.AddApprover',
  WorkflowMultiLineEdit: 'Approval.AddApprover',
  WorkflowNodePicker: 'Approver.PickerType.fallback.node',
  WorkflowApprover: 'Approver.EditWorkflow',
  WorkflowAddQuery: 'Approval.AddQuery',
  ShareManager: 'claim.action.share',
  ClaimSplitByItems: 'itemize.SplitByItems',
  RepaymentPicker: 'claim.action.repayment',
  PivotTableSummary: 'NAVI:Summary',
  BasicItemPicker: 'Summary.SummaryDimension',
  CustomColumnInfo: 'base.info',
  ClaimSetting: 'claim.UserInterfaceSetting',
  ClaimAiApproval: 'claim.AiApproval.title',
  LineBatchPicker: 'LineBatch.pick_line',
  LineBatchEditManager: 'LineBatch.edit_manager',
  LineBatchEdit: 'button.edit',
  TransSerialMain: 'TransSerial.TransSerial',
  TransSerialDetail: 'TransSerial.TransSerialDetail',
  OrderMain: 'TransSerial.TransSerial',
  TallyCraftDesk: 'claim.ExpenseRecord',
  PendingInvoice: 'Expense.Unavailable',
  RequestInvoice: 'claim.action.request_invoice',
  VatReceiptDetail: 'VatReceiptDetail.title',
  ReceiptList: 'VatReceiptDetail.title',
  TransactionFlowManager: 'TransactionFlow.TransactionFlow',
  ExpenseBindingManager: 'Expense.BindingManager',
  OrderListManager: 'OrderList.BindingOrder',
  ExpenseGroupTagEdit: 'Expense.GroupTagEdit',
  ExpenseImportQuickLook: 'Expense.ImportQuickLook',
  ApprovalList: 'Approval.Approval',
  PreferenceSetting: 'PreferenceSetting.title',
  AMapCheckIn: 'CheckInMap.vehicleTitle',
  TripRecord: 'CheckInMap.tripRecord',
  TripRecordDetail: 'CheckInMap.tripRecordDetail',
  ManualCheckIn: 'CheckInMap.detail.point_source.SUPPLEMENT',
  ApprovalOperationRecord: 'claim.AiApproval.operationRecord',
  AbstractLongWebConfigPicker: 'NAVI:Picker',
  LongWebConfigPicker: 'NAVI:Picker',
  CustomBatchPicker: 'NAVI:Picker',
  BankPicker: 'ColumnType.BankPicker',
  SubBranchPicker: 'ColumnType.SubBranchPicker',
  ExternalPerson: 'ExternalPerson.title',
  ReceiptTypePicker: 'NAVI.PickReceiptType',
  AttachmentCategoryEdit: 'button.editCategory',
  Feedback: 'MeScreen.Feedback',
  MeAccount: 'MeScreen.Account',
  MePoint: 'MeScreen.MePoint',
  MeCredit: 'MeScreen.MeCredit',
  MePointRule: 'MeScreen.MePointRule',
  MeCreditRule: 'MeScreen.MeCreditRule',
  MeInfo: 'MeScreen.MeInfo',
  MeWechat: 'MeScreen.MeWechat',
  MeDelegation: 'Delegation.Setting',
  MeAddDelegation: 'Delegation.Add',
  MeActAsDelegate: 'MeScreen.ActAsDelegate',
  MePassword: 'MeAccount.Password',
  MeBankAccount: 'MeInfoScreen.BankAccount',
  BankAccountDetail: 'MeInfoScreen.BankAccountEdit',
  MeCertificate: 'MeInfoScreen.Certificate',
  MeCertificateEdit: 'MeInfoScreen.CertificateEdit',
  BlackListReason: 'VatReceiptDetail.blacklistReason',
  WorkflowManager: 'Approver.EditWorkflow',
  InvoiceDetailItems: 'ReceiptItems.title',
} satisfies Partial<Record<StackScreenName, TextKey>>;

/**
 * `titleOf` reads a `title` from the parameters for these names alone. They have a key in
 * `titleKeys` as well, for when none is given. `satisfies` checks each name against the stack
 * screens, while the declared type stays `string[]`, so that `includes` accepts any route name.
 */
const titledByOpener: readonly string[] = [
  'AMapCheckIn',
  'TripRecord',
  'TripRecordDetail',
  'ManualCheckIn',
] satisfies StackScreenName[];

/**
 * The least that both functions need of a route. `params` is as wide as `object`, so its fields
 * are read through `asRecord`.
 */
interface Route {
  name: string;
  params?: object;
}

/**
 * An empty `title` counts as none, because of the `||`. `TripRecord` opened with the title
 * 'Monday' gives 'Monday', and with an empty one the text of 'CheckInMap.tripRecord'. `OrderMain`
 * isn't in `titledByOpener`, so a `title` among its parameters has no effect here: it gets the
 * text of 'TransSerial.TransSerial'.
 */
export function titleOf({ name, params }: Route): string {
  const given = titledByOpener.includes(name) ? asText(asRecord(params)['title']) : '';
  const key = titleKeys[name];
  return given || (key ? t(key) : '');
}

/**
 * The flag must be exactly `true`: a missing one, 1 or 'true' gives false.
 */
export function opensAsCard({ params }: Route): boolean {
  return asRecord(params)['ModalFlag'] === true;
}
