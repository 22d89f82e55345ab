import { t } from '@/i18n';
import { mayHaveArrived } from '../failures/refusal';

/**
 * For what a request reads before it writes. Where the line drops here, nothing has been sent yet, so the user must not
 * be told that it may have arrived.
 */
export function readFirst<Answer>(reading: Promise<Answer>): Promise<Answer> {
  return reading.catch((failure: unknown) => {
    throw mayHaveArrived(failure) ? new Error(t('HUD.NetworkIsNotAvailable')) : failure;
  });
}
