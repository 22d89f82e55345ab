import { getTitleColor } from '@/components/UIComponent/cells/columnCell';
import { getClaimLineDefaultContontainProps, type LineCardAction } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { t } from '@/i18n';
import { getHeaderType } from '../../main/facts/document';
import { pickLedgerLine } from '../cards/actCards';
import { EmptySlot, FilledSlot } from '../cards/CardSlot';
import { readLinkedLineContent } from '../cards/readCards';
import { ledgerKey } from '../facts/ledgers';
import { isLineChangable, isLineEditable } from '../facts/rights';
import type { RowProps } from '../rows/row';
import type { LineView } from '../screen/types';
import { chooseLink, openLinkedDocument, openLinkedLine, removeLedgerLink, removeLink } from './actLinks';
import { LinkedDocumentHeader } from './LinkedDocumentHeader';
import { getLedgerName, readLedgerContent } from './readLedgerCard';

function unlinkAction(view: LineView, testID: string, onPress: () => unknown): LineCardAction[] {
  const theme = view.store.baseDataReducer.theme.action.negative;
  return isLineChangable(view) ? [{ name: t('button.remove').toLowerCase(), theme, testID, onPress }] : [];
}

export function LinkActionCell({ screen, row }: RowProps<'link_action'>) {
  return <EmptySlot screen={screen} title={t('claim.LinkLine')} testID={`COLUMN_${row.key}`} onPick={chooseLink} />;
}

export function LinkedLineCell({ screen, row: { linked }, position }: RowProps<'link_line'>) {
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

export function LedgerCell({ screen, row: { config, isChangeLedger, link }, position }: RowProps<'ledger'>) {
  const title = getLedgerName(config) + (isChangeLedger ? `(${t('claim.Ledger.Operation.C')})` : '');
  const caption = { title, titleColor: getTitleColor(isLineEditable(screen), false) };
  const testID = `COLUMN_ledger_${position}`;
  const ledger = screen.state.link_ledger_hash[ledgerKey(config.id, link)];
  if (!ledger)
    return (
      <EmptySlot {...{ ...caption, screen, testID }} onPick={() => pickLedgerLine(screen, config, isChangeLedger)} />
    );
  return (
    <FilledSlot {...caption}>
      <ClaimLineContainer
        {...getClaimLineDefaultContontainProps()}
        testID={testID}
        extraActions={unlinkAction(screen, `LinkLedger.Pick.${position}`, () => removeLedgerLink(screen, link))}
        onPress={() =>
          screen.navigator.push('LedgerDetail', { ledger_config_id: config.id, ledger_id: ledger.id, type: 'line' })
        }
      >
        <ClaimLineInfoContent {...readLedgerContent(config, ledger)} />
      </ClaimLineContainer>
    </FilledSlot>
  );
}
