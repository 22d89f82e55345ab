import { t } from '@/i18n';
import type { Question } from '../alerts';

/** For what the server can't tell from something new when it comes again, after a first try of unknown outcome. */
export const secondTryQuestion = (): Question => ({
  title: t('Retry.mayBeStored'),
  message: t('Retry.mayBeStoredTwice'),
  confirmText: t('Retry.saveAgain'),
});
