/** Who may see a document, and who may act on a node of its route. */
import { lineOfDepartments } from '../company/organisation';
import { findPerson } from '../company/people';
import type { Caller } from '../http/call';
import { numberOf } from '../http/input';
import { forbidden, notFound } from '../http/refusal';
import { delegationsFor } from '../me/delegations';
import type { State } from '../state';
import type { RouteNode, StoredDocument } from './document';

/**
 * The part of a caller that decides access. `agentId` is set when somebody writes on behalf of
 * `userId`.
 */
export type Asker = Pick<Caller, 'state' | 'userId' | 'agentId'>;

export interface Task {
  document: StoredDocument;
  node: RouteNode;
}

/**
 * Includes the nodes of earlier routes, so whoever was reached in a former round can still see the
 * document and be found by path id.
 */
export const nodesOf = (document: StoredDocument) => [...document.route, ...document.earlierRoutes];

export function byHeaderId(state: State, headerId: unknown): StoredDocument {
  const document = state.documents.get(numberOf(headerId) ?? 0);
  if (!document) throw notFound();
  return document;
}

/**
 * Documents are stored by header id, so a search by document id has to walk through them all.
 */
export function byDocumentId(state: State, documentId: unknown): StoredDocument {
  const id = numberOf(documentId);
  for (const document of state.documents.values()) {
    if (document.document_id === id) return document;
  }
  throw notFound();
}

/** Somebody who writes documents for another person does not get that person's approvals. */
export function isNodeOf({ state, userId, agentId }: Asker, { document, node }: Task): boolean {
  // This comes first because `userId` is the person written for, who would otherwise match the
  // node below.
  if (agentId !== undefined) return false;
  if (node.user_id === userId || node.agent_id === userId) return true;
  const person = findPerson(userId);
  // An owner named on the node itself has already matched above; what is ruled out here is
  // approving one's own document through a position or a delegation.
  if (!person || userId === document.owner) return false;
  if (node.user_id === undefined && node.position_id === person.position_id) return true;
  return delegationsFor(state, document, node).some(({ agent_id }) => agent_id === userId);
}

/**
 * A node counts once it has an `open_date`; approvers further along the route do not see the
 * document yet.
 */
export const hasReached = (asker: Asker, document: StoredDocument) =>
  nodesOf(document).some((node) => node.open_date !== undefined && isNodeOf(asker, { document, node }));

/** An excluded user is left out of every share, and so is the owner. */
export function isSharedWith({ userId }: Asker, { owner, share = [] }: StoredDocument): boolean {
  const person = findPerson(userId);
  if (!person || userId === owner) return false;
  // Keeps the entries that apply to this person, exclusions among them. With 'AU' for everyone and
  // 'UE' for user 5, user 5 keeps both and is refused below, while user 6 keeps 'AU' alone and is
  // let in.
  const entries = share.filter(({ share_type, share_id = 0, child_include }) => {
    if (share_type === 'P') return share_id === person.position_id;
    if (share_type !== 'D') return share_type === 'AU' || share_id === userId;
    // With children included, the shared department may stand anywhere in the line of the person's
    // own department; without, it must be that very department.
    return child_include === 'Y'
      ? lineOfDepartments(person.department_id).includes(share_id)
      : share_id === person.department_id;
  });
  return entries.length > 0 && entries.every(({ share_type }) => share_type !== 'UE');
}

export const maySee = (asker: Asker, document: StoredDocument) =>
  document.owner === asker.userId || hasReached(asker, document) || isSharedWith(asker, document);

export function visible(asker: Asker, document: StoredDocument): StoredDocument {
  if (!maySee(asker, document)) throw forbidden();
  return document;
}

/**
 * Stricter than `visible`: having the document shared or being its approver is not enough.
 */
export function owned(asker: Asker, document: StoredDocument): StoredDocument {
  if (document.owner !== asker.userId) throw forbidden();
  return document;
}

export function findTask(state: State, pathId: unknown): Task {
  const id = numberOf(pathId);
  for (const document of state.documents.values()) {
    const node = nodesOf(document).find(({ path_id }) => path_id === id);
    if (node) return { document, node };
  }
  throw notFound();
}

export function ownTask(asker: Asker, pathId: unknown): Task {
  const task = findTask(asker.state, pathId);
  if (!isNodeOf(asker, task)) throw forbidden();
  return task;
}
