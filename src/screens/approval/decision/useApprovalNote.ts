/*
 * Holds what the comment screen shows and routes a press on its buttons by the params. A batch or
 * an added approver is handed back to another screen without a request from here, while a single
 * decision goes to the server and its outcome decides between leaving, the audit results, a panel
 * or a finding. The audit screen can hand control back, which either sends again past the warnings
 * or shows the last stop here.
 */
import { useRef, useState } from 'react';
import { Keyboard } from 'react-native';
import { isYes } from '@/common/json';
import { agreesToLoseChanges } from '@/services/alerts';
import { isAiAuditOn } from '@/services/document/ruleResults';
import { showFailureOf } from '@/services/failures';
import type { SensitiveFinding } from '@/services/sending';
import { useBackGuard, useFinishing, useHandBack, type ScreenParams } from '@/services/navigation';
import { store } from '@/store';
import { saveShortcut } from '../comment/shortcuts';
import { useSuccessive } from '../comment/successive';
import { handBackBatch, handBackReason, leaveDecided, openAuditResults } from './actNote';
import { createDecisionSender, type DecisionOutcome, type RuleStop } from './sendDecision';

/** The state of the comment screen, and what its buttons do. */
export function useApprovalNote(params: ScreenParams<'ApprovalNote'>) {
  const { extraInfo = {} } = params;
  const { navigator, finish } = useFinishing();
  const [note, setNote] = useState(extraInfo.input_text ?? '');
  const [saveAsShortcut, setSaveAsShortcut] = useState(false);
  const [closeChild, setCloseChild] = useState(Boolean(extraInfo.check_box_info) && isYes(extraInfo.close_child));
  const [successive, toggleSuccessive] = useSuccessive();

  const [submitting, setSubmitting] = useState(false);
  // The initializer keeps one sender for the life of the screen. It remembers whether the rich
  // text is already deleted, so a new one on each render would delete it again on a retry.
  const [sendDecision] = useState(() => createDecisionSender(navigator, params, setSubmitting));
  const [finding, setFinding] = useState<SensitiveFinding>();
  const [panel, setPanel] = useState<RuleStop>();
  // Kept apart from panel because the audit route leaves the panel unset; it is read once that
  // screen reports that it had no data.
  const lastStop = useRef<RuleStop>(undefined);

  function keepShortcut() {
    if (saveAsShortcut) showFailureOf(saveShortcut(note));
  }

  // An unsent outcome matches no branch, so the note stays in place for another try.
  function show(outcome: DecisionOutcome) {
    if (outcome.kind === 'accepted') {
      keepShortcut();
      leaveDecided(navigator, params, successive);
    } else if (outcome.kind === 'stopped') {
      lastStop.current = outcome.stop;
      if (isAiAuditOn({ store: store.getState() })) openAuditResults(navigator, params, outcome.stop);
      else setPanel(outcome.stop);
    } else if (outcome.kind === 'sensitive') {
      setFinding(outcome.finding);
      setPanel(undefined);
    }
  }

  async function conclude(ignoreWarning: boolean) {
    Keyboard.dismiss();
    if (params.BatchActionFlag) {
      handBackBatch(navigator, params, note, closeChild);
      keepShortcut();
    } else if (params.AddApproverFlag) {
      // Without any extraInfo there is no request to answer, so nothing is handed back or saved.
      if (Object.keys(extraInfo).length === 0) return;
      keepShortcut();
      handBackReason(navigator, params, note);
    } else {
      show(await sendDecision({ note, closeChild, ignoreWarning }));
    }
  }

  const submit = (ignoreWarning = false) => finish(() => conclude(ignoreWarning));

  useHandBack<'ApprovalNote'>(({ AiSubmitWarningConfirmFlag, NodataFlag }) => {
    if (AiSubmitWarningConfirmFlag) showFailureOf(submit(true));
    // The audit results had nothing to show, yet the decision was not taken: the approver must learn why.
    else if (NodataFlag) setPanel(lastStop.current);
  });

  // An answer under way needs this screen to land on, and a card is easily swiped away with the comment on it.
  const hasTyped = note.trim() !== '' && note !== extraInfo.input_text;
  // With input_text "OK", a note of "OK" leaves freely and "OK!" asks first. During a send, going
  // back is refused without a question.
  useBackGuard(async () => {
    if (!submitting && (await agreesToLoseChanges())) navigator.goBack();
  }, submitting || hasTyped);

  return {
    note,
    setNote,
    setSaveAsShortcut,
    closeChild,
    toggleCloseChild: () => setCloseChild(!closeChild),
    successive,
    toggleSuccessive,
    finding,
    panel,
    closePanel: () => setPanel(undefined),
    submitting,
    canSubmit: !submitting && !(isYes(extraInfo.required_flag) && note.trim() === ''),
    submit,
  };
}
