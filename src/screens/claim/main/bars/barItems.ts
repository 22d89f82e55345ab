/** The entries of the bottom bar. Whatever a press starts, its failure is shown. */
import { Dimensions } from 'react-native';
import type { IconName } from '@/common/icons';
import type { ActionButtonItem, ExtraActionItem } from '@/components/UIComponent/BottomActionBar';
import { showFailureOf } from '@/services/failures';

export interface ButtonLook extends Pick<ActionButtonItem, 'look' | 'positive'> {
  /** The most that it takes of the window's width. */
  share?: number;
  color?: string;
  face?: { backgroundColor?: string; borderColor?: string };
}

export const filled: ButtonLook = { look: 'primary' };
export const outlined: ButtonLook = { look: 'secondary' };

export function barButton(
  title: string,
  { share, color, face, ...role }: ButtonLook,
  testID: string | undefined,
  act: () => unknown,
): ActionButtonItem {
  return {
    type: 'text',
    title,
    testID,
    ...role,
    buttonStyle: { ...face, maxWidth: share && share * Dimensions.get('window').width },
    textStyle: color === undefined ? undefined : { color },
    onPress: () => showFailureOf(act()),
  };
}

export function extraAction(title: string, icon: IconName, act: () => unknown): ExtraActionItem {
  return { title, iconInfo: { source: icon }, onPress: () => showFailureOf(act()) };
}

/** Keeps the entries whose condition held. */
export function present<Item>(items: readonly (Item | false | undefined)[]): Item[] {
  return items.filter((item): item is Item => Boolean(item));
}
