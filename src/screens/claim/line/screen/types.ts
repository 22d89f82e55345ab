/** The screen object that all rooms of the line editor share. */
import type { LedgerRecord } from '@contract/api/ledgers';
import type { ClaimHeader, ClaimLine, LinePath } from '@contract/claim';
import type { ColumnSet } from '@contract/columns';
import type { DocumentConfig, DocumentMisc } from '@contract/engine';
import type { CalendarService } from '@/components/UIComponent/calendar/CalendarProvider';
import type { ModalService } from '@/components/UIComponent/sheets/ModalProvider';
import type { SlotLease } from '@/services/document/SlotLease';
import type { Navigator, ScreenParams } from '@/services/navigation';
import type { AppState } from '@/store';
import type { ClaimState } from '../../main/screen/state';

export type LineScreenName = 'LineDetail' | 'LinkLineDetail';
export type LineRouteParams = ScreenParams<LineScreenName>;

/** It holds the approver's mode as the claim screen's state does, so that both ask the same facts. */
export interface LineState extends Pick<ClaimState, 'ApproveFlag' | 'ApproveHistoryFlag' | 'pathId'> {
  /** Marks the attachments that this editor has sent to be typed. */
  SessionUUID: string;
  /** The addresses of the attachments that are still on their way to the phone. */
  loadingAttachments: readonly string[];
  /** Changes whenever downloads finish, so that the attachment cells pick up the local copies. */
  attachment_session_uuid: string;
  /** The columns that failed the last check. */
  invalidColumnNames: readonly string[];
  ShowRuleDetailFlag: boolean;
  RuleSegmentedStatus?: string | null;
  /** By `ledgerKey`; null when it could not be loaded. */
  link_ledger_hash: Readonly<Record<string, LedgerRecord | null | undefined>>;
}

/** The line shown, and what surrounds it. Whatever is missing reads as empty. */
export interface LineSource {
  readonly path: LinePath;
  readonly index: number;
  readonly line: ClaimLine;
  readonly columns: ColumnSet;
  /** The working document: the one that holds the line, with the edits that are not committed yet. */
  readonly claim: ClaimHeader;
  readonly config: DocumentConfig;
  readonly misc: DocumentMisc;
}

/** What is true now. Facts and rows are pure functions of it. */
export interface LineView extends LineSource {
  readonly params: LineRouteParams;
  readonly state: LineState;
  readonly store: AppState;
}

/** One object for the screen's life. Every member gives the latest value, also after an `await`. */
export interface LineScreen extends LineView {
  /** The name under which this very screen stands: its children's `Root`. */
  readonly name: LineScreenName;
  readonly navigator: Navigator;
  readonly calendar: CalendarService;
  readonly modal: ModalService;
  /** The slots of the claim that it was opened from, even while another is in front. */
  readonly lease: SlotLease;
  /** False once the screen is gone. */
  readonly isOpen: boolean;
  setState(changes: Partial<LineState>): void;
  /** Runs one way out at a time: a second tap while the first is under way is dropped. */
  exclusively(work: () => Promise<unknown>): Promise<void>;
}

export interface LinePartProps {
  screen: LineScreen;
}
