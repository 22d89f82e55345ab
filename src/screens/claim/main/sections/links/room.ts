import { isYes } from '@/common/json';
import { t } from '@/i18n';
import { notice } from '@/services/alerts';
import type { HandBack } from '@/services/navigation';
import { getHeaderType } from '../../facts/document';
import {
  getLinkableExpBooks,
  getLinkDocumentArray,
  getLinkedDocument,
  hasLinkDocument,
  hasLinkDocumentConfig,
  mayAddLinkedDocument,
} from '../../facts/links';
import { isClaimChangable } from '../../facts/rights';
import { notBuiltRows } from '../../list/notBuiltRows';
import { extraAction, sectionButton } from '../../list/sectionButton';
import type { ClaimScreen, Room, Section } from '../../screen/types';
import { addFollowingDocument, linkBookEntry, linkPrecedingDocument } from './actLinks';

/** With more preceding documents than this, their section starts out as a summary. */
const LinkDocumentContentShrinkCount = 5;

const precedingDocuments: Section = {
  heading: (screen) => ({ shrinkable: getLinkDocumentArray(screen).length > LinkDocumentContentShrinkCount }),
  actions(screen) {
    if (!isClaimChangable(screen) || !hasLinkDocumentConfig(screen)) return [];
    return [
      sectionButton(
        t('claim.AddLinkDocument'),
        'SectionActionAdd',
        'CLAIM_ACTION_add_link_document',
        linkPrecedingDocument,
      ),
    ];
  },
  extraActions: (screen) =>
    (isClaimChangable(screen) ? getLinkableExpBooks(screen) : []).map(({ book_name }) =>
      extraAction(book_name ?? '', 'SectionActionAdd', 'CLAIM_ACTION_add_link_exp_book', linkBookEntry),
    ),
  rows: (screen) => notBuiltRows('preceding_documents', getLinkDocumentArray(screen).length),
};

const followingDocuments: Section = {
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
      addFollowingDocument,
    );
    return [{ ...button, disable: isYes(screen.claim.link_close) }];
  },
  rows: (screen) => notBuiltRows('following_documents', getLinkedDocument(screen).length),
};

async function askForRequiredLink(screen: ClaimScreen): Promise<void> {
  if (!screen.state.CreateNewFlag || !isYes(getHeaderType(screen)?.request_required_flag) || hasLinkDocument(screen))
    return;
  const hint = { title: t('MSG.Hint'), message: t('MSG.PrecedingDocumentIsRequired'), buttonText: t('button.pick') };
  if (await notice(hint)) linkPrecedingDocument();
}

function takeLinks(screen: ClaimScreen, result: HandBack<'ClaimMain'>): void {
  if (result.LinkDocumentFlag || result.LinkDocumentBookFlag) linkPrecedingDocument();
}

/** The documents before and after this one. */
export const linksRoom: Room = {
  sections: {
    link_document: precedingDocuments,
    link_advance: { rows: () => notBuiltRows('advances') },
    linked_document: followingDocuments,
  },
  onLoaded: askForRequiredLink,
  onHandBack: takeLinks,
  answers: { link_document: linkPrecedingDocument, link_documents: linkPrecedingDocument },
};
