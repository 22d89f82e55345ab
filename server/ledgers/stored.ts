import type { LedgerStatus } from '@contract/api/ledgers';

/** Somebody has set lines of a ledger complete or incomplete by hand. */
export interface StatusMark {
  ledger_header_id: number;
  ledger_line_ids: number[];
  status: LedgerStatus;
  created_by: number;
  creation_date: number;
}

export interface LedgerShare {
  id: number;
  share_type: 'U';
  share_id: number;
  ledger_config_id: number;
  ledger_header_id: number;
  created_by: number;
  creation_date: number;
}

/** All else about a ledger follows from the documents. */
export interface LedgerState {
  marks: StatusMark[];
  shares: LedgerShare[];
}
