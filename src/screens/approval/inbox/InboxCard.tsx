/*
 * Draws one inbox row as a document card. A current row carries either quick decision buttons or,
 * during batch selection, a tick box; a history row carries neither and can just be opened. What
 * the card says and which actions it offers comes from the readCard helpers, and presses go to
 * actRow or to onToggle.
 */
import { memo } from 'react';
import type { ApprovalListItem } from '@contract/api/approval';
import { isYes } from '@/common/json';
import type { CardAction, ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { PureClaimHeaderContainer } from '@/components/UIComponent/kit/PureClaimHeaderContainer';
import { t } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { usePreferences } from '@/services/preferences';
import { useAppSelector, useTheme } from '@/store';
import { decideQuickly, openDocument } from './actRow';
import type { InboxQuery, InboxRow } from './inboxRows';
import { isBatchable, readCard, readQuickActions, type InboxRules } from './readCard';

interface InboxCardProps {
  row: InboxRow;
  position: number;
  query: InboxQuery;
  rules: InboxRules;
  /** Missing outside batch selection. */
  selected: boolean | undefined;
  onToggle: (key: string) => void;
}

/**
 * memo skips the render while all props are identical, so an onToggle created anew on each render
 * would redraw every card.
 */
export const InboxCard = memo(function InboxCard({ row, position, query, rules, selected, onToggle }: InboxCardProps) {
  const navigator = useNavigator();
  const { positive, negative } = useTheme().action;
  const type = useAppSelector((state) => state.globalConfigReducer.global_header_types.hash[row.item.header_type_id]);
  const hideActionArea = isYes(usePreferences()['disable_mobile_approval_bottom_action']);
  const open = () => openDocument(navigator, row, query);

  function actionsOf(item: ApprovalListItem): CardAction[] {
    return readQuickActions(item, rules).map(({ name, icon, testSuffix, decision, disabled }) => {
      // An action without a decision opens the document, just like a press on the card.
      const act = decision ? () => decideQuickly(navigator, item, decision) : open;
      return {
        name: t(name),
        icon,
        disabled,
        theme: decision === 'rejected' ? negative : positive,
        testID: `${position}${testSuffix}`,
        onPress: disabled ? () => {} : act,
      };
    });
  }

  function controlsOf(item: ApprovalListItem): ClaimHeaderContainerProps {
    // undefined means that no batch selection is going on; false means that one is, with this row
    // not ticked.
    if (selected === undefined) return { actions: actionsOf(item) };
    const selectDisable = !isBatchable(item, rules);
    return { selectable: true, selected, selectDisable, onPressSelect: () => onToggle(row.key) };
  }

  return (
    <PureClaimHeaderContainer
      {...readCard(row, type)}
      {...(row.mode === 'current' && controlsOf(row.item))}
      hideActionArea={hideActionArea}
      testID={`Approval_${position}`}
      onPress={open}
    />
  );
});
