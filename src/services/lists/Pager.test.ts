/*
 * Runs Pager against a fetch that is mostly answered by hand, so that a test decides in which
 * order slow, failed and outdated answers come in. Calls on the pager queue up requests, the test
 * settles one of them, and then it checks the state, the requests made so far or the failures
 * reported. Each test builds its own pager, so nothing carries over.
 */
import { expect, it, vi } from 'vitest';
import { RequestFailure } from '../http/RequestFailure';
import { Pager, type Page } from './Pager';

/** A list of two rows a page whose requests the test answers by hand. */
function setUp() {
  const requests: { asked: string; settle: (answer: Page<number> | Promise<never>) => void }[] = [];
  const onFailure = vi.fn();
  const pager = new Pager<string, number>({
    pageSize: 2,
    idOf: (row) => row,
    onFailure,
    // Only query and page are noted, so a question and a pull for the first page of "b" both read
    // "b1".
    fetchPage: (query, page) => new Promise((settle) => requests.push({ asked: query + page, settle })),
  });
  // Settles the latest request unless an index is given. The usual total of 6 makes three pages of
  // two.
  async function answer(rows: number[] | Error, total = 6, request = -1) {
    // Resolving with a rejected promise makes the fetch itself reject.
    requests.at(request)?.settle(rows instanceof Error ? Promise.reject(rows) : { rows, total });
    // A timer fires after the pending promise steps, so by then the pager has taken the answer in
    // and asked for a page that follows from it.
    await new Promise((resolve) => setTimeout(resolve));
  }
  return { pager, answer, onFailure, asked: () => requests.map((request) => request.asked) };
}

it('says nothing about the failure of an outdated load', async () => {
  const { pager, answer, onFailure } = setUp();
  for (const query of ['a', 'b']) void pager.ask(query);
  await answer(new Error('offline'), 0, 0);
  expect(onFailure).not.toHaveBeenCalled();
  expect(pager.getState()).toMatchObject({ failed: undefined, loading: 'reload' });
});

it('lets a question or a pull overtake slow ones, whose answers then neither count nor end the wait', async () => {
  const { pager, answer, asked } = setUp();
  for (const query of ['a', 'b']) void pager.ask(query);
  void pager.pull();
  expect(asked()).toEqual(['a1', 'b1', 'b1']);
  await answer([1], 6, 0);
  expect(pager.getState()).toMatchObject({ rows: [], loading: 'pull' });
  // The pull is answered before request 1, the question "b", which must not replace row 3
  // afterwards.
  await answer([3]);
  await answer([2], 6, 1);
  expect(pager.getState()).toMatchObject({ rows: [3], loading: undefined });
});

it('counts pages by fetches, shows no row twice and tries a failed page again', async () => {
  const { pager, answer, asked, onFailure } = setUp();
  void pager.ask('a');
  await answer([1, 2]);
  for (const page of [[2, 3], new Error('offline'), [4, 5]]) {
    void pager.loadMore();
    // The first call marks its load as running before it waits, so this one asks for nothing.
    void pager.loadMore();
    await answer(page);
  }
  // Row 2 came twice, so two pages show three rows. The next page follows from the two fetches,
  // not from the rows, and the failure leaves that count at 2.
  expect(asked()).toEqual(['a1', 'a2', 'a3', 'a3']);
  expect(onFailure).toHaveBeenCalledOnce();
  expect(pager.getState()).toMatchObject({ rows: [1, 2, 3, 4, 5], hasMore: false, failed: undefined });
});

it('skips no row after some were taken out, and asks for whole pages that it has', async () => {
  const { pager, answer, asked } = setUp();
  void pager.ask('a');
  await answer([1, 2]);
  void pager.loadMore();
  await answer([3, 4]);
  // One row less takes the count from 2 pages to 1.5, which rounds down to 1, so page 2 is asked
  // for again. Row 5 has moved up into it and would be missed if page 3 came next.
  pager.update((rows) => rows.filter((row) => row !== 2));
  void pager.loadMore();
  await answer([4, 5], 5);
  void pager.loadMore();
  await answer([6], 5);
  expect(asked()).toEqual(['a1', 'a2', 'a2', 'a3']);
  expect(pager.getState()).toMatchObject({ rows: [1, 3, 4, 5, 6], hasMore: false });
});

