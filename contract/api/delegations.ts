import type { EpochMs, Flag, Maybe } from '../base';

/** A delegation that the user has given. One of its three flags is "Y"; an empty list means all. */
export interface AgentLogRecord {
  log_id?: number;
  /** The delegate. */
  agent_id?: number;
  start_datetime?: Maybe<EpochMs>;
  /** Missing, null or 0 for one without an end. */
  end_datetime?: Maybe<EpochMs>;
  approve_flag?: Flag;
  document_flag?: Flag;
  audit_flag?: Flag;
  header_type_id?: Maybe<number[]>;
  branch_id?: Maybe<number[]>;
  /** Departments or cost centres. */
  charge_department_id?: Maybe<number[]>;
  /** The giver still gets the approvals. The server spells these two so. */
  seft_todo?: Flag;
  /** The giver still gets the messages. */
  seft_message?: Flag;
}

/** A delegation that the user has received. */
export interface ClientLogRecord extends Pick<
  AgentLogRecord,
  'log_id' | 'document_flag' | 'start_datetime' | 'end_datetime'
> {
  /** Who gave it. */
  client_id?: Maybe<number>;
  client_full_name?: Maybe<string>;
  client_user_name?: Maybe<string>;
}
