/**
 * The page that frames the chat and stands between it and the client. Its script is a text: the phone's engine keeps
 * no source of its functions.
 */
import { scriptLiteral } from '@/common/pageScripts';
import {
  ENVIRONMENT_NAMESPACE,
  MAX_LIST_QUERY_LENGTH,
  NAVIGATION_NAMESPACE,
  NAVIGATION_VERSION,
  NavigationMessageType,
  PAGE_REQUEST_TIMEOUT_MS,
  PageOpenSource,
} from '../pages/protocol';

/** Marks what the host page itself sends to the client. */
export const PAGE_CHANNEL = 'pelpel.page';
/**
 * Sent by the chat and passed on without a channel; the client looks for it only among messages
 * that don't carry `PAGE_CHANNEL`.
 */
export const CLOSE_PAGE = 'shareChatClosePage';
/** What has become of the frame: the chat has come, or could not; a link has led out of it. */
export const FRAME_LOADED = 'frame.loaded';
/**
 * Sent only while no load has succeeded yet. After the first success, the same finding goes out as
 * `frame.left`.
 */
export const FRAME_FAILED = 'frame.failed';
export const FRAME_LEFT = 'frame.left';

/**
 * A frame that never fires its load event is checked after these 30 seconds all the same. For a
 * chat that has arrived, the check merely repeats the report.
 */
const LONGEST_LOAD_MS = 30000;

/**
 * Checks on what the chat sends, using the constants that the page declares before them. An id has
 * 1 to 128 characters, and an offset is a whole number from 0 to 10000. A `vantora` target needs
 * exactly one of `entryRef` and `path`: with both or neither, the two `isText` results are equal
 * and the target is refused. The id in an open payload must equal that of its envelope.
 * `fingerprintOf` gives undefined for what JSON can't write, such as a cyclic object.
 * `isTransient` picks the results that may not be kept for a repeat.
 */
const CHECKS = `
  var LIMITS = { id: 128, query: ${MAX_LIST_QUERY_LENGTH}, offset: 10000, fingerprint: 8192, requests: 256 };

  function isRecord(value) {
    return typeof value === 'object' && value !== null && !Array.isArray(value);
  }
  function isText(value) {
    return typeof value === 'string';
  }
  function isId(value) {
    return isText(value) && value !== '' && value.length <= LIMITS.id;
  }
  function isEnvelope(data) {
    return data.namespace === NAMESPACE && data.version === VERSION && isId(data.channelId) && isId(data.requestId);
  }
  function isListPayload(payload) {
    var query = payload.query, offset = payload.offset;
    return (query === undefined || (isText(query) && query.length <= LIMITS.query)) &&
      (offset === undefined || (Number.isInteger(offset) && offset >= 0 && offset <= LIMITS.offset));
  }
  function isOpenPayload(payload, requestId) {
    var target = payload.target;
    if (payload.requestId !== requestId || !SOURCES.includes(payload.source) || !isRecord(target)) return false;
    if (target.kind === 'web') return isText(target.url);
    return target.kind === 'vantora' && isText(target.entryRef) !== isText(target.path);
  }
  function isTransient(result) {
    var codes = ['page.result_unknown', 'page.context_changed', 'page.host_failed'];
    return isRecord(result) && (result.status === 'unknown' || codes.includes(result.code));
  }
  function fingerprintOf(request) {
    try {
      return JSON.stringify([request.type, request.payload]);
    } catch (unwritable) {
      return undefined;
    }
  }`;

/**
 * Carries requests to the client and matches the answers by id. Each id has a queue: if A and B
 * both wait under `x`, the first `resolve('x', …)` settles A and the second B. An answer for which
 * nobody waits is ignored. `stopWaiting` expects its id in `pending`, which holds because an
 * answer clears the timer and a timeout removes the asker. A list goes out under an id made here
 * from time, chance and a counter, with only `query` and `offset` copied. A payload that fails its
 * check is rejected without the client hearing of it.
 */
