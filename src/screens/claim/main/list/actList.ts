import type { ClaimActionEnum, ClaimActionItem } from '../screen/enums';
import type { ClaimScreen } from '../screen/types';
import { getActionsList } from './catalogue';

/** Scrolls to a section, or to one of its rows (the heading is row 0), and marks its tab. */
export function switchActionType(screen: ClaimScreen, entry: ClaimActionItem, rowIndex = 0): void {
  screen.scrollToSection(entry.key, rowIndex);
  screen.setState({ CurrentAction: entry });
}

/** Moves to the section of that kind, if the claim has it. */
export function showActionDetail(screen: ClaimScreen, kind: ClaimActionEnum): void {
  const entry = getActionsList(screen).find(({ key }) => key === kind);
  if (entry) switchActionType(screen, entry);
}

export function switchSectionDescription(screen: ClaimScreen, key: string): void {
  const expanded = screen.state.expandSectionList;
  screen.setState({
    expandSectionList: expanded.includes(key) ? expanded.filter((other) => other !== key) : [...expanded, key],
  });
}
