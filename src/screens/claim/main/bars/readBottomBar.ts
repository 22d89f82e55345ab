/*
 * Decides which bottom bar a claim gets and leaves the buttons to the approver's and the owner's
 * readers. The modes are tested in a fixed order and the first that fits wins, so the owner's bar
 * is what remains when none applies. Nothing is kept between calls: the bar is read afresh from
 * the screen. The buttons under open warnings are separate and depend on the event that raised
 * them.
 */
import type { ActionButtonItem, BottomActionBar } from '@/components/UIComponent/BottomActionBar';
import { t } from '@/i18n';
import { getViewOnlyFlag, isInApproval } from '../facts/rights';
import { closeAnyway } from '../owner/actOwner';
import { dismissWarnings } from '../rules/actRules';
import { backToRoot } from '../screen/leave';
import type { ClaimScreen } from '../screen/types';
import { submitAnyway } from '../submit/actSubmit';
import { barButton, filled, outlined } from './barItems';
import { readApproverButtons, readApproverExtras } from './readApproverBar';
import { readOwnerButtons, readOwnerExtras, readSharedExtras } from './readOwnerBar';

/** The bar that the claim gets in its mode and status. */
export function readBottomBar(screen: ClaimScreen): BottomActionBar {
  // Tested before the view-only check, so that a related document opened out of an approval keeps
  // its way back.
  if (screen.params.RelatedViewOnly && screen.state.ApproveFlag)
    return { actions: [barButton(t('button.backToCurrentApproval'), outlined, undefined, () => backToRoot(screen))] };
  // An empty bar has neither actions nor extra entries.
  if (getViewOnlyFlag(screen)) return {};
  if (isInApproval(screen)) return { actions: readApproverButtons(screen), extraActions: readApproverExtras(screen) };
  // Somebody the claim was shared with gets extra entries but no main buttons.
  if (screen.state.ShareFlag) return { extraActions: readSharedExtras(screen) };
  return { actions: readOwnerButtons(screen), extraActions: readOwnerExtras(screen) };
}

/** The two answers to the warnings that have interrupted a submission or a close. */
export function readWarningButtons(screen: ClaimScreen): ActionButtonItem[] {
  // Any event but "expclosed" gets the pair for a submission. Both pairs go back through
  // dismissWarnings, and they differ in what ignoring the warnings resumes: the close or the
  // submission.
  if (screen.state.valRuleEvent === 'expclosed')
    return [
      barButton(t('button.back'), outlined, 'CLAIM_cancel', () => dismissWarnings(screen)),
      barButton(t('button.ignoreAndClose'), filled, 'CLAIM_submit', () => closeAnyway(screen)),
    ];
  return [
    barButton(t('button.backToEdit'), outlined, 'CLAIM_save', () => dismissWarnings(screen)),
    barButton(t('button.ignoreAndSubmit'), filled, 'CLAIM_submit', () => submitAnyway(screen)),
  ];
}
