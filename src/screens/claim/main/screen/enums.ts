import type { ValueOf } from '@/common/enums';

/** The kinds of section. */
export const ClaimActionEnum = {
  Null: 'null',
  Header: 'claim_header',
  GoodsTransportDetail: 'goods_transport_detail',
  ProjectInfo: 'project_info',
  ClaimLine: 'claim_line',
  AdvanceLine: 'advance_line',
  TimeLine: 'time_line',
  CustomLine: 'custom_line',
  BudgetAdjustmentLine: 'budget_adjustment_line',
  BudgetBreakdownLine: 'budget_breakdown_line',
  BudgetLine: 'budget_line',
  BudgetTransferLine: 'budget_transfer_line',
  Repayment: 'repayment',
  LinkLedger: 'link_ledger',
  LinkDocument: 'link_document',
  LinkAdvance: 'link_advance',
  LinkedDocument: 'linked_document',
  VersionInfo: 'version_info',
  CrdRuleResult: 'crd_rule_result',
  Workflow: 'workflow',
  Delivery: 'delivery',
  Share: 'share',
  OutputInvoice: 'output_invoice',
  RequestInvoice: 'request_invoice',
  BlueInvoice: 'blue_invoice',
  RedComfirm: 'red_confirm',
  RedInvoice: 'red_invoice',
} as const;
export type ClaimActionEnum = ValueOf<typeof ClaimActionEnum>;

/** One entry of the section catalogue: a section of the list, and its tab. */
export interface ClaimActionItem {
  type: ClaimActionEnum;
  /** The `type`; for custom lines, with the custom type id appended. */
  key: string;
  title: string;
  custom_type_id?: number;
}

export const ClaimInitialStatus = {
  Pending: 'pending',
  Failed: 'failed',
  Completed: 'completed',
  Loading: 'loading',
} as const;
export type ClaimInitialStatus = ValueOf<typeof ClaimInitialStatus>;

/** The server is still working on the document. */
export const ClaimLockStatus = { Locked: 'locked', AsyncSubmit: 'async_submit' } as const;
export type ClaimLockStatus = ValueOf<typeof ClaimLockStatus>;

export const ApprovalBottomActionEnum = {
  BackModification: 'BackModification',
  Fallback: 'Fallback',
  Forward: 'Forward',
  Save: 'Save',
} as const;
export type ApprovalBottomActionEnum = ValueOf<typeof ApprovalBottomActionEnum>;
