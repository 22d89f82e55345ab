import type { MasterDataInfoReply, MasterDataRoutes } from '@contract/dataEngine';
import type { Ajax, ServerReply } from '@contract/server';

const ROOT = 'productapi/masterData';
const DONE = 200000;
const UNEXPECTED = 'Unexpected API result.';

/** A refusal must not pass for an empty list, or it would be cached as one. */
function payloadOf<Reply extends ServerReply>(reply: Reply | undefined): Reply['data'] {
  if (reply?.resCode !== DONE) throw new Error(reply?.resMsg || UNEXPECTED);
  return reply.data;
}

export async function askMasterData<Route extends keyof MasterDataRoutes>(
  ajax: Ajax,
  route: Route,
  data: MasterDataRoutes[Route]['request'],
): Promise<MasterDataRoutes[Route]['reply']['data']> {
  const answer = await ajax<MasterDataRoutes[Route]['reply']>({ method: 'POST', url: `${ROOT}/${route}`, data });
  return payloadOf(answer.data);
}

const isObject = (value: unknown): value is object => typeof value === 'object' && value !== null;

/** At any depth: a type's columns are a list of records too. */
function withoutNullRecords<Value>(value: Value): Value {
  if (Array.isArray(value)) {
    return (value.some(isObject) ? value.filter((item) => item !== null) : value).map(withoutNullRecords) as Value;
  }
  if (!isObject(value)) return value;
  return Object.fromEntries(Object.entries(value).map(([name, held]) => [name, withoutNullRecords(held)])) as Value;
}

/** A list may be left out when it is empty. Anything else in its place is a failed read, and is not cached. */
export function listIn<Item>(payload: Item[] | null | undefined): Item[] {
  const list = payload ?? [];
  if (!Array.isArray(list)) throw new Error(UNEXPECTED);
  return list.filter((item) => item !== null).map(withoutNullRecords);
}

export async function askInfo(ajax: Ajax, kind: string): Promise<MasterDataInfoReply['data']> {
  const answer = await ajax<MasterDataInfoReply>({ method: 'GET', url: `${ROOT}/info/${encodeURIComponent(kind)}` });
  return payloadOf(answer.data);
}
