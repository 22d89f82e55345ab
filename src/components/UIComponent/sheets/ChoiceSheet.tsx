/*
 * Shows choices as text rows in a bottom sheet, under an optional title and message. Rows, cancel
 * row and dismissal all go through `closeThen`, which closes the sheet before it runs the matching
 * callback. Only the options scroll, so the heading and the cancel row stay in view when the list
 * is long.
 */
import { ScrollView, StyleSheet, View } from 'react-native';
import { showFailureOf } from '@/services/failures';
import { hairline, ink, space, surface, Text, Touchable } from '../foundation';
import { CancelRow } from './CancelRow';
import { Sheet } from './Sheet';

export interface Choice {
  name: string;
  destructive?: boolean;
  /**
   * Wins over `destructive` in colour: a row with both is drawn faint, not red.
   */
  disabled?: boolean;
  testID?: string;
  onPress?: () => unknown;
}

export interface Choices {
  title?: string;
  message?: string;
  options: readonly Choice[];
  /**
   * Runs on the cancel row and also when the sheet is dismissed by a tap beside it or the back
   * key.
   */
  onCancel?: () => void;
}

/** A sheet of text rows, of which one is chosen. */
export function ChoiceSheet({
  open,
  title,
  message,
  options,
  onCancel,
  onClose,
}: Choices & { open: boolean; onClose: () => void }) {
  // Returns a handler, so calling it during render closes nothing yet. A missing `next` just
  // closes the sheet; one that opens another sheet relies on the closing having come first.
  const closeThen = (next?: () => unknown) => () => {
    onClose();
    showFailureOf(next?.());
  };
  return (
    <Sheet open={open} onClose={closeThen(onCancel)}>
      {Boolean(title || message) && (
        <View style={styles.row}>
          {title ? (
            <Text role="heading" weight="medium" align="center" color={ink.soft}>
              {title}
            </Text>
          ) : null}
          {message ? (
            <Text size="caption" align="center" color={ink.soft}>
              {message}
            </Text>
          ) : null}
        </View>
      )}
      <ScrollView bounces={false}>
        {options.map(({ name, destructive, disabled, testID, onPress }, index) => (
          <Touchable key={index} {...{ disabled, testID }} onPress={closeThen(onPress)} style={styles.row}>
            <Text size="title" align="center" color={disabled ? ink.faint : destructive ? ink.danger : ink.strong}>
              {name}
            </Text>
          </Touchable>
        ))}
      </ScrollView>
      <CancelRow onPress={closeThen(onCancel)} />
    </Sheet>
  );
}

/**
 * The heading block and the options share `row`, and so the same height and dividing line.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 52,
    justifyContent: 'center',
    padding: space.md,
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
  },
});
