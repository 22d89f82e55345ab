/*
 * Runs the page modules on literal inputs, without mocks, and compares what they return. Most
 * cases are table rows that pair an input with its expected part, text or refusal code. The
 * catalogue tests at the end use a directory that keeps state, so the order of calls within them
 * matters.
 */
import { describe, expect, it } from 'vitest';
import { resolvePageLink } from './businessPath';
import { normalizeCatalogResponse } from './catalog';
import { EntryRefDirectory } from './EntryRefDirectory';
import { sanitizeRoute } from './environment';
import { resolveExternalUrlResponse, resolveTmcResponse } from './serviceAnswers';
import { validatePageTarget } from './target';
import { utf8ByteLength } from './text';
import { parseUrl, safeWebUrl } from './url';

describe('addresses', () => {
  // Port 0443 loses its zero and then vanishes as the default of https. In the second row the last
  // @ ends the user information, so the password keeps its own @. The tel: path keeps its dots
  // because it has no host.
  it.each([
    ['HTTPS://A.Test:0443/a/./b/../c?x=1#f', undefined, { origin: 'https://a.test', pathname: '/a/c', hash: '#f' }],
    ['http:\\\\u:p@w@[::1]:0080//x', undefined, { host: '[::1]', username: 'u', password: 'p@w', pathname: '//x' }],
    ['tel:+86/../1?x', undefined, { origin: 'null', host: '', pathname: '+86/../1', search: '?x' }],
    ['?n=2', 'https://a.test:81/p/q?n=1', { host: 'a.test:81', pathname: '/p/q', search: '?n=2' }],
    ['#f', 'https://a.test/p/q?n=1', { pathname: '/p/q', search: '?n=1' }],
    ['../../r', 'https://a.test/p/q', { pathname: '/r' }],
    ['//b.test', 'https://a.test/p', { origin: 'https://b.test', pathname: '/' }],
  ])('%s is read against %s', (input, base, parts) => expect(parseUrl(input, base)).toMatchObject(parts));

  // The plus is read as a space and written as %20, while the Chinese character is decoded and
  // encoded back to the same bytes. The default port goes and the fragment stays.
  it('writes a web address in its canonical form', () => {
    expect(safeWebUrl('HTTPS://A.test:443/a/../b?q=x+y&r=%E4%B8%AD#f')).toEqual({
      ok: true,
      value: 'https://a.test/b?q=x%20y&r=%E4%B8%AD#f',
    });
  });

  // Each row breaks one rule. For example, %20 and %0a are harmless as written but decode to white
  // space, %E0%A4 is half a character and doesn't decode, and ?key has no value. The last address
  // is longer than 4096 by its 15 leading characters.
  it.each([
    'JavaScript:alert(1)',
    'ftp://a.test/',
    '/relative',
    'https://me@a.test/',
    'https://a.test:x/',
    'https://[::1/',
    'https://:1/',
    'https://a.test\\@b.test/',
    'https://a.test/a%20b',
    'https://a.test/%0a',
    'https://a.test/%E0%A4',
    'https://a.test/?key',
    `https://a.test/${'x'.repeat(4096)}`,
  ])('refuses %.40s', (url) => expect(safeWebUrl(url).ok).toBe(false));

  // Ten query entries are sorted before eight are kept, so i and j can't push out a. The emoji is
  // two code units, and the cut at 64 leaves half of it, written as %EF%BF%BD. In the last row 506
  // + 4 fits into 512, but another 4 would make 514.
  it.each([
    ['ClaimMain', 'ClaimMain'],
    ['https://a.test/p?token=1&x=2&authToken=3#f', 'https://a.test/p?x=2'],
    ['token=abc', ''],
    ['https://me:pw@a.test/', ''],
    ['about:srcdoc', ''],
    ['/p?i=1&h=1&g=1&f=1&e=1&d=1&c=1&b=1&a=1', 'p?a=1&b=1&c=1&d=1&e=1&f=1&g=1&h=1'],
    [`p?a=${'x'.repeat(63)}😀`, `p?a=${'x'.repeat(63)}%EF%BF%BD`],
    [`${'p'.repeat(506)}?a=1&b=2`, `${'p'.repeat(506)}?a=1`],
  ])('reports the route %.50s', (route, reported) => expect(sanitizeRoute(route)).toBe(reported));
});

