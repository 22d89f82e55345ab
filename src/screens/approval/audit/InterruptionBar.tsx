import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { t, type TextKey } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { goBack, goOnDespiteWarnings } from './actLeave';
import type { AuditParams } from './readResults';

type Titles = { back: TextKey; goOn: TextKey };

const SUBMISSION_TITLES: Titles = { back: 'button.backToEdit', goOn: 'button.ignoreAndSubmit' };
const TITLES_BY_EVENT = new Map<string | undefined, Titles>([
  ['expclosed', { back: 'button.back', goOn: 'button.ignoreAndClose' }],
  ['expapproved', { back: 'button.back', goOn: 'button.approve' }],
]);

/** Back to what the results have interrupted, or past them if they only warn and have been `seen`. */
export function InterruptionBar({ params, seen }: { params: AuditParams; seen: boolean }) {
  const navigator = useNavigator();
  const titles = TITLES_BY_EVENT.get(params.rule_event) ?? SUBMISSION_TITLES;
  const back: ActionButtonItem = {
    title: t(titles.back),
    look: 'secondary',
    testID: 'CLAIM_save',
    onPress: () => goBack(navigator, params),
  };
  const goOn: ActionButtonItem = {
    title: t(titles.goOn),
    testID: 'CLAIM_submit',
    onPress: () => goOnDespiteWarnings(navigator, params),
  };
  const mayGoOn = seen && params.SubmitWarningFlag && !params.SubmitExceptionFlag;
  return <ClaimActionButton actions={mayGoOn ? [back, goOn] : [back]} />;
}
