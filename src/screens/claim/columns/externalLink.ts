/*
 * Asks the server which page a link stands for and opens it in the web view, after a question to
 * the user where one is needed. A link without a uri, a reply without a page to open and a refusal
 * all end quietly, with no navigation.
 */
import type { ExternalPageReply } from '@contract/server';
import { getFormRequestSource } from '@/common/formPage';
import { asRecord, asText, isYes } from '@/common/json';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { getExternalUrl } from '@/services/api/externalPages';
import { _NetworkError_, ResCode } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';

function sourceOf({ resCode, contentType, url, data }: ExternalPageReply) {
  if (resCode !== ResCode.PageToOpen || typeof url !== 'string') return undefined;
  // The whole type must match, in any case: 'POST' builds a form request with the data, while a
  // missing type opens the plain address.
  return /^(form|post)$/i.test(contentType ?? '') ? getFormRequestSource(url, data) : { uri: url };
}

/** Opens the page that the value of an "external_uri" column names. Unless it is a trusted one, the user is asked. */
export async function openExternalLink(navigator: Navigator, value: unknown): Promise<void> {
  const link = asRecord(value);
  if (!link.uri) return;
  try {
    const answer = await withBusy(getExternalUrl(asText(link.uri)));
    const source = answer.status === 200 && sourceOf(answer.data);
    if (!source) return;
    const title = asText(link.title);
    // With credit_flag set, the confirmation is never reached.
    if (isYes(link.credit_flag) || (await confirm({ title, message: t('TMC.VisitingExternalService') }))) {
      navigator.push('WebView', { source, title });
    }
  } catch (failure) {
    _NetworkError_(failure);
  }
}
