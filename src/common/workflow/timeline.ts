/** An approval route as the rows of a timeline, with the queries under those who asked them. */
import type { EpochMs, Maybe } from '@contract/base';
import type { WorkflowPath } from '@contract/workflow';
import { formatDatetimeLocal } from '../dates';
import { sameId } from '../json';
import { groupBy, sortedBy } from '../lists';
import { getFndUser, type UserCache } from '../users';
import { getWorkflowStatusOrder } from './status';

type Route = Maybe<readonly WorkflowPath[]>;

export interface ApproverRow {
  type: 'P';
  data: WorkflowPath;
  /** When the route opened. */
  open_date_value: string;
  /**
   * True on the first row at most, and on none when the caller hides the date.
   */
  show_open_date: boolean;
  /** Query rows follow. */
  has_child: boolean;
  sequence_num?: number;
  /**
   * True where a step begins: on the first row, and wherever the number differs from that of the
   * row before.
   */
  show_sequence_num: boolean;
}

export interface QueryRow {
  type: 'Q';
  data: Pick<WorkflowPath, 'question' | 'open_date' | 'parent_id' | 'created_by'> & { answers: WorkflowPath[] };
  sequence_num?: number;
}

export type TimelineRow = ApproverRow | QueryRow;

/** One question, with everybody who was asked it. */
export interface QueryGroup extends Pick<WorkflowPath, 'path_id' | 'user_id'> {
  question: string;
  answerers: (WorkflowPath & { attachment_url?: string | null })[];
  questioner_user_name?: string;
}

/**
 * Stands in when no node of the route has an open date.
 */
const NEVER_OPENED = '----/--/-- --:--';

/** A copy of the route in display order: by step, and within a step by status. */
function sortWorkflow(route: Route): WorkflowPath[] {
  // The missing status is replaced before the order is looked up, because the lookup itself would
  // give 999 and put the node last. With 'open' it gets 0 and leads its step. A node without a
  // step number goes before step 1.
  return sortedBy(
    route ?? [],
    (node) => node.sequence_num ?? 0,
    (node) => getWorkflowStatusOrder(node.status ?? 'open'),
  );
}

function byOpenDate(nodes: readonly WorkflowPath[]): WorkflowPath[] {
  return sortedBy(nodes, (node) => node.open_date ?? 0);
}

function nodesOfQuestion(route: Route, query: WorkflowPath): WorkflowPath[] {
  // The same words asked by two approvers stay two questions, since the parent must match too.
  // Neither status nor type is checked, so those who have already answered are found along with
  // those who have not.
  return (route ?? []).filter((node) => node.parent_id === query.parent_id && node.question === query.question);
}

/** The earliest node of each question. */
function firstOfEachQuestion(nodes: readonly WorkflowPath[]): WorkflowPath[] {
  // "Earliest" holds only if the nodes arrive sorted by open date, since this takes the first of
  // each group as it comes. Callers sort with `byOpenDate` beforehand.
  return [...groupBy(nodes, (node) => node.question).values()].map(([first]) => first);
}

/** When the first node of the route opened. */
export function routeOpenText(route: readonly WorkflowPath[]): string {
  // Missing dates are dropped first, because a single undefined would turn the minimum into NaN.
  // With no dates left, `Math.min()` gives Infinity, and the text falls back to the placeholder.
  const openDates = route.flatMap((node): EpochMs[] => (node.open_date ? [node.open_date] : []));
  return formatDatetimeLocal(Math.min(...openDates)) || NEVER_OPENED;
}

const isAnswer = ({ status }: WorkflowPath) => status === 'answering' || status === 'answered';

