/*
 * Draws one editor for four edit types, recomputing the rows from the params and the form on each
 * render. Everything entered sits in a single form object, and typed text, the tick and the
 * answers handed back by pickers reach it through the same partial update. Submitting either
 * writes the entries into the open claim or sends a request; a request that is not done leaves the
 * screen and the form in place, so the user can correct and try again.
 */
import { useState } from 'react';
import { Keyboard, ScrollView, StyleSheet, View } from 'react-native';
import { isYes } from '@/common/json';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { space, surface, Text } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useHandBack, useEntryGuard, type ScreenProps } from '@/services/navigation';
import type { SensitiveFinding } from '@/services/sending';
import { useAppSelector, useUserId } from '@/store';
import { CheckRow } from '../../comment/CheckRow';
import { ShortcutInputCell } from '../../comment/ShortcutInputCell';
import { saveShortcut } from '../../comment/shortcuts';
import { SuccessiveRow, useSuccessive } from '../../comment/successive';
import { useShortcuts } from '../../comment/useShortcuts';
import { mayAddPositions, mayOwnerAddPositions } from '../pickers';
import { takeAnswer } from './actPick';
import { addToClaim, leaveChanged, sendChange } from './actSubmit';
import { PickerRow } from './PickerRow';
import { emptyForm, hasEntries, isComplete, leavesUser, type ApproverForm } from './readForm';
import { readRows, readTitle, type EditRow } from './readRows';

/** Adds approvers to a draft or at one's own node, forwards that node, or sends the document back. */
export function WorkflowApproverScreen({ params }: ScreenProps<'WorkflowApprover'>) {
  // The selector is chosen here, not the hook, so the hook order stays the same whichever edit
  // type opens the screen.
  const isOnClaim = params.EditType === 'claim_approver';
  const withPositions = useAppSelector(isOnClaim ? mayOwnerAddPositions : mayAddPositions);
  const shortcuts = useShortcuts();
  // The initialiser runs once, so later changes of the params don't reset what has been entered.
  const [form, setForm] = useState(() => emptyForm(params));
  const [saveAsShortcut, setSaveAsShortcut] = useState(false);
  const [finding, setFinding] = useState<SensitiveFinding>();
  const [successive, toggleSuccessive] = useSuccessive();
  const { navigator, finish } = useEntryGuard(hasEntries(form));
  const editor = { navigator, params, form, userId: useUserId() };

  // Merges into the latest state, not the rendered form, so two changes that arrive before the
  // next render don't overwrite each other.
  const change = (changes: Partial<ApproverForm>) => setForm((before) => ({ ...before, ...changes }));
  useHandBack<'WorkflowApprover'>((answer) => change(takeAnswer(answer)));

  async function submit() {
    Keyboard.dismiss();
    // addToClaim goes back by itself once the claim is edited; if it throws, the shortcut below is
    // not saved.
    if (isOnClaim) await addToClaim(navigator, form);
    else {
      const outcome = await sendChange(navigator, params, form);
      // Stored before the done check, because a send that stops on sensitive words must still mark
      // them in the reason cell.
      if (outcome.finding) setFinding(outcome.finding);
      if (!outcome.done) return;
      leaveChanged(navigator, params, form, successive);
    }
    // A send that was not done has returned above, so it saves no shortcut. The save is not
    // awaited and can't hold up the submit.
    if (saveAsShortcut) showFailureOf(saveShortcut(form.reason));
  }

  function draw(row: EditRow) {
    const { title } = row;
    if (row.type === 'check_box') {
      const checked = form.close_child;
      return <CheckRow key={title} title={title} checked={checked} onPress={() => change({ close_child: !checked })} />;
    }
    // Only text_input gets past this line. That narrowing is what makes required_flag available on
    // the row below.
    if (row.type !== 'text_input') return <PickerRow key={title} row={row} editor={editor} onChange={change} />;
    return (
      <View key={title} style={styles.reason}>
        <Text weight="medium">{isYes(row.required_flag) ? `${title} *` : title}</Text>
        <ShortcutInputCell
          {...shortcuts}
          testID="add_approve"
          value={form.reason}
          requiredFlag={row.required_flag}
          inputHeight={160}
          sensitiveWords={finding?.matchedWords}
          sensitiveDecision={finding?.decision}
          parentPaddingHorizontal={space.lg}
          onChangeText={(reason) => change({ reason })}
          onChangeSaveAsShortcut={setSaveAsShortcut}
        />
      </View>
    );
  }

  return (
    <ScreenFrame title={readTitle(params)} style={styles.page}>
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.form}>
        {readRows(params, form, withPositions).map(draw)}
      </ScrollView>
      {leavesUser(params, form) && <SuccessiveRow checked={successive} onPress={toggleSuccessive} />}
      <ClaimActionButton
        actions={[
          {
            title: t(isOnClaim || params.EditType === 'fallback' ? 'button.done' : 'button.submit'),
            disable: !isComplete(params, form),
            testID: 'APPROVER_submit',
            onPress: () => finish(submit),
          },
        ]}
      />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  form: { paddingHorizontal: space.lg, paddingBottom: space.lg },
  reason: { gap: space.md, paddingTop: space.lg, paddingBottom: space.sm },
});
