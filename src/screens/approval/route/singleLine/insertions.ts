/** What a submitter has inserted into a single-line route, as cells and as a request. */
import type { Maybe } from '@contract/base';
import type { ApproverEntry, SubmitApproverSequence } from '@contract/workflow';
import { groupBy } from '@/common/lists';
import { generateWorkflowContentArray, type ApproverRow } from '@/common/workflow/timeline';
import type { Route } from '@/components/UIComponent/workflow/routeLines';
import { takenIds, type EntryKind } from '../entries';

export interface Insertions {
  /** By the step that they follow, in the order of first use; 0 is before the first. Each is a step of its own. */
  approvers: ReadonlyMap<number, readonly ApproverEntry[]>;
  copies: readonly ApproverEntry[];
}

export const NO_INSERTIONS: Insertions = { approvers: new Map(), copies: [] };

/** `index` is the number drawn on a card; only the first card of a step has one. */
export type EditCell = { sequence_num: number } & (
  | { internal_type: 'add' | 'copy' }
  | { internal_type: 'approver'; content: ApproverEntry; index?: number }
  | { internal_type: 'workflow'; content: ApproverRow; index?: number }
);

/** New approvers stand next to the add cell, which is above them before the first step and below them elsewhere. */
export function withEntries({ approvers, copies }: Insertions, sequence: number, entries: ApproverEntry[]): Insertions {
  if (entries[0]?.type === 'C') return { approvers, copies: [...copies, ...entries] };
  const before = approvers.get(sequence) ?? [];
  const after = sequence === 0 ? [...entries, ...before] : [...before, ...entries];
  return { approvers: new Map(approvers).set(sequence, after), copies };
}

export function withoutEntry({ approvers, copies }: Insertions, entry: ApproverEntry): Insertions {
  const others = (entries: readonly ApproverEntry[]) => entries.filter((other) => other !== entry);
  return {
    approvers: new Map([...approvers].map(([step, entries]) => [step, others(entries)])),
    copies: others(copies),
  };
}

/** The places before and after the first step count as one. */
export function getTakenIds(
  { approvers, copies }: Insertions,
  sequence: number,
  kind: EntryKind,
  userId: Maybe<number>,
) {
  const there = [...approvers].filter(([step]) => step === sequence || (step <= 1 && sequence <= 1));
  return takenIds(kind, [...there.flatMap(([, entries]) => entries), ...copies], userId);
}

function stepRows(route: Route): ApproverRow[] {
  return generateWorkflowContentArray(route).flatMap((row) => (row.type === 'P' && row.sequence_num ? [row] : []));
}

export function generateEditArray(route: Route, { approvers, copies }: Insertions): EditCell[] {
  const steps = [...groupBy(stepRows(route), (row) => row.sequence_num ?? 0)];
  const last = steps.at(-1)?.[0] ?? 0;
  let shown = 0;
  const numberIfFirst = (place: number) => (place === 0 ? ++shown : undefined);
  const added = (sequence_num: number, entries: readonly ApproverEntry[]) =>
    entries.map((content, at): EditCell => ({
      internal_type: 'approver',
      sequence_num,
      content,
      index: numberIfFirst(at),
    }));
  const ownSteps = (sequence: number) => (approvers.get(sequence) ?? []).flatMap((entry) => added(sequence, [entry]));

  return [
    { internal_type: 'add', sequence_num: 0 },
    ...ownSteps(0),
    ...steps.flatMap(([sequence_num, rows]): EditCell[] => [
      ...rows.map((content, at): EditCell => ({
        internal_type: 'workflow',
        sequence_num,
        content,
        index: numberIfFirst(at),
      })),
      ...ownSteps(sequence_num),
      { internal_type: 'add', sequence_num },
    ]),
    ...added(last, copies),
    { internal_type: 'copy', sequence_num: last },
  ];
}

/** The copies go as one group, after the last step and after the approvers added there. */
export function generateApproverList(route: Route, { approvers, copies }: Insertions): SubmitApproverSequence[] {
  const after = (sequence_num: number, path_id: number | undefined, sequence_array: ApproverEntry[][]) =>
    ({ path_id, sequence_num, sequence_target: 1, sequence_array }) satisfies SubmitApproverSequence;
  const list = [...approvers]
    .filter(([, entries]) => entries.length > 0)
    .map(([step, entries]) => {
      const anchor = step === 0 ? undefined : route?.find((node) => node.sequence_num === step);
      return after(
        step,
        anchor?.path_id,
        entries.map((entry) => [entry]),
      );
    });
  if (copies.length === 0) return list;

  const group = copies.map(({ user_id, reason, type }) => ({ user_id, reason, type }));
  const last = stepRows(route).at(-1);
  if (!last?.sequence_num) return [after(0, undefined, [group]), ...list];
  const atLast = list.find(({ sequence_num }) => sequence_num === last.sequence_num);
  if (atLast) atLast.sequence_array.push(group);
  else list.push(after(last.sequence_num, last.data.path_id, [group]));
  return list;
}
