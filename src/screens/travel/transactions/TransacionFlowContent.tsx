/*
 * Lays out the texts of one card transaction: number and date at the two ends of a line, an
 * optional heading, two amounts, and rows of extra information. It works out no values itself, as
 * they arrive ready from getFlowItemProps.
 */
import { StyleSheet, View } from 'react-native';
import { flexible, ink, radius, space, surface, Text, wrapsWhenLarge } from '@/components/UIComponent/foundation';
import type { getFlowItemProps } from './readFlows';

/**
 * Derived from the reader's return type, so a field renamed or removed there fails type checking
 * here.
 */
type FlowContentProps = ReturnType<typeof getFlowItemProps>;

/** The body of a card transaction's card. */
export function TransacionFlowContent({ num, date, header, transAmount, posAmount, extraInfo }: FlowContentProps) {
  // An empty header becomes null, because React Native does not accept a bare string inside a
  // View, not even an empty one. The titles of extraInfo serve as keys, so they must differ within
  // a card.
  return (
    <View style={styles.body}>
      <View style={[styles.ends, wrapsWhenLarge()]}>
        <Text size="caption" color={ink.normal} style={styles.yielding}>
          {num}
        </Text>
        <Text size="caption" color={ink.muted}>
          {date}
        </Text>
      </View>
      {header ? (
        <Text size="caption" align="center" color={ink.muted}>
          {header}
        </Text>
      ) : null}
      <View style={styles.amounts}>
        <Amount {...transAmount} />
        <Amount {...posAmount} atEnd />
      </View>
      {extraInfo.map(({ title, value }) => (
        <View key={title} style={[styles.extra, wrapsWhenLarge()]}>
          <Text color={ink.muted}>{title}</Text>
          <Text style={styles.value}>{value}</Text>
        </View>
      ))}
    </View>
  );
}

/**
 * Serves both amounts. The currency is left out when missing, and the value is kept to a single
 * line.
 */
function Amount({ name, prefix, value, atEnd }: FlowContentProps['transAmount'] & { atEnd?: boolean }) {
  return (
    <View style={[styles.yielding, atEnd && styles.atEnd]}>
      <Text size="caption" align={atEnd ? 'right' : 'left'} color={ink.soft}>
        {name}
      </Text>
      <View style={styles.figure}>
        {prefix ? (
          <Text size="caption" color={ink.soft}>
            {prefix}
          </Text>
        ) : null}
        <Text size="heading" weight="medium" numberOfLines={1}>
          {value}
        </Text>
      </View>
    </View>
  );
}

/**
 * `yielding` lets a long number shrink so that the date keeps its room. `atEnd` grows over the
 * free width, so the second amount stays at the right edge even after wrapping to a line of its
 * own.
 */
const styles = StyleSheet.create({
  body: { gap: space.xs, padding: space.md },
  ends: { flexDirection: 'row', justifyContent: 'space-between', columnGap: space.sm },
  yielding: { flexShrink: 1 },
  // Two long amounts stand under each other rather than being cut.
  amounts: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    columnGap: space.sm,
    marginVertical: space.xs,
    padding: space.sm,
    borderRadius: radius.md,
    backgroundColor: surface.inset,
  },
  atEnd: { flexGrow: 1, alignItems: 'flex-end' },
  figure: { flexDirection: 'row', alignItems: 'baseline', gap: space.xs },
  value: flexible,
  extra: { flexDirection: 'row', gap: space.md },
});
