/*
 * Offers a list column's first values as chips under its title, for one choice or several. The
 * options are loaded by column type and scope; each chip is marked by comparing its value with
 * `currentValue`, and a press works out the next choice and hands it to `changeHandler`. No choice
 * is stored here, so the marks change only when the owner passes a new `currentValue`. The row
 * with the title and the display text stays visible whatever the loading does.
 */
import { memo } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Id, Maybe } from '@contract/base';
import type { ColumnDefinition } from '@contract/columns';
import { isMultiColumnType } from '@/common/columns/types';
import { isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { useLoad } from '@/services/loading/useLoad';
import { useTheme } from '@/store';
import { Button, Icon, ink, radius, space, surface, Text, Touchable, touchTarget } from '../foundation';
import { FailedRow } from '../Loaded';
import { CellRow, CellSeparator, CellTitle, CellValue } from './CellParts';
import { choiceAfterPress, chosenKeys, isChosen, loadChipOptions, type ChipChoice } from './chipOptions';
import { columnTestId, extraInfoPress, isChoiceLocked, type ColumnCellProps } from './columnCell';

export interface ColumnRadioPickerCellProps extends ColumnCellProps {
  /** When it is missing, the column's own `read_only` and `formula` decide. */
  readOnlyFlag?: boolean;
  /**
   * Decides which chips are marked, whereas `display` is the text in the row. The two are not
   * compared, so the owner has to change them together.
   */
  currentValue?: ChipChoice;
  display?: Maybe<string>;
  hideSeperateBottomFlag?: boolean;
  /** The column comes second, so that one handler can serve all cells of a form. */
  changeHandler: (newValue: Id | Id[] | null, column: ColumnDefinition) => unknown;
  /** Searches the values on the server instead of in the data engine. */
  FullDataFlag?: boolean;
}

/** A list column whose first values are chosen in place. */
export const ColumnRadioPickerCell = memo(function ColumnRadioPickerCell(props: ColumnRadioPickerCellProps) {
  const { column, readOnlyFlag, currentValue, changeHandler, titleColor, hasExtraInfo } = props;
  // Called even for a read-only cell, since hooks must run on every render; the chips are just not
  // shown then. Until data arrives the list is empty and the panel is left out.
  const { data: options = [], status, reload } = useChipOptions(column, props.FullDataFlag ?? false);
  // When the column's own flags lock it, the chips stay visible but take no press; only
  // `readOnlyFlag` removes them.
  const disabled = isChoiceLocked(column, readOnlyFlag);
  const multiple = isMultiColumnType(column.column_type);
  const id = columnTestId(column);
  // Clearing is offered only where several values can be chosen. It sends null and not an empty
  // list, so the handler must accept null.
  return (
    <View>
      <CellRow hideSeparator>
        <CellTitle
          {...{ titleColor, hasExtraInfo }}
          title={column.end_user_column_name}
          required={isYes(column.required_flag) && !readOnlyFlag}
          onPress={extraInfoPress(props)}
          testID={id}
        />
        <CellValue value={props.display} hint={readOnlyFlag ? undefined : column.hint} testID={`${id}_value`} />
      </CellRow>
      {!readOnlyFlag && status === 'failed' && (
        <View style={[styles.panel, styles.failed]}>
          <FailedRow onRetry={reload} />
        </View>
      )}
      {!readOnlyFlag && options.length > 0 && (
        <View style={styles.panel}>
          {multiple && (
            <Button
              compact
              look="secondary"
              title={t('button.clear')}
              disabled={disabled || chosenKeys(currentValue).length === 0}
              onPress={() => changeHandler(null, column)}
              testID={`${id}_clear`}
              style={styles.clear}
            />
          )}
          <View role={multiple ? 'group' : 'radiogroup'} style={styles.chips}>
            {options.map(({ value, display }, position) => (
              <Chip
                key={position}
                {...{ display, multiple, disabled }}
                chosen={isChosen(currentValue, value)}
                onPress={() => changeHandler(choiceAfterPress(currentValue, value, multiple), column)}
                testID={`${id}_${position}_radio_click`}
              />
            ))}
          </View>
        </View>
      )}
      {!props.hideSeperateBottomFlag && <CellSeparator />}
    </View>
  );
});

/** After a failed search the row still shows the value, and the chips can be asked for again. */
function useChipOptions({ column_type, scope }: ColumnDefinition, fromServer: boolean) {
  // `query` lists the same three values that `load` reads. One that is added to `load` belongs
  // here too, so that the query still tells different loads apart.
  return useLoad({
    query: [column_type, scope, fromServer],
    load: () => loadChipOptions(column_type, scope, fromServer),
    onFailure: ignoreFailure,
  });
}

interface ChipProps {
  display: string;
  chosen: boolean;
  multiple: boolean;
  disabled: boolean;
  onPress: () => unknown;
  testID: string;
}

/**
 * The role has to match that of the group around the chips: checkboxes in a `group`, radios in a
 * `radiogroup`.
 */
function Chip({ display, chosen, multiple, ...control }: ChipProps) {
  const { theme } = useTheme();
  // Half the window plus a margin: at a width of 400 the text may take 200 plus `space.md`, and a
  // longer one is cut off on its single line. The hook renders the chip again when the window's
  // width changes, as after a rotation.
  const maxWidth = useWindowDimensions().width / 2 + space.md;
  return (
    <Touchable {...control} role={multiple ? 'checkbox' : 'radio'} aria-checked={chosen} style={styles.chip}>
      <Icon name={chosen ? 'ItemSelected' : 'ItemDeselected'} color={theme.primary} />
      <Text numberOfLines={1} color={ink.normal} style={{ maxWidth }}>
        {display}
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  panel: {
    marginHorizontal: space.lg,
    marginBottom: space.md,
    paddingHorizontal: space.md,
    borderRadius: radius.md,
    backgroundColor: surface.inset,
  },
  failed: { paddingVertical: space.sm },
  clear: { alignSelf: 'flex-end' },
  chips: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.lg },
  chip: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.sm },
});
