/*
 * Draws the bottom buttons for a document action that the audit has interrupted: one to go back
 * and, where allowed, one to go on. The interrupted event picks the wording; the params' flags and
 * `unseen` decide on the second button.
 */
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { t, type TextKey } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { goOnDespiteWarnings } from './actLeave';
import type { AuditParams } from './readResults';

type Titles = { back: TextKey; goOn: TextKey };

const SUBMISSION_TITLES: Titles = { back: 'button.backToEdit', goOn: 'button.ignoreAndSubmit' };
const TITLES_BY_EVENT = new Map<string | undefined, Titles>([
  ['expclosed', { back: 'button.back', goOn: 'button.ignoreAndClose' }],
  ['expapproved', { back: 'button.back', goOn: 'button.approve' }],
]);

interface InterruptionBarProps {
  params: AuditParams;
  /** Nobody goes past results that haven't been shown. */
  unseen: boolean;
  onBack: () => void;
}

/** Back to what the results have interrupted, or past them if they only warn. */
export function InterruptionBar({ params, unseen, onBack }: InterruptionBarProps) {
  const navigator = useNavigator();
  // An event not in the map, or none, is worded as a submission.
  const titles = TITLES_BY_EVENT.get(params.rule_event) ?? SUBMISSION_TITLES;
  const back: ActionButtonItem = {
    title: t(titles.back),
    look: 'secondary',
    testID: 'CLAIM_save',
    onPress: onBack,
  };
  const goOn: ActionButtonItem = {
    title: t(titles.goOn),
    testID: 'CLAIM_submit',
    onPress: () => goOnDespiteWarnings(navigator, params),
  };
  // Going on takes a warning and no exception: with both flags set, just the way back remains.
  const mayGoOn = !unseen && params.SubmitWarningFlag && !params.SubmitExceptionFlag;
  return <ClaimActionButton actions={mayGoOn ? [back, goOn] : [back]} />;
}
