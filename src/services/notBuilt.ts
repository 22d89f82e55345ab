import { t } from '@/i18n';
import { notice } from './alerts';
import { showFailureOf } from './failures';

/**
 * Where a way leads to something that the client can't do yet, it says so plainly. `_what` names it for whoever
 * searches for these places.
 */
export function notBuilt(_what: string): void {
  showFailureOf(notice({ title: t('NotBuilt.title'), message: t('NotBuilt.message') }));
}
