/** They choose the claim screen's mode, once, when it opens. */
export interface ClaimScreenParams {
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

/** Route parameters of the claim screen, the line editor and the type pickers, by screen name. */
export interface ClaimParams {
  ClaimMain: ClaimScreenParams;
  LinkDocument: ClaimScreenParams;
  LinkedClaim: ClaimScreenParams;
}
