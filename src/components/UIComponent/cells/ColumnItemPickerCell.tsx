/*
 * Shows a column's title and value as a row that hands the column to `onPressItem`. `choose` is
 * shared by the title and the value area, so both lead to the same place unless the title explains
 * the column. The cell keeps no state; a new choice arrives as `value`.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import type { Maybe } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import { isActionColumnType } from '@/common/columns/types';
import { isYes } from '@/common/json';
import { flexible, space, Touchable } from '../foundation';
import { CellArrow, CellRow, CellTitle, CellValue } from './CellParts';
import { columnTestId, extraInfoPress, isChoiceLocked, type ColumnCellProps, type TitleFontProps } from './columnCell';

export interface ColumnItemPickerCellProps extends ColumnCellProps, TitleFontProps {
  value?: Maybe<string>;
  /** When it is missing, the column's own `read_only` and `formula` decide. */
  readOnlyFlag?: boolean;
  hideSeperateBottomFlag?: boolean;
  onPressItem?: (column: ColumnDefinition) => unknown;
}

/** A column whose value is chosen on another screen or sheet. */
export const ColumnItemPickerCell = memo(function ColumnItemPickerCell(props: ColumnItemPickerCellProps) {
  const { column, readOnlyFlag, titleColor, titleSize, titleWeight, hasExtraInfo } = props;
  // An action column also opens for reading.
  const disabled = isChoiceLocked(column, readOnlyFlag) && !isActionColumnType(column.column_type);
  // Undefined and not an empty function, so that the title gets no press handler either while the
  // choice is locked.
  const choose = disabled ? undefined : () => props.onPressItem?.(column);
  const id = columnTestId(column);
  // Looks at the flag alone: a column locked by its own `read_only` still shows its hint and the
  // arrow.
  const hint = readOnlyFlag ? undefined : column.hint;
  // The value area is named by its own text when it has any. With neither value nor hint nothing
  // would name it, so the column's title becomes its spoken label.
  return (
    <CellRow hideSeparator={props.hideSeperateBottomFlag}>
      <CellTitle
        {...{ titleColor, titleSize, titleWeight, hasExtraInfo }}
        title={column.end_user_column_name}
        required={isYes(column.required_flag) && !readOnlyFlag}
        onPress={hasExtraInfo ? extraInfoPress(props) : choose}
        testID={id}
      />
      <Touchable
        disabled={disabled}
        onPress={choose}
        accessibilityLabel={props.value || hint ? undefined : column.end_user_column_name}
        accessibilityHint={column.end_user_column_name}
        style={styles.valueArea}
      >
        <CellValue value={props.value} hint={hint} testID={`${id}_value`} />
        {!readOnlyFlag && <CellArrow />}
      </Touchable>
    </CellRow>
  );
});

const styles = StyleSheet.create({
  valueArea: { ...flexible, flexDirection: 'row', alignItems: 'center', gap: space.xs },
});
