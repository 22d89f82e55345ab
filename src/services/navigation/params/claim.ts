import type { ClaimHeader, LinePath } from '@contract/claim';
import type { LineType } from '@contract/config';
import type { ReturnTo } from '../declared';
import type { ClaimScreenName } from '../names';
import type { AttachmentCategoryAnswer, AuditAnswer, ColumnAnswer, ProfileRefresh } from '../results';
import type { BookLink, ClaimLinks, LineLink } from './links';

/** They choose the claim screen's mode, once, when it opens. */
export interface ClaimScreenParams {
  Root?: ReturnTo;
  /** Leaving simply goes back one screen. */
  GoBackFlag?: boolean;
  headerId?: number;
  /** The signed reference of a linked claim; when given, the claim is fetched by it. */
  headerIdSignature?: string;
  documentId?: number;
  /** The approval node that the approver acts on. */
  pathId?: number;
  headerTypeId?: number;
  /** The user of that node, for whom the approver may be acting. */
  approveUserId?: number;
  /** What a new claim starts from, as JSON text. */
  createProps?: string;
  /** The document id of the claim that this one is a copy of. */
  sourceDocument?: number | string;
  CacheDataFlag?: boolean;
  CreateNewFlag?: boolean;
  CopyInitFlag?: boolean;
  ShareFlag?: boolean;
  ApproveFlag?: boolean;
  /** Goes together with `ApproveFlag`. */
  ApproveHistoryFlag?: boolean;
  DeliveryFlag?: boolean;
  /** Shows the document `linkHeaderId` read-only, from the cache of linked claims. */
  RelatedViewOnly?: boolean;
  linkHeaderId?: number;
  ViewOnlyFlag?: boolean;
  /** The inbox query that found this approval, as JSON text. */
  approvalQueryParams?: string;
  LinkOverrideFlag?: boolean;
}

/** The opener writes the line into the store first; these choose the line editor's mode. */
export interface LineEditorParams {
  Root?: ReturnTo;
  /** "claim_line" when missing. */
  LinePath?: LinePath;
  ViewOnlyFlag?: boolean;
  /** "Done" checks the line's columns. */
  ValidationFlag?: boolean;
  ApproveFlag?: boolean;
  ApproveHistoryFlag?: boolean;
  /** The approver's node. */
  PathId?: number;
  ShareFlag?: boolean;
  /** With `ruleRoleEnabled`: the only rules whose results are shown. */
  validRuleIds?: readonly number[];
  ruleRoleEnabled?: boolean;
  /** The line has just been added, and another can follow. */
  addNewFlag?: boolean;
  TypeTitle?: string;
  /** The line is a template: each of `custom_selected` gets a copy that holds it in the named column. */
  BatchAddFlag?: boolean;
  custom_application_column_name?: string;
  custom_selected?: readonly unknown[];
  /** Shows the line in `claim_line_data_cache`. */
  CacheDataFlag?: boolean;
  /** Shows the line `linkLineId` of the cached document `linkHeaderId`. */
  RelatedViewOnly?: boolean;
  linkHeaderId?: number;
  linkLineId?: number;
  TimeLineFlag?: boolean;
}

interface ClaimResults extends AuditAnswer, ProfileRefresh, ColumnAnswer, AttachmentCategoryAnswer, ClaimLinks {
  /** Move on to the next document that waits. */
  SuccessiveActiveFlag?: boolean;
}

interface LineResults extends ColumnAnswer, AttachmentCategoryAnswer, LineLink, BookLink {}

declare module '../declared' {
  interface Takes {
    LineTypePicker: {
      /** The screen to open next, with `Root` passed on. */
      Push?: 'LineDetail';
      /** Like `Push`, but returns to that screen if it is open. */
      Navi?: 'LineDetail';
      Root?: ReturnTo;
      types: readonly LineType[];
      claim: ClaimHeader;
      /** The claim line whose type changes; without it a line is appended. */
      currentIndex?: number;
      /** The edit runs on the open document, and not on the line editor's copy. */
      addNewFlag?: boolean;
    };

    HeaderTypePicker: {
      /** Handed on to the claim screen. */
      Root?: ReturnTo;
      /** The name under which the new claim opens; "ClaimMain" when missing. */
      Path?: ClaimScreenName;
      /** The ids of the types to offer; all creatable ones when there are none. */
      types?: readonly number[];
      /** JSON text, handed on to the claim screen. */
      createProps?: string;
    };

    ClaimMain: ClaimScreenParams;
    LinkDocument: ClaimScreenParams;
    LinkedClaim: ClaimScreenParams;
    LineDetail: LineEditorParams;
    LinkLineDetail: LineEditorParams;
  }

  interface Receives {
    ClaimMain: ClaimResults;
    LinkDocument: ClaimResults;
    LinkedClaim: ClaimResults;
    LineDetail: LineResults;
    LinkLineDetail: LineResults;
  }
}
