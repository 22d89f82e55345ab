/** The line's link to a line of a preceding document, and its links into ledgers. */
import { asRecord, isPresent, sameId } from '@/common/json';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { getClaimByBook } from '@/services/api/books';
import { cacheClaim, findCached, obtainPickedDocument } from '@/services/document/linkedDocuments';
import { clearDataData, setDataData } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { HandBack } from '@/services/navigation';
import { editLine, fieldEdits, setFields } from '../bridge/edit';
import { getLinkTypeConfig } from '../facts/links';
import type { LinkedLine } from '../screen/source';
import type { LineScreen } from '../screen/types';

/**
 * Both flags open the linked line for reading. RelatedViewOnly also keeps that screen's own linked
 * line from leading further.
 */
export function openLinkedLine({ navigator }: LineScreen, { document, line }: LinkedLine): void {
  navigator.push('LinkLineDetail', {
    linkHeaderId: Number(document.header_id),
    linkLineId: line.line_id ?? undefined,
    RelatedViewOnly: true,
    ViewOnlyFlag: true,
  });
}

/**
 * The name of the current screen goes along as Root, and the document opens as a related one.
 */
export function openLinkedDocument({ name, navigator }: LineScreen, { document }: LinkedLine): void {
  const linkHeaderId = Number(document.header_id);
  navigator.push('LinkDocument', { Root: name, RelatedViewOnly: true, linkHeaderId, GoBackFlag: true });
}

/**
 * Both ids are cleared in one write, so no line id is left without its document. A failed write
 * ends in _NetworkError_, not in the caller.
 */
export function removeLink(screen: LineScreen): Promise<unknown> {
  return setFields(screen, { link_header_id: null, link_line_id: null }).catch(_NetworkError_);
}

/** A type that is linked by header and lines becomes the document's own preceding document too. */
export function setLinkLine(
  screen: LineScreen,
  headerId: unknown,
  headerTypeId: unknown,
  lineId: unknown,
): Promise<unknown> {
  // The engine's 'claim' data is set before the edit starts. A document that isn't cached gives an
  // empty list, not a list with a hole.
  setDataData('claim', [findCached(headerId)].filter(isPresent));
  const edits = fieldEdits(screen, { link_header_id: headerId, link_line_id: lineId });
  // This path has no line prefix. It is sent in the same run as the line's own edits, so both
  // levels change together.
  if (getLinkTypeConfig(screen, headerTypeId)?.link_type === 'HL')
    edits.push({ path: 'link_header_id', value: headerId });
  return withBusy(editLine(screen, edits), t('HUD.Processing'));
}

/** Takes the host's choice of a line to link. */
export async function takeLinkAnswer(screen: LineScreen, answer: unknown): Promise<unknown> {
  // The host's answer has an untyped shape. The header type isn't taken from it but from the
  // document that is obtained for it, and it decides in setLinkLine whether the document is linked
  // too.
  const pick = asRecord(answer);
  const { header_type_id } = await withBusy(obtainPickedDocument(pick));
  return setLinkLine(screen, pick['header_id'], header_type_id, pick['line_id']);
}

/**
 * A result has one of three outcomes: an 'HL' link is written to the document alone, a result
 * without a book entry changes nothing, and a book entry links this line to a line of the entry's
 * document. Only the first of several entries is used.
 */
export async function takeBookLink(screen: LineScreen, result: HandBack<'LineDetail'>): Promise<unknown> {
  const { linkType, link_header_id, book_id, link_books: [entry] = [] } = result;
  if (linkType === 'HL') {
    clearDataData('claim');
    return editLine(screen, [{ path: 'link_header_id', value: link_header_id }]);
  }
  if (!entry) return undefined;

  // The document is fetched, cached and given to the engine before the edits are made, as they
  // refer to its ids.
  const claim = await getClaimByBook(book_id ?? '', entry.header_id);
  await cacheClaim(entry.header_id, claim);
  setDataData('claim', [claim]);
  // The entry names its line by id, and the line's type is copied along with the link. If no line
  // of the document matches, there are no edits and the user gets a message instead.
  const edits = (claim.claim_line ?? [])
    .filter(({ line_id }) => sameId(line_id, entry.book_line?.line_id))
    .flatMap(({ type_id, line_id }) =>
      fieldEdits(screen, { link_header_id: entry.header_id, type_id, link_line_id: line_id }),
    );
  return edits.length > 0 ? editLine(screen, edits) : _HandleError_(t('claim.NoAvailableLinkLine'));
}
