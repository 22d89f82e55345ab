/** A new claim whose first upload got no answer. It may be stored, and others may have gone on with it. */
import type { ClaimHeader } from '@contract/claim';
import { claimStringify } from '@/common/claim/upload';
import { sameId } from '@/common/json';
import { claimIn } from '@/services/api/answers';
import { getClaimById, uploadClaimToServer } from '@/services/api/documents';
import { fetchRemoteExpense } from '@/services/api/expenses';
import { inTurn } from '@/services/document/editing';
import { getIdsInUse } from '@/services/document/lineBindings';
import { isDeclined, unlessForbidden } from '@/services/failures';
import { readFirst } from '@/services/sending';
import { storeClaimAsItIs } from '../bridge/write';
import { readSaveBody } from '../facts/uploads';
import type { ClaimScreen } from '../screen/types';

function unlessDeclined(failure: unknown): undefined {
  if (!isDeclined(failure)) throw failure;
}

export const mayBeStored = ({ claim, lease }: ClaimScreen) => !claim.document_id && lease.unread.length > 0;

/** A receipt names the claim that holds it. One that holds others of them isn't this one. */
async function findByReceipts(sent: ClaimHeader): Promise<ClaimHeader | undefined> {
  const [id, ...others] = getIdsInUse(sent, 'expense_id');
  const [record] = id ? await fetchRemoteExpense(id) : [];
  const claim = record?.document_id ? await getClaimById(record.document_id).catch(unlessForbidden) : undefined;
  const held = getIdsInUse(claim, 'expense_id');
  const isThis = sameId(claim?.header_type_id, sent.header_type_id) && others.every((other) => held.includes(other));
  return isThis ? claim : undefined;
}

/**
 * Gives the claim the ids under which the server has it, if any. Its first upload is sent once more: who knows its key
 * answers the claim that is there, and all have then started from the same content.
 */
export async function findCreated(screen: ClaimScreen): Promise<void> {
  const { lease, claim } = screen;
  const [first = claim, ...tries] = lease.unread;
  const found = await readFirst(findByReceipts(first));
  // What was sent may itself be the reason why no answer comes.
  const content = found || tries.length === 0 ? first : claim;
  if (!found) lease.unread = [...lease.unread, content];
  const upload = () => uploadClaimToServer(claimStringify(readSaveBody(screen, undefined, content)));
  const created = found ?? (await claimIn(upload()).catch(unlessDeclined));
  if (!created) return;
  const { document_id, header_id, document_num } = created;
  const ids = { document_id, header_id, document_num };
  await inTurn(() => storeClaimAsItIs(screen, { ...screen.claim, ...ids }));
  screen.setState({ savedClaim: { ...content, ...ids } });
  lease.unread = [];
}
