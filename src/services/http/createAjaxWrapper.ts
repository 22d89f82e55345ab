/*
 * Answers requests from a cache of preloaded answers or through the transport, under settings that
 * may change between calls. Each call looks the settings up afresh, so one client follows
 * whichever runtime context is active. A request first tries the cache, then is completed, sent
 * and judged; `ajax` does not add network answers to the cache. Changing the address, resolver,
 * language, token or headers drops the cache, so it has to be filled after them.
 */
import type { RuntimeContext } from '@contract/dataEngine';
import type { AjaxSettings, AjaxWrapper, HttpAnswer, HttpRequest } from '@contract/server';
import { questionKey } from '@engines/data/questionKey';
import { sameHeaders, sanitizeHeaders } from './headers';
import { judgeAnswer } from './judgeAnswer';
import { prepareRequest } from './prepareRequest';
import { RequestFailure } from './RequestFailure';
import type { Transport } from './transport';

interface Options {
  baseUrl: string;
  transport: Transport;
  /** While this gives a context, its settings are used in place of the client's own. */
  activeContext?: () => RuntimeContext | undefined;
}

type Settings = AjaxSettings & Required<Pick<AjaxSettings, 'cache' | 'hasCache' | 'doHash'>>;

const cacheKey = ({ method = 'GET', url, params, data }: HttpRequest) => questionKey({ method, url, params, data });

/** The HTTP client. It shows nothing: every failure is a rejection with a `RequestFailure`. */
export function createAjaxWrapper({ baseUrl, transport, activeContext }: Options): AjaxWrapper {
  const ownSettings: AjaxSettings = { baseUrl, lang: 'en_US' };

  function settings(): Settings {
    const current = activeContext?.()?.ajax ?? ownSettings;
    const { cache = new Map<string, unknown>(), hasCache = false, doHash = false } = current;
    // Writes the defaults into the object itself, so a new map is still there at the next call.
    // With a copy, what `setCache` stores would be lost.
    return Object.assign(current, { cache, hasCache, doHash });
  }

  function clearCache(): void {
    Object.assign(settings(), { cache: new Map(), hasCache: false });
  }

  /** Cached answers hold for one server, user and language only. */
  function change<Name extends keyof Settings>(name: Name, value: Settings[Name]): void {
    if (settings()[name] === value) return;
    settings()[name] = value;
    clearCache();
  }

  async function ajax<Body>(request: HttpRequest): Promise<HttpAnswer<Body>> {
    const current = settings();
    const cached = current.hasCache ? current.cache.get(cacheKey(request)) : undefined;
    if (cached instanceof Error) throw cached;
    // A stored `undefined` counts as a miss and goes to the network.
    if (cached !== undefined) return { status: 200, statusText: 'OK', headers: {}, data: cached as Body };

    const { params, ...outgoing } = prepareRequest(request, current);
    const answer = await transport<Body>(outgoing);
    const failure = judgeAnswer(request, answer);
    if (!failure) return answer;
    if (failure === 'unreadable') throw new RequestFailure(failure, 'The answer could not be read');
    throw new RequestFailure(failure, `Request failed with status ${answer.status}`, {
      ...answer,
      url: outgoing.url,
      request: { data: request.data, params },
    });
  }

  return {
    getAjax: () => ajax,
    getLang: () => settings().lang ?? '',
    setBaseUrl: (address) => change('baseUrl', address.endsWith('/') ? address : `${address}/`),
    setUrlResolver: (resolver) => change('urlResolver', resolver),
    setLang: (lang) => change('lang', lang),
    setToken(token) {
      // Runs before `change`, while the old token can still be compared. A new token ends hashing
      // until `setHash` asks for it again.
      if (settings().token !== token) settings().doHash = false;
      change('token', token);
    },
    setHeaders(given) {
      const headers = sanitizeHeaders(given);
      if (!sameHeaders(headers, settings().headers)) change('headers', headers);
    },
    setCache(answers) {
      const current = settings();
      for (const { request, responseData } of answers) {
        const key = cacheKey(request);
        // The first answer for a key stays; later ones are ignored until the cache is cleared.
        if (!current.cache.has(key)) current.cache.set(key, responseData);
        current.hasCache = true;
      }
    },
    setHash(enabled) {
      settings().doHash = enabled;
    },
    clearCache,
  };
}
