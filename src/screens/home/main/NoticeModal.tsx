/*
 * Shows a company notice in a dialog and sends the server the user's answer on whether to show it
 * again. The notice either asks for agreement or merely informs, which decides the buttons, but
 * both kinds end in the same `answer`. That closes the dialog on success, and on failure reveals a
 * button that closes it without an answer.
 */
import { useState } from 'react';
import { Modal, ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { CompanyNotice } from '@contract/api/home';
import type { Flag } from '@contract/base';
import { isYes } from '@/common/json';
import {
  Button,
  Icon,
  ink,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { updateCompanyNotice } from '@/services/api/home';
import { send } from '@/services/sending';

/** The company's notice. It stays until the server has taken the user's answer; after a failure it can be closed. */
export function NoticeModal({ notice }: { notice: CompanyNotice }) {
  // In a window 800 high the card may reach 640 and the text 480, after which the text scrolls.
  // The difference leaves room for the title and the buttons.
  const { height } = useWindowDimensions();
  const [open, setOpen] = useState(true);
  // Starts unticked, so simply confirming sends 'Y' and the notice may come again.
  const [ticked, setTicked] = useState(false);
  // Never set back, so the way out stays open during later attempts.
  const [failed, setFailed] = useState(false);
  // The dialog lies over whichever screen has the focus.
  const [aboveAll] = useState({ isFocused: () => true });

  // The flag says whether to show the notice again, not whether the user agreed: agreeing sends
  // 'N' and disagreeing sends 'Y'. In the other kind of notice, a tick in the box sends 'N'.
  async function answer(showAgain: Flag) {
    const id = notice.notice_id ?? 0;
    // An ID that is not a number cannot be sent, so the dialog just closes on this device. A
    // missing ID becomes 0 and is sent.
    if (typeof id !== 'number') return setOpen(false);
    const { done, failure } = await send(aboveAll, {
      busy: t('HUD.Processing'),
      request: () => updateCompanyNotice(id, showAgain),
    });
    // If `send` reports neither success nor failure, nothing changes and the user can answer
    // again.
    if (done) setOpen(false);
    else if (failure) setFailed(true);
  }

  return (
    <Modal transparent statusBarTranslucent animationType="fade" visible={open}>
      {/* Takes the first focus, so that no answer is one stray key away. */}
      <View tabIndex={-1} style={styles.backdrop}>
        <View style={[styles.card, { maxHeight: 0.8 * height }]}>
          <Text role="heading" size="heading" weight="bold" align="center">
            {notice.title || t('Home.untitledNotice')}
          </Text>
          <ScrollView style={[styles.content, { maxHeight: 0.6 * height }]}>
            <Text color={ink.normal}>{notice.notice_content}</Text>
          </ScrollView>
          {isYes(notice.agree_flag) ? (
            <>
              <Button title={t('button.agree')} onPress={() => answer('N')} />
              <Touchable onPress={() => answer('Y')} style={styles.lower}>
                <Text color={ink.soft}>{t('button.disagree')}</Text>
              </Touchable>
            </>
          ) : (
            <>
              <Button title={t('button.getIt')} onPress={() => answer(ticked ? 'N' : 'Y')} />
              <Touchable role="checkbox" aria-checked={ticked} onPress={() => setTicked(!ticked)} style={styles.lower}>
                <Icon name={ticked ? 'CheckOn' : 'CheckOff'} size={18} />
                <Text color={ink.soft}>{t('button.dontShowAgain')}</Text>
              </Touchable>
            </>
          )}
          {failed && (
            <Button title={t('button.close')} look="secondary" onPress={() => setOpen(false)} style={styles.close} />
          )}
        </View>
      </View>
    </Modal>
  );
}

/**
 * The backdrop can take the focus because of its `tabIndex`, and the zero outline width keeps a
 * focus ring from being drawn round the whole screen.
 */
const styles = StyleSheet.create({
  backdrop: {
    flex: 1,
    outlineWidth: 0,
    outlineStyle: 'solid',
    justifyContent: 'center',
    padding: space.xxl,
    backgroundColor: surface.deepScrim,
  },
  card: { padding: space.xl, paddingBottom: space.sm, borderRadius: radius.lg, backgroundColor: surface.card },
  content: { marginVertical: space.lg },
  close: { marginBottom: space.md },
  lower: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
  },
});
