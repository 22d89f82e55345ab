/** The fixed vocabularies that many screens share. Callers compare and store the texts, never the member names. */

/** The texts of an enumeration, as a type. */
export type ValueOf<Enumeration> = Enumeration[keyof Enumeration];

/** The server root when the host passes none. */
export const DefaultApiServer = 'https://expense.example.com/';

/** The root of the service's web front end when the host passes none. */
export const DefaultBaseUrl = 'https://app.expense.example.com';

/** The service's public web site, ending in "/". Empty: the web root, where the demo server has its pages. */
export const PublicSiteRoot: string = '';

/** Who runs the service, as the account page tells it. Without an address, the register is a page of the public site. */
export const Operator = {
  ownershipNotice: '© ${year} Expense Service',
  filingNumber: 'ICP 00000000',
  registerName: 'ICP',
  registerAddress: '',
};

/** What the addresses of the service's test servers contain. */
export const TestServerMarkers = { qa: '//qa.', staging: '//staging.', development: '//dev.' };

/** Where the map service's web API is loaded from. Empty: from the web root, where the demo server has its stand-in. */
export const MapApiHost: string = '';

/** The map service's web key, 32 hexadecimal digits. The stand-in takes any. */
export const MapWebKey = '00000000000000000000000000000000';

/** Whether an attachment typing service on this very device may be reached without https. */
export const AllowLoopbackTypingService = true;

/** A column whose hint is longer than this gets an extra-information control for it. */
export const LongHintCount = 36;

/** The kinds of the host's progress and result display. */
const HudType = {
  Loading: 'loading',
  Text: 'text',
  Success: 'success',
  Error: 'error',
  Hide: 'hide',
} as const;
export type HudType = ValueOf<typeof HudType>;

/** The names of a document's line arrays. */
export const DocumentLinePathEnum = {
  ClaimLine: 'claim_line',
  TimeLine: 'time_line',
  CustomLine: 'custom_line',
  BudgetLine: 'budget_line',
  BudgetAdjustmentLine: 'budget_adjustment_line',
  BudgetTransferLine: 'budget_transfer_line',
  BudgetAdjustmentBreakdown: 'budget_breakdown_line',
} as const;
export type DocumentLinePathEnum = ValueOf<typeof DocumentLinePathEnum>;

/** The kinds of rows of the claim screen. A line's kind doubles as the name of the array that it comes from. */
export const ClaimHeaderCellTypeEnum = {
  RuleResult: 'rule_result',
  AmountInfo: 'amount_info',
  HeaderDocument: 'header_document',
  HeaderSummary: 'header_summary',
  HeaderDetail: 'header_detail',
  HeaderShrink: 'header_shrink',
  HeaderColumn: 'header_column',
  RevisionColumn: 'revision_column',
  SectionHeader: 'section_header',
  Description: 'description',
  AddNew: 'add_new',
  Line: 'claim_line',
  TimeLine: 'time_line',
  BudgetLine: 'budget_line',
  BudgetAdjustmentLine: 'budget_adjustment_line',
  BudgetBreakdownLine: 'budget_breakdown_line',
  BudgetTransferLine: 'budget_transfer_line',
  CustomLine: 'custom_line',
  LinkLedgerDetail: 'link_ledger_detail',
  LinkLedgerTitle: 'link_ledger_title',
  LinkDocumentDetail: 'link_document_detail',
  LinkDocumentTitle: 'link_document_title',
  LinkDocumentSummary: 'link_document_summary',
  SwitchHandler: 'switch_handler',
  VersionInfo: 'version_info',
  Delivery: 'delivery',
  Share: 'share',
  CrdRuleResult: 'crd_rule_result',
  Workflow: 'workflow',
  WorkflowQuery: 'workflow_query',
  WorkflowHistory: 'workflow_history',
  WorkflowAddQuery: 'workflow_add_query',
  WorkflowAnswerQuery: 'workflow_answer_query',
  ClaimApprover: 'claim_approver',
  OutputInvoice: 'output_invoice',
  RequestInvoice: 'request_invoice',
  BlueInvoice: 'blue_invoice',
  RedComfirm: 'red_confirm',
  RedInvoice: 'red_invoice',
} as const;
export type ClaimHeaderCellTypeEnum = ValueOf<typeof ClaimHeaderCellTypeEnum>;