function queryRowsUnder(asker: WorkflowPath, route: readonly WorkflowPath[]): QueryRow[] {
  const answers = route.filter((node) => node.parent_id === asker.path_id && isAnswer(node));
  // Questions follow one another by their earliest node, but the answers within each keep the
  // order of the route.
  return firstOfEachQuestion(byOpenDate(answers)).map((first) => {
    const { question, open_date, parent_id, created_by } = first;
    const data = { question, open_date, parent_id, created_by, answers: nodesOfQuestion(route, first) };
    // The row carries its asker's step number, not the answer's own. The next approver of the same
    // step compares itself with this row and so doesn't repeat the number.
    return { type: 'Q', data, sequence_num: asker.sequence_num };
  });
}

/**
 * Walks the sorted nodes once, giving each approver a row followed directly by the rows of their
 * questions. Nodes without a `path_id` get no row.
 */
export function generateWorkflowContentArray(route: Route, hideOpenDate = false): TimelineRow[] {
  const nodes = sortWorkflow(route);
  const openText = routeOpenText(nodes);
  // Answers are left out of the askers, so a node whose parent is itself an answer doesn't wait
  // for that parent and gets its own row.
  const askers = new Set(nodes.filter((node) => node.path_id && !isAnswer(node)).map(({ path_id }) => path_id));
  const placed = new Set<number | undefined>();
  const rows: TimelineRow[] = [];

  for (const node of nodes) {
    // An answer can come first: its asker has been withdrawn, or belongs to a later step.
    const comesWithAsker = isAnswer(node) && askers.has(node.parent_id ?? undefined);
    if (!node.path_id || placed.has(node.path_id) || comesWithAsker) continue;
    // Read before the push: undefined marks the first row, and otherwise it may be a query row of
    // the previous approver.
    const previous = rows.at(-1);
    const queries = queryRowsUnder(node, nodes);
    rows.push(
      {
        type: 'P',
        data: node,
        open_date_value: openText,
        show_open_date: !previous && !hideOpenDate,
        has_child: queries.length > 0,
        sequence_num: node.sequence_num,
        show_sequence_num: !previous || previous.sequence_num !== node.sequence_num,
      },
      ...queries,
    );
    // Answers shown under their asker are marked too, so that the walk doesn't give them a second
    // row later.
    for (const shown of [node, ...queries.flatMap((query) => query.data.answers)]) placed.add(shown.path_id);
  }
  return rows;
}

export function generateQueryGroup(queries: readonly WorkflowPath[], route: Route, users: UserCache): QueryGroup[] {
  // The order of `queries` decides which node stands for a question and lends the group its
  // `path_id` and `user_id`. Queries without a question text are dropped, so the result can be
  // empty.
  return firstOfEachQuestion(queries).flatMap((query) => {
    const { path_id, question, user_id } = query;
    if (!question) return [];
    const answerers = nodesOfQuestion(route, query).map((node) => ({
      ...node,
      attachment_url: getFndUser(users, node.user_id)?.attachment_url,
    }));
    return [
      { path_id, question, user_id, answerers, questioner_user_name: getFndUser(users, query.created_by)?.full_name },
    ];
  });
}

/**
 * Returns undefined, not an empty list, when no query is wanted. Queries are told by their type
 * here, whereas the timeline goes by the status.
 */
function groupQueries(
  route: Route,
  users: UserCache,
  isWanted: (query: WorkflowPath) => boolean,
): QueryGroup[] | undefined {
  const queries = (route ?? []).filter((node) => node.type === 'Q' && isWanted(node));
  return queries.length > 0 ? generateQueryGroup(byOpenDate(queries), route, users) : undefined;
}

/** The questions that the approver of a node has asked. */
export function getApprovalQueryAnswerArray(route: Route, pathId: unknown, users: UserCache): QueryGroup[] | undefined {
  return groupQueries(route, users, (query) => sameId(query.parent_id, pathId));
}

/** The questions that a user has still to answer. */
export function getCalimQueryAnswerArray(route: Route, userId: unknown, users: UserCache): QueryGroup[] | undefined {
  // The filter only picks the questions. The answerers are then gathered from the whole route, so
  // the user also sees colleagues who have already answered.
  return groupQueries(route, users, (query) => query.status === 'answering' && sameId(query.user_id, userId));
}
