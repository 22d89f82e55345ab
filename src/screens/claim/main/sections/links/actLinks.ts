/** The ways to the link pickers, to a linked document and to a following one. */
import type { LinkableBook } from '@contract/api/links';
import type { ClaimHeader } from '@contract/claim';
import { asNumbers, isYes } from '@/common/json';
import { settleForChild } from '@/services/document/editing';
import { cacheDocument, isCachedAs } from '@/services/document/linkedDocuments';
import { setDataData } from '@/services/engine';
import { withBusy } from '@/services/host/hud';
import { fetchLookupsOf } from '../../bridge/lookups';
import { takeDocumentOption } from '../../bridge/option';
import { getLineData } from '../../facts/document';
import { getLinkDocumentArray, getLinkedAvailable } from '../../facts/links';
import type { ClaimScreen } from '../../screen/types';

/** With `LinkOverrideFlag`, the values of the picked document replace those that the claim has. */
export async function addLinkDocument(screen: ClaimScreen, LinkOverrideFlag = false): Promise<void> {
  // A refusal to settle ends the way here, and no picker opens.
  if (!(await settleForChild(screen))) return;
  screen.navigator.push('LinkDocumentPicker', {
    headerTypeId: screen.state.headerTypeId,
    linkedIds: getLinkDocumentArray(screen),
    LinkOverrideFlag,
    Path: screen.name,
  });
}

/**
 * Opens the picker for one book and tells it what is linked already. Only the list that fits the
 * book type is filled, the other stays empty.
 */
export async function addLinkDocumentBook(screen: ClaimScreen, book: LinkableBook): Promise<void> {
  if (!(await settleForChild(screen))) return;
  const { link_header_id, header_id } = screen.claim;
  // Advance lines do not count as linked lines here, even when they carry a `link_line_id`.
  const lines = getLineData(screen, 'claim_line').filter(({ internal_type }) => internal_type !== 'advance');
  screen.navigator.push('LinkDocumentBookPicker', {
    book_config: book,
    linked_header: book.book_type === 'header' && link_header_id ? [link_header_id] : [],
    linked_line: book.book_type === 'line' ? asNumbers(lines.map(({ link_line_id }) => link_line_id)) : [],
    headerTypeId: screen.state.headerTypeId,
    headerId: header_id,
    LinkOverrideFlag: isYes(book.link_override),
    Path: screen.name,
  });
}

/**
 * Brings the cache up to date first, then settles this screen, and pushes the linked document
 * last. If loading fails, the screen has neither been settled nor left.
 */
export async function showLinkDocument(screen: ClaimScreen, record: ClaimHeader): Promise<void> {
  const linkHeaderId = record.header_id ?? 0;
  // A cached copy serves only while it agrees with the record on the card. A card with a total of
  // 12 over a cached 10 leads to a new fetch.
  if (!isCachedAs(record)) {
    // The option is taken from the loaded claim only if the record has a signature; otherwise it
    // stays empty.
    const optionOf = (claim: ClaimHeader) => (record.header_id_signature ? takeDocumentOption(screen, claim) : {});
    fetchLookupsOf(screen, await withBusy(cacheDocument(linkHeaderId, record, optionOf)));
  }
  if (!(await settleForChild(screen))) return;
  const { ApproveFlag, ApproveHistoryFlag } = screen.state;
  screen.navigator.push('LinkDocument', {
    linkHeaderId,
    // However far an approver follows the links, the way back leads to the document under approval.
    Root: (screen.params.RelatedViewOnly && screen.params.Root) || screen.name,
    RelatedViewOnly: true,
    ApproveFlag,
    ApproveHistoryFlag,
    CacheDataFlag: true,
    GoBackFlag: true,
  });
}

/** The new document stands above this one, which keeps its own slots meanwhile. */
export async function addNewLinkedDocument(screen: ClaimScreen): Promise<void> {
  // The types and the claim are read after settling, so the new document starts from the claim as
  // it stands then.
  if (!(await settleForChild(screen))) return;
  const types = getLinkedAvailable(screen).map(({ type_id }) => type_id);
  // With no type on offer nothing opens, and the engine data stays as it was.
  if (types.length === 0) return;
  // The new document names this claim only by id in `createProps`, so the claim itself is handed
  // to the engine here.
  setDataData('claim', [screen.claim]);
  const start = { createProps: JSON.stringify({ linking_header_id: screen.claim.header_id }), Root: screen.name };
  // Two or more types go through the type picker, which gets `LinkedClaim` as its `Path`. A single
  // type skips it, so its id and the create flag are passed directly.
  if (types.length > 1) screen.navigator.push('HeaderTypePicker', { ...start, types, Path: 'LinkedClaim' });
  else screen.navigator.push('LinkedClaim', { ...start, headerTypeId: types[0], CreateNewFlag: true });
}
