/** Link pickers. */
import type { Id, UnknownRecord } from '@contract/base';
import type { FilterBarResults } from '../results';

export interface ClaimLinks {
  LinkDocumentFlag?: boolean;
  LinkDocumentBookFlag?: boolean;
  LinkLedgerFlag?: boolean;
  LinkOverrideFlag?: boolean;
}

export interface LineLink {
  LinkLineFlag?: boolean;
  link_header_id?: Id;
  link_line_id?: Id;
  line_header_type_id?: Id;
}

export interface BookLink {
  LinkDocumentBookFlag?: boolean;
  linkType?: string;
  link_header_id?: Id;
  book_id?: Id;
  link_books?: UnknownRecord[];
}

declare module '../declared' {
  interface Receives {
    LinkDocumentPicker: FilterBarResults;
  }
}
