/*
 * Draws a large icon in the theme's primary colour above an optional text, both centred, with
 * defaults for the icon and the other colours.
 */
import { StyleSheet, View } from 'react-native';
import type { IconName } from '@/common/icons';
import { useTheme } from '@/store';
import { Icon, ink, space, surface, Text } from '../foundation';

interface NoDataBackgroundViewProps {
  description?: string;
  backgroundColor?: string;
  descriptionColor?: string;
  backgroudIcon?: IconName;
}

/** What an empty list shows. It fills the space it is given. */
export function NoDataBackgroundView({
  description,
  backgroundColor = surface.card,
  descriptionColor = ink.soft,
  backgroudIcon = 'NoData',
}: NoDataBackgroundViewProps) {
  const { theme } = useTheme();
  return (
    <View style={[styles.frame, { backgroundColor }]}>
      <Icon name={backgroudIcon} size={90} color={theme.primary} />
      <Text size="title" align="center" color={descriptionColor}>
        {description}
      </Text>
    </View>
  );
}

/**
 * `flexGrow` only takes room the parent has to spare; in a parent as high as its content, the
 * frame is just as high as icon, text and padding.
 */
const styles = StyleSheet.create({
  frame: { flexGrow: 1, alignItems: 'center', justifyContent: 'center', gap: space.lg, padding: space.xl },
});
