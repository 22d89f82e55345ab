/** A multi-line route as the items of a timeline. Each line is one bordered group of cards. */
import type { EpochMs, Maybe } from '@contract/base';
import type { WorkflowPath } from '@contract/workflow';
import { ClaimHeaderCellTypeEnum } from '@/common/enums';
import { asRecords, isYes, sameId } from '@/common/json';
import { groupBy, sortedBy } from '@/common/lists';
import { getFndUserFullName } from '@/common/users';
import { routeOpenText } from '@/common/workflow/timeline';
import { LineContainerBorderMarginEnum } from '../cards/cardProps';
import { getWorkflowBaseContentProps, type ApproverCard, type WorkflowContext } from './approverCard';
import { getNodeKey, getRouteSequences, isQuery, type Route, type RouteSequence } from './routeLines';

export interface WorkflowFrame {
  borderMarginStyle: LineContainerBorderMarginEnum;
  showSeparator: boolean;
  showSequenceNum?: boolean;
  sequenceNum?: number;
  showOpenDate?: boolean;
  openDateValue?: string;
}

export interface QueryAnswer extends Pick<WorkflowPath, 'path_id' | 'status' | 'note' | 'user_name'> {
  richTextFlag: boolean;
}

/**
 * Stands for one or more query nodes with the same question; the date and the questioner come from
 * the first of them.
 */
export interface QuestionCard {
  question?: Maybe<string>;
  openDate?: Maybe<EpochMs>;
  questionerUserName?: string;
  answers: QueryAnswer[];
}

export type NodeIdentity = Pick<WorkflowPath, 'path_id' | 'parent_id' | 'status'> & { key: string };

/**
 * Checking cellType narrows contentProps to the matching kind of card.
 */
type Card = NodeIdentity &
  (
    | { cellType: typeof ClaimHeaderCellTypeEnum.Workflow; contentProps: ApproverCard }
    | { cellType: typeof ClaimHeaderCellTypeEnum.WorkflowQuery; contentProps: QuestionCard }
  );

export type WorkflowTimelineItem = Card & { containerProps: WorkflowFrame };

export interface TimelineOptions extends WorkflowContext {
  /** The path ids of the nodes whose queries are shown. */
  expanded?: ReadonlySet<number | undefined>;
  hideOpenDate?: boolean;
}

export function identityOf(sequenceNum: number, node: WorkflowPath): NodeIdentity {
  return { key: getNodeKey(sequenceNum, node), path_id: node.path_id, parent_id: node.parent_id, status: node.status };
}

/** How the card at `index` sits in a group of `count`. */
export function getPlaceInGroup(index: number, count: number): LineContainerBorderMarginEnum {
  const { Full, Header, Body, Footer } = LineContainerBorderMarginEnum;
  // With a count of 3 the places are Header, Body and Footer. Index 0 is tested first because in a
  // group of one it is also the last index, and that card must be Full.
  if (index === 0) return count === 1 ? Full : Header;
  return index === count - 1 ? Footer : Body;
}

export function toQueryAnswer({ path_id, status, note, user_name, rich_text_flag }: WorkflowPath): QueryAnswer {
  return { path_id, status, note, user_name, richTextFlag: isYes(rich_text_flag) };
}

/** There is a query node for each answerer; those with the same question make one card. */
function getRelatedAnswerArray(asker: WorkflowPath, sequence: RouteSequence, { users }: WorkflowContext): Card[] {
  // Sorting comes before grouping because the card takes its key, date and questioner from the
  // first node of the group. Queries without a question are left out, and a missing open date
  // counts as 0.
  const queries = sortedBy(
    sequence.nodes.filter((node) => isQuery(node) && node.question && sameId(node.parent_id, asker.path_id)),
    (query) => query.open_date ?? 0,
  );
  // Two queries asking A and one asking B give two cards, the one for A with two answers. The path
  // id on the card is that of the group's first node; each answer keeps its own.
  return [...groupBy(queries, (query) => query.question)].map(([question, group]) => ({
    ...identityOf(sequence.sequenceNum, group[0]),
    cellType: ClaimHeaderCellTypeEnum.WorkflowQuery,
    contentProps: {
      question,
      openDate: group[0].open_date,
      questionerUserName: getFndUserFullName(users, group[0].created_by),
      answers: group.map(toQueryAnswer),
    },
  }));
}

function cardsOf(node: WorkflowPath, sequence: RouteSequence, route: Route, options: TimelineOptions): Card[] {
  // Undefined when no expanded set is given; the default of getWorkflowBaseContentProps then makes
  // it false.
  const isExpanded = options.expanded?.has(node.path_id);
  // The question cards follow directly after their asker, within the same line. They are searched
  // for in the whole sequence, not just in the line.
  return [
    {
      ...identityOf(sequence.sequenceNum, node),
      cellType: ClaimHeaderCellTypeEnum.Workflow,
      contentProps: getWorkflowBaseContentProps(node, options, route, isExpanded),
    },
    ...(isExpanded ? getRelatedAnswerArray(node, sequence, options) : []),
  ];
}

/**
 * The number goes on each approver card of the line, but the flag to show it only on the first
 * card of a sequence's first line, so parallel lines don't repeat it.
 */
function frameLine(cards: Card[], sequenceNum: number, isFirstLine: boolean): WorkflowTimelineItem[] {
  const isApprover = (card?: Card) => card?.cellType === ClaimHeaderCellTypeEnum.Workflow;
  // A separator stands before the next approver, not between an approver and its questions. For
  // approver, question, approver the flags are false, true, false.
  return cards.map((card, index) => ({
    ...card,
    containerProps: {
      borderMarginStyle: getPlaceInGroup(index, cards.length),
      showSeparator: isApprover(cards[index + 1]),
      showSequenceNum: isFirstLine && index === 0,
      ...(isApprover(card) && { sequenceNum }),
    },
  }));
}

/**
 * Goes from sequence to line to node and flattens the result into one list, with the route's open
 * date on the first item.
 */
export function generateMultiLineWorkflowContentArray(route: Route, options: TimelineOptions): WorkflowTimelineItem[] {
  const items = getRouteSequences(route).flatMap((sequence) =>
    sequence.lines.flatMap((line, index) => {
      // The cards of the whole line are needed before framing, since unfolded questions change
      // which card is the last in the border.
      const cards = line.flatMap((node) => cardsOf(node, sequence, route, options));
      return frameLine(cards, sequence.sequenceNum, index === 0);
    }),
  );
  const [first, ...rest] = items;
  // An empty route has no item that could carry the date.
  if (!first || options.hideOpenDate) return items;
  const openDate = { showOpenDate: true, openDateValue: routeOpenText(asRecords(route)) };
  // The date goes into a copy of the first item's frame, so it adds no item and leaves the built
  // one unchanged.
  return [{ ...first, containerProps: { ...first.containerProps, ...openDate } }, ...rest];
}
