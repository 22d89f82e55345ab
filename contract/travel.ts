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

/** One check-in of a trip. Positions are in the map service's system. */
export interface CheckInPoint {
  /** "REALTIME" was taken where the phone stood; "SUPPLEMENT" was added by hand. */
  point_source?: 'REALTIME' | 'SUPPLEMENT';
  coordinate_system?: 'GCJ02';
  longitude?: number | null;
  latitude?: number | null;
  address?: string | null;
  place_name?: string | null;
  /** Whole metres; real-time check-ins only. */
  accuracy_meter?: string;
  source_client?: 'APP';
  /** Sent with a manual check-in only; the server knows it of all. */
  business_time?: EpochMs | null;
  remark?: string | null;
  // The server's own.
  id?: number;
  trip_id?: number;
  point_code?: string;
}

/** "START" opens a trip and "END" closes it. */
export type CheckInFlag = 'START' | 'NORMAL' | 'END';

export interface CheckInRequest {
  point: CheckInPoint;
  flag: CheckInFlag;
  /** Left out for "START". */
  trip_id?: number;
}

/** A trip recorded by check-ins on the map. */
export interface TripRecordItem {
  id?: number;
  trip_code?: string;
  /** "IN_PROGRESS" from the first check-in until the last. */
  trip_status?: string | null;
  /** 0 pending, 1 used by a document. */
  status?: number;
  remark?: string | null;
  /** Only in the detail and in the current trip. */
  points?: CheckInPoint[] | null;
  start_time?: EpochMs | null;
  end_time?: EpochMs | null;
  start_place_name?: string | null;
  end_place_name?: string | null;
  reference_distance_km?: number | null;
  /** The document that uses the trip. */
  document_num?: string | null;
}
