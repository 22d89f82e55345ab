/*
 * Draws a date in a tinted band with a line of version text below it. Both strings are shown
 * exactly as they arrive, so any formatting or translation has to happen in the caller.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { radius, space, surface, Text } from '../foundation';

/** One entry of a document's version history. */
export function ClaimVersionInfoCell({
  creationDateValue,
  versionInfo,
}: {
  creationDateValue: string;
  versionInfo: string;
}) {
  return (
    <View style={styles.cell}>
      <View style={styles.band}>
        <Text color={Colors.DarkGray}>{creationDateValue}</Text>
      </View>
      <Text color={Colors.DarkGray} style={styles.info}>
        {versionInfo}
      </Text>
    </View>
  );
}

/**
 * The bottom border belongs to the cell itself, so the last entry of a list gets a line as well.
 */
const styles = StyleSheet.create({
  cell: {
    gap: space.sm,
    marginHorizontal: space.lg,
    marginBottom: space.xxs,
    paddingVertical: space.md,
    borderBottomWidth: 1,
    borderColor: surface.line,
  },
  band: {
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderRadius: radius.sm,
    backgroundColor: Colors.WhiteSmoke,
  },
  info: { marginHorizontal: space.md },
});
