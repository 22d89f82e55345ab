import type { BankAccountRecord, Certificate } from './api/accounts';
import type { EpochMs, Flag, OrJsonText, UnknownRecord } from './base';

/** A user as lookups, pickers and the user cache hold it. */
export interface FndUser {
  user_id: number;
  full_name?: string;
  employee_number?: string | null;
  email_address?: string | null;
  /** The user's picture. */
  attachment_url?: string | null;
  mobile?: string | null;
  /** The sign-in account. */
  user_name?: string;
  department_id?: number | null;
  department_name?: string | null;
  enabled?: Flag;
  [member: string]: unknown;
}

export interface CompanyFlags {
  disable_one_login?: Flag;
  workflow_multi_line_flag?: Flag;
  enable_rich_text?: Flag;
  clock_in_company?: Flag;
  privacy_check?: Flag;
  new_agent_setting?: Flag;
  clock_in_header_type?: unknown[];
  [flag: string]: unknown;
}

export interface Company {
  company_id?: number;
  company_name?: string;
  /** `assistant` is "Y" when the voice assistant is enabled. */
  order_flag?: OrJsonText<UnknownRecord> | null;
  company_flag?: CompanyFlags | null;
  reject_note_flag?: Flag;
  rate_method?: string | null;
  company_currency?: string;
  delivery_setup?: UnknownRecord | null;
  invoice_setup?: UnknownRecord | null;
  company_setup?: UnknownRecord | null;
  language_list?: string[] | null;
  [member: string]: unknown;
}

/** The signed-in user; empty until the home screen has loaded it. */
export interface SignedInUser {
  user_id?: number;
  /** While somebody acts for this user: the id of the one who acts. */
  agent_id?: number | null;
  full_name?: string;
  employee_number?: string | null;
  email_address?: string | null;
  attachment_url?: string | null;
  mobile?: string | null;
  user_name?: string;
  branch_id?: number | null;
  department_id?: number | null;
  department_name?: string | null;
  company?: Company;
  branch_company_id?: number | null;
  licence_agree_date?: EpochMs | null;
  /** Without its plus sign. */
  country_calling_code?: string | null;
  /** "M" or "F". */
  gender?: string | null;
  /** The city of the workplace. */
  base_city?: number | null;
  bank_accounts?: BankAccountRecord[] | null;
  user_cards?: Certificate[] | null;
  [member: string]: unknown;
}
