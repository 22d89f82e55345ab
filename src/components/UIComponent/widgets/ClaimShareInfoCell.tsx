/*
 * Draws one bordered box with a paragraph for each entry of `share`, in the order given and with a
 * line under each title.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { radius, space, surface, Text } from '../foundation';

/** With whom a document is shared, as titled paragraphs. */
export function ClaimShareInfoCell({ share = [] }: { share?: readonly { title: string; info: string }[] }) {
  // A missing list counts as empty, which still draws the box, with nothing in it. Positions serve
  // as keys because titles may repeat.
  return (
    <View style={styles.box}>
      {share.map(({ title, info }, position) => (
        <View key={position}>
          <Text size="title" weight="bold" style={styles.title}>
            {title}
          </Text>
          <Text color={Colors.DarkGray}>{info}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * `gap` spaces the paragraphs, so none is left over after the last.
 */
const styles = StyleSheet.create({
  box: {
    gap: space.lg,
    marginHorizontal: space.lg,
    marginVertical: space.md,
    padding: space.md,
    borderWidth: 1,
    borderColor: surface.line,
    borderRadius: radius.md,
  },
  title: { marginBottom: space.sm, paddingBottom: space.sm, borderBottomWidth: 1, borderColor: surface.line },
});
