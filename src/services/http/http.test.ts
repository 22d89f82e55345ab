/*
 * Runs the client against two transports. Most tests use a fake that records each outgoing request
 * and answers at once, so address, headers and body can be inspected without a network. The last
 * group sends through axios to a local server, to see bodies and failures come through a real
 * transfer. Each `setUp` makes a new client with a token, but the cache-buster counter belongs to
 * its module and carries over from test to test.
 */
import { createServer } from 'node:http';
import type { AddressInfo } from 'node:net';
import type { AjaxWrapper, HttpAnswer } from '@contract/server';
import { afterAll, afterEach, describe, expect, it, vi } from 'vitest';
import { createAjaxWrapper } from './createAjaxWrapper';
import { canonicalTarget } from './requestHash';
import { sendOverNetwork, type OutgoingRequest } from './transport';

/**
 * The inner quotes make this valid JSON. The bare word would be judged "unreadable" and the faked
 * requests would reject.
 */
const FRESH = '"fresh"';

function setUp(activeContext?: Parameters<typeof createAjaxWrapper>[0]['activeContext']) {
  const sent: OutgoingRequest[] = [];
  const transport = async <Body>(request: OutgoingRequest) => {
    sent.push(request);
    return { status: 200, headers: {}, data: FRESH } as HttpAnswer<Body>;
  };
  const client = createAjaxWrapper({ baseUrl: 'https://host/', transport, activeContext });
  client.setToken('secret');
  return { client, ajax: client.getAjax(), sent };
}

afterEach(() => void vi.useRealTimers());

describe('completing a request', () => {
  it('adds base, language, token and extra headers, and encodes the query once', async () => {
    const { client, ajax, sent } = setUp();
    client.setBaseUrl('https://host/root');
    client.setLang('zh_CN');
    // `Locale` is lower-cased and replaces the header made from the language. `Host` belongs to
    // the connection and `Empty` has no value, so both are dropped.
    client.setHeaders({ Locale: 'own', Host: 'evil', Empty: null });
    await ajax({ method: 'POST', url: '/a', params: { q: '50% & #1', locale: 'xx', none: null }, data: { n: 1 } });
    expect(sent[0]).toEqual({
      method: 'POST',
      url: 'https://host/root/a?q=50%25%20%26%20%231&locale=zh_CN',
      headers: {
        'accept-language': 'zh-CN,zh;q=0.8,*;q=0.2',
        locale: 'own',
        authorization: 'Bearer secret',
        'content-type': 'application/json',
      },
      body: '{"n":1}',
      timeout: 30_000,
    });
  });

  it('gives each GET a higher cache-buster, also when the clock stands or goes back', async () => {
    const { ajax, sent } = setUp();
    // Starts a second ahead, past what the shared counter has given out, so the first result is
    // the clock itself. The second call gets `later + 1`, and the third, with the clock at `later
    // - 500`, gets `later + 2`.
    const later = Date.now() + 1000;
    for (const now of [later, later, later - 500]) {
      vi.setSystemTime(now);
      await ajax({ url: 'a' });
    }
    expect(sent.map(({ url }) => Number(new URL(url).searchParams.get('_')) - later)).toEqual([0, 1, 2]);
  });

  it('hashes what matters, for relative addresses only, until the token changes', async () => {
    const { client, ajax, sent } = setUp();
    client.setUrlResolver((path) => (path === 'away' ? ' https://other/x ' : ''));
    client.setHash(true);
    // Setting the same token again leaves hashing on; the change to "next" below ends it.
    client.setToken('secret');
    for (const url of ['a', 'a', 'b', 'away']) await ajax({ url });
    client.setToken('next');
    await ajax({ url: 'a' });

    const [first, again, other, ...unhashed] = sent.map(({ headers }) => headers['x-request-hash']);
    expect(first).toMatch(/^[0-9a-f]{8}$/);
    // Equal although the two addresses carry different cache-busters, which the hash leaves out.
    expect(again).toBe(first);
    expect(other).not.toBe(first);
    expect(unhashed).toEqual([undefined, undefined]);
    expect(sent[3]?.url).toMatch(/^https:\/\/other\/x\?locale=en_US&_=\d+$/);
  });

  // In the second case `e` is dropped as empty, `a` sorts before the longer `ab`, and `x+y` before
  // `中` because byte 0x78 is below 0xE4. The plus sign stays, as percent-decoding does not touch
  // it.
  it.each([
    ['https://host/productapi/menu/user?locale=zh_CN&_=1', '/productapi/menu/user?locale=zh_CN'],
    ['https://host/a?b=2&ab=1&a=%E4%B8%AD&a=x+y&e=', '/a?a=x+y&a=中&ab=1&b=2'],
    ['https://host/a?_=1', '/a'],
    ['https://host', ''],
  ])('spells %s as "%s" for the hash', (address, target) => {
    expect(canonicalTarget(address)).toBe(target);
  });

  it('uses the settings of an active runtime context in place of its own', async () => {
    const context = { ajax: { baseUrl: 'https://context/' } };
    const { ajax, sent } = setUp(() => context);
    await ajax({ method: 'PUT', url: 'a' });
    expect(sent[0]?.url).toBe('https://context/a');
    // `setUp` set the token while this context was active, so it landed here and not in the
    // client's own settings.
    expect(context.ajax).toMatchObject({ token: 'secret', hasCache: false });
  });
});

