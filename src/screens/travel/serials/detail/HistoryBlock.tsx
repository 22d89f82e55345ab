import { StyleSheet, View } from 'react-native';
import { ink, radius, space, Text } from '@/components/UIComponent/foundation';
import { CellStyles } from '@/components/UIComponent/kit/styles';
import { useTheme } from '@/store';
import type { readHistoryEntry } from './readDetail';

export function HistoryBlock({ number, operation, time, lines }: ReturnType<typeof readHistoryEntry>) {
  const { primary } = useTheme().theme;
  return (
    <View style={styles.block}>
      <View style={[styles.square, { backgroundColor: primary }]}>
        <Text weight="medium" color={ink.inverse}>
          {number}
        </Text>
      </View>
      <View style={styles.texts}>
        <Text weight="medium">{operation}</Text>
        <Text size="caption" color={ink.muted}>
          {time}
        </Text>
        {lines.map((line) => (
          <Text key={line} size="caption" color={ink.normal}>
            {line}
          </Text>
        ))}
      </View>
      <View style={CellStyles.SeperateBottom} />
    </View>
  );
}

const styles = StyleSheet.create({
  block: { flexDirection: 'row', alignItems: 'flex-start', gap: space.md, padding: space.lg },
  square: { minWidth: 28, minHeight: 28, alignItems: 'center', justifyContent: 'center', borderRadius: radius.sm },
  texts: { flex: 1, gap: space.xs },
});
