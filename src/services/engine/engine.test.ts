/*
 * Runs the facade against the real data engine, with only the network function replaced, and
 * checks caching, defaults, the filter on check results and formula paths. Where a test needs the
 * document engine's arguments or answers, it spies on that one method. The configure call before
 * each test also clears the caches, so no answer carries over.
 */
import { DocumentEngine } from '@engines/document';
import { afterEach, beforeEach, describe, expect, it, vi } from 'vitest';
import { translations } from '@/i18n';
import { checkClaim, evaluateFormula, getDataById, getInfo, modifyClaim, setDataEngineConfigure } from '.';
import { sendOverNetwork } from '../http/transport';

vi.mock('../http/transport');

const network = vi.mocked(sendOverNetwork);

beforeEach(() => {
  // The reply echoes the authorization header, so it shows whose token fetched it: a stale answer
  // would still say "Bearer alice".
  network.mockImplementation(async ({ headers }) => ({
    status: 200,
    headers: {},
    data: { resCode: 200000, data: { askedBy: headers['authorization'] } } as never,
  }));
  setDataEngineConfigure('https://host/', 'alice', 'en_US');
});

afterEach(() => void vi.restoreAllMocks());

describe('the engine facade', () => {
  it("does not hand one user's cached data to the next", async () => {
    await getInfo('user');
    setDataEngineConfigure('https://host/', 'bob', 'en_US');
    expect(await getInfo('user')).toEqual({ askedBy: 'Bearer bob' });
  });

  it('runs with fresh expenses and the labels of the current language, unless the caller brings its own', async () => {
    const run = vi.spyOn(DocumentEngine, 'modifyClaim').mockResolvedValue(undefined as never);
    await getDataById('expense', 1);
    for (const language of ['en_US', 'zh_CN'] as const) {
      translations.setLanguage(language);
      await modifyClaim(undefined);
    }
    // An empty edit list is not a missing one: it must reach the engine as [], not as the
    // recompute edit.
    await modifyClaim({}, [], { literals: {} });
    await getDataById('expense', 1);

    // Each run drops the cached expense and the spy itself requests nothing, so the two reads make
    // two requests.
    expect(network).toHaveBeenCalledTimes(2);
    const [english, chinese, own] = run.mock.calls;
    expect(english?.slice(0, 2)).toEqual([{ claim_line: [] }, [{ path: 'claim_line/100000', value: null }]]);
    expect(english?.[2].literals?.timeLineColumns?.['line_date']).toBe('Date');
    expect(chinese?.[2].literals?.timeLineColumns?.['line_date']).toBe('日期');
    expect([own?.[1], own?.[2].literals]).toEqual([[], {}]);
  });

  it('drops check results that the client could not show', async () => {
    const result = (type: string, column_type?: string) => ({ type, column_type, level: 1, message: '' });
    const shown = [result('claim'), result('claim_line', 'amount')];
    // The first two must fall by their type; "claim" is a shown type, so the third falls by its
    // column type alone.
    const others = [result('budget_line'), result('custom_line'), result('claim', 'hologram')];
    vi.spyOn(DocumentEngine, 'checkClaim').mockResolvedValue([...others, ...shown]);
    expect(await checkClaim({})).toEqual(shown);
  });

  it.each([
    ['&project_json/code', 'P1'],
    ['&charge_user/user_id', 7],
    ['&project_json/__CLAIM__/charge_user', 7],
  ])('evaluates %s', async (formula, value) => {
    expect(await evaluateFormula(formula, { charge_user: 7, project_json: { code: 'P1' } })).toBe(value);
  });
});
