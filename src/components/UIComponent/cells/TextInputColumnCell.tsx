import { memo, useImperativeHandle, type ReactNode, type Ref } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { getKeyboardType } from '@/common/columns/input';
import { isYes } from '@/common/json';
import { BAR_TEXT_SCALE, ink, radius, space, Text, Touchable, touchTarget } from '../foundation';
import { CellRow, CellTitle } from './CellParts';
import { extraInfoPress, titleWithUnit, type ColumnCellProps } from './columnCell';
import { ColumnInput } from './ColumnInput';
import {
  cleanInput,
  groupedInput,
  holdsNumber,
  maxInputLength,
  toggleSign,
  typedValue,
  type TypedValue,
} from './textRules';
import { useTextDraft } from './useTextDraft';

export interface TextInputColumnCellHandle {
  /** Shows a text other than `value`. Not needed for changes of `value`, which the cell follows by itself. */
  forceUpdateText(value: Maybe<string>): void;
}

export interface TextInputColumnCellProps extends ColumnCellProps {
  ref?: Ref<TextInputColumnCellHandle>;
  value?: Maybe<string>;
  editable?: boolean;
  /** Offers the sign toggle. */
  negativeFlag?: boolean;
  /** Stands at the right of the input, in place of the sign toggle. */
  buttonFuncElement?: ReactNode;
  /**
   * Editing has ended. An owner whose `value` follows later returns the promise of its edit: the
   * cell shows the typed text until that has settled, and `value` again from then on.
   */
  onBlur?: (columnName: string, value: TypedValue, source: string | undefined) => unknown;
  /** Every cleaned change, at once. */
  onChangeText?: (columnName: string, text: string) => unknown;
  hideSeperateBottomFlag?: boolean;
  multiline?: boolean;
  /** Shows a serial number in groups of this many digits. */
  autoSliceLength?: number;
}

/** A column of one-line texts or of numbers. */
export const TextInputColumnCell = memo(function TextInputColumnCell(props: TextInputColumnCellProps) {
  const { column, editable, titleColor, hasExtraInfo, buttonFuncElement } = props;
  const name = column.application_column_name;
  const isNumber = holdsNumber(column);
  const shown = (value: Maybe<string>) => cleanInput(column, value, '.').value;
  const handOver = (edited: string) => props.onBlur?.(name, typedValue(column, edited), column.source);
  const { text, draft, input, focusProps } = useTextDraft(shown(props.value), handOver);
  useImperativeHandle(props.ref, () => ({ forceUpdateText: (value) => draft.replace(shown(value)) }));

  const change = (changed: string) => {
    const { value, blurFlag } = cleanInput(column, changed);
    // A pasted number may come with blanks and a currency: it is measured without them, and never cut.
    if (isNumber && value.length > maxInputLength(column)) return;
    draft.type(value);
    if (props.onChangeText) props.onChangeText(name, value);
    else if (blurFlag) input.current?.blur();
  };
  const flipSign = () => {
    draft.type(toggleSign(text));
    draft.finish();
  };

  return (
    <CellRow hideSeparator={props.hideSeperateBottomFlag}>
      <CellTitle
        {...{ titleColor, hasExtraInfo }}
        title={titleWithUnit(column)}
        required={editable && isYes(column.required_flag)}
        widthShare={1 / 3}
        onPress={extraInfoPress(props)}
        onTap={editable === false ? undefined : () => input.current?.focus()}
      />
      <ColumnInput
        {...focusProps}
        ref={input}
        column={column}
        barID={`${name}_textinput`}
        barTestID={`${name}_textinput`}
        value={groupedInput(column, text, props.autoSliceLength)}
        onChangeText={change}
        readOnly={editable === false}
        multiline={props.multiline}
        maxLength={isNumber ? undefined : maxInputLength(column)}
        keyboardType={getKeyboardType(column.column_type, column.scope?.precision)}
        autoCapitalize={column.column_type === 'email' ? 'none' : undefined}
        returnKeyType="done"
        // Also where the text wraps, the return key ends the editing and adds no line.
        blurOnSubmit
        onSubmitEditing={() => input.current?.blur()}
      />
      {buttonFuncElement ? (
        <View style={styles.side}>{buttonFuncElement}</View>
      ) : (
        editable && props.negativeFlag && text !== '' && <SignToggle onPress={flipSign} />
      )}
    </CellRow>
  );
});

function SignToggle({ onPress }: { onPress: () => void }) {
  return (
    <Touchable onPress={onPress} style={[styles.side, styles.toggle]}>
      <Text
        maxFontSizeMultiplier={BAR_TEXT_SCALE}
        size="caption"
        weight="bold"
        align="center"
        color={ink.inverse}
        style={styles.sign}
      >
        +/-
      </Text>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  side: { justifyContent: 'center' },
  toggle: { width: touchTarget },
  sign: { paddingVertical: space.xs, borderRadius: radius.sm, overflow: 'hidden', backgroundColor: ink.muted },
});
