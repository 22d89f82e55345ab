/** What the rules found in a document, and the approvers' marks, notes and feedback on it. */
import type { AuditFeedback, AuditMark, AuditNote, AuditResult, RoleRules } from '@contract/api/approval';
import type { Id } from '@contract/base';
import type { ServerReply } from '@contract/server';
import { mended, payloadList } from './answers';
import { parsed, productService, type Json } from './request';

export function fetchIntelligentAuditingList(headerId: Id) {
  return productService
    .post<ServerReply<AuditResult[]>>('valRule/intelligent_auditing/find', { headerId })
    .then(payloadList);
}

/**
 * Marks and notes share this endpoint, and the shape of the change alone tells them apart. It may
 * come as an object or as JSON text.
 */
export function updateIntelligentAuditingList(change: Json<AuditMark | AuditNote>) {
  return productService.unread.post('valRule/intelligent_auditing/save', parsed(change));
}

/**
 * Keeps the reply around the rules and, unlike `payloadList`, does not reject when `data` is
 * missing, so the caller has to check for it.
 */
export function getRoleValRule(approve_id: Id) {
  return productService.get<ServerReply<RoleRules>>('valRuleApprove/findById', { approve_id }).then(mended);
}

export function getValRuleResultFeedbackList(header_id: Id) {
  return productService
    .get<ServerReply<AuditFeedback[]>>('valRuleResultFeedback/list', { header_id })
    .then(payloadList);
}

/**
 * Both ids are optional in the type, and nothing here checks that one is given.
 */
export function valRuleFeedback(feedback: Json<{ header_id?: Id; result_id?: Id; content: string }>) {
  return productService.unread.post('valRuleResultFeedback/add', parsed(feedback));
}

/**
 * A GET that cancels, so it must not be treated as a harmless read and repeated or made in
 * advance.
 */
export function valRuleCancelFeedback(id: Id) {
  return productService.unread.get('valRuleResultFeedback/cancel', { id });
}
