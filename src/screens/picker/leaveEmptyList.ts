import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import type { Navigator } from '@/services/navigation';

/** A picker that opens with nothing to pick says so, and closes. */
export async function leaveEmptyList(navigator: Navigator): Promise<void> {
  if (!navigator.isFocused()) return;
  await notice({ title: t('MSG.NoAvailableData'), buttonText: t('button.back'), cancelable: false });
  navigator.goBack();
}
