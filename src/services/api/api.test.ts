/*
 * Calls endpoint functions against a mocked transport and checks the requests that they build, and
 * for some of them how they read the answer. Every test starts with an empty call record and a
 * default answer that reports success but carries no data. Tests that need other answers queue
 * them in the order in which the code under test makes its requests. `sent` then gives the
 * requests in that same order, so an index into it picks out one step of a longer exchange.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { setDataEngineConfigure } from '../engine/configure';
import { sendOverNetwork } from '../http/transport';
import { submitApprovalWithEdit } from './approval';
import { getAttachmentType } from './attachmentTyping';
import { getTmcSSOUrl } from './booking';
import { deliveryUpdate } from './deliveries';
import { fetchClaimMyList } from './documentLists';
import { closeClaimFromServer, getClaimById, getProjectTypeColumn, uploadClaimToServer } from './documents';
import { deleteExpense } from './expenses';
import { searchLongWebConfig } from './lookups';

vi.mock('../http/transport');

const network = vi.mocked(sendOverNetwork);
/**
 * The transport takes the request as its first argument, so this lists the requests in the order
 * of their calls.
 */
const sent = () => network.mock.calls.map(([request]) => request);
const answer = (data: unknown, status = 200) => ({ status, headers: {}, data });

beforeEach(() => {
  // The reset also drops queued one-time answers, which could otherwise reach the next test if a
  // call made fewer requests than expected.
  network.mockReset().mockResolvedValue(answer({ resCode: 200000 }));
  setDataEngineConfigure('https://host/', 'token', '');
});

describe('endpoints that choose their request', () => {
  const paging = { page_size: 100, page_num: 1, type: 'myDoc' };

  // Each case is the method with the path, the call, and the body. An id of 0 creates with POST
  // where 7 updates with PUT, and the slash in `1/2` must be escaped to stay one path segment. In
  // the sign-on case the argument `plat` 1 wins over the 9 in the extra fields.
  it.each<[string, () => Promise<unknown>, unknown]>([
    ['POST iTallyCraftDesk/api/v1/claimheader', () => uploadClaimToServer('{"a":1}', 0), { a: 1 }],
    ['PUT iTallyCraftDesk/api/v1/claimheader', () => uploadClaimToServer('{"a":1}', 7), { a: 1 }],
    ['POST iTallyCraftDesk/api/v1/find/sharedocumentquery/1%2F2', () => getClaimById('1/2', true), {}],
    ['PUT productapi/document/v2/one/close/7', () => closeClaimFromServer(7), undefined],
    ['PUT productapi/document/v2/one/close/7?ignore_warning=Y', () => closeClaimFromServer(7, true), undefined],
    ['POST miniapi/claim/mylist', () => fetchClaimMyList('todo', 4), { ...paging, preset: 'todo' }],
    [
      'POST miniapi/claim/mylist',
      () => fetchClaimMyList(undefined, 4),
      { ...paging, header_type_id: [4], document_query: { header_type_id: [4] } },
    ],
    [
      'PUT productapi/document/v2/one/approve',
      () => submitApprovalWithEdit({ status: 'approved' }, '{"header_id":1,"workflow":[]}', 'once'),
      { header_id: 1, workflow: { status: 'approved', confirmation_token: 'once' } },
    ],
    [
      'POST iTallyCraftDesk/api/v1/expense/delete',
      () => deleteExpense(5),
      { type: 'exp_expense_delete', input: '{"expense_id":"5"}' },
    ],
    [
      'POST productapi/document/v2/delivery/update/received',
      () => deliveryUpdate('rejected', [], ''),
      { deliveries: [], delivery_status: 'rejected' },
    ],
    [
      'POST third/sso/common',
      () => getTmcSSOUrl('d', 'p', 'iOS', 1, { plat: 9, more: 1 }),
      { more: 1, destination: 'd', platform: 'p', equipment: 'iOS', plat: 1 },
    ],
  ])('%s', async (line, call, body) => {
    await call();
    const [request] = sent();
    expect(`${request?.method} ${request?.url.replace('https://host/', '')}`).toBe(line);
    // A request without a body gives undefined here and is compared as such; parsing undefined
    // would throw.
    expect(request?.body && JSON.parse(request.body)).toEqual(body);
  });

  // The default answer has no `data`, which this search must not pass off as an empty result.
  it('rejects a search whose answer is no list', async () => {
    await expect(searchLongWebConfig({})).rejects.toThrow('Unexpected API result.');
  });
});

describe('attachment typing', () => {
  const scope = { ai_attachment: 1 };
  const service = { id: 1, url: 'https://chat/v1', token: 'key' };
  // The capital extension checks that case is ignored, and the query after `bill.pdf` that it is
  // cut from the name.
  const file = { attachment_url: 'a.PDF', download_url: 'https://files/x/bill.pdf?sig=1' };

  // A type id sent as text becomes a number. An empty id, an answer in prose and a failed status
  // all end as no type, without a rejection.
  it.each([
    [200, '{"_type_id":"12"}', 12],
    [200, '{"_type_id":""}', undefined],
    [200, 'I cannot tell', undefined],
    [503, '{"_type_id":12}', undefined],
  ])('reads the answer %i %s as %s', async (status, content, attachment_type_id) => {
    // The order matters: the first request looks up the candidate types, the second asks the chat
    // service.
    network.mockResolvedValueOnce(answer({ resCode: 200000, data: [{ id: 12 }] }));
    network.mockResolvedValueOnce(answer({ choices: [{ message: { content } }] }, status));
    const result = await getAttachmentType(scope, file, service);
    expect(result).toEqual({ recognized: true, attachment_url: 'a.PDF', attachment_type_id });
    expect(JSON.parse(sent()[1]?.body ?? '')).toMatchObject({
      variables: { types: [{ id: 12 }] },
      messages: [{ content: [{ type: 'text' }, { type: 'file_url', name: 'bill.pdf', url: file.download_url }] }],
    });
  });

  it('sends nothing for an unreadable file, nor the token in the clear', async () => {
    await getAttachmentType(scope, { attachment_url: 'a.zip' }, service);
    // None of these hosts is the local machine: one merely begins with `localhost`, and in the
    // last `localhost:1` is the user part before the host `evil`.
    for (const url of ['http://chat/v1', 'http://localhost.evil/v1', 'http://localhost:1@evil/v1']) {
      await getAttachmentType(scope, file, { ...service, url });
    }
    // Even the look-up of candidates must not go out, so the checks have to come before the first
    // request.
    expect(sent()).toEqual([]);
  });
});

it('takes the project columns as a bare list, or inside a reply', async () => {
  const columns = [{ application_column_name: 'project_code' }];
  network.mockResolvedValueOnce(answer(columns)).mockResolvedValueOnce(answer({ resCode: 200000, data: columns }));
  // The elements are awaited from left to right, so the bare list answers the first call and the
  // reply the second.
  expect([await getProjectTypeColumn(), await getProjectTypeColumn()]).toEqual([columns, columns]);
});
