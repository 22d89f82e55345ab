/*
 * Draws a glyph from the icon registry inside a box of a set size. The paint is the caller's
 * colour or else follows from the tone in the registry entry, and it also fills the shape where
 * the entry says so. The box is hidden from screen readers, so whatever holds the icon has to give
 * it a name.
 */
import { memo } from 'react';
import { View, type DimensionValue, type StyleProp, type ViewStyle } from 'react-native';
import { Icons, type IconEntry, type IconName } from '@/common/icons/registry';
import { Colors, SystemTheme } from '@/common/theme';
import { useTheme } from '@/store';
import { showSame } from './steady';
import { ink } from './tokens';

export interface IconProps {
  name: IconName;
  size?: number;
  /** For pictures that aren't square. */
  width?: DimensionValue;
  /** Overrides the icon's own tone. */
  color?: string;
  style?: StyleProp<ViewStyle>;
}

const tones = {
  plain: ink.normal,
  faint: Colors.DefaultTextLightGray,
  success: SystemTheme.status_identifier.completed.primary,
  warning: SystemTheme.status_identifier.warning.primary,
  danger: Colors.RuleResultException,
};

/**
 * `width` falls back to `size`, so `size={12}` alone gives a box of 12 by 12.
 */
export const Icon = memo(function Icon({ name, size = 20, width = size, color, style }: IconProps) {
  const { theme } = useTheme();
  const { glyph: Glyph, tone, filled }: IconEntry = Icons[name];
  // An entry without a tone counts as `plain`; only the tone 'theme' follows the host's theme.
  const paint = color ?? (tone === 'theme' ? theme.primary : tones[tone ?? 'plain']);
  return (
    <View aria-hidden style={[{ width, height: size }, style]}>
      <Glyph width="100%" height="100%" color={paint} fill={filled ? paint : 'none'} strokeWidth={1.8} />
    </View>
  );
}, showSame);
