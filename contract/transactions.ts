/** Payments by company card. Times are epoch milliseconds; flags are "Y" or "N". */

export interface TransactionUser {
  full_name?: string;
  employee_number?: string;
}

/** A card transaction that the bank reported for the user. */
export interface TransactionFlowRecord {
  id_val?: number;
  sequence_number?: string;
  /** 0 unused, 1 used by a document, 2 marked as private. */
  status?: number;
  /** The dates are texts, as the server writes them. */
  transaction_date?: string;
  transaction_amount?: number;
  transaction_currency?: string;
  pos_date?: string;
  pos_amount?: number;
  pos_currency?: string;
  transaction_type?: string;
  merchant_name?: string;
  merchant_code?: string;
  merchant_country_code?: string;
  bank_name?: string;
  card_number?: string;
  acct_num?: string;
  bill_date?: string;
  holder_name_cn?: string;
  holder_name_en?: string;
  /** The expense it is bound to. */
  expense_id?: number;
  document_num?: string;
  document_status?: string;
  /** Who forwarded it. */
  submit_user?: number;
  submit_user_vo?: TransactionUser;
  /** Who holds it. */
  user_id?: number;
  user_vo?: TransactionUser;
  [field: string]: unknown;
}
