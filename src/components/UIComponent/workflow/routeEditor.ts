/** What the editor of a multi-line route draws: the route as it stands, with the approvers that the submitter inserts. */
import type { ApproverEntry, WorkflowNodeType, WorkflowPath } from '@contract/workflow';
import { ClaimHeaderCellTypeEnum } from '@/common/enums';
import { LineContainerBorderMarginEnum } from '../cards/cardProps';
import { getWorkflowBaseContentProps, type ApproverCard, type WorkflowContext } from './approverCard';
import { getPlaceInGroup, identityOf, type NodeIdentity, type WorkflowFrame } from './multiLineTimeline';
import { getRouteSequences, type Route } from './routeLines';

/**
 * Workflow cells show an approver; the other three are places where approvers can be added. These
 * values tell the members of WorkflowEditCell apart.
 */
export const EditCellType = {
  Workflow: 'Workflow',
  SequenceAction: 'sequence_action',
  LineAction: 'line_action',
  CopyAction: 'copy_action',
} as const;

/** The node types whose lines take further approvers. */
const BlockedWorkflowTypes: readonly (WorkflowNodeType | undefined)[] = ['P', 'O'];

interface WorkflowEditItem extends NodeIdentity, Pick<WorkflowPath, 'external_path_code'> {
  cellType: typeof ClaimHeaderCellTypeEnum.Workflow;
  contentProps: ApproverCard;
  /**
   * The source node goes along, because contentProps holds what is drawn and not the node's raw
   * fields.
   */
  workflow: WorkflowPath;
}

export interface WorkflowEditLine {
  items: WorkflowEditItem[];
  /**
   * Describes the line's first node alone; action cells appear only if the sequence is concurrent
   * as well.
   */
  extendableFlag: boolean;
  /** The code of the line's head, which names the line. */
  externalPathCodeKey: string;
}

export interface WorkflowEditSequence {
  /**
   * The number in the route, which also finds the insertions for this step. The number on screen
   * is counted separately and can be higher.
   */
  sequenceNum: number;
  concurrentFlag: boolean;
  multiLineItems: WorkflowEditLine[];
  /** The anchor of what is added after this step. */
  path_id?: number;
}

/** Its code names it while it has no id. */
export type CodedEntry = ApproverEntry & { external_path_code: string };

/**
 * The keys are the externalPathCodeKey values of the lines; a line without insertions can be left
 * out.
 */
type EntriesByLine = Record<string, readonly CodedEntry[] | undefined>;

export interface SequenceInsertions {
  path_id?: number;
  sequence_num?: number;
  concurrentHeaderTail?: { headers?: EntriesByLine; tails?: EntriesByLine };
  afterSequenceApprovers?: readonly CodedEntry[];
}

/** By sequence number; 0 is the place before the first step. */
export type RouteInsertions = Record<number, SequenceInsertions | undefined>;

/** A step of its own after a sequence, the head or the tail of a line, or a copy at the end. */
export type InsertionPlace =
  | { actionTarget: 'A' | 'C'; sequence_num: number }
  | { actionTarget: 'H' | 'T'; sequence_num: number; linePathCodeKey: string };

/**
 * The two places at the ends of a line, told apart from the others by their line key.
 */
type LineEnd = Extract<InsertionPlace, { linePathCodeKey: string }>;

export interface WorkflowEditApprover {
  cellType: typeof ClaimHeaderCellTypeEnum.Workflow;
  key: string;
  /**
   * Missing on inserted approvers, which are known by their external path code instead.
   */
  path_id?: number;
  containerProps: WorkflowFrame;
  contentProps: ApproverCard;
  /** Only inserted approvers can be removed. */
  removeProps?: InsertionPlace & { external_path_code: string };
}

export type WorkflowEditCell =
  | { type: typeof EditCellType.Workflow; workflowItemProps: WorkflowEditApprover }
  | { type: typeof EditCellType.SequenceAction; sequenceActionProps: { sequence_num: number; actionType: 'P' } }
  | { type: typeof EditCellType.LineAction; lineActionProps: LineEnd & { containerProps: WorkflowFrame } }
  | { type: typeof EditCellType.CopyAction };

/**
 * An approver whose frame isn't known yet, since that depends on the cells around it.
 */
type Unframed = Omit<WorkflowEditApprover, 'cellType' | 'containerProps'>;

const { Full, Header, Body, Footer } = LineContainerBorderMarginEnum;

/**
 * The first of two stages: it turns the route into an outline that knows nothing of insertions.
 * generateWorkflowEditContentProps lays those in afterwards, so the outline needn't be rebuilt
 * when one is added or removed.
 */
export function generateWorkflowEditPrototype(route: Route, context: WorkflowContext): WorkflowEditSequence[] {
  const isBlocking = (node: WorkflowPath) => BlockedWorkflowTypes.includes(node.type);
  // A sequence is concurrent from two nodes of the blocked types upward; a single one among other
  // types leaves the flag false. Reading line[0] relies on each line having at least one node.
  return getRouteSequences(route).map(({ sequenceNum, nodes, lines }) => ({
    sequenceNum,
    concurrentFlag: nodes.filter(isBlocking).length > 1,
    path_id: nodes[0]?.path_id,
    multiLineItems: lines.map((line) => ({
      extendableFlag: isBlocking(line[0]),
      externalPathCodeKey: line[0].external_path_code ?? '',
      items: line.map((node) => ({
        ...identityOf(sequenceNum, node),
        cellType: ClaimHeaderCellTypeEnum.Workflow,
        external_path_code: node.external_path_code,
        contentProps: getWorkflowBaseContentProps(node, context, route),
        workflow: node,
      })),
    })),
  }));
}

