import type { Id } from '@contract/base';
import { asRecords } from '@/common/json';
import { isRuleException, isRuleWarning } from '@/common/rules/levels';
import { t } from '@/i18n';
import type { Question } from '../alerts';
import { closeClaimFromServer } from '../api/documents';
import { ensureNotBlocked } from '../failures';
import { send, type Sender } from '../sending';

/** Stops at results that block or warn. Those that have passed stand in nobody's way. */
export function closeDocument(from: Sender, documentId: Id, ask: Question) {
  return send(from, {
    ask,
    busy: t('HUD.Closing'),
    request: () => closeClaimFromServer(documentId),
    stop(body) {
      const results = asRecords(body?.data?.val_rule_result);
      return results.some((result) => isRuleException(result) || isRuleWarning(result)) ? results : undefined;
    },
  });
}

/** Answers whether the document is closed: a rule may have come to block since its warnings were shown. */
export async function closeDespiteWarnings(from: Sender, documentId: Id): Promise<boolean> {
  const request = async () =>
    ensureNotBlocked((await closeClaimFromServer(documentId, true)).data?.data?.val_rule_result);
  return (await send(from, { busy: t('HUD.Closing'), request })).done;
}