const TO_THE_CLIENT = `
  // Two channels may wait under one id. The client answers each message, the first answer going to the first.
  var pending = new Map();
  var lists = 0;
  var clientKey;

  function tellClient(message) {
    var text = JSON.stringify(Object.assign({ key: clientKey }, message));
    if (window.ReactNativeWebView) window.ReactNativeWebView.postMessage(text);
  }
  function askNative(type, requestId, payload) {
    return new Promise(function (resolve, reject) {
      var asker = { resolve: resolve };
      asker.timer = setTimeout(function () {
        stopWaiting(requestId, asker);
        reject(new Error('No answer'));
      }, ${PAGE_REQUEST_TIMEOUT_MS});
      pending.set(requestId, (pending.get(requestId) || []).concat(asker));
      tellClient({ channel: CHANNEL, type: type, requestId: requestId, payload: payload });
    });
  }
  function stopWaiting(requestId, asker) {
    clearTimeout(asker.timer);
    var others = pending.get(requestId).filter(function (other) { return other !== asker; });
    if (others.length > 0) pending.set(requestId, others);
    else pending.delete(requestId);
  }
  function resolve(requestId, result) {
    var asker = pending.has(requestId) && pending.get(requestId)[0];
    if (!asker) return;
    stopWaiting(requestId, asker);
    asker.resolve(result);
  }
  function forward(request) {
    var payload = request.payload;
    if (isRecord(payload) && request.type === TYPES.PageList && isListPayload(payload)) {
      var listId = 'list-' + Date.now() + '-' + Math.random().toString(36).slice(2) + (lists++).toString(36);
      return askNative(request.type, listId, { query: payload.query, offset: payload.offset });
    }
    if (isRecord(payload) && request.type === TYPES.PageOpen && isOpenPayload(payload, request.requestId))
      return askNative(request.type, request.requestId, payload);
    return Promise.reject(new Error('Unsound payload'));
  }`;

/**
 * Accepts messages only from the frame's window and the chat's origin. `serve` remembers requests
 * by channel and id: a repeat with the same fingerprint shares the first result, one with another
 * payload gets `page.request_conflict`, and a new one beyond 256 gets `page.request_limit`.
 * Transient results are forgotten, so that a repeat asks the client again. A request whose
 * fingerprint is missing or exceeds 8192 characters gets no reply. `checkFrame` compares
 * documents, because a frame keeps its window when it moves to another page: the document that
 * said hello counts as loaded without a look at its status.
 */
const TO_THE_CHAT = `
  // The greeter is the document that has said hello.
  var frame, shareOrigin, channelId, greeter, hasArrived = false;
  var requests = new Map();

  function tellChat(message) {
    if (frame) frame.contentWindow.postMessage(message, shareOrigin);
  }
  function reply(request, type, payload) {
    tellChat({
      namespace: NAMESPACE, version: VERSION, channelId: request.channelId, requestId: request.requestId,
      type: type, payload: payload,
    });
  }
  function failure(request, code) {
    return { requestId: request.requestId, status: 'failed', code: code };
  }
  function start(key, request) {
    return forward(request)
      .catch(function () { return failure(request, 'page.host_failed'); })
      .then(function (result) {
        if (isTransient(result)) requests.delete(key);
        return result;
      });
  }
  function serve(request) {
    var answer = function (result) { reply(request, TYPES.PageResult, result); };
    var key = channelId + ':' + request.requestId;
    var fingerprint = fingerprintOf(request);
    if (!fingerprint || fingerprint.length > LIMITS.fingerprint) return;
    if (!requests.has(key)) {
      if (requests.size >= LIMITS.requests) return answer(failure(request, 'page.request_limit'));
      requests.set(key, { fingerprint: fingerprint, result: start(key, request) });
    }
    var held = requests.get(key);
    if (held.fingerprint === fingerprint) held.result.then(answer);
    else answer(failure(request, 'page.request_conflict'));
  }
  function installPageNavigationHost() {
    window.addEventListener('message', function (event) {
      var data = event.data;
      if (event.source !== frame.contentWindow || event.origin !== shareOrigin || !isRecord(data)) return;
      if (data.type === CLOSE_PAGE) return tellClient({ type: CLOSE_PAGE });
      if (!isEnvelope(data)) return;
      if (data.type === TYPES.BridgeHello) {
        channelId = data.channelId;
        reply(data, TYPES.BridgeReady, { targets: ['vantora', 'web'] });
        tellClient({ channel: CHANNEL, type: TYPES.BridgeHello });
        greeter = frame.contentDocument;
      } else if (data.channelId === channelId && (data.type === TYPES.PageList || data.type === TYPES.PageOpen)) {
        serve(data);
      }
    });
  }
  // A page of the same site can be looked into, unless the browser shows an error in its place.
  function hasFailed() {
    try {
      var load = frame.contentWindow.performance.getEntriesByType('navigation')[0];
      return frame.contentWindow.location.origin !== shareOrigin || (load && load.responseStatus >= 400);
    } catch (unreachable) {
      return true;
    }
  }
  function checkFrame() {
    if (window.origin !== shareOrigin) return;
    var isGreeter = Boolean(greeter) && frame.contentDocument === greeter;
    var type = isGreeter || !hasFailed() ? FRAME_LOADED : hasArrived ? FRAME_LEFT : FRAME_FAILED;
    hasArrived = hasArrived || type === FRAME_LOADED;
    tellClient({ channel: CHANNEL, type: type, payload: isGreeter });
  }
  function boot(shareUrl, key) {
    if (frame) return;
    try {
      shareOrigin = new URL(shareUrl).origin;
    } catch (unreadable) {
      return;
    }
    frame = document.createElement('iframe');
    frame.setAttribute('sandbox', 'allow-scripts allow-forms allow-same-origin allow-modals');
    frame.referrerPolicy = 'no-referrer';
    frame.src = shareUrl;
    clientKey = key;
    document.body.appendChild(frame);
    frame.addEventListener('load', checkFrame);
    setTimeout(checkFrame, ${LONGEST_LOAD_MS});
    installPageNavigationHost();
  }
  function reportEnvironment(report) {
    tellChat({ namespace: ${scriptLiteral(ENVIRONMENT_NAMESPACE)}, version: VERSION, payload: report });
  }`;

