/** With whom a document is shared, and who may change that. */
import type { ShareEntry, ShareType } from '@contract/claim';
import { departments, positions } from '../company/organisation';
import { findPerson } from '../company/people';
import type { Fields } from '../http/input';
import { numberOf } from '../http/input';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';
import type { Asker } from './access';
import { isSharedWith } from './access';
import type { StoredDocument } from './document';
import { isApproved } from './document';

/**
 * Pairs each kind of share with the test that its id must pass. 'AU' goes with id 0 alone. Only
 * ids are compared, so one language's lists are enough.
 */
const EXISTS: [ShareType, (id: number) => unknown][] = [
  ['AU', (id) => id === 0],
  ['U', findPerson],
  ['UE', findPerson],
  ['D', (id) => departments.en.some(({ department_id }) => department_id === id)],
  ['P', (id) => positions.en.some(({ position_id }) => position_id === id)],
];

/**
 * Builds the entry from three sent fields, so an id, creator or date in the request is not taken
 * over. A missing share_id reads as 0, which suits 'AU'.
 */
function readEntry(sent: Fields): ShareEntry {
  const share_id = numberOf(sent['share_id']) ?? 0;
  // Kind and id are tested together: an unknown kind and an id that does not exist both leave
  // share_type undefined and end in the same refusal.
  const [share_type] = EXISTS.find(([type, exists]) => type === sent['share_type'] && exists(share_id)) ?? [];
  if (!share_type) throw badRequest('There is no such user, department or position.', '该用户、部门或职位不存在。');
  const withChildren = share_type === 'D' && sent['child_include'] === 'Y';
  return { share_type, share_id, child_include: withChildren ? 'Y' : 'N' };
}

/**
 * Identity is kind and id. child_include is left out, so changing it updates an entry instead of
 * adding a second one.
 */
const isSame = (one: ShareEntry) => (other: ShareEntry) =>
  one.share_type === other.share_type && one.share_id === other.share_id;

/** The owner's list replaces all entries; that of somebody who passes the document on, only their own. */
export function replaceShares(asker: Asker, document: StoredDocument, sent: readonly Fields[]): void {
  const { state, userId } = asker;
  const { header_id, share: before = [] } = document;
  const isOwner = document.owner === userId;
  // Somebody who is not the owner may pass the document on only while it has no 'AU' entry.
  const mayPassOn = isSharedWith(asker, document) && !before.some(({ share_type }) => share_type === 'AU');
  if (!(isOwner || mayPassOn) || !state.settings.sharedTypes.includes(document.header_type_id)) throw forbidden();
  if (!isApproved(document) && document.status !== 'closed') throw changedMeanwhile();

  // The whole list is read before anything changes, so one bad entry refuses the request and
  // leaves the shares as they were.
  const entries = sent.map(readEntry);
  if (!isOwner && entries.some(({ share_type }) => share_type === 'AU')) throw forbidden();
  // The owner starts from an empty list; anybody else starts from the entries that others made,
  // which they can neither remove nor alter.
  const share = before.filter(({ created_by }) => !isOwner && created_by !== userId);
  for (const entry of entries) {
    // Skips a target that somebody else already shared with, and repeats within the sent list,
    // where the first one counts.
    if (share.some(isSame(entry))) continue;
    // An entry that was there before keeps its id and creation date but takes the sent
    // child_include and the caller as creator. An owner who sends back somebody else's entry thus
    // becomes its creator.
    const known = before.find(isSame(entry)) ?? { id: state.newId('other'), header_id, creation_date: Date.now() };
    share.push({ ...known, ...entry, created_by: userId });
  }
  document.share = share;
}
