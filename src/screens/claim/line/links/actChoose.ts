/** The ways to the pickers of the line, or the book entry, that a line links to. */
import type { LinkableBook } from '@contract/api/links';
import { isYes } from '@/common/json';
import type { ModalService } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { settleForChild } from '@/services/document/editing';
import { cacheDocument, findCached, findCarriedDocument } from '@/services/document/linkedDocuments';
import { withBusy } from '@/services/host/hud';
import { getLinkableExpBooks, getLinkTypeConfig, isLineLinkAvailable } from '../facts/links';
import type { LineScreen } from '../screen/types';

/** The lines of a document that is linked by header and lines are the only ones on offer. */
async function linkLine(screen: LineScreen): Promise<void> {
  // A document that the claim carries is preferred to a cached one, and is enough to learn the
  // header type. With no record, or a type that isn't linked as 'HL', the user picks a document
  // first, and LinkLineFlag tells that picker that a line is wanted.
  const { claim, navigator } = screen;
  const link_header_id = claim.link_header_id ?? 0;
  const record = findCarriedDocument(claim, link_header_id) ?? findCached(link_header_id);
  const preceding = record && getLinkTypeConfig(screen, record.header_type_id);
  if (!record || preceding?.link_type !== 'HL')
    return navigator.push('LinkDocumentPicker', { headerTypeId: claim.header_type_id ?? 0, LinkLineFlag: true });

  // The lines are read from the cached copy. If there is none yet, the record is cached first,
  // under a busy display.
  const document = findCached(link_header_id) ?? (await withBusy(cacheDocument(link_header_id, record))).claim;
  // The user may have left during that wait, and a push now would put the picker on top of another
  // screen.
  if (!navigator.isFocused()) return;
  // With list ['5', '7'] and link_flag 'Y' for 5 alone, allowed is ['5']. A line with type_id 5
  // then opens the picker, as the id is compared as text; a document with lines of type 7 alone
  // ends in the message.
  const { list = [], hash = {} } = preceding.lines ?? {};
  const allowed = list.filter((typeId) => isYes(hash[typeId]?.link_flag));
  if (document.claim_line?.some(({ type_id }) => allowed.includes(String(type_id))))
    navigator.push('LinkLinePicker', { LinkDocumentFlag: true, link_header_id });
  else _HandleError_(t('claim.NoAvailableLinkLine'));
}

function linkBookLine({ claim, navigator }: LineScreen, book: LinkableBook): void {
  navigator.push('LinkDocumentBookPicker', {
    book_config: book,
    headerTypeId: claim.header_type_id ?? 0,
    headerId: claim.header_id,
    LinkOverrideFlag: isYes(book.link_override),
    LineEditFlag: 'Y',
    Path: 'LineDetail',
  });
}

/**
 * Nothing is offered until settleForChild agrees. The sheet lists the line first, if line links
 * are available, and then one entry for each linkable book.
 */
export async function chooseLink(screen: LineScreen, modal: ModalService): Promise<void> {
  if (!(await settleForChild(screen))) return;
  const line = { name: t('claim.LinkLine'), onPress: () => linkLine(screen) };
  const books = getLinkableExpBooks(screen).map((book) => ({
    name: book.book_name ?? '',
    onPress: () => linkBookLine(screen, book),
  }));
  modal.showActionSheet({ options: isLineLinkAvailable(screen) ? [line, ...books] : books });
}
