/** Changes to a document's route: added approvers, queries, sending back, reminders. */
import type { AddApproverRequest, SendBackRequest, SensitiveWordCheck } from '@contract/api/approval';
import type { Id, Maybe } from '@contract/base';
import type { ServerReply } from '@contract/server';
import type { WorkflowPath } from '@contract/workflow';
import { payloadList } from './answers';
import { confirmation, documentService, parsed, productService, type Json } from './request';

/** Here the outcome of the sensitive-word check stands at the top of the body. Nothing else in it counts. */
const addToRoute = (body: object) =>
  documentService.post<Partial<ServerReply> & SensitiveWordCheck>('approve/add/v2', body, { allows: 'text' });

export function submitAddQuery(
  path_id: Id,
  approver_list: readonly unknown[],
  question: Maybe<string>,
  client_id: Maybe<Id>,
  token?: Maybe<string>,
) {
  return addToRoute({ path_id, approver_list, question, type: 'Q', client_id, ...confirmation(token) });
}

export function submitNewAddApprover(request: Json<AddApproverRequest>, token?: Maybe<string>) {
  return addToRoute({ ...parsed(request), ...confirmation(token) });
}

export function deleteWorkflow(path_id: Id, client_id: Maybe<Id>) {
  return documentService.unread.post('approve/delete', { path_id, client_id });
}

/** The earlier nodes to which the document can be sent back; `source_id` is its header id. */
export function getWorkflowFallBackList(path_id: Id, source_id: Id, header_type_id: Id) {
  const body = { path_id, source_id, header_type_id };
  return productService.post<ServerReply<WorkflowPath[]>>('workflow/fallBackList', body).then(payloadList);
}

export function approvalRegression(request: SendBackRequest) {
  return productService.post<ServerReply<SensitiveWordCheck>>('workflow/regression', { ...request });
}

export function getWorkflowReminderList(header_id: Id, header_type_id: Id) {
  return productService
    .post<ServerReply<WorkflowPath[]>>('workflow/reminderList', { header_id, header_type_id })
    .then(payloadList);
}

export function workflowReminder(pathIds: readonly Id[]) {
  return productService.unread.post('workflow/remind', pathIds);
}
