/** The line's link to a line of a preceding document, and its links into ledgers. */
import type { Id } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import { asRecord, isYes, memberOf, sameId } from '@/common/json';
import { t } from '@/i18n';
import { getClaimByBook } from '@/services/api/books';
import { getClaimById } from '@/services/api/documents';
import { modifyClaim, setDataData } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import type { HandBack } from '@/services/navigation';
import { notBuilt } from '@/services/notBuilt';
import { store } from '@/store';
import { updateClaimDataCacheAction } from '@/store/actions';
import { editLine, fieldEdits, setFields } from '../bridge/edit';
import { getLinkTypeConfig } from '../facts/links';
import type { LinkedLine } from '../screen/source';
import type { LineScreen } from '../screen/types';

export function chooseLink(): void {
  notBuilt('choosing the line or book entry that a line links to');
}

export function openLinkedLine({ navigator }: LineScreen, { document, line }: LinkedLine): void {
  navigator.push('LinkLineDetail', {
    linkHeaderId: Number(document.header_id),
    linkLineId: line.line_id ?? undefined,
    RelatedViewOnly: true,
    ViewOnlyFlag: true,
  });
}

export function openLinkedDocument({ name, navigator }: LineScreen, { document }: LinkedLine): void {
  const linkHeaderId = Number(document.header_id);
  navigator.push('LinkDocument', { Root: name, RelatedViewOnly: true, linkHeaderId, GoBackFlag: true });
}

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
  const edits = fieldEdits(screen, { link_header_id: headerId, link_line_id: lineId });
  if (getLinkTypeConfig(screen, headerTypeId)?.link_type === 'HL')
    edits.push({ path: 'link_header_id', value: headerId });
  return withBusy(editLine(screen, edits), t('HUD.Processing'));
}

async function cacheLinkedDocument(header_id: Id | undefined, claim: ClaimHeader): Promise<void> {
  const result = await modifyClaim(claim, null, { readOnly: true });
  store.dispatch(updateClaimDataCacheAction({ ...result, header_id }));
}

/** Takes the host's choice of a line to link. */
export async function takeLinkAnswer(screen: LineScreen, answer: unknown): Promise<unknown> {
  const { header_id, document_id, line_id, share_flag } = asRecord(answer);
  const cached = screen.store.claimHeaderCacheReducer.claim_data_cache[String(header_id)];
  const known = cached?.config && cached.claim;
  const claim = known ?? (await withBusy(getClaimById(String(document_id), isYes(share_flag))));
  setDataData('claim', [claim]);
  if (!known) await cacheLinkedDocument(Number(header_id), claim);
  return setLinkLine(screen, header_id, claim.header_type_id, line_id);
}

export async function takeBookLink(screen: LineScreen, result: HandBack<'LineDetail'>): Promise<unknown> {
  const { linkType, link_header_id, book_id, link_books: [entry] = [] } = result;
  if (linkType === 'HL') return editLine(screen, [{ path: 'link_header_id', value: link_header_id }]);
  if (!entry) return undefined;

  const { data: claim } = await getClaimByBook(book_id ?? '', String(entry['header_id']));
  await cacheLinkedDocument(link_header_id, claim);
  const edits = (claim.claim_line ?? [])
    .filter(({ line_id }) => sameId(line_id, memberOf(entry['book_line'], 'line_id')))
    .flatMap(({ type_id, line_id }) =>
      fieldEdits(screen, { link_header_id: entry['header_id'], type_id, link_line_id: line_id }),
    );
  return editLine(screen, edits);
}
