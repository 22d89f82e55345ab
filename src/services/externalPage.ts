import { getFormRequestSource } from '@/common/formPage';
import { asText } from '@/common/json';
import { getExternalUrl } from './api/externalPages';
import { ResCode } from './failures';

export type ExternalPage = { uri: string } | { html: string };

const POSTED_CONTENT_TYPES = ['form', 'post'];

/** Asks the server what a link opens: an address, a form to post, or nothing. A failed request passes on. */
export async function fetchExternalPage(link: string): Promise<ExternalPage | undefined> {
  const { status, data: reply } = await getExternalUrl(link);
  if (status !== 200 || reply?.resCode !== ResCode.PageToOpen || typeof reply.url !== 'string') return undefined;
  const posted = POSTED_CONTENT_TYPES.includes(asText(reply.contentType).toLowerCase());
  return posted ? getFormRequestSource(reply.url, reply.data) : { uri: reply.url };
}