it('passes over pages that bring no new row, as when a claim holds all of their records', async () => {
  const pager = new Pager<string, number>({
    pageSize: 2,
    idOf: (row) => row,
    admits: (row) => row > 2 && row !== 5 && row !== 6,
    onFailure: vi.fn(),
    fetchPage: async (_, page) => ({ rows: [2 * page - 1, 2 * page], total: 8 }),
  });
  await pager.ask('a');
  expect(pager.getState()).toMatchObject({ rows: [3, 4], hasMore: true });
  // Page 3 holds only 5 and 6, which are turned down, so this one call goes on to page 4, where 4
  // * 2 reaches the total of 8.
  await pager.loadMore();
  expect(pager.getState()).toMatchObject({ rows: [3, 4, 7, 8], hasMore: false });
});

it('takes all rows at once, and pages on where the server has sent fewer than it counts', async () => {
  const { pager, answer, asked } = setUp();
  void pager.ask('a');
  await answer([1, 2], 5);
  // Three rows are 1.5 pages, so page 2 comes next and brings row 3 again, which is dropped by its
  // id.
  pager.takeWhole({ rows: [1, 2, 3], total: 5 });
  expect(pager.getState()).toMatchObject({ rows: [1, 2, 3], total: 5, hasMore: true });
  void pager.loadMore();
  await answer([3, 4], 5);
  expect(asked()).toEqual(['a1', 'a2']);
  pager.takeWhole({ rows: [1, 2, 3, 4, 5], total: 5 });
  expect(pager.getState()).toMatchObject({ total: 5, hasMore: false });
});

it('reads again all that is loaded and replaces it in one step, before the page that is asked for meanwhile', async () => {
  const { pager, answer, asked } = setUp();
  void pager.ask('a');
  await answer([1, 2]);
  void pager.loadMore();
  await answer([3, 4]);
  void pager.reread();
  // A list reports its end once.
  void pager.loadMore();
  void pager.loadMore();
  await answer([0, 1]);
  expect(pager.getState().rows).toEqual([1, 2, 3, 4]);
  // This ends the reread and releases both waiting calls: the first asks for page 3, the second
  // finds that load running.
  await answer([2, 3]);
  await answer([4, 5]);
  expect(pager.getState().rows).toEqual([0, 1, 2, 3, 4, 5]);
  expect(asked()).toEqual(['a1', 'a2', 'a1', 'a2', 'a3']);
});

it('reads again what a load under way may have read before it was changed', async () => {
  const { pager, answer } = setUp();
  void pager.ask('a');
  await answer([1, 2]);
  void pager.pull();
  pager.update((rows) => rows.slice(1));
  void pager.reread();
  // Request 1 is the pull, sent before row 1 was taken out. The reread has overtaken it, so row 1
  // doesn't come back.
  await answer([1, 2], 6, 1);
  expect(pager.getState().rows).toEqual([2]);
  await answer([2, 3]);
  expect(pager.getState().rows).toEqual([2, 3]);
});

it('tells of a quiet refresh only that the sign-in has expired', async () => {
  const { pager, answer, onFailure } = setUp();
  void pager.ask('a');
  await answer([1, 2]);
  const answered = (status: number) =>
    new RequestFailure('answered', '', { status, headers: {}, data: {}, url: '', request: {} });
  for (const failure of [answered(500), answered(401)]) {
    void pager.reread();
    await answer(failure);
  }
  // The arrays must agree in length, so this also shows that the 500 went unreported.
  expect(onFailure.mock.calls).toMatchObject([[{ response: { status: 401 } }]]);
});

it('keeps its rows when a refresh fails, but not when a new question does', async () => {
  const { pager, answer } = setUp();
  void pager.ask('a');
  await answer([1, 2]);
  void pager.pull();
  await answer(new Error('offline'));
  expect(pager.getState()).toMatchObject({ rows: [1, 2], failed: 'pull' });
  // Stopping forgets the question but not its key, so "a" still counts as answered when it is
  // asked again.
  pager.stop();
  void pager.ask('a');
  await answer(new Error('offline'));
  expect(pager.getState()).toMatchObject({ rows: [1, 2], hasMore: true });
  void pager.ask('b');
  await answer(new Error('offline'));
  expect(pager.getState()).toMatchObject({ rows: [], failed: 'reload', hasMore: false });
});
