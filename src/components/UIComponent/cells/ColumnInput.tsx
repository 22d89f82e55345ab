/*
 * Builds the input shared by text cells and, on iOS, the bar above the keyboard that ends the
 * input. The two are separate elements linked by id alone: the input names `barID`, and the
 * accessory view carries the same id as `nativeID`. Value, events and ref come from the caller and
 * pass straight through to the input.
 */
import type { Ref } from 'react';
import { InputAccessoryView, Platform, StyleSheet, type TextInput, View, type TextInputProps } from 'react-native';
import type { ColumnDefinition } from '@contract/columns';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { font, ink, Input, isTextLarge, space, Text, Touchable, touchTarget } from '../foundation';
import { columnTestId } from './columnCell';
import { endEditing } from '@/services/endEditing';

interface ColumnInputProps extends TextInputProps {
  ref: Ref<TextInput>;
  column: ColumnDefinition;
  /** Links the input to the bar above the iOS keyboard. */
  barID: string;
  barTestID?: string;
}

/** The input of a text cell. */
export function ColumnInput({ column, barID, barTestID, ...input }: ColumnInputProps) {
  // The order of the props matters. Those before the spread are defaults that a caller may
  // replace; `style` comes after it, so a style from the caller has no effect. An empty input
  // shows the column's hint even when read-only, but the general prompt only when it can be
  // edited.
  return (
    <>
      <Input
        accessibilityLabel={column.end_user_column_name}
        testID={columnTestId(column)}
        placeholder={column.hint || (input.readOnly ? undefined : t('Placeholder.enter'))}
        underlineColorAndroid="transparent"
        inputAccessoryViewID={barID}
        {...input}
        style={[styles.input, isTextLarge() && styles.roomy, input.multiline && [styles.multiline, growsInBrowser]]}
      />
      {Platform.OS === 'ios' && <DoneBar nativeID={barID} testID={barTestID} />}
    </>
  );
}

/** The number pads of iOS have no key that ends the input. */
export function DoneBar({ nativeID, testID }: { nativeID: string; testID?: string }) {
  const { theme } = useTheme();
  return (
    <InputAccessoryView nativeID={nativeID}>
      <View testID={testID} style={styles.bar}>
        <Touchable onPress={endEditing} style={styles.done}>
          <Text size="title" weight="medium" color={theme.primary}>
            {t('button.done')}
          </Text>
        </Touchable>
      </View>
    </InputAccessoryView>
  );
}

/** A phone's multi-line input grows with its text by itself, and ignores this. */
const growsInBrowser: object = { fieldSizing: 'content' };

/**
 * `minWidth: 0` lets the input shrink beside a long title. With large text `roomy` replaces it by
 * 55 percent, because it comes later in the style list.
 */
const styles = StyleSheet.create({
  input: {
    flex: 1,
    minWidth: 0,
    minHeight: touchTarget,
    padding: 0,
    fontSize: font.body.fontSize,
    color: ink.strong,
    textAlign: 'right',
  },
  roomy: { minWidth: '55%' },
  multiline: {
    lineHeight: font.body.lineHeight,
    paddingTop: space.md,
    paddingBottom: space.md,
    textAlignVertical: 'top',
  },
  bar: { alignItems: 'flex-end', backgroundColor: Colors.WhiteSmoke },
  done: { minHeight: touchTarget, justifyContent: 'center', paddingHorizontal: space.lg },
});
