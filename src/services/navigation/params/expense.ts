/** Route parameters of the expense pool, receipt and allocation screens, by screen name. */
export interface ExpenseParams {}
