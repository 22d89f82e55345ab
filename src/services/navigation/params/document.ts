/** Route parameters of the document lists, ledgers and link pickers, by screen name. */
export interface DocumentParams {}
