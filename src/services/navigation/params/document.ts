/** Route parameters of the document lists, ledgers and link pickers, by screen name. */
export interface DocumentParams {
  MyDocuments: {};
  /** The opener has put the type into `global_exp_header_type`. */
  ClaimList: { headerTypeId?: number };
}
