/** Whether the line can point to a line of a preceding document, or to an entry of a book. */
import type { LinkableBook } from '@contract/api/links';
import type { LinePath } from '@contract/claim';
import type { PrecedingHeaderType } from '@contract/engine';
import { enabledPrecedingTypes, findLinkableBooks, findPrecedingType } from '@/common/claim/links';
import { asList, asRecords, isRecord } from '@/common/json';
import { getHeaderType } from '../../main/facts/document';
import { findLinkedLine, type LinkedLine } from '../screen/source';
import type { LineView } from '../screen/types';

const PATHS_WITHOUT_LINKS: LinePath[] = ['time_line', 'budget_line', 'custom_line'];

const miscOf = ({ store }: LineView) => store.claimHeaderReducer.document_misc;

export function getLinkTypeConfig(view: LineView, headerTypeId: unknown): PrecedingHeaderType | undefined {
  return findPrecedingType(miscOf(view), headerTypeId);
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
    enabledPrecedingTypes(miscOf(view)).some(({ link_type }) => link_type.includes('L'))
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

export const isLineLinkAvailable = (view: LineView) => takesLinks(view) && hasRoomForLink(view);

/** The books of whose entries the line may link one. */
export function getLinkableExpBooks(view: LineView): LinkableBook[] {
  return takesLinks(view) ? findLinkableBooks(view.store.baseDataReducer.exp_book, miscOf(view), 'L') : [];
}

/** To a line or to a book's entry. */
export const isLinkAvailable = (view: LineView) => isLineLinkAvailable(view) || getLinkableExpBooks(view).length > 0;
