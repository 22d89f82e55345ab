/** Which sections of lines the claim has, in the order of their blocks. */
import type { LinePath } from '@contract/claim';
import type { DocumentBlock } from '@contract/config';
import { isYes } from '@/common/json';
import { sortedBy, unique } from '@/common/lists';
import { getApproverColumnDetail, getLineBlockByPath, getLineData, isRequestType } from '../facts/document';
import { getAutoHideEmptyRepaymentBlock } from '../facts/imports';
import { isClaimChangable, isClaimModifiable } from '../facts/rights';
import type { ClaimActionItem } from '../screen/enums';
import type { ClaimView } from '../screen/types';
import { getActionItem } from './actionItems';

/**
 * The last two kinds have no line path of their own. Their lines are among the claim lines, marked
 * by the internal type 'advance', and the request type of the claim decides which of the two names
 * applies.
 */
type LineKind = LinePath | 'advance_line' | 'repayment';

interface LineSection {
  kind: LineKind;
  block: DocumentBlock | undefined;
}

/**
 * Looks at the enabled flag alone. The budget adjustment, transfer and breakdown sections use this
 * test when a claim is being filled in, so a hidden flag doesn't remove them there.
 */
const isEnabled = (block?: DocumentBlock) => isYes(block?.enabled_flag);
const isShown = (block?: DocumentBlock) => isEnabled(block) && !isYes(block?.hidden_flag);

function sectionOf(view: ClaimView, kind: LineKind, customTypeId?: number): LineSection {
  // Advances and repayments borrow the block of the claim lines, so they take its sequence number
  // and are sorted beside them.
  const path = kind === 'advance_line' || kind === 'repayment' ? 'claim_line' : kind;
  return { kind, block: getLineBlockByPath(view, path, customTypeId) };
}

/**
 * Conditions are tested only for being truthy, so a count of lines can stand as one: 0 leaves the
 * section out, 3 puts it in once.
 */
function sectionsWhen(view: ClaimView, conditions: Partial<Record<LineKind, unknown>>): LineSection[] {
  return (Object.keys(conditions) as LineKind[])
    .filter((kind) => conditions[kind])
    .map((kind) => sectionOf(view, kind));
}

/**
 * Gives one section per distinct type, so the ids 51, 52, 51 yield two. A type whose block isn't
 * enabled, or is hidden, yields none, even if the claim holds lines of it.
 */
function customSections(view: ClaimView, typeIds: readonly number[]): LineSection[] {
  return unique(typeIds)
    .map((id) => sectionOf(view, 'custom_line', id))
    .filter(({ block }) => isShown(block));
}

function offersRepayment(view: ClaimView): boolean {
  // A claim without a header type is looked up under 0.
  const hasNothingToRepay =
    view.store.claimHeaderCacheReducer.empty_repayment_header_type_hash[view.claim.header_type_id ?? 0];
  // Both are needed to hide the section early: the header type is marked as empty, and the setting
  // asks for hiding. Otherwise the list of assigned returns decides, and a missing list counts as
  // empty.
  if (hasNothingToRepay && getAutoHideEmptyRepaymentBlock(view)) return false;
  return Boolean(view.misc.returningData?.returningAssign?.list.length);
}

/** A claim that can be changed shows what may be added. */
function sectionsToFill(view: ClaimView): LineSection[] {
  // The lists may be absent, which counts as nothing that may be added.
  const { validAdvanceType = [], validNormalType = [], validCustomType = [] } = view.misc;
  const takesAdvances = validAdvanceType.length > 0;
  // The request type makes advances and repayment exclude each other, and both need a valid
  // advance type. Time lines appear only once there are some, while the budget sections go by
  // their blocks, even without lines.
  return [
    ...sectionsWhen(view, {
      advance_line: takesAdvances && isRequestType(view),
      repayment: takesAdvances && !isRequestType(view) && offersRepayment(view),
      claim_line: validNormalType.length,
    }),
    ...customSections(view, validCustomType),
    ...sectionsWhen(view, {
      time_line: getLineData(view, 'time_line').length,
      budget_line: isShown(getLineBlockByPath(view, 'budget_line')),
      budget_adjustment_line: isEnabled(getLineBlockByPath(view, 'budget_adjustment_line')),
      budget_transfer_line: isEnabled(getLineBlockByPath(view, 'budget_transfer_line')),
      budget_breakdown_line: isEnabled(getLineBlockByPath(view, 'budget_breakdown_line')),
    }),
  ];
}

/** Any other claim shows what it holds, and the custom blocks that a modification may add to. */
function sectionsHeld(view: ClaimView): LineSection[] {
  const lines = getLineData(view, 'claim_line');
  const hasAdvances = lines.some(({ internal_type }) => internal_type === 'advance');
  // A custom line without a type adds nothing here, because flatMap drops the empty array.
  const heldTypes = getLineData(view, 'custom_line').flatMap(({ type_id }) => type_id ?? []);
  // An addable type gets a section before it has any line, provided that its block carries the
  // modify flag. Types that are also held are merged later by customSections.
  const addableTypes = isClaimModifiable(view)
    ? (view.misc.validCustomType ?? []).filter((id) => isYes(getLineBlockByPath(view, 'custom_line', id)?.modify_flag))
    : [];
  return [
    ...sectionsWhen(view, {
      [isRequestType(view) ? 'advance_line' : 'repayment']: hasAdvances,
      claim_line: lines.some(({ internal_type }) => internal_type !== 'advance'),
    }),
    ...customSections(view, [...heldTypes, ...addableTypes]),
    ...sectionsWhen(view, {
      time_line: getLineData(view, 'time_line').length,
      budget_line: getLineData(view, 'budget_line').length,
      budget_adjustment_line: getLineData(view, 'budget_adjustment_line').length,
      budget_breakdown_line: getLineData(view, 'budget_breakdown_line').length,
      budget_transfer_line: getLineData(view, 'budget_transfer_line').length,
    }),
  ].filter((section) => !isHidden(view, section));
}

/** The column rights of an approver's node, where it has any, decide in place of the block. */
function isHidden(view: ClaimView, { kind, block }: LineSection): boolean {
  // Sections of the other kinds are kept whatever their flags say.
  if (kind !== 'custom_line' && kind !== 'budget_line') return false;
  const detail = getApproverColumnDetail(view);
  if (!detail) return isYes(block?.hidden_flag);
  // Budget lines match by type alone, custom lines also by type id: a hidden entry for 52 removes
  // that section and leaves 51. An empty detail hides nothing and still keeps the block's flag
  // from being asked.
  return detail.some(
    ({ type, type_id, hidden_flag }) =>
      type === kind && isYes(hidden_flag) && (kind === 'budget_line' || type_id === block?.custom_type_id),
  );
}

export function getLineActionsList(view: ClaimView): ClaimActionItem[] {
  const sections = isClaimChangable(view) ? sectionsToFill(view) : sectionsHeld(view);
  // Blocks without a sequence number go last. With 2 for the claim lines, 1 for custom type 52 and
  // none for 51, the order is 52, claim lines, 51.
  return sortedBy(sections, ({ block }) => block?.sequence_num ?? Number.MAX_SAFE_INTEGER).map(({ kind, block }) =>
    getActionItem(view, kind, block),
  );
}
