/** Link pickers. */
import type { BookEntry, LinkableBook } from '@contract/api/links';
import type { Id } from '@contract/base';
import type { LinkType } from '@contract/engine';
import type { Receiver } from '../declared';
import type { FilterAnswer, FilterBarResults } from '../results';

export interface DocumentLink {
  LinkDocumentFlag?: boolean;
  /** The one document, or with a multiple choice `link_header_ids`. All of them are in the cache of linked claims. */
  link_header_id?: Id;
  link_header_ids?: Id[];
  /** As the picker was opened with. */
  LinkOverrideFlag?: boolean;
}

export interface ClaimLinks extends DocumentLink, BookLink {
  LinkLedgerFlag?: boolean;
}

export interface LineLink {
  LinkLineFlag?: boolean;
  link_header_id?: Id;
  link_line_id?: Id;
  line_header_type_id?: Id;
}

export interface BookLink extends Omit<DocumentLink, 'LinkDocumentFlag'> {
  LinkDocumentBookFlag?: boolean;
  linkType?: LinkType;
  book_id?: Id;
  link_books?: BookEntry[];
}

declare module '../declared' {
  interface Takes {
    LinkDocumentPicker: {
      /** The open document's type. */
      headerTypeId?: number;
      /** What the open document links already. */
      linkedIds?: readonly number[];
      LinkOverrideFlag?: boolean;
      /** "ClaimMain" when missing. */
      Path?: Receiver<DocumentLink>;
      /** The choice leads on to its lines. */
      LinkLineFlag?: boolean;
    };
    LinkDocumentBookPicker: {
      book_config: LinkableBook;
      headerTypeId?: number;
      headerId?: number;
      linked_header?: readonly number[];
      linked_line?: readonly number[];
      LinkOverrideFlag?: boolean;
      Path?: Receiver<BookLink>;
      /** No multiple choice. */
      LineEditFlag?: 'Y';
    };
    LinkLinePicker: { link_header_id: number; LinkDocumentFlag?: boolean };
  }

  interface Receives {
    LinkDocumentPicker: FilterBarResults;
    LinkDocumentBookPicker: FilterAnswer;
  }
}
