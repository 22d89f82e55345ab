/*
 * Takes a feedback text and submits it once the user has confirmed. `send` asks, runs the request
 * and tells whether it was done; after that the text is cleared, thanks are shown and the screen
 * goes back. The entry guard watches the same text, which ties the order of these steps together.
 */
import { useState } from 'react';
import { StyleSheet } from 'react-native';
import { ink, Input, space, Text } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { submitFeedback } from '@/services/api/me';
import { clientVersion } from '@/services/document/uploadStamp';
import { readLaunchValue } from '@/services/launch';
import { useEntryGuard } from '@/services/navigation';
import { send } from '@/services/sending';
import { FormPage } from '../form/FormPage';
import { inputStyles } from '../parts/inputStyles';

/**
 * Serves as both the input's limit and the counter's second number, as in 12/500, so the two
 * cannot drift apart.
 */
const MOST_CHARACTERS = 500;

export function FeedbackScreen() {
  const [text, setText] = useState('');
  // Blanks alone do not count as an entry to be guarded.
  const { navigator } = useEntryGuard(text.trim() !== '');

  async function submit() {
    const { done } = await send(navigator, {
      ask: { title: t('HUD.ConfirmToSubmit'), destructive: true },
      busy: false,
      // The version is read when the request runs, and an empty or absent one is sent on as
      // '--missing--'.
      request: async () =>
        submitFeedback(text, clientVersion((await readLaunchValue('version_info')) || '--missing--')),
    });
    // Unless the sending was done, the text stays in place for another try.
    if (!done) return;
    // Comes before goBack, so that the guard no longer sees an entry by the time the notice is
    // closed.
    setText('');
    if (await notice({ title: t('Feedback.ThanksForYourAdvice'), buttonText: t('button.done') })) navigator.goBack();
  }

  return (
    <ScreenFrame headerRight={<HeaderButton title={t('button.submit')} testID="Feedback_submit" onPress={submit} />}>
      <FormPage>
        <Input
          multiline
          autoFocus
          maxLength={MOST_CHARACTERS}
          accessibilityLabel={t('MeScreen.Feedback')}
          testID="Feedback_input"
          placeholder={t('Feedback.Placeholder')}
          value={text}
          onChangeText={setText}
          style={[inputStyles.box, inputStyles.text, styles.input]}
        />
        <Text size="caption" color={ink.soft} align="right" style={styles.counter}>
          {`${text.length}/${MOST_CHARACTERS}`}
        </Text>
      </FormPage>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  input: { height: 300, margin: space.lg, marginBottom: space.sm, paddingVertical: space.md, textAlignVertical: 'top' },
  counter: { marginHorizontal: space.lg, marginBottom: space.md },
});
