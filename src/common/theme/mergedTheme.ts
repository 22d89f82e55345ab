/*
 * Turns whatever theme the host hands over into a complete MergedTheme. getMergedTheme reads the
 * groups through colorOf, which drops unusable colours, and fills the gaps with shades of a given
 * primary from getHsvHex or with fixed defaults. The status colours come from SystemTheme,
 * whatever the host says.
 */
import { colord, extend } from 'colord';
import namesPlugin from 'colord/plugins/names';
import { asRecord } from '../json';
import { Colors, SystemTheme } from './colors';
import { getHsvHex } from './palette';

// Lets colord parse names such as 'white' or 'red'; without it colorOf would treat them as left
// out.
extend([namesPlugin]);

export interface ActionShades {
  primary: string;
  secondary: string;
  disable: string;
  disable_secondary: string;
}

/** The company's colours laid over the defaults: what every screen draws with. */
export interface MergedTheme {
  theme: { primary: string; secondary: string };
  navigation: { background: string; tint: string };
  action: { positive: ActionShades; negative: ActionShades };
  system: typeof SystemTheme.status_identifier;
}

export const DefaultActionShades: MergedTheme['action'] = {
  positive: { primary: '#3F98FF', secondary: '#EAF4FF', disable: '#C9E2FF', disable_secondary: '#F2F8FF' },
  negative: { primary: '#777E97', secondary: '#F4F4F8', disable: '#C8CAD4', disable_secondary: '#F4F4F8' },
};

/** A member that is empty, or that nobody could draw with, counts as left out. */
function colorOf(group: unknown, member: string): string | undefined {
  const value = asRecord(group)[member];
  return typeof value === 'string' && colord(value).isValid() ? value : undefined;
}

function mergeShades(given: unknown, defaults: ActionShades): ActionShades {
  const primary = colorOf(given, 'primary');
  // Without a primary the other given shades are dropped too, so that a custom shade is not mixed
  // with the default primary.
  if (!primary) return defaults;
  // For the primary #3F98FF, steps 2, 3 and 1 give #e3f4ff, #bae1ff and #f0f9ff.
  return {
    primary,
    secondary: colorOf(given, 'secondary') ?? getHsvHex(primary, 2),
    disable: colorOf(given, 'disable') ?? getHsvHex(primary, 3),
    disable_secondary: colorOf(given, 'disable_secondary') ?? getHsvHex(primary, 1),
  };
}

export function getMergedTheme(hostTheme?: unknown): MergedTheme {
  const { theme, navigation, action } = asRecord(hostTheme);
  const givenPrimary = colorOf(theme, 'primary');
  const primary = givenPrimary ?? Colors.DefaultNavigation;
  // A given secondary counts only beside a given primary; otherwise it is derived, as #f0f9ff is
  // from the default #3F98FF.
  return {
    theme: { primary, secondary: (givenPrimary && colorOf(theme, 'secondary')) ?? getHsvHex(primary, 1) },
    navigation: {
      background: colorOf(navigation, 'background') ?? primary,
      tint: colorOf(navigation, 'tint') ?? Colors.DefaultSystemBackground,
    },
    action: {
      positive: mergeShades(asRecord(action)['positive'], DefaultActionShades.positive),
      negative: mergeShades(asRecord(action)['negative'], DefaultActionShades.negative),
    },
    system: SystemTheme.status_identifier,
  };
}
