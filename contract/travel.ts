/** What can back a claim line besides an expense: a bank transaction serial, or a recorded trip. */
import type { EpochMs } from './base';
import type { Attachment } from './claim';

/** A movement on a bank account of the company that its cashiers have published. */
export interface TransSerialRecord {
  serial_id?: number;
  trans_serial_num?: string | null;
  /** "delivered" once it is claimed. */
  status?: string | null;
  /** A code of "lov:Transaction Type". */
  trans_method_id?: string | null;
  /** A code of "lov:Transaction Flag": received or paid. */
  rec_pay_id?: string | null;
  receipt_date?: EpochMs | null;
  receipt_amount?: number | null;
  /** What is still to be claimed. */
  balance_amount?: number | null;
  receipt_currency?: string | null;
  // The company's account. All serials of a claim are of one.
  branch_id?: number | null;
  delivery_branch_account_id?: number | null;
  branch_account_name?: string | null;
  branch_account_number?: string | null;
  // The other party.
  customer_id?: number | null;
  supplier_id?: number | null;
  customer_account_name?: string | null;
  customer_account_number?: string | null;
  comments?: string | null;
  remarks?: string | null;
  /** When it was claimed, and by which documents. */
  delivery_date?: EpochMs | null;
  link_docs?: { document_id?: number; document_num?: string }[] | null;
  attachments?: Attachment[] | null;
  /** The columns that only the detail page shows. */
  [column: string]: unknown;
}

export interface TransSerialLogEntry {
  sequence_num?: number | string;
  /** "manual_publish", "transfer", "return", "manual_delivery"… */
  operation?: string;
  operation_date?: EpochMs | null;
  operation_user?: number | null;
  /** The receivers of a transfer. */
  delivery_user?: { user_id?: number }[] | null;
  comment?: string | null;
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