export const RuleResultLevel = {
  Exception: 'exception',
  Warning: 'warning',
} as const;
export type RuleResultLevel = ValueOf<typeof RuleResultLevel>;

/** The part of a document that a result of the engine's check belongs to. */
const RuleResultSource = {
  Claim: 'claim',
  ClaimLine: 'claim_line',
  BudgetLine: 'budget_line',
  TimeLine: 'time_line',
} as const;
export type RuleResultSource = ValueOf<typeof RuleResultSource>;

/** The parts whose check results the client shows. */
export const RuleResultWhiteList: readonly string[] = [
  RuleResultSource.Claim,
  RuleResultSource.ClaimLine,
  RuleResultSource.TimeLine,
];

/** The keys of the `user_interface` profile. Each holds one text of the enumeration that bears its name. */
export const UserInterfaceEnum = {
  ApprovalListSortBy: 'mobile_approval_list_sort_by',
  ApprovalLineSortBy: 'mobile_approval_line_sort_by',
  ApprovalSummarizeType: 'summarize_claim_line',
  ClaimHeaderSortBy: 'mobile_claim_header_sort_by',
  TransactionFlowSortBy: 'mobile_transaction_flow_sort_by',
  LinkDocumentSortBy: 'mobile_link_document_sort_by',
  ClaimRepaymentSortBy: 'mobile_claim_repayment_sort_by',
  ExpenseSortBy: 'mobile_expense_sort_by',
  OrderSortBy: 'mobile_order_sort_by',
  TripRecordSortBy: 'mobile_trip_record_sort_by',
} as const;
export type UserInterfaceEnum = ValueOf<typeof UserInterfaceEnum>;

export const ApprovalListSortBy = {
  Default: 'default',
  OpenDateAsc: 'open_date_asc',
  OpenDateDesc: 'open_date_desc',
} as const;
export type ApprovalListSortBy = ValueOf<typeof ApprovalListSortBy>;

export const ApprovalLineSortBy = {
  Default: 'default',
  DateAsc: 'date_asc',
  AmountDesc: 'amount_desc',
} as const;
export type ApprovalLineSortBy = ValueOf<typeof ApprovalLineSortBy>;

export const ApprovalSummarizeType = {
  None: 'N',
  Type: 'T',
  DateType: 'DT',
} as const;
export type ApprovalSummarizeType = ValueOf<typeof ApprovalSummarizeType>;

export const ClaimHeaderSortBy = {
  Default: 'default',
  DateAsc: 'date_asc',
  DateDesc: 'date_desc',
} as const;
export type ClaimHeaderSortBy = ValueOf<typeof ClaimHeaderSortBy>;

export const TransactionFlowSortBy = {
  Default: 'default',
  DateDesc: 'date_desc',
} as const;
export type TransactionFlowSortBy = ValueOf<typeof TransactionFlowSortBy>;

export const LinkDocumentSortBy = {
  Asc: 'asc',
  Desc: 'desc',
} as const;
export type LinkDocumentSortBy = ValueOf<typeof LinkDocumentSortBy>;

export const ClaimRepaymentSortBy = {
  Asc: 'asc',
  Desc: 'desc',
} as const;
export type ClaimRepaymentSortBy = ValueOf<typeof ClaimRepaymentSortBy>;

export const ExpenseSortBy = {
  Asc: 'asc',
  Desc: 'desc',
  ReceiptDateAsc: 'receipt_date_asc',
  ReceiptDateDesc: 'receipt_date_desc',
} as const;
export type ExpenseSortBy = ValueOf<typeof ExpenseSortBy>;

export const OrderSortBy = {
  StartDateAsc: 'start_date_asc',
  StartDateDesc: 'start_date_desc',
  OrderDateAsc: 'order_date_asc',
  OrderDateDesc: 'order_date_desc',
} as const;
export type OrderSortBy = ValueOf<typeof OrderSortBy>;

