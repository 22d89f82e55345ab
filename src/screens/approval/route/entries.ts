/** Picked users and positions as the entries of a route. */
import type { Maybe } from '@contract/base';
import type { ApproverEntry, WorkflowPath } from '@contract/workflow';
import { asNumbers } from '@/common/json';
import { unique } from '@/common/lists';

export type ApproverKind = 'user' | 'position';

/** What one picker adds: approving users, approving positions, or users who get a copy. */
export type EntryKind = ApproverKind | 'copy';

export function entryOf(kind: EntryKind, id: number, reason: string): ApproverEntry {
  if (kind === 'position') return { position_id: id, type: 'P', reason, submit_approver_type: 'P' };
  return { user_id: id, type: kind === 'copy' ? 'C' : 'P', reason, submit_approver_type: 'U' };
}

export function kindOf({ type, submit_approver_type }: ApproverEntry): EntryKind {
  if (type === 'C') return 'copy';
  return submit_approver_type === 'P' ? 'position' : 'user';
}

/** The ids of that kind among entries or nodes, each once. */
export function idsOf(kind: EntryKind, people: readonly WorkflowPath[]): number[] {
  const ofType = people.filter(({ type }) => type === (kind === 'copy' ? 'C' : 'P'));
  return unique(asNumbers(ofType.map((one) => (kind === 'position' ? one.position_id : one.user_id))).filter(Boolean));
}

/** Those who can't be picked: whoever is there already, and the one who picks. */
export function takenIds(kind: EntryKind, people: readonly WorkflowPath[], userId: Maybe<number>): number[] {
  return unique([...(userId && kind !== 'position' ? [userId] : []), ...idsOf(kind, people)]);
}
