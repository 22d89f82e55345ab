import { StyleSheet } from 'react-native';
import { Colors, SystemTheme } from '@/common/theme';

/** The one spacing scale. `lg` is the margin of a page and the padding of a card. */
export const space = { xxs: 2, xs: 4, sm: 8, md: 12, lg: 16, xl: 24, xxl: 32 } as const;

export const radius = { sm: 4, md: 8, lg: 12, round: 999 } as const;

/** The least height and width of anything that a finger has to hit. */
export const touchTarget = 44;

/** A window under this width has no room for all that usually stands side by side. */
export const NARROW_WINDOW = 360;

export const hairline = StyleSheet.hairlineWidth;

/** The one set of text sizes. */
export const font = {
  tiny: { fontSize: 10, lineHeight: 14 },
  caption: { fontSize: 12, lineHeight: 17 },
  body: { fontSize: 14, lineHeight: 20 },
  title: { fontSize: 16, lineHeight: 22 },
  heading: { fontSize: 18, lineHeight: 24 },
  display: { fontSize: 24, lineHeight: 30 },
} as const;

/** Text colours. All but `faint` (arrows, disabled things) keep a contrast of 4.5 on white. */
export const ink = {
  strong: Colors.DefultTextBlack,
  normal: Colors.DefaultTextDarkGray,
  soft: Colors.DefultTextLightBlack,
  /** Labels of what can only be read, remarks and placeholders. */
  muted: '#6C6C6C',
  faint: Colors.DefaultTextGrey,
  inverse: '#FFFFFF',
  danger: '#D93025',
  warning: '#A35A00',
  success: '#1B8540',
} as const;

export const surface = {
  page: Colors.DefaultBackgroundGray,
  card: '#FFFFFF',
  inset: SystemTheme.m_claim_content.content_background,
  line: Colors.SplitLineGray,
  border: Colors.DarkWhiteSmoke,
  scrim: 'rgba(0, 0, 0, 0.3)',
  /** Behind a dialog in the middle of the screen. */
  deepScrim: 'rgba(0, 0, 0, 0.5)',
} as const;
