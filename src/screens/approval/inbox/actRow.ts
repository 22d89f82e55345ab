/** The ways from the inbox's rows to a document and to the comment screen. */
import type { ApprovalDecision, ApprovalListItem } from '@contract/api/approval';
import type { HeaderType } from '@contract/config';
import type { WorkflowStatus } from '@contract/workflow';
import { isPresent, sameId } from '@/common/json';
import { unique } from '@/common/lists';
import { getWebConfigByIds } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { store } from '@/store';
import { requestBody, type InboxQuery, type InboxRow } from './inboxRows';
import { readNoteInfo } from './readNoteInfo';

const Root = 'ApprovalList';

/**
 * Read from the store at each call, so that a change of user is seen by the next action.
 */
const signedInUser = () => store.getState().baseDataReducer.user_data;

/** The approver for whom the user acts on this row, if it is somebody else. */
function clientOf({ user_id }: ApprovalListItem): number | undefined {
  // With user 7 signed in, an item of user 8 gives 8; an item of user 7, or one without a user,
  // gives undefined.
  return isPresent(user_id) && !sameId(user_id, signedInUser().user_id) ? user_id : undefined;
}

/** A node is decided for one approver at a time. */
export const isDecisionOn = (item: ApprovalListItem, { path_id, client_id }: ApprovalDecision) =>
  sameId(item.path_id, path_id) && clientOf(item) === client_id;

/**
 * A decided row is opened by its header id. A waiting one takes along its approver and the inbox's
 * query as JSON, built for page 1 with a size of 1.
 */
export function openDocument(navigator: Navigator, row: InboxRow, query: InboxQuery): void {
  navigator.push('ClaimMain', {
    pathId: row.item.path_id,
    headerTypeId: row.item.header_type_id,
    CacheDataFlag: false,
    CreateNewFlag: false,
    ShareFlag: false,
    ApproveFlag: true,
    ApproveHistoryFlag: row.mode === 'history',
    Root,
    ...(row.mode === 'history'
      ? { headerId: row.item.header_id }
      : { approveUserId: row.item.user_id, approvalQueryParams: JSON.stringify(requestBody(query, 1, 1)) }),
  });
}

async function fetchTypes(items: readonly ApprovalListItem[]): Promise<HeaderType[]> {
  // Several items often share a type, so each id is asked for once; without a numeric id no
  // request is made and the list is empty.
  const ids = unique(items.map((item) => item.header_type_id)).filter((id) => typeof id === 'number');
  return ids.length > 0 ? withBusy(() => getWebConfigByIds<HeaderType>('header_type_full', ids)) : [];
}

/** The comment is asked for as the document types of `items` want it. */
function askForComment(
  navigator: Navigator,
  decision: WorkflowStatus,
  items: readonly ApprovalListItem[],
  params: ScreenParams<'ApprovalNote'> & { AddApproverFlag?: false },
): Promise<void> {
  // As the second argument of `then`, the error handler hears of a failed fetch but not of an
  // error thrown while the screen is pushed.
  return fetchTypes(items).then((types) => {
    // The user can leave the list while the types load; the comment screen would then open on top
    // of another screen.
    if (!navigator.isFocused()) return;
    // The caller's `extraInfo` is spread last, so its fields win over those read from the document
    // types.
    navigator.push('ApprovalNote', {
      ...params,
      extraInfo: { ...readNoteInfo(types, decision, signedInUser().company), ...params.extraInfo },
      NegativeActionFlag: decision === 'rejected',
      ModalFlag: true,
      Root,
    });
  }, _NetworkError_);
}

export function decideQuickly(navigator: Navigator, item: ApprovalListItem, decision: WorkflowStatus): Promise<void> {
  return askForComment(navigator, decision, [item], {
    QuickApproveFlag: true,
    headerId: item.header_id,
    extraInfo: { pathId: item.path_id, userId: signedInUser().user_id, clientId: clientOf(item) ?? null },
  });
}

/** A second try starts with what was entered for the one that was `tried`. */
export function startBatch(
  navigator: Navigator,
  items: readonly ApprovalListItem[],
  status: WorkflowStatus,
  tried?: ApprovalDecision,
) {
  const { user_id } = signedInUser();
  // `user_id` is the one who acts and `client_id` the one acted for: user 7 deciding a node of
  // user 8 sends 7 and 8.
  const workflows = items
    .filter((item) => isPresent(item.path_id))
    .map((item): ApprovalDecision => ({ path_id: item.path_id, status, user_id, client_id: clientOf(item) }));
  // Confirming passes no items, so no types are fetched and the comment screen gets just the
  // status and title besides the workflows. Without `tried`, the spread adds nothing.
  return askForComment(navigator, status, status === 'confirmed' ? [] : items, {
    BatchActionFlag: true,
    extraInfo: { workflows, ...(tried && { input_text: tried.note, close_child: tried.close_child }) },
  });
}
