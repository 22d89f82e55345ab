import { getFormRequestSource } from '@/common/formPage';
import { asText } from '@/common/json';
import { t } from '@/i18n';
import { confirm } from './alerts';
import { getExternalUrl } from './api/externalPages';
import { ResCode } from './failures';

export type ExternalPage = { uri: string } | { html: string };

const POSTED_CONTENT_TYPES = ['form', 'post'];

/** Asks the server what a link opens: an address, a form to post, or nothing. A refusal rejects. */
export async function fetchExternalPage(link: string): Promise<ExternalPage | undefined> {
  const { data: reply } = await getExternalUrl(link);
  if (reply?.resCode !== ResCode.PageToOpen || typeof reply.url !== 'string') return undefined;
  const posted = POSTED_CONTENT_TYPES.includes(asText(reply.contentType).toLowerCase());
  return posted ? getFormRequestSource(reply.url, reply.data) : { uri: reply.url };
}

/** Asks before a page of another service is opened. */
export function agreesToLeave(title = ''): Promise<boolean> {
  return confirm({ title, message: t('TMC.VisitingExternalService') });
}
