import type { IconName } from '@/common/icons';
import type { ActionButtonItem, ExtraActionItem } from '@/components/UIComponent/BottomActionBar';

/** A button at the top of a section. */
export function sectionButton(title: string, icon: IconName, testID: string, onPress: () => unknown): ActionButtonItem {
  return { type: 'text', look: 'card', fitsTitle: true, title, iconInfo: { source: icon }, testID, onPress };
}

/** A small one, in the row above those. */
export function extraAction(title: string, icon: IconName, testID: string, onPress: () => unknown): ExtraActionItem {
  return { title, iconInfo: { source: icon }, testID, onPress };
}
