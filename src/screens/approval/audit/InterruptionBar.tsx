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

/** Back to what the results have interrupted, or past them if they only warn. */
export function InterruptionBar({ params }: { params: AuditParams }) {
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
  return (
    <ClaimActionButton actions={params.SubmitWarningFlag && !params.SubmitExceptionFlag ? [back, goOn] : [back]} />
  );
}
