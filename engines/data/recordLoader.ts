import type { Id } from '@contract/base';
import type { WebConfigItem } from '@contract/config';
import { keyFieldOf } from './keyFields';

type FetchRecords = (type: string, ids: Id[]) => Promise<WebConfigItem[]>;
type RecordsById = Map<string, WebConfigItem | undefined>;

async function fetchById(fetchRecords: FetchRecords, type: string, ids: Id[]): Promise<RecordsById> {
  const records = await fetchRecords(type, ids);
  if (ids.length === 1) return new Map([[String(ids[0]), records[0]]]);

  const field = keyFieldOf(type);
  if (records.every((record) => field in record)) {
    return new Map(records.map((record) => [String(record[field]), record]));
  }
  // Records of a type whose key is not known here can only be told apart by asking for each alone.
  const singles = await Promise.all(ids.map((id) => fetchById(fetchRecords, type, [id])));
  return new Map(singles.flatMap((single) => [...single]));
}

/** Loads single records; all ids of one type that are asked for in the same turn share one request. */
export function createRecordLoader(fetchRecords: FetchRecords) {
  const gathering = new Map<string, { ids: Id[]; records: Promise<RecordsById> }>();

  function startBatch(type: string) {
    const ids: Id[] = [];
    const records = Promise.resolve().then(() => {
      gathering.delete(type);
      return fetchById(fetchRecords, type, ids);
    });
    const batch = { ids, records };
    gathering.set(type, batch);
    return batch;
  }

  return async (type: string, id: Id): Promise<WebConfigItem | undefined> => {
    const batch = gathering.get(type) ?? startBatch(type);
    batch.ids.push(id);
    return (await batch.records).get(String(id));
  };
}
