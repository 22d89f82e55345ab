import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { withBusy } from '@/services/host/hud';

/**
 * Looks up what has become of a request without an answer, until that works or the user gives up. As long as nobody
 * knows, a claim's lines may name a record that is gone.
 */
export async function lookAgain<Found>(look: () => Promise<Found>, remark: string): Promise<Found | undefined> {
  const found = await withBusy(look).catch(ignoreFailure);
  if (found !== undefined) return found;
  const triesAgain = await confirm({ title: remark, confirmText: t('List.retry') });
  return triesAgain ? lookAgain(look, remark) : undefined;
}
