/*
 * Finds the route nodes that concern a user and shapes them for the inbox and for the list of past
 * decisions. Both lists come from tasksOf, which filters documents first and nodes second; waiting
 * nodes are chosen by the status that belongs to a tab, decided ones by their end_date. The
 * presenting functions then add to the document's card what the node, its questions and the
 * findings tell. Nothing is stored here, so each call reads the documents afresh.
 */
import type { WorkflowStatus } from '@contract/workflow';
import { nameOf } from '../company/people';
import { LEVEL } from '../company/rules';
import { nodeStatusMeanings } from '../company/valueLists';
import type { Asker, Task } from '../documents/access';
import { isNodeOf, nodesOf } from '../documents/access';
import { documentFilters, presentCard } from '../documents/cards';
import type { RouteNode } from '../documents/document';
import { typeOf } from '../documents/document';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { recordsOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { between, filtered, sorted } from '../http/search';
import { distinct } from '../lists';
import { hasHandedOver } from '../me/delegations';
import { editableColumns } from './decisions';
import { findingsOn } from './findings';

/** The inbox's tabs and what waits under each. */
const KINDS = new Map<unknown, WorkflowStatus[]>([
  ['approving', ['approving', 'answering']],
  ['commenting', ['commenting']],
  ['copied', ['copied']],
]);

/**
 * Pairs each matching node with its document. The query's document filters come first, the cheap
 * test on the node next, and the question whether the node is the asker's comes last. A document
 * with two matching nodes gives two tasks.
 */
function tasksOf(asker: Asker, test: (node: RouteNode) => boolean, query: Fields): Task[] {
  return filtered([...asker.state.documents.values()], query, documentFilters)
    .flatMap((document) =>
      nodesOf(document)
        .filter(test)
        .map((node) => ({ document, node })),
    )
    .filter((task) => isNodeOf(asker, task));
}

/** Newest first, unless the query asks for another order. */
export function waitingTasks(asker: Asker, query: Fields): readonly Task[] {
  const statuses = KINDS.get(query['type']);
  if (!statuses) throw badRequest('There is no such kind of approval.', '审批类型无效。');
  // Tasks handed over are left out here and not in tasksOf, so decidedTasks does not apply this
  // test.
  const tasks = tasksOf(asker, ({ status }) => statuses.includes(status), query)
    .filter(({ document, node }) => !hasHandedOver(asker.state, asker.userId, document, node))
    .reverse();
  // The orders that the query asks for stand before open_date in the list.
  return sorted(tasks, [...recordsOf(query['sorts']), { field: 'open_date' }], {
    open_date: ({ node }) => node.open_date ?? 0,
  });
}

/**
 * Passes nothing but the type, so no filter narrows the result. No status belongs to two tabs,
 * which keeps a node from appearing twice.
 */
export const allWaitingTasks = (asker: Asker) => [...KINDS.keys()].flatMap((type) => waitingTasks(asker, { type }));

export function decidedTasks(asker: Asker, query: Fields): readonly Task[] {
  // Nodes that ended as modified are left out. Those with status returned do count as decided.
  const decided = tasksOf(asker, (node) => node.end_date !== undefined && node.status !== 'modified', query);
  const approve_date = ({ node }: Task) => node.end_date ?? 0;
  // The date belongs to the node, not to the document, so it needs a second pass after the
  // document filters in tasksOf.
  const matching = filtered(decided.reverse(), query, { approve_date: between(approve_date) });
  return sorted(matching, [{ field: 'approve_date' }], { approve_date });
}

/**
 * Sums up the questions asked from this node: undefined without any, answering while at least one
 * is open, answered otherwise. One answer out of two still gives answering.
 */
function questionStatus({ document, node }: Task): WorkflowStatus | undefined {
  const questions = document.route.filter((other) => other.type === 'Q' && other.parent_id === node.path_id);
  if (questions.length === 0) return undefined;
  return questions.some(({ status }) => status === 'answering') ? 'answering' : 'answered';
}

/** A node that needs an answer or an entry has to be opened. */
export const isBatchable = (task: Task) =>
  task.node.type !== 'Q' && questionStatus(task) !== 'answering' && editableColumns(task).length === 0;

export function presentWaiting({ userId, language }: Caller, task: Task) {
  const { document, node } = task;
  // A node addressed to a position has no user until somebody signs it, so it is shown as the
  // caller's own. The other name is filled in only when the node belongs to another user.
  const approver = node.user_id ?? userId;
  const child_status = questionStatus(task);
  // Looks at the findings of the submission only. A blocking finding counts as well but is
  // reported as a warning, since the list knows just warning and passed.
  const warned = findingsOn(document, 'submission').some(({ level }) => level >= LEVEL.warning);
  return {
    ...presentCard(document, language),
    id: node.path_id,
    path_id: node.path_id,
    user_id: approver,
    code: document.document_num,
    open_date: node.open_date,
    path_status: node.status,
    path_status_meaning: nodeStatusMeanings[language][node.status],
    child_status,
    child_status_meaning: child_status && nodeStatusMeanings[language][child_status],
    exception_level: warned ? LEVEL.warning : LEVEL.passed,
    disable_batch_approve: isBatchable(task) ? 'N' : 'Y',
    _real_approve_user_full_name: approver === userId ? undefined : nameOf(approver, language),
  };
}

export const presentDecided = ({ language }: Caller, { document, node }: Task) => ({
  ...presentCard(document, language),
  path_id: node.path_id,
  path_status: node.status,
  approve_date: node.end_date,
});

/** The document types and the creators that occur under each tab. */
export function inboxSummary(caller: Caller) {
  const summarise = (type: unknown) => {
    // Goes through waitingTasks, so the choices offered match what the tab lists without filters.
    // A document can occur here more than once, and distinct removes the repeated types and
    // creators.
    const documents = waitingTasks(caller, { type }).map(({ document }) => document);
    return {
      header_type: distinct(documents.map((document) => typeOf(document, caller.language))).map(
        ({ type_id, type: name }) => ({ type_id, type: name }),
      ),
      created_by: distinct(documents.map(({ owner }) => owner)).map((id) => ({
        id,
        full_name: nameOf(id, caller.language),
      })),
    };
  };
  return Object.fromEntries([...KINDS.keys()].map((type) => [type, summarise(type)]));
}
