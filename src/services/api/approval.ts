/** The approval inbox and the approver's decisions. */
import type {
  ApprovalDecision,
  ApprovalHistoryItem,
  ApprovalListItem,
  ApprovalReport,
  ApprovalShortcut,
  ApprovalSummary,
  DecisionResult,
  ListCondition,
  WorkflowColumnDetail,
} from '@contract/api/approval';
import type { Id, Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ListQuery, PagedReply, ServerReply } from '@contract/server';
import { encodedPath } from '../addresses';
import { bodyList, claimOf, mended, payloadList } from './answers';
import { confirmation, documentService, mobileService, parsed, productService, type Json } from './request';

const CONDITIONS = 'document/v2/list/config/condition/enabled';

/**
 * Resolves with the whole answer, unread. The caller still has to take the rows and the total out
 * of the paged reply, for which `pageOf` fits.
 */
export function fetchPagingApproveList(query: Json<ListQuery>) {
  return mobileService.post<PagedReply<ApprovalListItem>>('claim/approvelist', parsed(query));
}

/**
 * The answer is passed on unchecked, and `approve` may be absent from its body.
 */
export function fetchApproveList() {
  return mobileService.get<{ approve?: ApprovalListItem[] }>('approve/list');
}

export function fetchHistoryApproveList(query: ListQuery) {
  return mobileService.post<ApprovalHistoryItem[]>('approve/history/list', query).then(bodyList);
}

export function fetchApprovalSummary() {
  return productService.get<ServerReply<ApprovalSummary>>('document/v2/list/approval_list/summary');
}

export function fetchApprovalConditions() {
  return productService.get<ServerReply<ListCondition[]>>(`${CONDITIONS}/approveList`).then(payloadList);
}

export function fetchApprovalHistoryConditions() {
  return productService.get<ServerReply<ListCondition[]>>(`${CONDITIONS}/approvalHistory`).then(payloadList);
}

/** Takes the `path_id` of a waiting node, but the `header_id` of a document in the history. */
export function getApproveById(id: Id, history?: boolean) {
  // With `history` set, id 8 gives `claimheader/approve/request/history/8`, otherwise
  // `claimheader/approve/request/pathid/8`. An id of the wrong kind still makes a valid path, so
  // the caller must keep the two apart.
  const path = encodedPath`claimheader/approve/request/${history ? 'history' : 'pathid'}/${id}`;
  return documentService.get<ClaimHeader>(path).then(claimOf);
}

export function fetchWorkflowColumnDetail(pathId: Id) {
  return productService
    .get<ServerReply<WorkflowColumnDetail[]>>('document/v2/fnd_workflow_column_detail', { pathId })
    .then(payloadList);
}

/**
 * Sends the edited document together with the decision on it. A claim of
 * `{"header_id":1,"workflow":[]}`, a decision with status `approved` and the token `once` give a
 * body with `header_id` 1 and a `workflow` that holds the status and `confirmation_token: 'once'`.
 */
export function submitApprovalWithEdit(decision: Json<ApprovalDecision>, claim: string, token?: Maybe<string>) {
  // `workflow` must follow the spread claim, whose own list of that name it replaces. The
  // confirmation comes last, so its token wins over one already in the decision.
  const body = { ...parsed<object>(claim), workflow: { ...parsed(decision), ...confirmation(token) } };
  // `mended` keeps the reply around the result, so the caller can read more than `data`, but it
  // does not check that a result is there.
  return productService.put<ServerReply<DecisionResult>>('document/v2/one/approve', body).then(mended);
}

/** Keeps the approver's edits without deciding. */
export function saveApproval(node: Json<ApprovalDecision>, claim: string) {
  // The node takes the place of the document's `workflow`, as in `submitApprovalWithEdit`, but no
  // confirmation token goes with it.
  return productService.unread.put('document/v2/one/approve/save', {
    ...parsed<object>(claim),
    workflow: parsed(node),
  });
}

/**
 * Takes the decision as an object and sends it as it is; unlike the single approval, it does not
 * accept JSON text.
 */
export function submitBatchApproval(decision: ApprovalDecision) {
  return productService
    .post<ServerReply<DecisionResult>>('document/v2/list/batchApprove', decision, {
      allows: 'text',
    })
    .then(mended);
}

export function withdrawApproval(path_id: Id, header_id: Id, header_type_id: Id) {
  return productService.unread.post('workflow/withdraw', { path_id, header_id, header_type_id });
}

/**
 * Reading, adding and deleting share one path and differ by method. The 0 is sent as
 * `commonExprType` here but as `type` when adding.
 */
export function getApprovalShortcut() {
  return productService.get<ApprovalShortcut[]>('workflow/commonExpr', { commonExprType: 0 }).then(bodyList);
}

/**
 * The note travels in the body, while the type goes among the parameters.
 */
export function addApprovalShortcut(note: string) {
  return productService.unread.post('workflow/commonExpr', { title: '', note }, { params: { type: 0 } });
}

export function deleteApprovalShortcut(cid: Id) {
  return productService.unread.delete('workflow/commonExpr', undefined, { params: { cid } });
}

export function deleteWorkflowRichText(pathId: Id) {
  return productService.unread.delete(encodedPath`workflow/richText/${pathId}`, {});
}

/**
 * A POST without a body: the document type is part of the path, and the client is named in the
 * parameters.
 */
export function fetchBiApproveConfig(headerTypeId: Id) {
  const path = encodedPath`document/config/bi/approve/${headerTypeId}`;
  return productService
    .post<ServerReply<ApprovalReport[]>>(path, undefined, { params: { client: 'mobile' } })
    .then(payloadList);
}

/**
 * Gives the same kind of list as `fetchBiApproveConfig`, but is chosen by a type name and not by a
 * document type's id.
 */
export function fetchSmartBiApproveConfig(type: string) {
  return productService
    .get<ServerReply<ApprovalReport[]>>('document/v2/smart_bi/config/enabled', { type })
    .then(payloadList);
}

/**
 * The `url` is optional and the answer is not checked, so a caller must test for it before opening
 * the report.
 */
export function getComplianceReport(document_num: string) {
  return productService.get<ServerReply<{ url?: string }>>('complianceReport/mobile', { document_num });
}