export const TripRecordSortBy = {
  Default: 'default',
  StartTimeAsc: 'start_time_asc',
  StartTimeDesc: 'start_time_desc',
  ReferenceDistanceAsc: 'reference_distance_km_asc',
  ReferenceDistanceDesc: 'reference_distance_km_desc',
  CreationDateAsc: 'creation_date_asc',
  CreationDateDesc: 'creation_date_desc',
} as const;
export type TripRecordSortBy = ValueOf<typeof TripRecordSortBy>;

/** How the claim screen groups the lines of a claim. */
export const SummarizeClaimLine = {
  None: 'None',
  Expense: 'Expense',
  Type: 'Type',
  DateType: 'DateType',
} as const;
export type SummarizeClaimLine = ValueOf<typeof SummarizeClaimLine>;

/** An approver's own choice of grouping goes before the document type's `split_flag`. */
export function getSummarizeClaimLine(summaryCode?: string | null, splitFlag?: string | null): SummarizeClaimLine {
  if (summaryCode === ApprovalSummarizeType.Type) return SummarizeClaimLine.Type;
  if (summaryCode === ApprovalSummarizeType.DateType) return SummarizeClaimLine.DateType;
  return splitFlag === 'Y' ? SummarizeClaimLine.Expense : SummarizeClaimLine.None;
}

/** What the approver-editing screen is opened for. */
const WorkflowApprovalEditType = {
  ApprovalApprover: 'approval_approver',
  ClaimApprover: 'claim_approver',
  Forward: 'forward',
  Fallback: 'fallback',
} as const;
export type WorkflowApprovalEditType = ValueOf<typeof WorkflowApprovalEditType>;

/** The segments of the user's document list. */
export const DocumentTypeEnum = {
  Pending: 'Pending',
  Approving: 'Approving',
  All: 'All',
  Share: 'Share',
} as const;
export type DocumentTypeEnum = ValueOf<typeof DocumentTypeEnum>;

/** The kinds of the approval inbox. */
export const ApprovalType = {
  Approving: 'approving',
  Commenting: 'commenting',
  Copied: 'copied',
} as const;
export type ApprovalType = ValueOf<typeof ApprovalType>;

/** The two lists of bank transaction serials. */
export const TransSerialType = {
  Delivering: 'delivering',
  Delivered: 'delivered',
} as const;
export type TransSerialType = ValueOf<typeof TransSerialType>;

/** What a value picker hands back: a filter selection, or an edit of the open document. */
export const LongWebConfigEditTypeEnum = {
  Filter: 'filter',
  DocumentModify: 'document_modify',
} as const;
export type LongWebConfigEditTypeEnum = ValueOf<typeof LongWebConfigEditTypeEnum>;

const LedgerEnum = {
  Payment: 'payment',
  LeaseContract: 'lease_contract',
} as const;
export type LedgerEnum = ValueOf<typeof LedgerEnum>;

/** The level of a ledger that a list or lookup works on. */
const LedgerTypeEnum = {
  Line: 'line',
  Header: 'header',
} as const;
export type LedgerTypeEnum = ValueOf<typeof LedgerTypeEnum>;

/** The kinds of targets of a document's share list. */
const ShareDataType = {
  User: 'user',
  Department: 'department',
  Position: 'position',
  UserExclude: 'user_exclude',
} as const;
export type ShareDataType = ValueOf<typeof ShareDataType>;

/** Repayment of a petty-cash advance, or of a supplier advance. */
const RepaymentType = {
  Claim: 'claim',
  Supplier: 'supplier',
} as const;
export type RepaymentType = ValueOf<typeof RepaymentType>;

/** The ways in which a new expense record is captured. */
export const ExpenseImportTypeEnum = {
  Manual: 'Manual',
  QRScan: 'QRScan',
  OCR: 'OCR',
  FileOCR: 'FileOCR',
  InvCustoms: 'InvCustoms',
  Wechat: 'Wechat',
  Alipay: 'Alipay',
  Didi: 'Didi',
  International: 'International',
  InternationalFile: 'InternationalFile',
} as const;
export type ExpenseImportTypeEnum = ValueOf<typeof ExpenseImportTypeEnum>;
