/*
 * Draws a line's link in its two states: an empty slot that starts the choice of what to link, and
 * a filled slot that shows the linked line as a card under a band for its document. The cells hold
 * no state and write nothing themselves. Each press hands the screen to an action function, which
 * navigates or edits the line.
 */
import { getClaimLineDefaultContontainProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { getHeaderType } from '../../main/facts/document';
import { EmptySlot, FilledSlot, unlinkAction } from '../cards/CardSlot';
import { readLinkedLineContent } from '../cards/readCards';
import type { RowProps } from '../rows/row';
import { chooseLink } from './actChoose';
import { openLinkedDocument, openLinkedLine, removeLink } from './actLinks';
import { LinkedDocumentHeader } from './LinkedDocumentHeader';

export function LinkActionCell({ screen, row }: RowProps<'link_action'>) {
  const modal = useModal();
  return (
    <EmptySlot
      screen={screen}
      title={t('claim.LinkLine')}
      testID={`COLUMN_${row.key}`}
      onPick={() => chooseLink(screen, modal)}
    />
  );
}

export function LinkedLineCell({ screen, row: { linked }, position }: RowProps<'link_line'>) {
  // The linked document may come without its claim. The header then asks for type id 0 and shows
  // no number.
  const { header_id, claim } = linked.document;
  const header = {
    testID: `LinkHeader_${header_id ?? ''}`,
    element: (
      <LinkedDocumentHeader
        type={getHeaderType(screen, claim?.header_type_id ?? 0)}
        documentNum={claim?.document_num}
      />
    ),
    onPress: () => openLinkedDocument(screen, linked),
  };
  // The line of a related document leads no further.
  const leadsOn = !screen.params.RelatedViewOnly && !screen.params.CacheDataFlag;
  // When leadsOn is false the spread adds nothing, so the container gets neither the header band
  // nor a press handler from here. The unlink action is asked for in both cases.
  return (
    <FilledSlot title={t('claim.LinkLine')}>
      <ClaimLineContainer
        {...getClaimLineDefaultContontainProps()}
        {...(leadsOn && { header, onPress: () => openLinkedLine(screen, linked) })}
        testID={`claim_line_cell_${position}`}
        extraActions={unlinkAction(screen, `LinkLine.Pick.${position}`, () => removeLink(screen))}
      >
        <ClaimLineInfoContent {...readLinkedLineContent(screen, linked)} />
      </ClaimLineContainer>
    </FilledSlot>
  );
}
