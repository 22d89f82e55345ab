/** What a submitter has inserted into a route of parallel lines. */
import type { Maybe } from '@contract/base';
import type { WorkflowPath } from '@contract/workflow';
import { uuid } from '@/common/uuid';
import type { CodedEntry, InsertionPlace, RouteInsertions } from '@/components/UIComponent/workflow/routeEditor';
import type { Route } from '@/components/UIComponent/workflow/routeLines';
import { takenIds, type EntryKind } from '../entries';

type Entries = readonly CodedEntry[];

export interface Insertions {
  sequenceNumApproverHash: RouteInsertions;
  submitCopyList: Entries;
}

export const NO_INSERTIONS: Insertions = { sequenceNumApproverHash: {}, submitCopyList: [] };

/** The nodes that can be edited around, each with a code by which its line is known. */
export function codedNodes(route: Route): WorkflowPath[] {
  return (route ?? [])
    .filter(({ path_id }) => typeof path_id === 'number' && path_id !== 0)
    .map((node) => (node.external_path_code ? node : { ...node, external_path_code: uuid() }));
}

function changedAt(insertions: Insertions, place: InsertionPlace, change: (entries: Entries) => Entries): Insertions {
  const { sequenceNumApproverHash: hash, submitCopyList } = insertions;
  if (place.actionTarget === 'C') return { ...insertions, submitCopyList: change(submitCopyList) };
  const step = { ...hash[place.sequence_num] };
  if ('linePathCodeKey' in place) {
    const { linePathCodeKey: line } = place;
    const end = place.actionTarget === 'H' ? 'headers' : 'tails';
    const lines = step.concurrentHeaderTail?.[end];
    step.concurrentHeaderTail = {
      ...step.concurrentHeaderTail,
      [end]: { ...lines, [line]: change(lines?.[line] ?? []) },
    };
  } else {
    step.afterSequenceApprovers = change(step.afterSequenceApprovers ?? []);
  }
  return { ...insertions, sequenceNumApproverHash: { ...hash, [place.sequence_num]: step } };
}

/** A line grows outwards at both ends. The picker of copies starts from those there are, and answers with all. */
export function withEntries(insertions: Insertions, place: InsertionPlace, entries: Entries): Insertions {
  return changedAt(insertions, place, (before) => {
    if (place.actionTarget === 'C') return entries;
    return place.actionTarget === 'H' ? [...entries, ...before] : [...before, ...entries];
  });
}

export function withoutEntry(insertions: Insertions, place: InsertionPlace & { external_path_code: string }) {
  return changedAt(insertions, place, (before) =>
    before.filter((entry) => entry.external_path_code !== place.external_path_code),
  );
}

/** Those after a step and those in its lines are counted apart; the step's own approvers count for both. */
export function getTakenIds(
  route: Route,
  insertions: Insertions,
  place: InsertionPlace,
  kind: EntryKind,
  userId: Maybe<number>,
) {
  if (kind === 'copy') return takenIds(kind, [], userId);
  const { afterSequenceApprovers = [], concurrentHeaderTail: ends } =
    insertions.sequenceNumApproverHash[place.sequence_num] ?? {};
  const inLines = [ends?.headers, ends?.tails].flatMap((lines) =>
    Object.values(lines ?? {}).flatMap((line) => line ?? []),
  );
  const own = (route ?? []).filter((node) => node.sequence_num === place.sequence_num);
  return takenIds(kind, [...(place.actionTarget === 'A' ? afterSequenceApprovers : inLines), ...own], userId);
}
