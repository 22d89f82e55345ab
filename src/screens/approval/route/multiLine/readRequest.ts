/*
 * Turns the insertions into the list sent with a submission. For each step number concerned it
 * builds up to two parts, one with the chains that extend the step's lines and one with the new
 * steps behind it. The outline tells which nodes a line begins and ends with, so it must come from
 * the same coded nodes under whose codes the insertions were filed.
 */
import type { SubmitApproverSequence, WorkflowPath } from '@contract/workflow';
import { sortedBy, unique } from '@/common/lists';
import {
  getLastWorkflowSequenceNum,
  type SequenceInsertions,
  type WorkflowEditSequence,
} from '@/components/UIComponent/workflow/routeEditor';
import type { Route } from '@/components/UIComponent/workflow/routeLines';
import type { Insertions } from './insertions';

/** Each after the first names the code of the one before it. */
function chained(line: readonly WorkflowPath[]): WorkflowPath[] {
  // The first link passes unchanged, so a pre_path_id set on a tail's first entry survives.
  return line.map((link, index) =>
    index === 0 ? link : { ...link, pre_external_path_code: line[index - 1]?.external_path_code },
  );
}

/** All head chains, each ending in the node that was its line's first; then all tail chains. */
function lineExtensions(step: WorkflowEditSequence | undefined, ends: SequenceInsertions['concurrentHeaderTail']) {
  const nodesOf = (key: string) =>
    step?.multiLineItems.find((line) => line.externalPathCodeKey === key)?.items.map((item) => item.workflow) ?? [];
  // The line's old first node is sent along because it now has a predecessor: heads u2, u1 on line
  // X give u2, u1<u2, X<u1. A line without entries or unknown to the outline gives nothing.
  const heads = Object.entries(ends?.headers ?? {}).flatMap(([key, entries = []]) => {
    const [first] = nodesOf(key);
    return first && entries.length > 0 ? chained([...entries, first]) : [];
  });
  // The first new link hangs on an existing node and names it by path_id; those behind it name the
  // code of the one before.
  const tails = Object.entries(ends?.tails ?? {}).flatMap(([key, entries = []]) => {
    const [entry, ...others] = entries;
    const last = nodesOf(key).at(-1);
    return last && entry ? chained([{ ...entry, pre_path_id: last.path_id }, ...others]) : [];
  });
  return [...heads, ...tails];
}

/** By step: first what extends its lines, then the new steps after it. Each copy is a step after the last. */
export function generateApproverList(
  route: Route,
  outline: readonly WorkflowEditSequence[],
  { sequenceNumApproverHash: hash, submitCopyList }: Insertions,
): SubmitApproverSequence[] {
  const last = getLastWorkflowSequenceNum(outline);
  // The last step is included even with nothing inserted there, since the copies go behind it.
  // Keys become numbers because the lookups below compare strictly.
  const numbers = unique([...Object.keys(hash).map(Number), last]);

  return sortedBy(numbers, (number) => number).flatMap((sequence_num) => {
    const inserted = hash[sequence_num];
    const step = outline.find(({ sequenceNum }) => sequenceNum === sequence_num);
    const anchor = inserted ? route?.find((node) => node.sequence_num === sequence_num) : step;
    // Number 0 lies before the first step, so there is no node to name.
    const place = { path_id: sequence_num === 0 ? undefined : anchor?.path_id, sequence_num };

    const lines = lineExtensions(step, inserted?.concurrentHeaderTail);
    const steps = [...(inserted?.afterSequenceApprovers ?? []), ...(sequence_num === last ? submitCopyList : [])];
    // Extensions form a single group, while each new step is a group of its own.
    const parts: SubmitApproverSequence[] = [
      { ...place, sequence_target: 0, sequence_array: [lines] },
      { ...place, sequence_target: 1, sequence_array: steps.map((entry) => [entry]) },
    ];
    // Counted flat, because a part without extensions still holds one empty group.
    return parts.filter(({ sequence_array }) => sequence_array.flat().length > 0);
  });
}
