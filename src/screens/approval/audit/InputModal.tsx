/*
 * Asks for a short text in a dialog, typed or put together from ready phrases. Visibility belongs
 * to the caller, the text to this component. Confirming hands the text over and waits; closing is
 * left to the caller, who may hide the dialog before the answer comes. Cancel and the system's
 * request to close take the same path and leave the text alone.
 */
import { useState } from 'react';
import { KeyboardAvoidingView, Modal, ScrollView, StyleSheet, View } from 'react-native';
import { Button, ink, radius, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { CountedInput } from '../comment/CountedInput';

interface InputModalProps {
  isVisible: boolean;
  title?: string;
  subTitle?: string;
  /** Phrases that a press appends to the text. */
  shortcuts?: readonly string[];
  maxLength?: number;
  onClose: () => void;
  /** Resolves to whether the text was taken. Until it is, every opening shows it again. */
  onConfirm: (text: string) => Promise<boolean>;
}

/** Asks for a short text, over the dimmed screen. */
export function InputModal({
  isVisible,
  subTitle,
  shortcuts = [],
  maxLength = 255,
  onClose,
  ...props
}: InputModalProps) {
  // Survives hiding as long as the caller keeps the component mounted and toggles `isVisible`.
  const [text, setText] = useState('');

  // False or a failure keeps the text for another try. It is passed on as typed, even when empty.
  async function confirm() {
    if (await props.onConfirm(text)) setText('');
  }

  // A phrase is cut to fit, since setting the state directly isn't limited by the input: with 250
  // characters of 255, a phrase of 10 adds 5. `handled` lets a phrase be pressed while the
  // keyboard is up, without the first tap merely closing it.
  return (
    <Modal transparent statusBarTranslucent animationType="fade" visible={isVisible} onRequestClose={onClose}>
      <KeyboardAvoidingView behavior="padding" style={styles.backdrop}>
        <View style={styles.card}>
          <Text role="heading" size="heading" weight="bold" align="center" style={styles.header}>
            {props.title ?? t('MSG.Hint')}
          </Text>
          <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.content}>
            {subTitle ? <Text color={ink.normal}>{subTitle}</Text> : null}
            <View style={styles.chips}>
              {shortcuts.map((phrase) => (
                <Touchable
                  key={phrase}
                  onPress={() => setText((text + phrase).slice(0, maxLength))}
                  style={styles.target}
                >
                  <Text size="caption" color={ink.normal} style={styles.chip}>
                    {phrase}
                  </Text>
                </Touchable>
              ))}
            </View>
            <CountedInput autoFocus height={160} value={text} onChangeText={setText} maxLength={maxLength} />
          </ScrollView>
          <View style={styles.buttons}>
            <Button title={t('button.cancel')} look="secondary" onPress={onClose} style={styles.button} />
            <Button title={t('button.confirm')} onPress={confirm} style={styles.button} />
          </View>
        </View>
      </KeyboardAvoidingView>
    </Modal>
  );
}

/**
 * At 80% of the height the card stops growing and the middle scrolls, so heading and buttons stay
 * in view.
 */
const styles = StyleSheet.create({
  backdrop: { flex: 1, justifyContent: 'center', backgroundColor: surface.deepScrim },
  card: { maxHeight: '80%', marginHorizontal: space.xl, borderRadius: radius.lg, backgroundColor: surface.card },
  header: { padding: space.lg, borderBottomWidth: 1, borderColor: surface.line },
  content: { gap: space.sm, padding: space.lg },
  chips: { flexDirection: 'row', flexWrap: 'wrap', columnGap: space.md },
  target: { minHeight: touchTarget, justifyContent: 'center' },
  chip: { padding: space.sm, borderWidth: 1, borderColor: surface.line, borderRadius: radius.md },
  buttons: { flexDirection: 'row', gap: space.md, padding: space.md, borderTopWidth: 1, borderColor: surface.line },
  button: { flex: 1 },
});
