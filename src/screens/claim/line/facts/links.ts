/** Whether the line can point to a line of a preceding document, or to an entry of a book. */
import type { DocumentBook } from '@contract/api/ledgers';
import type { LinePath } from '@contract/claim';
import type { PrecedingHeaderType } from '@contract/engine';
import { asList, asRecords, isRecord, isYes, sameId } from '@/common/json';
import { getHeaderType } from '../../main/facts/document';
import { findLinkedLine, type LinkedLine } from '../screen/source';
import type { LineView } from '../screen/types';

const PATHS_WITHOUT_LINKS: LinePath[] = ['time_line', 'budget_line', 'custom_line'];

function getPrecedingTypes({ store }: LineView): PrecedingHeaderType[] {
  return store.claimHeaderReducer.document_misc.precedingHeaderTypes ?? [];
}

export function getLinkTypeConfig(view: LineView, headerTypeId: unknown): PrecedingHeaderType | undefined {
  return getPrecedingTypes(view).find(({ type_id }) => sameId(type_id, headerTypeId));
}

/** Outside a request, the link of an advance line names the advance that it repays. */
function isRepayment({ line, claim }: LineView): boolean {
  return Boolean(line.internal_type?.includes('advance')) && !claim.internal_type?.includes('request');
}

export function getLinkedLine(view: LineView): LinkedLine | undefined {
  return isRepayment(view) ? undefined : findLinkedLine(view.store, view.line.link_header_id, view.line.link_line_id);
}

function takesLinks(view: LineView): boolean {
  return (
    !isRepayment(view) &&
    Boolean(view.claim.header_type_id) &&
    !PATHS_WITHOUT_LINKS.includes(view.path) &&
    getPrecedingTypes(view).some(({ enabled, link_type }) => isYes(enabled) && link_type.includes('L'))
  );
}

function hasRoomForLink(view: LineView): boolean {
  const limit = getHeaderType(view)?.request_link_num;
  const { link_header_id, link_header_list, link_line } = view.claim;
  const linked = [link_header_id, ...asList(link_header_list), ...asRecords(link_line)]
    .map((entry) => (isRecord(entry) ? entry['header_id'] : entry))
    .filter(Boolean);
  return !limit || new Set(linked.map(String)).size < limit;
}

function isLinkableBook(view: LineView, book: DocumentBook): boolean {
  return getPrecedingTypes(view).some(
    ({ enabled, type_id, link_source, link_type }) =>
      isYes(enabled) && type_id === book.header_type_id && link_source === book.book_id && link_type === 'L',
  );
}

/** To a line or to a book's entry. */
export function isLinkAvailable(view: LineView): boolean {
  if (!takesLinks(view)) return false;
  return hasRoomForLink(view) || view.store.baseDataReducer.exp_book.some((book) => isLinkableBook(view, book));
}
