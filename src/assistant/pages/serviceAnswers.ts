/** Turns what the sign-on and external-address services answer into a page for the panel. */
import type { UnknownRecord } from '@contract/base';
import { writeFormPage, type FormPage } from '@/common/formPage';
import { isNonEmptyText, isRecord } from '@/common/json';
import { ResCode } from '@/services/http/judgeAnswer';
import { accept, refuse, type Checked } from './protocol';
import { safeWebUrl } from './url';

export type PanelPage = { kind: 'web'; source: { uri: string } } | { kind: 'form'; source: FormPage };

const MAX_FORM_FIELDS = 100;
const MAX_FORM_LENGTH = 524288;

const isPosted = (value: unknown) => isNonEmptyText(value) || typeof value === 'number' || typeof value === 'boolean';

/**
 * Fields are counted and their names checked before the empty ones are dropped, so an unposted
 * field can still cause a refusal. The length is measured on the finished page, where escaping has
 * already made the values longer.
 */
function createSafeFormSource(url: unknown, fields: unknown): Checked<FormPage> {
  const address = safeWebUrl(url);
  if (!address.ok || !isRecord(fields)) return refuse('page.invalid_target');
  const entries = Object.entries(fields);
  if (entries.length > MAX_FORM_FIELDS || entries.some(([name]) => !/^[\w.-]{1,128}$/.test(name)))
    return refuse('page.invalid_target');
  const source = writeFormPage(
    address.value,
    entries.filter(([, value]) => isPosted(value)),
  );
  return source.html.length <= MAX_FORM_LENGTH ? accept(source) : refuse('page.invalid_target');
}

export function webPageAt(url: unknown): Checked<PanelPage> {
  const address = safeWebUrl(url);
  return address.ok ? accept({ kind: 'web', source: { uri: address.value } }) : address;
}

/**
 * An unknown type or a missing address is unsupported, while an address that fails the check is an
 * invalid target. The type is compared in lower case, so "POST" works. A form without data is
 * posted with no fields.
 */
function pageOf(type: unknown, { url, data }: UnknownRecord): Checked<PanelPage> {
  const kind = typeof type === 'string' ? type.toLowerCase() : '';
  if (!url || !['url', 'form', 'post'].includes(kind)) return refuse('page.sso_unsupported');
  if (kind === 'url') return webPageAt(url);
  const form = createSafeFormSource(url, data || {});
  return form.ok ? accept({ kind: 'form', source: form.value }) : form;
}

export function resolveTmcResponse(body: unknown): Checked<PanelPage> {
  const reply = isRecord(body) ? body : {};
  const { data } = reply;
  // The answer comes wrapped in data or bare. In a bare one data holds the form's fields, so {
  // sso_type: 'post', url, data: { a: 1 } } must be read from the top, which is why data is taken
  // only if it has a type or an address itself.
  const signOn = isRecord(data) && ('sso_type' in data || 'url' in data) ? data : reply;
  return pageOf(signOn['sso_type'], signOn);
}

export function resolveExternalUrlResponse(body: unknown): Checked<PanelPage> {
  if (!isRecord(body) || body['resCode'] !== ResCode.PageToOpen) return refuse('page.sso_unavailable');
  return pageOf(body['contentType'], body);
}
