import type { EpochMs, Flag } from '../base';

export type LedgerKind = 'payment' | 'lease_contract';
export type LedgerLevel = 'header' | 'line';

export interface LedgerConfig {
  id: number;
  ledger_type?: LedgerKind;
  ledger_title?: string;
  enabled_flag?: Flag;
  ledger_setup?: {
    update_paid_amount_document_type?: number[];
    enabled_ledger_change?: Flag;
    change_ledger_document_types?: number[];
    link_ledger_name?: string;
    [setting: string]: unknown;
  };
}

/** A ledger header. At line level its list of lines holds just the one line. */
export interface LedgerRecord {
  id: number;
  ledger_config_id: number;
  number?: string;
  header_type_id?: number;
  pay_amount?: number;
  pending_amount?: number;
  remaining_amount?: number;
  pay_currency?: string;
  status?: string;
  creation_date?: EpochMs;
  complete_datetime?: EpochMs | null;
  [column: string]: unknown;
}

/** A book of documents that others may link to. */
export interface DocumentBook {
  book_id: number;
  book_name?: string;
  header_type_id?: number;
  create_next_link_status?: string[];
  [member: string]: unknown;
}
