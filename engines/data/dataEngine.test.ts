/*
 * Runs the data engine against a small in-memory company instead of a server. `setUp` hands a new
 * engine a client that records each request body in `asked` and replies with whatever the given
 * function returns. The tests then compare the engine's results with the recorded requests,
 * because a kept answer shows only in a request that was not sent. Tests about refusals or late
 * answers replace the company with a queue of replies.
 */
import type { AjaxWrapper, HttpRequest } from '@contract/server';
import { describe, expect, it } from 'vitest';
import { createDataEngine } from './createDataEngine';

type Question = { type?: string; ids?: number[]; values?: number[]; scope?: { enabled?: string } };

const USERS = [
  { user_id: 1, enabled: 'Y' },
  { user_id: 2, enabled: 'N' },
  { user_id: 3, enabled: 'Y' },
];
const done = (data: unknown) => ({ resCode: 200000, data });

/**
 * Tells the kinds of request apart by their fields: `ids` is a lookup by id, `values` a
 * validation, and neither means a list or search. Ids are made numbers first because a test passes
 * "1" as text.
 */
function answerAsCompany({ ids, values, scope }: Question) {
  if (ids) return done(USERS.filter((user) => ids.map(Number).includes(user.user_id)));
  const inScope = USERS.filter((user) => !scope?.enabled || user.enabled === scope.enabled);
  return done(values ? values.filter((id) => inScope.some((user) => user.user_id === id)) : inScope);
}

function setUp(answer: (question: Question) => unknown = answerAsCompany) {
  const asked: Question[] = [];
  const ajax = async ({ data }: HttpRequest) => {
    asked.push(data ?? {});
    return { status: 200, headers: {}, data: await answer(data ?? {}) };
  };
  const engine = createDataEngine();
  engine.setAjaxWrapper({ getAjax: () => ajax } as AjaxWrapper);
  return { engine, asked };
}

describe('the data engine', () => {
  it('asks a question once, however it is spelled, until its type is cleared', async () => {
    const { engine, asked } = setUp();
    await Promise.all([engine.getWebConfig('user', { a: 1, b: 2 }), engine.getWebConfig('user', { b: 2, a: 1 })]);
    engine.clearWebConfigData('city');
    await engine.getWebConfig('user', { a: 1, b: 2 });
    // Key order doesn't matter, and clearing "city" left the "user" answers alone.
    expect(asked).toHaveLength(1);

    await engine.getWebConfig('user', { a: 2, b: 2 });
    engine.clearWebConfigData('user');
    await engine.getWebConfig('user', { a: 1, b: 2 });
    expect(asked).toHaveLength(3);
  });

  it('keeps searches apart by text, page and scope', async () => {
    const { engine, asked } = setUp();
    const search = (text: string, page: number, scope?: object) => engine.searchWebConfig('user', text, 8, page, scope);
    await Promise.all([search('a', 1), search('a', 1), search('b', 1), search('a', 2)]);
    expect(await search('a', 1, { enabled: 'N' })).toEqual({ data: [USERS[1]] });
    // Five searches, of which the repeated "a" on page 1 costs nothing.
    expect(asked).toHaveLength(4);
  });

  it('does not keep an answer that was under way when its type was cleared', async () => {
    const answers = [done([{ age: 'old' }]), done([{ age: 'new' }])];
    const { engine } = setUp(() => answers.shift());
    const underWay = engine.getWebConfig('city');
    engine.clearWebConfigData('city');
    // Lets the old answer arrive after the clearing, so that it would show up below if it were
    // still stored.
    await underWay;
    expect(await engine.getWebConfig('city')).toEqual([{ age: 'new' }]);
  });

  it('rejects a refusal with its reason and asks again next time', async () => {
    const answers = [{ resCode: 400001, resMsg: 'Not now' }, done(USERS)];
    const { engine } = setUp(() => answers.shift());
    await expect(engine.getWebConfigByIds('user', [1, 2])).rejects.toThrow('Not now');
    // One refusal failed both ids. The queue's only remaining reply serves both, so they must
    // again travel in one request.
    expect(await engine.getWebConfigByIds('user', [1, 2])).toEqual(USERS.slice(0, 2));
  });

  it('fetches the ids of one turn together, and only those it has not seen', async () => {
    const { engine, asked } = setUp();
    const [first] = await Promise.all([
      engine.getWebConfigByIds('user', [3, 99, '1', null, 3]),
      engine.getWebConfigByIds('user', [1]),
    ]);
    // The order is that of the ids asked for, 3 before 1, although the company replies in the
    // order of `USERS`.
    expect(first).toEqual([USERS[2], USERS[0]]);
    expect(await engine.getWebConfigByIds('user', [1, 2, 99])).toEqual(USERS.slice(0, 2));
    expect(await engine.getWebConfigByIds('user', [undefined])).toEqual([]);
    // The second 3, the null and the other call's 1 added nothing to the first request. Later only
    // 2 was new, since the absence of 99 is remembered too.
    expect(asked.map(({ ids }) => ids)).toEqual([[3, 99, '1'], [2]]);
  });

  it('does not mix up records that carry no known key', async () => {
    // Id 1 gets no record, so the reply to 1, 2, 3 holds just two. Matching by position would give
    // id 2 the record of 3.
    const { engine } = setUp(({ ids = [] }) => done(ids.filter((id) => id !== 1).map((id) => ({ blocks: id }))));
    await engine.getWebConfigByIds('custom_block_config', [1, 2, 3]);
    expect(await engine.getWebConfigByIds('custom_block_config', [2])).toEqual([{ blocks: 2 }]);
  });

  it('validates each candidate within its own scope', async () => {
    const { engine } = setUp();
    const scope = { enabled: 'Y' };
    const candidates = [{ id: 2, scope }, { id: 3, scope }, { id: 99, scope }, { id: 2 }];
    // Id 2 is disabled: it fails under the scope that wants "Y" and passes without one, so the
    // same id has two results.
    expect(await engine.validateWebConfigs('user', candidates)).toEqual([null, USERS[2], null, USERS[1]]);
  });

  it('serves what it was handed without asking, until that is cleared', async () => {
    const { engine, asked } = setUp(() => done(null));
    engine.setDataData('claim', [{ header_id: 7, document_id: 70 }]);
    engine.setInfoData('agent', { user_id: 3 });
    // Found by `header_id` 7, not by `document_id`, and with the id as text.
    expect(await engine.getDataById('claim', '7')).toMatchObject({ document_id: 70 });
    expect(await engine.getInfo('agent')).toEqual({ user_id: 3 });
    expect(asked).toEqual([]);

    engine.clearDataData('claim');
    expect(await engine.getDataById('claim', 7)).toBeUndefined();
    // Clearing "claim" left the infos in place; this drops them as well, so the next question
    // reaches the company and its null comes back as undefined.
    engine.clearCachedData();
    expect(await engine.getInfo('agent')).toBeUndefined();
  });
});
