/*
 * Shows a title, an optional description and an arrow as one pressable row. While disabled, the
 * row stays in place but takes no press and loses its arrow.
 */
import { StyleSheet, View } from 'react-native';
import { ink, space, steady, Text, Touchable } from '../foundation';
import { CellStyles } from '../kit/styles';
import { CellArrow, CellSeparator, RequiredMark } from './CellParts';

/**
 * `disabled` is not optional, so each caller has to decide whether the row leads anywhere.
 */
export interface ColumnLineActionCellProps {
  title: string;
  titleColor?: string;
  description?: string;
  required?: boolean;
  disabled: boolean;
  onPressItem?: () => unknown;
  testID?: string;
}

/** A row that leads to another screen. */
export const ColumnLineActionCell = steady(function ColumnLineActionCell(props: ColumnLineActionCellProps) {
  const { title, titleColor, description, required, disabled } = props;
  // An empty description has to become null: with `&&` the empty string itself would end up
  // directly in a `View`, and React Native accepts text only inside `Text`.
  return (
    <Touchable
      disabled={disabled}
      onPress={props.onPressItem}
      testID={props.testID}
      style={[CellStyles.CellContainer, styles.row]}
    >
      <View style={styles.texts}>
        <Text color={titleColor}>
          {title}
          {required && <RequiredMark />}
        </Text>
        {description ? (
          <Text size="caption" color={ink.muted}>
            {description}
          </Text>
        ) : null}
      </View>
      {!disabled && <CellArrow />}
      <CellSeparator />
    </Touchable>
  );
});

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'center', paddingHorizontal: space.lg, paddingVertical: space.sm },
  texts: { flex: 1, gap: space.xxs },
});
