/**
 * The shape of a multi-line route: steps, each of parallel lines, each a chain of approvers in which every node after
 * the first names its predecessor.
 */
import type { Maybe } from '@contract/base';
import type { WorkflowPath, WorkflowStatus } from '@contract/workflow';
import { asRecords, sameId } from '@/common/json';
import { groupBy, sortedBy } from '@/common/lists';

export type Route = Maybe<readonly WorkflowPath[]>;

export type RouteLine = [head: WorkflowPath, ...rest: WorkflowPath[]];

export interface RouteSequence {
  sequenceNum: number;
  /** Everything in the step, queries included, in the route's order. */
  nodes: WorkflowPath[];
  lines: RouteLine[];
}

/** Lines that are decided come before those that wait. */
const STATUS_ORDER: readonly (readonly WorkflowStatus[])[] = [
  ['rejected', 'reverted', 'returned'],
  ['approved', 'forwarded', 'checked', 'modified'],
  ['commented', 'approving', 'commenting', 'modifying'],
  ['confirmed', 'answering', 'answered', 'copied'],
  ['open'],
];

function getWorkflowStatusIndex(node: WorkflowPath): number {
  const index = STATUS_ORDER.findIndex((statuses) => statuses.includes(node.status ?? 'open'));
  return index < 0 ? STATUS_ORDER.length : index;
}

export function isQuery(node: WorkflowPath): boolean {
  return node.type === 'Q';
}

/** Each node's predecessor. */
type Links = Map<WorkflowPath, WorkflowPath>;

/** The link that would close a loop is left out, so that the loop has a head. */
function link(links: Links, node: WorkflowPath, predecessor: WorkflowPath | undefined): void {
  let ancestor = predecessor;
  while (ancestor && ancestor !== node) ancestor = links.get(ancestor);
  if (predecessor && !ancestor) links.set(node, predecessor);
}

function linksOf(approvers: readonly WorkflowPath[]): Links {
  const links: Links = new Map();
  for (const node of [...approvers].reverse()) {
    const predecessor = approvers.find((other) => sameId(other.path_id, node.pre_path_id));
    link(links, node, predecessor);
  }
  // A line has room for one successor. Where that place is taken, a node that names only a code heads a line of its own.
  for (const node of approvers.filter((approver) => !links.has(approver))) {
    const predecessor = approvers.find((other) => sameId(other.external_path_code, node.pre_external_path_code));
    if (predecessor && ![...links.values()].includes(predecessor)) link(links, node, predecessor);
  }
  return links;
}

function linesOf(approvers: readonly WorkflowPath[]): RouteLine[] {
  const links = linksOf(approvers);
  const successorOf = (node: WorkflowPath) => approvers.find((other) => links.get(other) === node);
  const lineFrom = (node: WorkflowPath): RouteLine => {
    const next = successorOf(node);
    return next ? [node, ...lineFrom(next)] : [node];
  };
  // Of several nodes with one predecessor the first continues its line, and each other heads a line of its own.
  const successors = new Set(approvers.map(successorOf));
  const heads = approvers.filter((node) => !successors.has(node));
  return sortedBy(heads, getWorkflowStatusIndex, (head) => head.path_id ?? 0).map(lineFrom);
}

export function getRouteSequences(route: Route): RouteSequence[] {
  const sequences = [...groupBy(asRecords(route), (node) => node.sequence_num)].flatMap(([sequenceNum, nodes]) =>
    typeof sequenceNum === 'number' && nodes.some((node) => typeof node.path_id === 'number')
      ? { sequenceNum, nodes, lines: linesOf(nodes.filter((node) => !isQuery(node))) }
      : [],
  );
  return sortedBy(sequences, (sequence) => sequence.sequenceNum);
}

export function getNodeKey(sequenceNum: number, node: WorkflowPath): string {
  return `workflow_${sequenceNum}_${node.path_id}`;
}
