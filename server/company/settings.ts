import type { DocumentColumn } from '@contract/documentTypes';
import type { Fields } from '../http/input';
import { TYPE } from './documentTypes';

/** The company's switches. Situations flip them. */
export interface Settings {
  /** The `company_flag` of the user record. */
  companyFlags: Fields;
  /** Whether the home page offers the host's voice assistant. */
  voiceAssistant?: boolean;
  /** Whose chat the ball opens: the service's, behind the bridge, or the company's own, with tools. */
  assistant?: 'service' | 'own';
  /** The profile "company_interface". */
  companyInterface: Fields;
  /** The company's own labels and rules for the columns of a bank account. */
  accountColumns?: DocumentColumn[];
  /** The codes of the system switches that are on: "AI001", "IAA001". */
  switches: string[];
  /** Whether the company notice is put up. */
  notice: boolean;
  /** Whether the older bulletins are still up. */
  manyBulletins?: boolean;
  password?: { expiredOn: number; remindOn: number };
  /** The ids of those who have a trip coming up. */
  travellers: number[];
  /** The ids of the document types whose documents can be shared with colleagues. */
  sharedTypes: number[];
}

const MEGABYTE = 1024 * 1024;
export const MAX_FILE_SIZE = 20 * MEGABYTE;

export function defaultSettings(): Settings {
  return {
    companyFlags: {
      // Keeps the assistant's ball away.
      disable_one_login: 'Y',
      privacy_check: 'N',
      new_agent_setting: 'Y',
      workflow_multi_line_flag: 'N',
      clock_in_company: 'N',
      enable_rich_text: 'N',
    },
    companyInterface: {
      enable_my_trips: 'Y',
      enable_bank_and_branch_select: 'Y',
      approval_add_query_enabled: 'Y',
      approval_add_endorsement_enabled: 'Y',
      approval_back_modification_enabled: 'Y',
      approval_list_support_warning_document: 'Y',
      allow_approve_to_make_comments_and_marks: 'Y',
      enable_merge_expense_in_document_editing: 'Y',
      auto_hide_empty_repayment_block: 'Y',
      disable_withdraw_after_approved_step: 'N',
      always_allow_withdraw_before_approved: 'Y',
    },
    switches: [],
    notice: false,
    travellers: [],
    sharedTypes: [TYPE.travelClaim, TYPE.supplierPayment],
  };
}

/** The statuses in which a document can be printed and mailed. */
export const PRINTABLE = ['approved', 'completed', 'closed'];

/** A document may have several deliveries. Their numbers are a letter or two, then digits. */
export const deliverySetup = {
  enabled_flag: 'Y',
  link_type: 'OM',
  delivery_num_validation_condition: '^[A-Z]{1,2}\\d{4,}$',
};

export const invoiceProfile = {
  inv_scan_mobile: 'Y',
  inv_ocr: 'Y',
  inv_ocr_file: 'Y',
  inv_manual: 'Y',
};

/** Words in a comment, a question or a reason that need confirming, and words that stop it. */
export const sensitiveWords = { WARNING: ['gift', '礼品'], BLOCKED: ['bribe', '贿赂'] };
