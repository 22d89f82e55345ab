/*
 * Draws a pressable form row: title on the left, the current value on the right, an arrow, and an
 * optional description beneath. It holds no state; the caller passes the chosen value back in
 * after `onPress` has led to a choice. With large text the title loses its width cap.
 */
import { StyleSheet, View } from 'react-native';
import {
  flexible,
  hairline,
  Icon,
  ink,
  isTextLarge,
  space,
  surface,
  Text,
  Touchable,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';

export interface ChoiceRowProps {
  title: string;
  /** The placeholder stands in only while this is missing. */
  value?: string;
  placeholder?: string;
  /**
   * Caps the value's lines. A nonzero cap also narrows the title from 55% to 35%, leaving a long
   * value more room.
   */
  valueLines?: number;
  description?: string;
  /** The value carries it with "_value", the description with "_description". */
  testID: string;
  onPress: () => unknown;
}

/** A row of a form whose value is chosen elsewhere. */
export function ChoiceRow({ title, value, placeholder, valueLines, description, testID, onPress }: ChoiceRowProps) {
  // An empty string counts as a value: it shows blank in the normal ink instead of the
  // placeholder, whereas an empty description is left out.
  return (
    <Touchable testID={testID} onPress={onPress} style={styles.frame}>
      <View style={styles.row}>
        <View style={[styles.texts, wrapsWhenLarge()]}>
          <Text weight="medium" style={!isTextLarge() && (valueLines ? styles.narrowTitle : styles.title)}>
            {title}
          </Text>
          <Text
            align="right"
            numberOfLines={valueLines}
            color={value === undefined ? ink.muted : ink.normal}
            testID={`${testID}_value`}
            style={flexible}
          >
            {value ?? placeholder}
          </Text>
        </View>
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
  texts: { flex: 1, flexDirection: 'row', alignItems: 'center', columnGap: space.sm },
});
