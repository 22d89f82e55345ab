import type { UnknownRecord } from '@contract/base';
import type { InvoiceInput, ReceiptAttachment } from '@contract/expense';
import type { CalendarService } from '@/components/UIComponent/calendar/CalendarProvider';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { store, type AppState } from '@/store';

/** The type that a receipt has when nothing speaks for another. */
export const OTHER_RECEIPT_TYPE = '99';

/** The receipt as it stands on the screen. Its columns aren't kept: they follow from the type and the input. */
export interface ReceiptDraft {
  /** The type has been chosen and the receipt's values have been taken. */
  ready: boolean;
  invoice_type: string;
  /** What the server verifies a standard receipt by. */
  invoice_input: InvoiceInput;
  /** The values of all other columns. Both records outlast a change of type. */
  receipt_obj: UnknownRecord;
  invoice_attachments: ReceiptAttachment[];
  /** The columns that the last check found fault with. */
  invalidColumnNames: readonly string[];
  /** The user has entered something that isn't saved. */
  edited: boolean;
  /** The user has picked the currency, so none is proposed any more. */
  currencyPicked?: boolean;
}

export const blankDraft: ReceiptDraft = {
  ready: false,
  invoice_type: OTHER_RECEIPT_TYPE,
  invoice_input: {},
  receipt_obj: {},
  invoice_attachments: [],
  invalidColumnNames: [],
  edited: false,
};

/** All that the `read…` functions of the editor go by. */
export interface ReceiptView {
  readonly params: ScreenParams<'ReceiptDetail'>;
  readonly draft: ReceiptDraft;
  readonly config: AppState['expenseReceiptConfigReducer'];
  readonly base: AppState['baseDataReducer'];
}

/** One open editor. Whenever it is asked, it gives the latest state. */
export interface ReceiptEditor extends ReceiptView {
  readonly navigator: Navigator;
  readonly calendar: CalendarService;
  /** A save has gone without an answer. */
  mayBeStored: boolean;
  change(changes: Partial<ReceiptDraft>): void;
  /** The same for what the user enters. */
  enter(changes: Partial<ReceiptDraft>): void;
}

export function createReceiptEditor(
  surroundings: Pick<ReceiptEditor, 'params' | 'navigator' | 'calendar'>,
  draw: (draft: ReceiptDraft) => void,
): ReceiptEditor {
  let draft = blankDraft;
  function change(changes: Partial<ReceiptDraft>) {
    draft = { ...draft, ...changes };
    draw(draft);
  }
  return {
    ...surroundings,
    mayBeStored: false,
    get draft() {
      return draft;
    },
    get config() {
      return store.getState().expenseReceiptConfigReducer;
    },
    get base() {
      return store.getState().baseDataReducer;
    },
    change,
    enter: (changes) => change({ ...changes, edited: true }),
  };
}
