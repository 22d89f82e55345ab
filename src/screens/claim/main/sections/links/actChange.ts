/** Links what the pickers and the host have chosen, and takes links out again. A failure changes nothing. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { isHeaderLink } from '@/common/claim/links';
import { asRecord, asRecords, isPresent } from '@/common/json';
import { unique, uniqueBy } from '@/common/lists';
import { t } from '@/i18n';
import { getClaimByBook } from '@/services/api/books';
import { editDocument } from '@/services/document/editing';
import { findCached, obtainPickedDocument } from '@/services/document/linkedDocuments';
import { clearDataData, setDataData } from '@/services/engine';
import { withBusy } from '@/services/host/hud';
import { readPickedList } from '@/services/host/pickers';
import type { HandBack } from '@/services/navigation';
import { editClaim, editOf } from '../../bridge/edit';
import type { ClaimScreen } from '../../screen/types';
import { autoImportExpenses } from '../imports/actExpenses';
import { getBookLineModification, getLinkModification, getUnlinkModification } from './readEdits';

/**
 * What the pickers hand back to the claim screen. Its flags choose the branch in `takeLinks`, and
 * its ids name the documents.
 */
type Result = HandBack<'ClaimMain'>;

const processing = (work: () => Promise<unknown>) => withBusy(work, t('HUD.Processing'));

/**
 * Without an override this is one plain edit. With one it runs the engine twice, each time on a
 * fresh handle: first with the edits under the override option, then with no edits and without
 * that option.
 */
async function setClaimLinkData(screen: ClaimScreen, edits: ClaimModification[], overrides = false): Promise<unknown> {
  if (!overrides) return editClaim(screen, edits);
  // Set before `editOf` builds the edit, so that the first run goes out with the override.
  screen.setState({ LinkOverrideFlag: true });
  await editDocument({ ...editOf(screen, edits), afresh: true });
  // A handle keeps the option that it was opened with, and no later link may override.
  return editDocument({ ...editOf(screen, []), afresh: true });
}

/**
 * Turns all documents into one batch of edits, so several documents cost a single edit. A document
 * whose type has no link type in `misc` adds no edit to the batch.
 */
function linkDocuments(screen: ClaimScreen, documents: ClaimHeader[], overrides = false): Promise<unknown> {
  // The engine gets the full documents before it runs the edits, some of which carry only a header
  // id.
  setDataData('claim', documents);
  const edits = documents.flatMap((document) => getLinkModification(screen.misc, document));
  return setClaimLinkData(screen, edits, overrides);
}

/**
 * Reads the picked documents from the cache alone; an id that is not found there is passed over.
 * Only a single pick can override, several are linked without it.
 */
async function takeDocumentLink(screen: ClaimScreen, result: Result): Promise<void> {
  const one = findCached(result.link_header_id);
  const several = (result.link_header_ids ?? []).map(findCached).filter(isPresent);
  if (one) await linkDocuments(screen, [one], result.LinkOverrideFlag);
  if (several.length > 0) await linkDocuments(screen, several);
}

/**
 * A header book needs one edit with the id, and no document data. A line book fetches the
 * documents behind its entries and makes a claim line from each matching line. Any other link type
 * gives no edits.
 */
async function readBookEdits({ linkType, link_header_id, book_id = 0, link_books = [] }: Result) {
  if (isHeaderLink(linkType)) {
    clearDataData('claim');
    return [{ path: 'link_header_id', value: link_header_id }];
  }
  if (linkType !== 'L') return [];
  // Entries with the header ids 4, 9 and 4 give `[4, 9]`: two requests, and the third entry finds
  // its document at index 0 again.
  const ids = unique(link_books.map(({ header_id }) => header_id));
  const documents = await Promise.all(ids.map((id) => getClaimByBook(book_id, id)));
  setDataData('claim', documents);
  // `Promise.all` keeps the order of `ids`, so both lists share their indexes. An empty object has
  // no claim lines and so yields no edits.
  return link_books.flatMap((entry) => getBookLineModification(entry, documents[ids.indexOf(entry.header_id)] ?? {}));
}

/**
 * A result with neither flag leaves the claim alone. The book edits are read inside the callback,
 * so that fetching the documents also counts as processing.
 */
export async function takeLinks(screen: ClaimScreen, result: Result): Promise<void> {
  if (result.LinkDocumentFlag) await processing(() => takeDocumentLink(screen, result));
  else if (result.LinkDocumentBookFlag)
    await processing(async () => setClaimLinkData(screen, await readBookEdits(result), result.LinkOverrideFlag));
}

/**
 * The document must have arrived before linking starts, so a failed import ends here with the
 * claim untouched.
 */
export async function takeHostDocument(screen: ClaimScreen, answer: string): Promise<void> {
  const document = await withBusy(obtainPickedDocument(asRecord(answer)), t('HUD.Importing'));
  await processing(() => linkDocuments(screen, [document]));
}

/** One after another: those that were linked before a failure stay linked. */
export async function takeHostDocuments(screen: ClaimScreen, answer: string): Promise<unknown> {
  const picks = uniqueBy(asRecords<UnknownRecord>(readPickedList(answer)), (pick) => pick['header_id']);
  return processing(async () => {
    // All documents are obtained before the first is linked, so a failed fetch links none. Picks
    // without a header id are left out.
    const documents = await Promise.all(picks.filter(({ header_id }) => header_id).map(obtainPickedDocument));
    // Each link waits for the one before it, which keeps the order of the picks.
    for (const document of documents) await linkDocuments(screen, [document]);
    // Reached only when every link has succeeded. Documents without a number are left out, and a
    // repeated number is passed on once.
    await autoImportExpenses(screen, unique(documents.map(({ document_num }) => document_num).filter(isPresent)));
  });
}

/**
 * The edits are passed as a function, so that the line indexes are worked out from the claim that
 * `editClaim` hands in.
 */
export function unlinkDocument(screen: ClaimScreen, record: ClaimHeader): Promise<unknown> {
  return editClaim(screen, (claim) => getUnlinkModification(claim, screen.misc, record));
}
