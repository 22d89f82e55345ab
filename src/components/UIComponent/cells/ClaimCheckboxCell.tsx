/*
 * Draws a yes/no column as a title with a check icon at the right end. A press only reports the
 * column's name and source, so the icon changes once the owner passes a new value. Where the title
 * sits depends on whether it has a press of its own.
 */
import { memo } from 'react';
import { StyleSheet } from 'react-native';
import { isYes } from '@/common/json';
import { ink, Icon, Touchable, touchTarget } from '../foundation';
import { CellRow, CellTitle } from './CellParts';
import { extraInfoPress, type ColumnCellProps, type TitleFontProps } from './columnCell';

export interface ClaimCheckboxCellProps extends ColumnCellProps, TitleFontProps {
  value?: boolean;
  view_only?: boolean;
  /** The owner flips the value; the cell never does. */
  onPress?: (columnName: string, source: string | undefined) => unknown;
}

/** A yes/no column. The whole row flips it, as one control, unless a press on the title explains the column. */
export const ClaimCheckboxCell = memo(function ClaimCheckboxCell(props: ClaimCheckboxCellProps) {
  const { column, value = false, view_only, titleColor, titleSize, titleWeight, hasExtraInfo } = props;
  // Either source locks the control, but only `view_only` hides the required mark.
  const readOnly = view_only || isYes(column.read_only);
  const explain = extraInfoPress(props);
  // Goes inside the control when it has no press of its own, so that pressing it flips the value;
  // otherwise it stands beside the control, which then holds just the icon and needs a spoken
  // label.
  const title = (
    <CellTitle
      {...{ titleColor, titleSize, titleWeight, hasExtraInfo }}
      title={column.end_user_column_name}
      required={isYes(column.required_flag) && !view_only}
      widthShare={0.7}
      onPress={explain}
      style={styles.title}
    />
  );
  return (
    <CellRow>
      {explain && title}
      <Touchable
        role="checkbox"
        aria-checked={value}
        accessibilityLabel={explain && column.end_user_column_name}
        disabled={readOnly}
        onPress={() => props.onPress?.(column.application_column_name, column.source)}
        style={styles.control}
      >
        {!explain && title}
        <Icon
          name={value ? 'CheckOn' : 'CheckOff'}
          size={22}
          color={readOnly ? ink.faint : undefined}
          style={styles.box}
        />
      </Touchable>
    </CellRow>
  );
});

const styles = StyleSheet.create({
  title: { flexShrink: 1 },
  control: { flex: 1, minWidth: touchTarget, minHeight: touchTarget, flexDirection: 'row', alignItems: 'center' },
  box: { marginLeft: 'auto' },
});