describe('the response cache', () => {
  const request = { url: 'a', params: { id: 1 } };

  it.each<[string, (client: AjaxWrapper) => void, string]>([
    ['the same address', (client) => client.setBaseUrl('https://host'), 'kept'],
    ['the same token', (client) => client.setToken('secret'), 'kept'],
    ['a second answer', (client) => client.setCache([{ request, responseData: 'second' }]), 'kept'],
    ['another token', (client) => client.setToken('next'), FRESH],
    ['another language', (client) => client.setLang('ja_JP'), FRESH],
    ['other headers', (client) => client.setHeaders({ a: '1' }), FRESH],
  ])('after %s', async (_, change, expected) => {
    const { client, ajax } = setUp();
    client.setCache([{ request, responseData: 'kept' }]);
    change(client);
    // Stored without a method and asked for as GET: both give the same key.
    expect((await ajax({ method: 'GET', ...request })).data).toBe(expected);
  });

  it('replays a stored failure', async () => {
    const { client, ajax } = setUp();
    client.setCache([{ request, responseData: new Error('stored') }]);
    await expect(ajax(request)).rejects.toThrow('stored');
  });
});

describe('over a real connection', async () => {
  const server = createServer((request, response) => {
    // No branch matches "/silent", so that request stays open until the client's timeout.
    if (request.url?.startsWith('/drop')) request.socket.destroy();
    if (request.url?.startsWith('/echo')) request.pipe(response);
    if (request.url?.startsWith('/fail')) response.writeHead(500, { 'X-Trace': 't1' }).end('{"detail":"broken"}');
  });
  // Listening is awaited while the tests are collected, because the port the system picks for 0
  // goes into `baseUrl` below.
  await new Promise<void>((resolve) => server.listen(0, '127.0.0.1', resolve));
  afterAll(() => server.close().closeAllConnections());
  const baseUrl = `http://127.0.0.1:${(server.address() as AddressInfo).port}/`;
  const ajax = createAjaxWrapper({ baseUrl, transport: sendOverNetwork }).getAjax();

  it.each([{ text: '发票' }, '{"text":"发票"}'])('carries the body %j there and back', async (data) => {
    expect((await ajax({ method: 'POST', url: 'echo', data })).data).toEqual({ text: '发票' });
  });

  it('tells the kinds of failure apart', async () => {
    await expect(ajax({ url: 'drop' })).rejects.toMatchObject({ kind: 'network' });
    await expect(ajax({ url: 'silent', timeout: 30 })).rejects.toMatchObject({ kind: 'timeout' });
    // PUT gets no cache-buster, so address and parameters can be compared exactly.
    await expect(ajax({ method: 'PUT', url: 'fail', data: { n: 1 } })).rejects.toMatchObject({
      kind: 'answered',
      response: {
        status: 500,
        headers: { 'x-trace': 't1' },
        data: { detail: 'broken' },
        url: `${baseUrl}fail?locale=en_US`,
        request: { data: { n: 1 }, params: { locale: 'en_US' } },
      },
    });
  });
});
