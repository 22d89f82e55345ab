import { asRecord, asText, isYes } from '@/common/json';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { agreesToLeave, fetchExternalPage } from '@/services/externalPage';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';

/** Opens the page that the value of an "external_uri" column names. Unless it is a trusted one, the user is asked. */
export async function openExternalLink(navigator: Navigator, value: unknown): Promise<void> {
  const link = asRecord(value);
  if (!link['uri']) return _HandleError_(t('MSG.NoAvailableData'));
  const source = await withBusy(fetchExternalPage(asText(link['uri'])));
  if (!navigator.isFocused()) return;
  const title = asText(link['title']);
  if (isYes(link['credit_flag']) || (await agreesToLeave(title))) {
    navigator.push('WebView', { source, title });
  }
}
