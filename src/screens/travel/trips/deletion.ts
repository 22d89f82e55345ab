import { t } from '@/i18n';
import { send, type Sender } from '@/services/sending/send';

/** Asks before a trip or one of its check-ins is deleted, and reloads what showed it. */
export async function askAndDelete(
  from: Sender,
  request: () => Promise<unknown>,
  reload: () => unknown,
): Promise<void> {
  const ask = { title: t('HUD.ConfirmToDelete'), destructive: true };
  const { done } = await send(from, { ask, busy: t('HUD.Deleting'), request });
  if (done) await reload();
}
