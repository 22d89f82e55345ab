/*
 * Exercises the server over HTTP, with a company opened anew in each test by `openCompany`. The
 * tests cover injected faults, cross-origin access, the language of reports and searches, and the
 * seeded situations. The last test runs once per situation, so a newly listed one is checked
 * without further work here.
 */
import type { DemoOverview, Fault } from '@contract/demo';
import { describe, expect, it } from 'vitest';
import { USER } from './company/people';
import { listSituations } from './situations';
import { DESK, openCompany } from './testing/company';

const USER_INFO = 'productapi/masterData/info/user';

describe('faults', () => {
  it.each<[Fault['kind'], number, number | undefined]>([
    ['signInExpired', 401, 401000],
    ['passwordExpired', 412, 412000],
    ['serverError', 500, undefined],
    ['refused', 200, 400001],
    ['changedMeanwhile', 400, 13],
  ])('%s hits the next matching request, and no other', async (kind, status, resCode) => {
    const { alice } = await openCompany();
    // The star stands for one part of the path, here `info` in `USER_INFO`.
    await alice.body('POST', 'demo/faults', { kind, path: 'masterData/*/user' });
    // This request does not match the path, so it must leave the fault waiting for the next one.
    await alice.body('GET', 'miniapi/index');
    const answer = await alice.send('GET', USER_INFO);
    // A refusal comes with status 200, so only `resCode` tells it from a success.
    expect([answer.status, (await answer.json()).resCode]).toEqual([status, resCode]);
    expect(answer.headers.has('x-vantora-trace-id')).toBe(status === 500);
    // The same request now succeeds, which shows that the fault was used up.
    expect(await alice.data('GET', USER_INFO)).toMatchObject({ user_id: USER.alice });
  });

  it('carries nothing out when the line drops', async () => {
    const { alice } = await openCompany('warningRule');
    const [claim] = await alice.documents();
    await alice.body('POST', 'demo/faults', { kind: 'disconnected' });
    // Node's fetch rejects with "terminated" when the connection closes before the body is
    // complete.
    await expect(alice.body('DELETE', `${DESK}/claimheader/${claim?.document_id}`)).rejects.toThrow('terminated');
    expect(await alice.documents()).toHaveLength(1);
  });
});

it('lets only pages of this machine call it', async () => {
  const { nobody } = await openCompany();
  const allowed = async (Origin: string) =>
    (await fetch(`${nobody.url}demo/overview`, { headers: { Origin } })).headers.get('Access-Control-Allow-Origin');
  expect(await allowed('http://localhost:5173')).toBe('http://localhost:5173');
  // This origin starts with the same text as the allowed one, so comparing only the beginning
  // would let it through.
  expect(await allowed('http://localhost.example.com')).toBeNull();
});

it('writes a report in the language that its reader last asked in, as the form names none', async () => {
  const { alice } = await openCompany();
  // This has to come before the form is posted, as it is what sets the language; the form carries
  // just the token.
  await alice.body('GET', 'miniapi/index?locale=zh_CN');
  const body = new URLSearchParams({ access_token: alice.token });
  const answer = await fetch(`${alice.url}productapi/smartbi/resource`, { method: 'POST', body });
  expect(await answer.text()).toContain('我的支出');
});

it('searches master data in the language of the request, within the scope, favourites first', async () => {
  const { alice } = await openCompany();
  // With one row to a page, the first result is the only one visible, which is what the check on
  // favourites needs.
  const search = (type: string, text: string, more = {}, query = '') =>
    alice.data<unknown[]>('POST', `productapi/masterData/search${query}`, { type, text, page_size: 1, ...more });
  expect(await search('city', '北京', {}, '?locale=zh_CN')).toMatchObject([{ city_name: '北京' }]);
  expect(await search('user', 'henry')).toHaveLength(1);
  // The same search found one person without the scope, so the empty answer is due to the scope
  // alone.
  expect(await search('user', 'henry', { scope: { enabled: 'Y', precision: 2 } })).toEqual([]);
  await alice.body('POST', 'productapi/supplier/favorite/save', { favorite_id: 2100, flag: 'Y' });
  expect(await search('supplier', '')).toMatchObject([{ supplier_id: 2100 }]);
});

it.each(listSituations())('$name holds only documents that are complete and add up', async ({ name }) => {
  const { alice } = await openCompany(name);
  expect((await alice.body<DemoOverview>('GET', 'demo/overview')).situation).toBe(name);
  // Ten at most, as a situation may hold thousands of documents.
  for (const row of (await alice.documents()).slice(0, 10)) {
    // Without its ids the copy is submitted as a new document, and the server has to work out its
    // figures afresh.
    const { document_id: _document, header_id: _header, ...seeded } = await alice.open(row);
    // The seeded document already uses these receipts, serials and trips, so the copy must not
    // name them too.
    const lines = seeded.claim_line?.map((line) => ({
      ...line,
      expense_id: undefined,
      serial_id: undefined,
      trip_record_id: undefined,
    }));
    const anew = { ...seeded, claim_line: lines, original_output_invoice: undefined, deliveries: undefined };
    const recomputed = await alice.submit(anew);
    expect(recomputed.formula_description).toEqual(seeded.formula_description);
  }
});
