/*
 * Lays out the comment screen around `useApprovalNote`, which holds the note, the toggles and the
 * submission. The header button and the bottom button both call `submit()`. If rules stop the
 * decision, `panel` is set and its level picks what covers the form: an exception can only be
 * closed, while confirming a warning calls `submit(true)`. The texts come from the route's
 * `extraInfo`.
 */
import { useRoute } from '@react-navigation/native';
import { useEffect } from 'react';
import { Keyboard, Platform, ScrollView, StyleSheet, View } from 'react-native';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { Beneath, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import type { ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import { CheckRow } from '../comment/CheckRow';
import { ShortcutInputCell } from '../comment/ShortcutInputCell';
import { SuccessiveRow } from '../comment/successive';
import { useShortcuts } from '../comment/useShortcuts';
import { ExceptionPanel, SubmittingMask, WarningPanel } from './DecisionPanels';
import { RuleBanner } from './RuleBanner';
import { useApprovalNote } from './useApprovalNote';

/** A browser scrolls by itself to follow the caret, and would take that for a drag. */
const dismissMode = Platform.OS === 'web' ? 'none' : 'on-drag';

/** The comment that goes with a decision, with a batch of them, or with added approvers. */
export function ApprovalNoteScreen({ params }: ScreenProps<'ApprovalNote'>) {
  // The opener may leave `extraInfo` out; the empty object then lets each text below take its
  // fallback or stay away.
  const { extraInfo: info = {} } = params;
  const screen = useApprovalNote(params);
  const { panel, finding } = screen;
  const shortcuts = useShortcuts();
  // Part of the keyboard bar's identifier, so that two comment screens in the navigation stack
  // don't share one bar.
  const routeKey = useRoute().key;
  // Only the cleanup does anything: it closes the keyboard when the screen unmounts, so that it
  // doesn't stay up over the next one.
  useEffect(() => () => Keyboard.dismiss(), []);

  // A missing flag counts as positive. The choice colours the submit buttons and the warning
  // panel's confirm button.
  const positive = !params.NegativeActionFlag;
  const { primary } = useTheme().action[positive ? 'positive' : 'negative'];
  // Shared by the header and the bottom button, so they can't drift apart. The arrow function
  // drops the press event, which would otherwise arrive as the first argument of `submit`, where
  // `true` stands for a confirmed warning.
  const submit = { title: info.actionTitle || t('button.submit'), onPress: () => screen.submit() };

  return (
    <ScreenFrame
      title={info.title ?? ''}
      headerRight={
        <HeaderButton {...submit} color={params.ModalFlag ? primary : undefined} disabled={!screen.canSubmit} />
      }
      style={styles.page}
    >
      <View style={styles.fill}>
        <Beneath covered={panel !== undefined}>
          <ScrollView keyboardShouldPersistTaps="handled" keyboardDismissMode={dismissMode}>
            <RuleBanner results={info.val_rule_result} />
            <View style={styles.form}>
              <ShortcutInputCell
                {...shortcuts}
                testID="ApprovalNote"
                value={screen.note}
                placeholder={info.placeholder}
                requiredFlag={info.required_flag}
                sensitiveWords={finding?.matchedWords}
                sensitiveDecision={finding?.decision}
                parentPaddingHorizontal={space.lg}
                inputAccessoryViewID={`ApprovalNote_${routeKey}_keyboard_toolbar`}
                onChangeText={screen.setNote}
                onChangeSaveAsShortcut={screen.setSaveAsShortcut}
              />
              {!!info.check_box_info && (
                <CheckRow title={info.check_box_info} checked={screen.closeChild} onPress={screen.toggleCloseChild} />
              )}
              {!!info.description && <Text color={ink.soft}>{info.description}</Text>}
            </View>
          </ScrollView>
          {!params.ModalFlag && <SuccessiveRow checked={screen.successive} onPress={screen.toggleSuccessive} />}
          <ClaimActionButton
            actions={[{ ...submit, positive, disable: !screen.canSubmit, testID: 'ApprovalNote_submit' }]}
          />
        </Beneath>
        {panel?.level === 'exception' && <ExceptionPanel stop={panel} onClose={screen.closePanel} />}
        {panel?.level === 'warning' && (
          <WarningPanel
            stop={panel}
            positive={positive}
            submitting={screen.submitting}
            onClose={screen.closePanel}
            onConfirm={() => screen.submit(true)}
          />
        )}
        {screen.submitting && <SubmittingMask />}
      </View>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  fill: { flex: 1 },
  form: { gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.lg },
});
