/*
 * Shows a group's title in the theme's primary colour on a light band, with a bar of the same
 * colour at the left.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { useTheme } from '@/store';
import { space, Text } from '../foundation';

/** The title bar of a group of cells. */
export function ClaimSectionHeaderView({ title }: { title?: string }) {
  const { primary } = useTheme().theme;
  return (
    <View style={[styles.band, { borderLeftColor: primary }]}>
      <Text role="heading" weight="medium" color={primary}>
        {title}
      </Text>
    </View>
  );
}

/**
 * Taken off the left padding, so that bar and padding together equal the right padding.
 */
const BAR = 3;

const styles = StyleSheet.create({
  band: {
    borderLeftWidth: BAR,
    paddingLeft: space.lg - BAR,
    paddingRight: space.lg,
    paddingVertical: space.sm,
    backgroundColor: Colors.WhiteSmoke,
  },
});
