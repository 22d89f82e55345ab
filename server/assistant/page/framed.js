/** Framed by the app's host page, the chat speaks the page-navigation protocol. */
import { ask, button, knowledge, say, takeAnswer, write } from './conversation.js';

const namespace = 'vantora.navigation';
/**
 * Made anew at each page load, so that answers meant for an earlier chat in the same host are
 * ignored.
 */
const channelId = `chat-${Date.now()}`;
/**
 * The payload the host sent last; undefined until the first one arrives.
 */
let environment;

addEventListener('message', ({ source, data }) => {
  // Any window may post messages here, so only those from the embedding page count.
  if (source !== parent) return;
  if (data.namespace === 'vantora.environment') environment = data.payload;
  else if (data.namespace === namespace && data.channelId === channelId) takeAnswer(data.requestId, data.payload);
});

/**
 * Names the page's own origin as the target: the browser drops the message if the parent has a
 * different one.
 */
const tellHost = (message) => parent.postMessage(message, location.origin);

/**
 * The request id goes into the envelope, where the answer is matched by it, and is also handed to
 * payloadFor, because page.open repeats it in its payload.
 */
const request = (type, payloadFor) =>
  ask((requestId) => tellHost({ namespace, version: 1, channelId, requestId, type, payload: payloadFor(requestId) }));

/**
 * The source tells the host whether the chat acted by itself or the user clicked a link. Any
 * status but 'dispatched' is shown as a failure with the host's code.
 */
async function open(name, target, source = 'agent_tool') {
  const { status, code } = await request('page.open', (requestId) => ({ requestId, source, target }));
  if (status === 'dispatched') write(say(`Opened ${name}.`, `已打开${name}。`));
  else write(say(`Couldn’t open ${name}: ${code}`, `无法打开${name}：${code}`));
}

const openPath = (name, page, query) => open(name, { kind: 'vantora', path: `${page}?${new URLSearchParams(query)}` });
const openEntry = ({ title, entryRef }, source) => open(title, { kind: 'vantora', entryRef }, source);
/**
 * Cuts the query to 200 characters. "What can you open?" captures no words, so its query stays
 * undefined and the list is unfiltered by name.
 */
const fetchPages = (query, offset) => request('page.list', () => ({ query: query?.slice(0, 200), offset }));
const sayNone = () => write(say('I found nothing like that.', '没有找到。'));

/**
 * Writes one button per candidate. While the host returns a nextOffset, "More…" repeats the same
 * query from there in a new bubble; 0 or no offset ends the list.
 */
async function list(query, offset) {
  const { candidates = [], nextOffset } = await fetchPages(query, offset);
  if (candidates.length === 0) return sayNone();
  const choices = candidates.map((candidate) => button(candidate.title, () => openEntry(candidate, 'user_link')));
  if (nextOffset) choices.push(button(say('More…', '更多…'), () => list(query, nextOffset)));
  write(say('I can open these:', '我可以打开：'), ...choices);
}

/**
 * Opens the first candidate without asking, so the host's order decides between similar names.
 */
async function openByName(name) {
  const { candidates = [] } = await fetchPages(name);
  return candidates[0] ? openEntry(candidates[0]) : sayNone();
}

/** Asks the chat's own server, each time: documents come and go while the chat is open. */
async function withDocument(kind, goOn) {
  // A failed connection becomes undefined and is reported just like an error status. The page's
  // own query string is passed on, so the server gets the same parameters as for the page.
  const answer = await fetch(`documents${location.search}`).catch(() => undefined);
  if (!answer?.ok) return write(say('I can’t look that up at the moment.', '暂时无法查询。'));
  // An absent entry means that there is no such document, which is an ordinary answer and not a
  // failure.
  const found = (await answer.json())[kind];
  return found ? goOn(found) : sayNone();
}

const openLatestDocument = () =>
  withDocument('latestDocument', (document) => {
    // The looked-up object's keys become the query, as in ?type=5&id=12, so renaming them in
    // documentsOf changes this address. Resolving against location makes it absolute.
    const url = new URL(`/webfront/claim-detail.html?${new URLSearchParams(document)}`, location).href;
    return open(say('your latest document', '最近的单据'), { kind: 'web', url }, 'user_link');
  });

const openNextApproval = () =>
  withDocument('nextApproval', (node) =>
    openPath(say('the approval', '审批'), 'approval-claimdetail.html', { 'path-id': node }),
  );

/**
 * The first match wins, so the narrow patterns stand before the general "open": "Open the travel
 * policy" reaches the policy rule, while "Open my approvals" falls through to a search for
 * "approvals".
 */
export const rules = [
  { example: say('What can you open?', '你能打开什么？'), pattern: /^what can you open|^你能打开什么/i, act: list },
  { example: say('Find invoices', '查找发票'), pattern: /^(?:find |查找)(.+)/i, act: list },
  {
    example: say('Show my latest document', '查看最近的单据'),
    pattern: /latest (?:claim|document)|最近的单据/i,
    act: openLatestDocument,
  },
  {
    example: say('Show the next approval', '查看下一条审批'),
    pattern: /next approval|下一条审批/i,
    act: openNextApproval,
  },
  {
    example: say('Show the travel policy', '查看差旅制度'),
    pattern: /travel policy|差旅制度/i,
    act: () =>
      open(say('the travel policy', '差旅制度'), {
        kind: 'web',
        url: new URL(`/pages/travel-policy?locale=${knowledge.language}`, location).href,
      }),
  },
  {
    example: say('Open my approvals', '打开我的审批'),
    pattern: /^(?:open (?:my |the )?|打开(?:我的)?)(.+)/i,
    act: openByName,
  },
  {
    example: say('Book a hotel', '预订酒店'),
    pattern: /^(?:book an? |预订)(.+)/i,
    // The captured words go on as they are: "Book a hotel" opens
    // white-page.html?platform=travel_desk&destination=hotel.
    act: (destination) =>
      openPath(say('the travel desk', '商旅预订'), 'white-page.html', { platform: 'travel_desk', destination }),
  },
  {
    example: say('Where am I?', '我在哪里？'),
    pattern: /^where am i|^我在哪/i,
    act: () => write(say(`The app shows ${environment?.title}.`, `应用当前显示 ${environment?.title}。`)),
  },
];

document.querySelector('#close').onclick = () => tellHost({ type: 'shareChatClosePage' });
// chat.js awaits this module, so the example buttons and the form handler are added only after the
// host has answered. There is no time limit on the wait.
await request('bridge.hello', () => ({}));
document.querySelector('header').hidden = false;
