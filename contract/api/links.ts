/** What the link pickers list. */
import type { Flag } from '../base';
import type { LinkType } from '../engine';
import type { DocumentListItem } from './documents';
import type { DocumentBook } from './ledgers';

/** A book, with what the open document's type says about linking its entries. */
export interface LinkableBook extends DocumentBook {
  link_type: LinkType;
  link_override?: Flag;
  /** The state in which its entries can be linked. */
  _create_next_link_status: 'closed' | 'pending';
}

/** A document in a header book, or one of its lines in a line book. */
export interface BookEntry extends DocumentListItem {
  book_line?: { line_id: number } | null;
  /** What is left of `total_claim_amount` once `fh_total_claim_amount` has been taken up by following documents. */
  rm_total_claim_amount?: number | null;
  total_claim_amount?: number | null;
  fh_total_claim_amount?: number | null;
}

/** A further condition of the document picker. */
export interface LinkCondition {
  application_column_name: string;
  end_user_column_name?: string;
  column_type: string;
  condition_type?: string;
  enabled_flag?: Flag;
}
