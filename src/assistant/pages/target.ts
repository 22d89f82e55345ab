/** What the target of a "page.open" stands for. */
import { isRecord } from '@/common/json';
import { buildAddress } from '@/services/addresses';
import { catalogKindOf } from '@/services/applications/keys';
import { openPageOf } from '@/services/applications/openApplication';
import type { Navigator } from '@/services/navigation';
import { t } from '@/i18n';
import { readBusinessPath, validateBusinessPath, type BusinessPath } from './businessPath';
import type { EntryRefDirectory } from './EntryRefDirectory';
import { accept, PageStatus, refuse, type Checked, type PageCode, type PageTarget } from './protocol';
import { webPageAt, type PanelPage } from './serviceAnswers';
import { safeWebUrl } from './url';

/**
 * Nothing is opened while the target is resolved. The caller decides when to call open, and with
 * which navigator.
 */
export interface NativePage {
  kind: 'rn';
  open(navigator: Navigator): void;
}

export type ResolvedPage = NativePage | PanelPage;

export interface SignOnParams {
  destination: string | undefined;
  source: string | undefined;
  extraParams: Record<string, string>;
}

/** A page, or the service to ask for it. */
export type Destination = { title?: string } & (
  | { page: ResolvedPage }
  | { service: 'tmc-sso'; serviceParams: SignOnParams }
  | { service: 'external-url'; uri: string }
);

/**
 * A refusal carries both a status and a code: Failed for a target that is malformed, Unsupported
 * for a well-formed one that can't be opened here.
 */
export type TargetResolution = ({ ok: true } & Destination) | { ok: false; status: PageStatus; code: PageCode };

export interface TargetOptions {
  directory: EntryRefDirectory;
  baseUrl: string;
  /** The user acts for another. */
  agentFlag: boolean;
}

const unsupported = (code: PageCode) => ({ ok: false, status: PageStatus.Unsupported, code }) as const;

const native = (open: NativePage['open']): TargetResolution => ({ ok: true, page: { kind: 'rn', open } });

export function validatePageTarget(target: unknown): Checked<PageTarget> {
  // Exactly two fields are allowed, kind and one other, so a target can't name both an entryRef
  // and a path and leave the choice open.
  if (!isRecord(target) || Object.keys(target).length !== 2) return refuse('page.invalid_target');
  const { kind, url, entryRef, path } = target;
  if (kind === 'web') {
    const address = safeWebUrl(url);
    return address.ok ? accept({ kind, url: address.value }) : address;
  }
  if (kind !== 'vantora') return refuse('page.invalid_target');
  if (typeof entryRef === 'string' && /^[\w.:-]{1,128}$/.test(entryRef)) return accept({ kind, entryRef });
  const checked = validateBusinessPath(path);
  return checked.ok ? accept({ kind, path: checked.value }) : refuse('page.invalid_target');
}

/**
 * The kind is worked out again with the present agentFlag. An entry such as expenseList, listed
 * before the user began to act for another, is therefore refused when it is opened afterwards.
 */
function resolveEntry(entryRef: string, { directory, agentFlag }: TargetOptions): TargetResolution {
  const entry = directory.resolve(entryRef);
  if (!entry) return unsupported('page.candidate_stale');
  const kind = catalogKindOf(entry.keyValue, agentFlag);
  return kind ? native((navigator) => openPageOf(navigator, kind, entry.title)) : unsupported('page.unsupported');
}

function resolveBusinessPath({ page, query }: BusinessPath, { baseUrl }: TargetOptions): TargetResolution {
  // Relies on the path check for whole numbers: "345" becomes 345, but a missing key would become
  // NaN.
  const id = (key: string) => Number(query[key]);
  // There is no default case, so a page name added to BusinessPath needs its own case here. Strict
  // type checking reports the missing return otherwise.
  switch (page) {
    case 'claim-detail.html':
      return native((navigator) => navigator.push('ClaimMain', { documentId: id('id'), headerTypeId: id('type') }));
    case 'approval-claimdetail.html':
      return native((navigator) => navigator.push('ClaimMain', { pathId: id('path-id'), ApproveFlag: true }));
    case 'finance-detail.html': {
      const detail = webPageAt(buildAddress(baseUrl, `webfront/${page}`, query));
      // The path has already passed its check, so a refusal here is put down to the address built
      // from baseUrl and gets its own code.
      if (!detail.ok) return unsupported('page.auth_context_unavailable');
      return { ok: true, page: detail.value, title: t('Assistant.financeDetail') };
    }
    case 'white-page.html': {
      // The service's source is the query's platform. With platform=p&destination=d&dep_city=X the
      // result is source "p", destination "d" and extraParams { dep_city: "X" }.
      const { platform: source, destination, ...extraParams } = query;
      const serviceParams = { destination, source, extraParams };
      return { ok: true, service: 'tmc-sso', serviceParams, title: t('Assistant.externalService') };
    }
    case 'external-uri.html':
      // The uri isn't loaded as it stands. It is handed on for the service to answer with a page.
      return { ok: true, service: 'external-url', uri: query['uri'] ?? '', title: t('Assistant.externalPage') };
  }
}

/**
 * Validation comes first, and the steps below rely on its result, not on the given value. A web
 * target becomes a page at once, an entryRef goes through the directory, and a path is read into
 * page and query before its case is chosen.
 */
export function resolvePageTarget(given: unknown, options: TargetOptions): TargetResolution {
  const checked = validatePageTarget(given);
  if (!checked.ok) return { ...checked, status: PageStatus.Failed };
  const target = checked.value;
  if (target.kind === 'web') return { ok: true, page: { kind: 'web', source: { uri: target.url } } };
  if ('entryRef' in target) return resolveEntry(target.entryRef, options);
  const path = readBusinessPath(target.path);
  return path ? resolveBusinessPath(path, options) : unsupported('page.unsupported');
}
