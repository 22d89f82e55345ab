/** The screen object that all rooms share, and what a room gives the screen. */
import type { ComponentType } from 'react';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { DocumentConfig, DocumentMisc } from '@contract/engine';
import type { ActionButtonItem, ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import type { CalendarService } from '@/components/UIComponent/calendar/CalendarProvider';
import type { ModalService } from '@/components/UIComponent/sheets/ModalProvider';
import type { CodedValue } from '@/services/document/lookups';
import type { SlotLease } from '@/services/document/SlotLease';
import type { HandBack, Navigator } from '@/services/navigation';
import type { AppState, StoredHandle } from '@/store';
import type { ClaimActionEnum, ClaimActionItem } from './enums';
import type { ClaimMode, ClaimRouteParams, ClaimScreenName, ClaimState } from './state';

/** What is true now. Facts and rows are pure functions of it. */
export interface ClaimView {
  readonly params: ClaimRouteParams;
  readonly state: ClaimState;
  /** The store as this screen sees it: the document slots are its own, even under another claim. */
  readonly store: AppState;
  /** The document shown: the open one, or the cached one. Each part is an empty record until it is loaded. */
  readonly claim: ClaimHeader;
  readonly config: DocumentConfig;
  readonly misc: DocumentMisc;
  readonly engine: StoredHandle;
}

/** What the facts need that the line editor shares with this screen. */
export interface DocumentView extends Pick<ClaimView, 'store' | 'claim'> {
  readonly state: Pick<ClaimState, 'ApproveFlag' | 'ApproveHistoryFlag' | 'pathId'> & { headerTypeId?: number };
}

/** One object for the screen's life. Every member gives the latest value, also after an `await`. */
export interface ClaimScreen extends ClaimView {
  /** The name under which this very screen stands: its children's `Root`. */
  readonly name: ClaimScreenName;
  readonly navigator: Navigator;
  readonly calendar: CalendarService;
  readonly modal: ModalService;
  readonly rooms: readonly Room[];
  /** This screen's own slots, even while another claim holds the store's. */
  readonly lease: SlotLease;
  /** False once the screen is gone: a late answer starts nothing new. */
  readonly isOpen: boolean;

  setState(changes: Partial<Omit<ClaimState, keyof ClaimMode>>): void;
  /** What `build` gave last time under this key, as long as all `inputs` are the same. */
  remember<Value>(key: string, inputs: readonly unknown[], build: () => Value): Value;
  /** Does nothing while no list is attached. `switchActionType` marks the tab too. */
  scrollToSection(key: string, rowIndex: number): void;
  /** The list says how it scrolls, until it calls what this returns. */
  attachList(scroll: ClaimScreen['scrollToSection']): () => void;
  subscribe(listener: () => void): () => void;
  /** Grows with every change that can show. */
  version(): number;
}

/** One row of the list, as plain data. It is drawn again only when one of its members is no longer the same. */
export interface Row {
  kind: string;
  /** Unique in the whole list. */
  key: string;
}

export interface ScreenPartProps {
  screen: ClaimScreen;
}

export interface CellProps<Shown extends Row> extends ScreenPartProps {
  row: Shown;
}

/** What a section's heading shows beyond the title of its catalogue entry. */
export interface Heading {
  /** Follows the title when it is above zero. */
  count?: number;
  required?: boolean;
  /** Stands behind a link that shows and hides it. */
  hint?: { description: string; markdown?: boolean };
  /** The section has a short and a full form, which a link switches between. */
  shrinkable?: boolean;
}

type OfSection<Result> = (screen: ClaimScreen, entry: ClaimActionItem) => Result;

/** One kind of section, from top to bottom. */
export interface Section<Shown extends Row = Row> {
  heading?: OfSection<Heading>;
  /** Rows that stand above the buttons. */
  leadingRows?: OfSection<readonly Shown[]>;
  actions?: OfSection<readonly ActionButtonItem[]>;
  extraActions?: OfSection<readonly ExtraActionItem[]>;
  rows?: OfSection<readonly Shown[]>;
}

export type Cells<Shown extends Row> = {
  [Kind in Shown['kind']]: ComponentType<CellProps<Shown & { kind: Kind }>>;
};

/** Everything with which a room takes part in the screen. */
export interface Room {
  sections?: Partial<Record<ClaimActionEnum, Section>>;
  /** By row kind. Declare them with `satisfies Cells<…>`, so that no kind is left without its cell. */
  cells?: Record<string, ComponentType<never>>;
  /** Above the tab bar. */
  Banner?: ComponentType<ScreenPartProps>;
  /** Under the list. */
  BottomBar?: ComponentType<ScreenPartProps>;
  /** Over everything, in the order of the rooms. */
  Overlay?: ComponentType<ScreenPartProps>;
  /** The claim was loaded or created, and is stored. Not for a related document. */
  onLoaded?(screen: ClaimScreen): unknown;
  /** A child screen returned. Every room sees every result, and takes its own flags. */
  onHandBack?(screen: ClaimScreen, result: HandBack<'ClaimMain'>): unknown;
  /** Before an approver's word goes to the server. A room that says no has told the user why. */
  mayDecide?(screen: ClaimScreen): boolean;
  onClose?(screen: ClaimScreen): void;
  /** Takes the host's answers whose key is not a header column. */
  answers?: Record<string, (screen: ClaimScreen, value: string) => unknown>;
  /** The coded values that the card of a claim line shows. Asked for new and changed lines only. */
  lineValues?(view: ClaimView, line: ClaimLine, index: number): readonly CodedValue[];
}
