import type { EpochMs, Flag, Id, UnknownRecord } from '../base';

export type LedgerKind = 'payment' | 'lease_contract';
export type LedgerLevel = 'header' | 'line';
export type LedgerStatus = 'incomplete' | 'complete';

export interface LedgerConfig {
  id: number;
  ledger_type: LedgerKind;
  ledger_title?: string;
  enabled_flag?: Flag;
  ledger_setup?: {
    /** The document type that creates the entries of a payment ledger. */
    ledger_document_type?: number;
    /** Those that create the entries of a lease-contract ledger. */
    create_ledger_header_types?: number[];
    update_paid_amount_document_type?: number[];
    enabled_ledger_change?: Flag;
    change_ledger_document_types?: number[];
    standard_share_flag?: Flag;
    /** What the lines of the ledger are called. */
    link_ledger_name?: string;
    create_btn_name?: string;
    change_btn_name?: string;
    update_paid_amount_btn_name?: string;
  };
}

export interface LedgerLine {
  id: number;
  /** A line type. */
  type_id?: number;
  paid_amount?: number;
  pending_amount?: number;
  remaining_amount?: number;
  [column: string]: unknown;
}

/** A ledger header, with its lines under its kind and "_ledger_lines". At line level that list holds just the one line. */
export interface LedgerRecord {
  id: number;
  ledger_config_id: number;
  number?: string;
  header_type_id?: number;
  pay_amount?: number;
  pending_amount?: number;
  remaining_amount?: number;
  pay_currency?: string;
  status?: LedgerStatus;
  creation_date?: EpochMs;
  complete_datetime?: EpochMs | null;
  last_update_date?: EpochMs;
  [column: string]: unknown;
}

/** One of a claim line's `link_ledger_lines`. */
export interface LedgerLineLink {
  ledger_line_id?: number;
  ledger_config_id?: number;
  /** Only for a change: the ledger header that the document changes. */
  ledger_header_id?: number;
  /** The line pays against the ledger line (U), changes it (C), deletes it (D) or adds it (N). */
  change_flag?: 'U' | 'C' | 'D' | 'N';
}

/** One change of a ledger header or line. */
export interface LedgerHistoryRecord {
  document_num?: string;
  created_by?: Id;
  comments?: string;
  change_type?: string;
  /** The header or line as the change left it, with the `change_type` that is shown. */
  history_data?: UnknownRecord;
  /** Of the document that made the change. */
  header_id_signature?: string;
  document_line_ids?: Id[];
}

/** A book of documents that others may link to. */
export interface DocumentBook {
  book_id: number;
  book_name?: string;
  /** "header" or "line": what one entry is. */
  book_type?: string;
  header_type_id?: number;
  create_next_link_status?: string[];
  [member: string]: unknown;
}
