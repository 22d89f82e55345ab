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

/** Route parameters of the expense pool, receipt and allocation screens, by screen name. */
export interface ExpenseParams {
  ExpenseItemize: AllocationParams;
  LinkExpenseItemize: AllocationParams;
  ExpenseImportQuickLook: {
    /** The records that have just been imported. */
    expenseIds?: readonly number[];
  };
}
