import type { UnknownRecord } from '@contract/base';
import { getFormRequestSource } from '@/common/formPage';
import { asText, isNonEmptyText } from '@/common/json';
import { t } from '@/i18n';
import { confirm } from './alerts';
import { unreadable } from './api/answers';
import { getExternalUrl } from './api/externalPages';
import { ResCode } from './failures';

export type ExternalPage = { uri: string } | { html: string };

const POSTED_KINDS = ['form', 'post'];

/** A form that posts itself, or an address. */
export function pageAt(named: string, kind: unknown, fields?: UnknownRecord): ExternalPage {
  const url = named.trim();
  return POSTED_KINDS.includes(asText(kind).toLowerCase()) ? getFormRequestSource(url, fields) : { uri: url };
}

/** Asks the server what a link opens: an address or a form to post. Rejects when it is refused or names no page. */
export async function fetchExternalPage(link: string): Promise<ExternalPage> {
  const { data: reply } = await getExternalUrl(link);
  if (reply?.resCode !== ResCode.PageToOpen || !isNonEmptyText(reply.url)) throw unreadable();
  return pageAt(reply.url, reply.contentType, reply.data);
}

/** Asks before a page of another service is opened. */
export function agreesToLeave(title = ''): Promise<boolean> {
  return confirm({ title, message: t('TMC.VisitingExternalService') });
}
