/** What can back a claim line besides an expense: a bank transaction serial, or a recorded trip. */
import type { EpochMs } from './base';

/** A bank transaction that the company's cashiers have published. */
export interface TransSerialRecord {
  serial_id?: number;
  trans_serial_num?: string | null;
  customer_account_name?: string | null;
  customer_account_number?: string | null;
  branch_account_name?: string | null;
  receipt_amount?: number | null;
  receipt_currency?: string | null;
  comments?: string | null;
  delivery_date?: EpochMs | null;
  [column: string]: unknown;
}

/** A trip recorded by check-ins on the map. */
export interface TripRecordItem {
  id?: number;
  start_time?: EpochMs | null;
  end_time?: EpochMs | null;
  start_place_name?: string | null;
  end_place_name?: string | null;
  reference_distance_km?: number | null;
  /** The document that uses the trip. */
  document_num?: string | null;
  [member: string]: unknown;
}
