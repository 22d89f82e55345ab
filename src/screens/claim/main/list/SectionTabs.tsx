/*
 * Draws the tabs of the given sections and marks the one whose key is the current action's; a pick
 * scrolls the list there and makes that section current.
 */
import { ScrollingTabs } from '@/components/UIComponent/kit/ScrollingTabs';
import type { ClaimActionItem } from '../screen/enums';
import { useScreenValue } from '../screen/hooks';
import type { ScreenPartProps } from '../screen/types';
import { switchActionType } from './actList';

export function SectionTabs({ screen, entries }: ScreenPartProps & { entries: readonly ClaimActionItem[] }) {
  const chosen = useScreenValue(screen, ({ state }) => state.CurrentAction?.key);
  return <ScrollingTabs entries={entries} chosen={chosen} onPick={(entry) => switchActionType(screen, entry)} />;
}
