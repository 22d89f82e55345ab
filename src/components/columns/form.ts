import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { NativePickerParams } from '@contract/host';
import type { CalendarService } from '@/components/UIComponent/calendar/CalendarProvider';
import type { AttachmentCategoryAnswer, ColumnAnswer, Navigator, Receiver } from '@/services/navigation';

/**
 * A record whose columns are being edited: the header of a claim, or one line. Everything in this folder works on
 * one. The functions read the latest state when they are called.
 */
export interface ColumnForm {
  navigator: Navigator;
  calendar: CalendarService;
  /** The screen that pickers return to. */
  Root: Receiver<ColumnAnswer & AttachmentCategoryAnswer>;
  /** Marks the attachment typings that this screen started. */
  sessionUuid: string;
  /** The user is at an approval node of the document. */
  isApprover: boolean;
  /** A check has failed, so the category editor points out what is missing. */
  validates?: boolean;

  /** The document that the record belongs to. */
  claim(): ClaimHeader;
  valueOf(column: ColumnDefinition): unknown;
  /** Queues an edit. `change` is given the column's value when the edit's turn has come. Rejects when it fails. */
  write(column: ColumnDefinition, change: (current: unknown) => unknown): Promise<unknown>;
  /** Whether the column can be edited, and the document too. */
  isEditable(column: ColumnDefinition): boolean;
  /** Stored attachments can be neither removed nor recategorised. */
  keepsStoredAttachments(): boolean;

  /** Tells the credential and bank account screens, which edit the document themselves, where to write. */
  placeOf(column: ColumnDefinition): UnknownRecord;
  /** Added to the parameters of the department and value list pickers. */
  pickerParams?(column: ColumnDefinition): { line_index?: number; FullDataFlag?: boolean };
  /** Added to the request of a host picker. */
  hostParams?(column: ColumnDefinition): NativePickerParams;
}
