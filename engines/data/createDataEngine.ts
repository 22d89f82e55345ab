/*
 * Answers questions about master data, infos and single records from memory, and asks the company
 * server only when no kept answer fits. Each method turns its arguments into a group and a
 * question text, and an `AnswerCache` returns the promise kept under them or runs the request.
 * Lists, searches, validations and records by id share one group per type, so clearing a type
 * forgets them all. The HTTP client has to be set before the first question that reaches the
 * server.
 */
import type { Id, Maybe, UnknownRecord } from '@contract/base';
import type { WebConfigItem } from '@contract/config';
import type { Candidate, DataEngine } from '@contract/dataEngine';
import type { Ajax, AjaxWrapper } from '@contract/server';
import { AnswerCache } from './AnswerCache';
import { keyFieldOf } from './keyFields';
import { askInfo, askMasterData, listIn } from './masterData';
import { questionKey } from './questionKey';
import { createRecordLoader } from './recordLoader';

/** Callers pass ids straight from records, where an unset field is null, absent or empty. */
const isId = (id: unknown): id is Id => typeof id === 'number' || (typeof id === 'string' && id !== '');

/**
 * The leading word keeps lists apart from the `id`, `valid` and `search` questions in the same
 * group. `setWebConfigData` has to use this key too, or `getWebConfig` would not find what was
 * handed in.
 */
const listQuestion = (params: object = {}) => `list ${questionKey(params)}`;
const scopeKey = ({ scope }: Candidate) => questionKey(scope ?? {});

export function createDataEngine(): DataEngine {
  let client: AjaxWrapper | undefined;
  const webConfigs = new AnswerCache();
  const infos = new AnswerCache();
  const data = new AnswerCache();

  function getAjax(): Ajax {
    if (!client) throw new Error('The data engine has not been handed an HTTP client.');
    return client.getAjax();
  }

  const loadRecord = createRecordLoader(async (type, ids) =>
    listIn(await askMasterData(getAjax(), 'byIds', { type, ids })),
  );

  // The id enters the key as text, so 7 and "7" share one answer.
  function recordById(type: string, id: Id): Promise<WebConfigItem | undefined> {
    return webConfigs.get(type, `id ${id}`, () => loadRecord(type, id));
  }

  /** One question for all candidates of the same scope. */
  function validIds(type: string, candidates: readonly Candidate[]): Promise<Set<string>> {
    // The caller passes candidates of one scope, so the first one's scope stands for all.
    const request = { type, values: candidates.map(({ id }) => id).filter(isId), scope: { ...candidates[0]?.scope } };
    return webConfigs.get(type, `valid ${questionKey(request)}`, async () => {
      const valid = await askMasterData(getAjax(), 'validate', request);
      return new Set(listIn(valid).map(String));
    });
  }

  return {
    setAjaxWrapper(wrapper) {
      client = wrapper;
    },
    getAjax,
    // The app works for one user at a time, so the client's own settings always apply.
    getActiveNodeSdkRuntimeContext: () => undefined,

    getWebConfig<Item>(type: string, params?: object) {
      return webConfigs.get(type, listQuestion(params), async () => {
        const items = await askMasterData(getAjax(), 'list', { type, params: { ...params } });
        return listIn(items) as Item[];
      });
    },

    async getWebConfigByIds<Item>(type: string, ids: readonly Maybe<Id>[]) {
      const records = await Promise.all(ids.filter(isId).map((id) => recordById(type, id)));
      // An id given twice yields the same object from the cache, which the set reduces to one.
      // Unknown ids drop out, so results don't line up with `ids` by position.
      return [...new Set(records)].filter((record) => record !== undefined) as Item[];
    },

    searchWebConfig<Item>(type: string, text: string, pageSize: number, page: number, scope?: object | null) {
      const request = { type, text, page_size: pageSize, page_num: page, scope: { ...scope } };
      return webConfigs.get(type, `search ${questionKey(request)}`, async () => {
        const items = await askMasterData(getAjax(), 'search', request);
        return { data: listIn(items) as Item[] };
      });
    },

    validateWebConfigs<Item>(type: string, candidates: readonly Candidate[]) {
      const checks = candidates.map(async (candidate) => {
        // Candidates of one scope build an identical request, which the cache sends once. The
        // result keeps one place per candidate, with null for an invalid one.
        const sameScope = candidates.filter((other) => scopeKey(other) === scopeKey(candidate));
        const valid = await validIds(type, sameScope);
        const record = valid.has(String(candidate.id)) ? await recordById(type, candidate.id) : undefined;
        return (record ?? null) as Item | null;
      });
      return Promise.all(checks);
    },

    setWebConfigData: (type, params, items) => webConfigs.set(type, listQuestion(params), items),
    clearWebConfigData: (type) => webConfigs.clear(type),

    getInfo<Info>(kind: string) {
      return infos.get(kind, '', async () => ((await askInfo(getAjax(), kind)) ?? undefined) as Info);
    },
    setInfoData: (kind, info) => infos.set(kind, '', info),

    getDataById<Data>(kind: string, id: Id) {
      return data.get(kind, String(id), async () => {
        const record = await askMasterData(getAjax(), 'record', { kind, id });
        return (record ?? undefined) as Data | undefined;
      });
    },
    setDataData(kind, records) {
      for (const record of records as readonly UnknownRecord[]) {
        // Has to yield the id that `getDataById` is asked with: a "claim" is filed under its
        // `header_id`. Records without a usable id are skipped.
        const id = record[keyFieldOf(kind)] ?? record['id'];
        if (isId(id)) data.set(kind, String(id), record);
      }
    },
    clearDataData: (kind) => data.clear(kind),

    clearCachedData() {
      for (const cache of [webConfigs, infos, data]) cache.clearAll();
    },
  };
}
