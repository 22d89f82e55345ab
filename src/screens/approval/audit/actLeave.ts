/** The ways out of the audit results. */
import { closeDespiteWarnings } from '@/services/document/closing';
import type { AuditAnswer, Navigator } from '@/services/navigation';
import type { AuditParams } from './readResults';

function leave(navigator: Navigator, params: AuditParams, result: AuditAnswer): void {
  if (params.LineFlag) navigator.handBack(params.Root);
  else navigator.handBack(params.Path ?? params.Root, result);
}

/** `NodataFlag` tells the opener that nothing has been shown. */
export function goBack(navigator: Navigator, params: AuditParams, NodataFlag = false): void {
  leave(navigator, params, { RefreshFlag: true, NodataFlag });
}

/** A close is finished here. A submission or an approval is the opener's, which gets the user's consent. */
export async function goOnDespiteWarnings(navigator: Navigator, params: AuditParams): Promise<void> {
  if (params.rule_event !== 'expclosed') return leave(navigator, params, { AiSubmitWarningConfirmFlag: true });
  if (await closeDespiteWarnings(navigator, params.document_id ?? 0)) leave(navigator, params, { RefreshFlag: true });
}
