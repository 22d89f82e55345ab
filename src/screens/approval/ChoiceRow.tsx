import { StyleSheet, View } from 'react-native';
import { hairline, Icon, ink, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';

export interface ChoiceRowProps {
  title: string;
  /** The placeholder stands in only while this is missing. */
  value?: string;
  placeholder?: string;
  valueLines?: number;
  description?: string;
  /** The value carries it with "_value", the description with "_description". */
  testID: string;
  onPress: () => unknown;
}

/** A row of a form whose value is chosen elsewhere. */
export function ChoiceRow({ title, value, placeholder, valueLines, description, testID, onPress }: ChoiceRowProps) {
  return (
    <Touchable testID={testID} onPress={onPress} style={styles.frame}>
      <View style={styles.row}>
        <Text weight="medium" style={valueLines ? styles.narrowTitle : styles.title}>
          {title}
        </Text>
        <Text
          align="right"
          numberOfLines={valueLines}
          color={value === undefined ? ink.muted : ink.normal}
          testID={`${testID}_value`}
          style={styles.value}
        >
          {value ?? placeholder}
        </Text>
        <Icon name="ArrowRightGray" size={16} />
      </View>
      {description ? (
        <Text size="caption" color={ink.soft} testID={`${testID}_description`}>
          {description}
        </Text>
      ) : null}
    </Touchable>
  );
}

const styles = StyleSheet.create({
  frame: { gap: space.sm, paddingVertical: space.lg, borderBottomWidth: hairline, borderBottomColor: surface.line },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  title: { maxWidth: '55%' },
  narrowTitle: { maxWidth: '35%' },
  value: { flex: 1 },
});
