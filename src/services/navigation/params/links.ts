/** Link pickers and ledgers. */
import type { Id, Maybe, UnknownRecord } from '@contract/base';
import type { ReturnTo } from '../declared';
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
  interface Takes {
    LedgerList: {
      Root?: ReturnTo;
      type_id: number;
      ledger_config_id: number;
      HeaderImportFlag?: boolean;
      LineImportFlag?: boolean;
      ledger_header_id?: Maybe<Id>;
      link_ledger_lines?: readonly object[];
      isChangeLedger?: boolean;
    };
    LedgerDetail: { ledger_config_id: number; ledger_id: Id; type?: 'line' };
  }

  interface Receives {
    LedgerList: FilterBarResults;
    LinkDocumentPicker: FilterBarResults;
  }
}
