import { StyleSheet, View } from 'react-native';
import { flexible, ink, radius, space, surface, Text, wrapsWhenLarge } from '@/components/UIComponent/foundation';
import type { getFlowItemProps } from './readFlows';

type FlowContentProps = ReturnType<typeof getFlowItemProps>;

/** The body of a card transaction's card. */
export function TransacionFlowContent({ num, date, header, transAmount, posAmount, extraInfo }: FlowContentProps) {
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
        <View style={styles.ends}>
          {[transAmount, posAmount].map(({ name }, index) => (
            <Text
              key={name}
              size="caption"
              align={index === 0 ? 'left' : 'right'}
              color={ink.soft}
              style={styles.yielding}
            >
              {name}
            </Text>
          ))}
        </View>
        <View style={[styles.ends, styles.wrapping]}>
          <Amount {...transAmount} />
          <Amount {...posAmount} atEnd />
        </View>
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

function Amount({ prefix, value, atEnd }: FlowContentProps['transAmount'] & { atEnd?: boolean }) {
  return (
    <View style={[styles.figure, atEnd && styles.atEnd]}>
      {prefix ? (
        <Text size="caption" color={ink.soft}>
          {prefix}
        </Text>
      ) : null}
      <Text size="heading" weight="medium" numberOfLines={1}>
        {value}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  body: { gap: space.xs, padding: space.md },
  ends: { flexDirection: 'row', justifyContent: 'space-between', columnGap: space.sm },
  yielding: { flexShrink: 1 },
  // Two long amounts stand under each other rather than being cut.
  wrapping: { flexWrap: 'wrap' },
  amounts: { marginVertical: space.xs, padding: space.sm, borderRadius: radius.md, backgroundColor: surface.inset },
  atEnd: { flexGrow: 1, justifyContent: 'flex-end' },
  figure: { flexDirection: 'row', alignItems: 'baseline', gap: space.xs },
  value: flexible,
  extra: { flexDirection: 'row', gap: space.md },
});