/**
 * The three script texts share one function scope, so their names must not clash, and each may use
 * the others' helpers; `serve`, for one, reads `LIMITS` from the checks. The constants above them
 * are written in as literals, which keeps both sides on the same message names. Only `boot`,
 * `resolve` and `reportEnvironment` reach `window`, and `hostCall` names exactly these. A function
 * added for the client must be listed in both places.
 */
export const PELPEL_HOST_HTML = `<!doctype html>
<html>
<head>
<meta charset="utf-8">
<meta name="viewport" content="width=device-width, initial-scale=1, maximum-scale=1, user-scalable=no">
<style>html, body, iframe { display: block; width: 100%; height: 100%; margin: 0; border: 0; background: #fff; }</style>
</head>
<body>
<script>
(function () {
  var NAMESPACE = ${scriptLiteral(NAVIGATION_NAMESPACE)}, VERSION = ${NAVIGATION_VERSION};
  var TYPES = ${scriptLiteral(NavigationMessageType)}, SOURCES = ${scriptLiteral(Object.values(PageOpenSource))};
  var CHANNEL = ${scriptLiteral(PAGE_CHANNEL)}, CLOSE_PAGE = ${scriptLiteral(CLOSE_PAGE)};
  var FRAME_LOADED = ${scriptLiteral(FRAME_LOADED)}, FRAME_FAILED = ${scriptLiteral(FRAME_FAILED)};
  var FRAME_LEFT = ${scriptLiteral(FRAME_LEFT)};
  ${CHECKS}
  ${TO_THE_CLIENT}
  ${TO_THE_CHAT}
  window.__pelpelHost = { boot: boot, resolve: resolve, reportEnvironment: reportEnvironment };
})();
</script>
</body>
</html>`;

/** The script that calls the host page; it does nothing in any other. */
export function hostCall(operation: 'boot' | 'resolve' | 'reportEnvironment', ...values: unknown[]): string {
  // With `resolve`, `r` and an answer, this calls `window.__pelpelHost.resolve` with both written
  // as literals. The closing `true` gives the injected script a plain value to end on, which the
  // web view expects. Equal values have to give equal text, since the sheet compares whole scripts
  // to leave out a report that hasn't changed.
  return `window.__pelpelHost && window.__pelpelHost.${operation}(${values.map(scriptLiteral).join(', ')}); true;`;
}