/**
 * The 0 covers an empty outline, for which Math.max alone would give minus infinity. Steps 1, 3
 * and 2 give 3, whatever their order.
 */
export function getLastWorkflowSequenceNum(outline: readonly WorkflowEditSequence[]): number {
  return Math.max(0, ...outline.map((sequence) => sequence.sequenceNum));
}

/**
 * Makes the cards for the entries of one place; missing entries give an empty list. The place is
 * repeated in removeProps with the entry's code, which together say what to remove and where.
 */
function inserted(
  entries: readonly CodedEntry[] = [],
  keyStart: string,
  place: InsertionPlace,
  context: WorkflowContext,
) {
  // The key follows the position, not the person: 2_after_approver_0 is the first entry after
  // sequence 2, and once it is removed the next entry takes over that key.
  return entries.map((entry, index): Unframed => ({
    key: `${keyStart}${index}`,
    // A user has no position to go by, and the submitter knows whom they have picked.
    contentProps: getWorkflowBaseContentProps(entry, { ...context, hideApprover: false }),
    removeProps: { ...place, external_path_code: entry.external_path_code },
  }));
}

function approverCell(approver: Unframed, containerProps: WorkflowFrame): WorkflowEditCell {
  const workflowItemProps = { ...approver, cellType: ClaimHeaderCellTypeEnum.Workflow, containerProps };
  return { type: EditCellType.Workflow, workflowItemProps };
}

function lineActionCell(end: LineEnd): WorkflowEditCell {
  // The head action opens the line's border and the tail action closes it, so the approvers
  // between them are framed as Body.
  const containerProps = { borderMarginStyle: end.actionTarget === 'H' ? Header : Footer, showSeparator: false };
  return { type: EditCellType.LineAction, lineActionProps: { ...end, containerProps } };
}

function sequenceCells(
  sequence: WorkflowEditSequence,
  shownNumber: number,
  ends: SequenceInsertions['concurrentHeaderTail'],
  context: WorkflowContext,
): WorkflowEditCell[] {
  return sequence.multiLineItems.flatMap(({ items, extendableFlag, externalPathCodeKey: key }, lineIndex) => {
    // Both conditions are needed. Without the action cells, the line's own first and last approver
    // have to close the border themselves.
    const isExtendable = sequence.concurrentFlag && extendableFlag;
    const head: LineEnd = { actionTarget: 'H', sequence_num: sequence.sequenceNum, linePathCodeKey: key };
    const tail: LineEnd = { ...head, actionTarget: 'T' };
    // Inserted and existing approvers are joined before framing, so that places and separators
    // count them all. One head entry and two route nodes become Header, Body and Footer in a line
    // that isn't extendable.
    const approvers = [
      ...inserted(ends?.headers?.[key], `line_header_approver_${key}_`, head, context),
      ...items.map(({ path_id, contentProps }) => ({ key: String(path_id), path_id, contentProps })),
      ...inserted(ends?.tails?.[key], `line_tail_approver_${key}_`, tail, context),
    ];
    // The number shows on the first card of the first line, which is the inserted one if something
    // was added at its head.
    const cells = approvers.map((approver, index) =>
      approverCell(approver, {
        borderMarginStyle: isExtendable ? Body : getPlaceInGroup(index, approvers.length),
        showSeparator: index < approvers.length - 1,
        showSequenceNum: lineIndex === 0 && index === 0,
        sequenceNum: shownNumber,
      }),
    );
    return isExtendable ? [lineActionCell(head), ...cells, lineActionCell(tail)] : cells;
  });
}

/** The steps are numbered as the submitter will see them, the inserted ones included. */
export function generateWorkflowEditContentProps(
  outline: readonly WorkflowEditSequence[],
  insertions: RouteInsertions,
  copyList: readonly CodedEntry[],
  context: WorkflowContext,
): WorkflowEditCell[] {
  // The functions below raise this counter as they run, so cells must be built in the order in
  // which they appear on screen.
  let shownNumber = 0;
  // Each entry becomes a step of its own, with a closed border and the next number. Missing
  // entries use up no number.
  const ownSteps = (entries: readonly CodedEntry[] | undefined, keyStart: string, place: InsertionPlace) =>
    inserted(entries, keyStart, place, context).map((approver) =>
      approverCell(approver, {
        borderMarginStyle: Full,
        showSeparator: false,
        showSequenceNum: true,
        sequenceNum: ++shownNumber,
      }),
    );
  const stepsAfter = (sequence_num: number, keyStart: string) =>
    ownSteps(insertions[sequence_num]?.afterSequenceApprovers, keyStart, { actionTarget: 'A', sequence_num });
  const sequenceAction = (sequence_num: number): WorkflowEditCell => ({
    type: EditCellType.SequenceAction,
    sequenceActionProps: { sequence_num, actionType: 'P' },
  });

  // The numbering relies on array elements being evaluated from first to last. With one entry
  // before the first step, sequences 1 and 2, one entry after sequence 1 and one copy, the shown
  // numbers are 1 for the first entry, 2 for sequence 1, 3 for the entry after it, 4 for sequence
  // 2 and 5 for the copy. The lines of a sequence share its number, as the counter rises once for
  // each sequence.
  return [
    sequenceAction(0),
    ...stepsAfter(0, 'first_approver_'),
    ...outline.flatMap((sequence) => [
      ...sequenceCells(sequence, ++shownNumber, insertions[sequence.sequenceNum]?.concurrentHeaderTail, context),
      ...stepsAfter(sequence.sequenceNum, `${sequence.sequenceNum}_after_approver_`),
      sequenceAction(sequence.sequenceNum),
    ]),
    ...ownSteps(copyList, 'submit_copy_list_', { actionTarget: 'C', sequence_num: 0 }),
    { type: EditCellType.CopyAction },
  ];
}
