import type { Maybe, UnknownRecord } from '@contract/base';
import type { Attachment, ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { NativePickerParams } from '@contract/host';
import type { CalendarService } from '@/components/UIComponent/calendar/CalendarProvider';
import type { AttachmentCategoryAnswer, ColumnAnswer, Navigator, Receiver } from '@/services/navigation';

/**
 * A record whose columns are being edited, wherever it is kept: in the open document, in a draft, in a screen's
 * state. The functions read the latest state when they are called.
 */
export interface ColumnForm {
  navigator: Navigator;
  calendar: CalendarService;
  /** The screen that pickers answer to, with the column's name and `new_value` in `ModifyParams`. */
  Root: Receiver<ColumnAnswer>;
  valueOf(column: ColumnDefinition): unknown;
  /** `change` is given the column's value when the edit's turn has come. Rejects when it fails. */
  write(column: ColumnDefinition, change: (current: unknown) => unknown): Promise<unknown>;

  /** Whether the column can be edited, and the record too. A form without an answer is there to be edited. */
  isEditable?(column: ColumnDefinition): boolean;
  /** The user picker offers its conditions, where the company has set that up. */
  filtersUsers?: boolean;
  /** Which of the two value list pickers opens; they differ in their sources and favourites. */
  listPicker?: 'AbstractLongWebConfigPicker' | 'LongWebConfigPicker';
  /** Each picker takes from these what it knows. */
  pickerParams?(column: ColumnDefinition): {
    line_index?: number;
    FullDataFlag?: boolean;
    requiredFlag?: Maybe<string>;
  };
  /** Added to the request of a host picker. */
  hostParams?(column: ColumnDefinition): NativePickerParams;
}

/** The header of a document, or one of its lines. Only these have attachments, credentials, bank accounts and links. */
export interface DocumentForm extends ColumnForm {
  Root: Receiver<ColumnAnswer & AttachmentCategoryAnswer>;
  /** Marks the attachment typings that this screen started. */
  sessionUuid: string;
  /** A check has failed, so the category editor points out what is missing. */
  validates?: boolean;

  /** The document that the record belongs to. */
  claim(): ClaimHeader;
  /** Gives a file its recognised category in every copy of the document, where the user hasn't chosen one. */
  categorise(column: ColumnDefinition, file: Attachment): Promise<unknown>;
  isEditable(column: ColumnDefinition): boolean;
  /** Stored attachments can be neither removed nor recategorised. */
  keepsStoredAttachments(): boolean;
  /** Tells the credential and bank account screens, which edit the document themselves, where to write. */
  placeOf(column: ColumnDefinition): UnknownRecord;
}

export function isDocumentForm(form: ColumnForm): form is DocumentForm {
  return 'claim' in form;
}
