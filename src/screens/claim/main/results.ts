/** What comes in from child screens and the host. Each room takes what is its own. */
import type { ValueChangeEvent } from '@contract/host';
import { showFailureOf } from '@/services/failures';
import { readPickerAnswer } from '@/services/host/pickers';
import type { HandBack } from '@/services/navigation';
import { refreshProfile } from '@/services/preferences';
import { showUnexplainedStop } from './rules/actRules';
import type { ClaimScreen } from './screen/types';
import { setHeaderValues } from './sections/header/actHeader';
import { sharePreferencesWithEngine } from './opening/baseData';
import { updateClaim } from './opening/fetchClaim';
import { initSuccessiveApproval } from './opening/successive';
import { resumeSubmission } from './submit/actSubmit';

/** Shows the claim as the server has it by now. A lock that it finds there is watched. */
export async function catchUp(screen: ClaimScreen, show = true): Promise<void> {
  await updateClaim(screen, show);
  await resumeSubmission(screen, true);
}

export function onHandBack(screen: ClaimScreen, result: HandBack<'ClaimMain'>): void {
  if (screen.params.RelatedViewOnly) return;
  if (result.ProfileRefreshFlag) showFailureOf(refreshProfile().then(sharePreferencesWithEngine));
  // A reload would take away the results that are shown in place of the audit screen.
  if (result.NodataFlag && showUnexplainedStop(screen)) return;
  if (result.RefreshFlag) {
    screen.setState({ SubmitWarningConfirmFlag: false });
    showFailureOf(catchUp(screen));
  }
  if (result.SuccessiveActiveFlag) showFailureOf(initSuccessiveApproval(screen));
  for (const room of screen.rooms) showFailureOf(room.onHandBack?.(screen, result));
}

export function onValueChange(screen: ClaimScreen, event: ValueChangeEvent): void {
  const answer = readPickerAnswer(event);
  if (!answer) return;
  const take = screen.rooms.find(({ answers }) => answers && Object.hasOwn(answers, answer.key))?.answers?.[answer.key];
  if (!event.pop_text_input)
    showFailureOf(take ? take(screen, answer.value) : setHeaderValues(screen, event.value ?? {}));
  else if (answer.key === 'deliveries') showFailureOf(take?.(screen, answer.value));
}