describe('business paths', () => {
  const check = (path: string) => validatePageTarget({ kind: 'vantora', path });
  const signOn = 'white-page.html?platform=p&destination=d';

  // Dates and city names pass as query values, and the plus in New+York is allowed.
  it('finds its page behind dot segments, and keeps the query as written', () => {
    expect(check('a/../claim-detail.html?id=345&type=12')).toMatchObject({
      value: { path: 'claim-detail.html?id=345&type=12' },
    });
    expect(check(`${signOn}&start_date=2025-06-02&dep_city=New+York`).ok).toBe(true);
  });

  // The third row names the placeholder host without slashes, which the parser would read as an
  // address on that host. 9007199254740992 is 2^53, one more than the largest safe integer. The
  // name constructor is inherited by plain objects, so a bare lookup by page name would find
  // something.
  it.each([
    '/claim-detail.html?type=1&id=2',
    'x/claim-detail.html?type=1&id=2',
    'https:assistant.invalid/claim-detail.html?type=1&id=2',
    'claim-detail.html?type=01&id=2',
    'claim-detail.html?type=1',
    'claim-detail.html?type=1&type=1&id=2',
    'claim-detail.html?type=1&id=2&token=t',
    'claim-detail.html?type=1&id=9007199254740992',
    'claim-detail.html?type=1&id=2#f',
    'constructor?id=2',
    `${signOn}&start_date=2025-6-2`,
    `${signOn}&dep_city=`,
    'external-uri.html?uri=a%5Cb',
  ])('refuses %s', (path) => expect(check(path)).toEqual({ ok: false, code: 'page.invalid_target' }));

  // The host matches in spite of its capitals and the written default port. In the last row the
  // dots lead out of webfront, so the link stands for no business path.
  it.each([
    ['https://WEB.test:443/webfront/approval-claimdetail.html?path-id=3', 'approval-claimdetail.html?path-id=3'],
    ['https://other.test/webfront/approval-claimdetail.html?path-id=3', undefined],
    ['https://web.test/webfront/../approval-claimdetail.html?path-id=3', undefined],
  ])('the link %s stands for %s', (url, path) => {
    expect(resolvePageLink(url, 'https://web.test/')).toEqual(path && { kind: 'vantora', path });
  });
});

describe('answers of the services', () => {
  const url = 'https://sso.test/in';
  const signOn = (data: unknown) => resolveTmcResponse({ data: { sso_type: 'POST', url, data } });

  // Zero and false are values a form must send, so a plain truthiness test would lose them. The
  // pattern looks for backslashes before the quotes because the page is searched as JSON.
  it('posts 0 and false, escaped texts, and nothing else', () => {
    const page = signOn({ zero: 0, no: false, text: '<"', empty: '', none: null, record: {} });
    const fields = JSON.stringify(page).matchAll(/name=\\"(\w+)\\" value=\\"(.*?)\\"/g);
    expect([...fields].map(([, name, value]) => `${name}=${value}`)).toEqual(['zero=0', 'no=false', 'text=&lt;&quot;']);
  });

  // The answers are worked out while the table is built, before any test runs. 101 fields are one
  // too many, and the long value fills the whole page limit by itself, leaving no room for the
  // markup around it.
  it.each([
    [signOn({ 'a b': 1 }), 'page.invalid_target'],
    [signOn(Object.fromEntries(Array.from({ length: 101 }, (_, index) => [`f${index}`, 1]))), 'page.invalid_target'],
    [signOn({ long: 'x'.repeat(524288) }), 'page.invalid_target'],
    [resolveTmcResponse({ sso_type: 'url', url: 'javascript:alert(1)' }), 'page.invalid_target'],
    [resolveTmcResponse({ data: { sso_type: 'app', url } }), 'page.sso_unsupported'],
    [resolveExternalUrlResponse({ resCode: 200000, contentType: 'url', url }), 'page.sso_unavailable'],
  ])('refuses answer %#', (page, code) => expect(page).toEqual({ ok: false, code }));
});

describe('the catalogue', () => {
  const entries = (count: number, title: string) =>
    Array.from({ length: count }, () => ({ keyValue: 'approve', title, category: title }));

  // The entries carry no title, so the titles compared are the keys. The null group and the
  // numeric key 7 are skipped without an error.
  it('admits the keys that open a screen, and fewer for a delegate', () => {
    const keys = ['expenseList', 'transSerial', 'invoiceScan', 'expHeaderType-1', 'x-ORDER_LIST-1', 'ORDER_LIST-1', 7];
    const answer = { data: { allApps: [null, { title: 'Group', list: keys.map((key_value) => ({ key_value })) }] } };
    const titles = (agentFlag: boolean) => normalizeCatalogResponse(answer, { agentFlag }).map(({ title }) => title);
    expect(titles(false)).toEqual(['expenseList', 'transSerial', 'ORDER_LIST-1']);
    expect(titles(true)).toEqual(['transSerial', 'ORDER_LIST-1']);
  });

  // Equal entries keep revision 1, though the array is new. The search ignores case and outer
  // spaces, and it also finds references: entry_1_a is the entry at offset 10. New entries make
  // the old reference resolve to nothing.
  it('keeps its references until the entries change', () => {
    const directory = new EntryRefDirectory();
    expect([directory.refresh(entries(25, 'Inbox')), directory.refresh(entries(25, 'Inbox'))]).toEqual([1, 1]);
    expect([0, 10, 20].map((offset) => directory.getCandidates(' INB ', offset).nextOffset)).toEqual([10, 20, null]);
    expect(directory.getCandidates('entry_1', 10).candidates[0]?.entryRef).toBe('entry_1_a');
    directory.refresh(entries(25, 'Tray'));
    expect(directory.resolve('entry_1_a')).toBeUndefined();
  });

  // The character takes three bytes, so title and category come to 960 bytes per entry. The page
  // ends after three of the ten entries.
  it('ends a page where it would grow too large', () => {
    const directory = new EntryRefDirectory();
    directory.refresh(entries(10, '审'.repeat(160)));
    const page = directory.getCandidates();
    expect(page.nextOffset).toBe(3);
    expect(utf8ByteLength(JSON.stringify(page))).toBe(Buffer.byteLength(JSON.stringify(page)));
  });
});
