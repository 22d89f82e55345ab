/*
 * Shows one audit row as a claim-line card. The row's kind picks the container's layout,
 * readActions decides which buttons the card offers, and cardActions gives each button its title
 * and handler. readCard turns the same row into the content inside, so the screen object is needed
 * both for choosing the actions and for running them.
 */
import { isRuleException } from '@/common/rules/levels';
import {
  getClaimLineDefaultContontainProps,
  getClaimLineDefaultGroupedContontainProps,
} from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { cardActions, type AuditScreen } from './actCard';
import { AiApprovalContent } from './AiApprovalContent';
import { readActions, readCard } from './readCard';
import type { AuditRow } from './readSections';

export function ResultCard({ screen, row, isLast }: { screen: AuditScreen; row: AuditRow; isLast: boolean }) {
  const { negative } = useTheme().action;
  // Plain and member rows stay untinted even when their result carries a group_color, and so does
  // a blocking result. A missing or blank colour ends up as undefined.
  const isTinted = (row.kind === 'single' || row.kind === 'summary') && !isRuleException(row.result);
  const actions = readActions(row, screen).map((action) => {
    const { title, testID, act } = cardActions[action];
    return { name: t(title), testID, theme: negative, onPress: () => act(screen, row) };
  });
  return (
    <ClaimLineContainer
      {...(row.kind === 'plain'
        ? getClaimLineDefaultContontainProps()
        : getClaimLineDefaultGroupedContontainProps(row.kind === 'member', isLast))}
      contentBackgroundColor={(isTinted && row.result.group_color) || undefined}
      extraActions={actions}
      testID="AI_APPROVAL_RESULT"
    >
      <AiApprovalContent {...readCard(row)} modalFlag={screen.params.ModalFlag} />
    </ClaimLineContainer>
  );
}
