/** Opens a line, or the allocation of its expense. What is being typed in the header reaches the claim first. */
import type { LinePath } from '@contract/claim';
import { isYes } from '@/common/json';
import { settleForChild } from '@/services/document/editing';
import { openAllocation, openLine } from '@/services/document/opening';
import { fetchLookupsOf } from '../../bridge/lookups';
import { documentShown } from '../../bridge/write';
import { getHeaderType } from '../../facts/document';
import { getViewOnlyFlag, isInApproval, isLocked } from '../../facts/rights';
import type { ClaimScreen, ClaimView } from '../../screen/types';

const sourceOf = (view: ClaimView) => (view.params.RelatedViewOnly ? documentShown(view) : 'main');
const isOnlyShown = (view: ClaimView) => getViewOnlyFlag(view) || isLocked(view);

/** With `ValidationFlag` the editor checks the line's columns before it lets the user finish. */
export async function showLineDetailByPath(
  screen: ClaimScreen,
  path: LinePath,
  index: number,
  ValidationFlag = false,
): Promise<void> {
  if (!(await settleForChild(screen))) return;
  const { pathId, ShareFlag, ApproveFlag, ApproveHistoryFlag, validRuleIds, ruleRoleEnabled } = screen.state;
  const mode = { ValidationFlag, PathId: pathId, ShareFlag, ApproveFlag, ApproveHistoryFlag };
  const own = { ViewOnlyFlag: isOnlyShown(screen), RelatedViewOnly: false, validRuleIds, ruleRoleEnabled };
  await openLine(
    screen.navigator,
    { from: sourceOf(screen), path, index, onLinkedLoaded: (linked) => fetchLookupsOf(screen, linked) },
    screen.params.RelatedViewOnly ? mode : { ...mode, ...own },
  );
}

export async function showExpenseItemizeDetail(screen: ClaimScreen, index: number): Promise<void> {
  const { RelatedViewOnly = false, linkHeaderId } = screen.params;
  if (!(await settleForChild(screen)) || (RelatedViewOnly && !linkHeaderId)) return;
  const { headerTypeId, CreateNewFlag: CreateNew } = screen.state;
  const ApproveFlag = isInApproval(screen);
  const mode = RelatedViewOnly
    ? { ViewOnlyFlag: true, linkHeaderId }
    : { ViewOnly: isOnlyShown(screen) || ApproveFlag, ApproveFlag, CreateNew };
  openAllocation(screen.navigator, { from: sourceOf(screen), index }, { ...mode, headerTypeId, RelatedViewOnly });
}

/** Leads to where a line's share of its expense can be put right. */
export function validExpenseItemizeHandler(screen: ClaimScreen, index: number): Promise<void> {
  return isYes(getHeaderType(screen)?.split_flag)
    ? showExpenseItemizeDetail(screen, index)
    : showLineDetailByPath(screen, 'claim_line', index);
}
