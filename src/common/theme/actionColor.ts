/*
 * Picks the text, background and border colours of a button from its sign, state and kind.
 * getActionColor takes the positive or negative shades of the merged theme, or the default shades
 * when there is no theme, and look builds the result from them, with tintColor equal to the text
 * colour.
 */
import { Colors, SystemTheme } from './colors';
import { DefaultActionShades, type MergedTheme } from './mergedTheme';

/** The three looks of a button: tinted (on cards), filled and outlined. */
export const ActionModule = { CARD: 'card', PRIMARY: 'primary', SECONDARY: 'secondary' } as const;
export type ActionModule = (typeof ActionModule)[keyof typeof ActionModule];

export interface ActionColor {
  color: string;
  tintColor: string;
  backgroundColor: string;
  borderColor: string;
}

const white = Colors.DefaultSystemBackground;

function look(color: string, backgroundColor: string, borderColor = backgroundColor): ActionColor {
  return { color, tintColor: color, backgroundColor, borderColor };
}

export function getActionColor(
  theme: MergedTheme | undefined,
  positive: boolean,
  enabled: boolean,
  module: ActionModule,
): ActionColor {
  const shades = (theme?.action ?? DefaultActionShades)[positive ? 'positive' : 'negative'];
  switch (module) {
    case ActionModule.CARD:
      if (enabled) return look(shades.primary, shades.secondary);
      // Only the positive card gets a distinct border when disabled: by default #C9E2FF around
      // #F2F8FF.
      return look(shades.disable, shades.disable_secondary, positive ? shades.disable : shades.disable_secondary);
    case ActionModule.SECONDARY: {
      // The negative outlined button ignores the theme's shades, and its white border blends into
      // its background.
      if (!positive)
        return look(
          enabled ? SystemTheme.m_claim_content.text.secondary : SystemTheme.m_claim_content_invalid.tint,
          white,
        );
      const color = enabled ? shades.primary : shades.disable;
      return look(color, white, color);
    }
    default:
      return enabled ? look(white, shades.primary) : look(shades.disable, shades.disable_secondary);
  }
}
