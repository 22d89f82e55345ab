import type { MasterDataInfoReply, MasterDataRoutes } from '@contract/dataEngine';
import type { Ajax, ServerReply } from '@contract/server';

const ROOT = 'productapi/masterData';
const DONE = 200000;

/** A refusal must not pass for an empty list, or it would be cached as one. */
function payloadOf<Reply extends ServerReply>(reply: Reply | undefined): Reply['data'] {
  if (reply?.resCode !== DONE) throw new Error(reply?.resMsg || 'Unexpected API result.');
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

export async function askInfo(ajax: Ajax, kind: string): Promise<MasterDataInfoReply['data']> {
  const answer = await ajax<MasterDataInfoReply>({ method: 'GET', url: `${ROOT}/info/${encodeURIComponent(kind)}` });
  return payloadOf(answer.data);
}
