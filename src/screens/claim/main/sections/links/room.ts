/*
 * Describes the sections for preceding documents, advances and following documents, and plugs them
 * into the claim screen. The row readers supply what is listed, and the buttons lead to the
 * pickers or to a new document. What a picker hands back goes to `takeLinks`, while answers from
 * the host go to the two host handlers. Once the claim has loaded, a new one may also be asked for
 * a document it requires.
 */
import { isYes } from '@/common/json';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import { getHeaderType } from '../../facts/document';
import { getLinkableExpBooks, hasLinkDocument, hasLinkDocumentConfig, mayAddLinkedDocument } from '../../facts/links';
import { isClaimChangable } from '../../facts/rights';
import { extraAction, sectionButton } from '../../list/sectionButton';
import type { Cells, ClaimScreen, Room, Section } from '../../screen/types';
import { takeHostDocument, takeHostDocuments, takeLinks } from './actChange';
import { addLinkDocument, addLinkDocumentBook, addNewLinkedDocument } from './actLinks';
import { LinkDocumentCell, LinkSummaryCell, LinkTitleCell } from './LinkCells';
import { hasManyPreceding, readAdvanceRows, readFollowingRows, readPrecedingRows, type LinkRow } from './readRows';

const precedingDocuments: Section = {
  // The section can shrink under the same condition that gives it a summary.
  heading: (screen) => ({ shrinkable: hasManyPreceding(screen) }),
  actions(screen) {
    // The claim must be open to changes and its configuration must provide for linked documents,
    // or no button appears.
    if (!isClaimChangable(screen) || !hasLinkDocumentConfig(screen)) return [];
    return [
      sectionButton(t('claim.AddLinkDocument'), 'SectionActionAdd', 'CLAIM_ACTION_add_link_document', () =>
        addLinkDocument(screen),
      ),
    ];
  },
  // One action for each linkable book, and none while the claim cannot be changed.
  extraActions: (screen) =>
    (isClaimChangable(screen) ? getLinkableExpBooks(screen) : []).map((book) =>
      extraAction(book.book_name ?? '', 'SectionActionAdd', 'CLAIM_ACTION_add_link_exp_book', () =>
        addLinkDocumentBook(screen, book),
      ),
    ),
  rows: readPrecedingRows,
};

const followingDocuments: Section = {
  // The switch for closing the links needs the same right as the add button, and is also left out
  // when `ShareFlag` is set.
  leadingRows: (screen) =>
    mayAddLinkedDocument(screen) && !screen.state.ShareFlag
      ? [{ kind: 'switch_handler', key: 'linked_document_close_handler' }]
      : [],
  actions(screen) {
    if (!mayAddLinkedDocument(screen)) return [];
    const button = sectionButton(
      t('claim.AddLinkedDocument'),
      'SectionActionAdd',
      'CLAIM_ACTION_add_linked_document',
      () => addNewLinkedDocument(screen),
    );
    // When the links are closed the button stays visible but disabled.
    return [{ ...button, disable: isYes(screen.claim.link_close) }];
  },
  rows: readFollowingRows,
};

/**
 * Asks only for a claim that is being created, whose type requires a preceding document, and which
 * has none yet.
 */
async function askForRequiredLink(screen: ClaimScreen): Promise<void> {
  if (!screen.state.CreateNewFlag || !isYes(getHeaderType(screen)?.request_required_flag) || hasLinkDocument(screen))
    return;
  const hint = { title: t('MSG.Hint'), message: t('MSG.PrecedingDocumentIsRequired'), buttonText: t('button.pick') };
  // Dismissing the notice opens nothing. Unlike the add button, this way passes `true`, so the
  // picked document may replace values that the claim already has.
  if (await notice(hint)) await addLinkDocument(screen, true);
}

/** The documents before and after this one. */
export const linksRoom: Room = {
  sections: {
    link_document: precedingDocuments,
    link_advance: { rows: readAdvanceRows },
    linked_document: followingDocuments,
  },
  cells: {
    link_document_title: LinkTitleCell,
    link_document_summary: LinkSummaryCell,
    link_document_detail: LinkDocumentCell,
  } satisfies Cells<LinkRow>,
  onLoaded: askForRequiredLink,
  onHandBack: takeLinks,
  answers: { link_document: takeHostDocument, link_documents: takeHostDocuments },
};
