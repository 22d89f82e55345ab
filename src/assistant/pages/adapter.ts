/** The client's side of the page-navigation protocol. No failure here is shown: each reaches the chat as a result. */
import { Platform } from 'react-native';
import type { UnknownRecord } from '@contract/base';
import { isNonEmptyText, isRecord, memberOf } from '@/common/json';
import { agentOf } from '@/common/users';
import { getTmcSSOUrl } from '@/services/api/booking';
import { getExternalUrl } from '@/services/api/externalPages';
import { getMyAppList } from '@/services/api/home';
import { isBookingOpen } from '@/services/applications/openApplication';
import { isRefusal } from '@/services/failures';
import { store } from '@/store';
import { resolvePageLink } from './businessPath';
import { normalizeCatalogResponse } from './catalog';
import { EntryRefDirectory } from './EntryRefDirectory';
import { accept, PageOpenSource, PageStatus, type Checked, type PageList, type PageOpenResult } from './protocol';
import { codeOfFailure, createRequestDeduplicator } from './RequestDeduplicator';
import { resolveExternalUrlResponse, resolveTmcResponse, type PanelPage } from './serviceAnswers';
import { resolvePageTarget, type Destination, type NativePage, type ResolvedPage } from './target';

/** `route` is the address that the panel has come to. */
export type EmbeddedPage = PanelPage & { requestId: string; title: string; loaded: boolean; route: string };

interface AdapterOptions {
  /** False once the user has closed the chat. */
  mayOpen(): boolean;
  onNativeOpen(page: NativePage): void;
  onWebOpen(page: EmbeddedPage): void;
}

/** Not the chat page's own channel: the same request id means the same request on all of them. */
const CHANNEL = 'pelpel';

/**
 * The request id is left out because openProductPage adds it, so a remembered verdict holds only
 * the status and code.
 */
type Verdict = Omit<PageOpenResult, 'requestId'>;

const failed = (code: string): Verdict => ({ status: PageStatus.Failed, code });

/**
 * Read from the store at each call, so a change of user or server counts from the next request on.
 */
function readContext() {
  const { base_url, user_data } = store.getState().baseDataReducer;
  return { baseUrl: base_url, agentFlag: agentOf(user_data) !== undefined };
}

/** A refusal is an answer too: the chat is told which kind of page it failed to name. */
async function bodyOf(request: Promise<{ data: unknown }>): Promise<unknown> {
  try {
    return (await request).data;
  } catch (failure) {
    // Any other failure is thrown on, and openProductPage reports it with the status Unknown.
    if (isRefusal(failure)) return failure.response?.data;
    throw failure;
  }
}

async function fetchPage(destination: Destination): Promise<Checked<ResolvedPage>> {
  // A destination that already holds its page needs no request to a service.
  if ('page' in destination) return accept(destination.page);
  if (destination.service === 'external-url')
    return resolveExternalUrlResponse(await bodyOf(getExternalUrl(destination.uri)));
  const { destination: place, source, extraParams } = destination.serviceParams;
  const equipment = Platform.OS === 'ios' ? 'iOS' : 'android';
  return resolveTmcResponse(await bodyOf(getTmcSSOUrl(place, source, equipment, 1, extraParams)));
}

/**
 * The two main methods work together through the directory: fetchProductPages fills it, and open
 * looks up in it the references that the chat sends back. Until a list has been fetched, no
 * reference resolves.
 */
export function createPelpelPageNavigationAdapter({ mayOpen, onNativeOpen, onWebOpen }: AdapterOptions) {
  const directory = new EntryRefDirectory();
  const opens = createRequestDeduplicator<Verdict>();
  let disposed = false;

  async function open(requestId: string, { source, target }: UnknownRecord): Promise<Verdict> {
    // Taken before the first await, while the record is surely this run's own. Later the same id
    // may belong to a repeat.
    const isPending = opens.watch(CHANNEL, requestId);
    if (disposed || !isPending()) return failed('page.context_changed');
    const context = readContext();
    const isLink = source === PageOpenSource.UserLink && memberOf(target, 'kind') === 'web';
    const linked = isLink ? resolvePageLink(memberOf(target, 'url'), context.baseUrl) : undefined;
    // Only a web link from the user is tried as a page of the company's front end. When it isn't
    // one, or the source is another, the target is resolved as it came.
    const resolution = resolvePageTarget(linked ?? target, { ...context, directory });
    if (!resolution.ok) return { status: resolution.status, code: resolution.code };

    const isBooking = 'service' in resolution && resolution.service === 'tmc-sso';
    if (isBooking && !(await isBookingOpen())) return { status: PageStatus.Unsupported, code: 'page.unsupported' };
    const fetched = await fetchPage(resolution);
    // Asked again after the waiting, since the request may have timed out or been cancelled, or
    // the user may have closed the chat. Without this a page would open after the chat was told
    // that it failed.
    if (!isPending() || !mayOpen()) return failed('page.context_changed');
    if (!fetched.ok) return failed(fetched.code);
    const page = fetched.value;
    if (page.kind === 'rn') onNativeOpen(page);
    else {
      // A web page starts at its own address, while any other embedded kind starts with an empty
      // route.
      const route = page.kind === 'web' ? page.source.uri : '';
      onWebOpen({ ...page, requestId, title: resolution.title ?? '', loaded: false, route });
    }
    // This says that the page was handed to its callback, not that it has loaded.
    return { status: PageStatus.Dispatched };
  }

  return {
    async fetchProductPages(query?: unknown, offset?: unknown): Promise<PageList> {
      const answer = disposed ? undefined : await getMyAppList();
      // Asked after the waiting too, as the adapter may be disposed meanwhile. Unlike
      // openProductPage, this method reports it by throwing.
      if (disposed) throw new Error('The assistant has been closed.');
      // The directory is refreshed before it is searched, so the references handed out belong to
      // the list just fetched.
      directory.refresh(normalizeCatalogResponse(answer, readContext()));
      return directory.getCandidates(query, offset);
    },

    /** Never fails. */
    async openProductPage(payload: unknown): Promise<PageOpenResult> {
      const requestId = memberOf(payload, 'requestId');
      // The id goes back as it came, even when it is missing or no text.
      if (!isRecord(payload) || !isNonEmptyText(requestId)) return { requestId, ...failed('page.invalid_request') };
      if (!mayOpen()) return { requestId, ...failed('page.context_changed') };
      // The whole payload is compared, so one id with two targets is a conflict. The catch makes a
      // failure a value with the status Unknown, which the deduplicator doesn't hold, so the chat
      // may try again.
      const { status, code, value } = await opens.run({ channelId: CHANNEL, requestId, payload }, () =>
        open(requestId, payload).catch((failure) => ({
          status: PageStatus.Unknown,
          code: codeOfFailure(failure),
        })),
      );
      // An executed or replayed run has a value. A conflict, a full queue and a cancelled run have
      // only a code and become Failed, while a time-out becomes Unknown.
      return { requestId, ...(value ?? (status === 'timeout' ? { status: PageStatus.Unknown, code } : failed(code))) };
    },

    /** What is still being opened is no longer wanted. */
    cancel: () => opens.invalidate(),

    dispose(): void {
      // Unlike cancel, this is final: a request that comes later ends with page.context_changed.
      disposed = true;
      opens.invalidate();
    },
  };
}
