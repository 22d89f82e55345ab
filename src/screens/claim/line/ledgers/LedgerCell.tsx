/*
 * Draws the slot for one ledger of the line: an empty one to pick from, or a card for the linked
 * ledger line. The card's data comes from screen.state.link_ledger_hash, which fetchLedgerLines is
 * called to fill again after a failure. Picking, opening and unlinking are left to actLedgers.
 */
import { getLedgerLines, getLedgerLineTitle } from '@/common/ledgers';
import { getClaimLineDefaultContontainProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getLedgerLineContentProps } from '@/components/UIComponent/cards/ledgerCards';
import { getTitleColor } from '@/components/UIComponent/cells/columnCell';
import { t } from '@/i18n';
import { fetchLedgerLines } from '../bridge/lookups';
import { EmptySlot, FilledSlot, unlinkAction } from '../cards/CardSlot';
import { ledgerKey } from '../facts/ledgers';
import { isLineEditable } from '../facts/rights';
import type { RowProps } from '../rows/row';
import { openLedgerLine, pickLedgerLine, removeLedgerLink } from './actLedgers';

export function LedgerCell({ screen, row: { config, isChangeLedger, link }, position }: RowProps<'ledger'>) {
  const name = getLedgerLineTitle(config);
  const title = name + (isChangeLedger ? `(${t('claim.Ledger.Operation.C')})` : '');
  const caption = { title, titleColor: getTitleColor(isLineEditable(screen), false) };
  const testID = `COLUMN_ledger_${position}`;
  const lineId = link?.ledger_line_id;
  // A link without a ledger_line_id counts as empty too. From here on both are known to exist.
  if (!link || !lineId)
    return (
      <EmptySlot {...{ ...caption, screen, testID }} onPick={() => pickLedgerLine(screen, config, isChangeLedger)} />
    );

  const ledger = screen.state.link_ledger_hash[ledgerKey(config.id, lineId)];
  const content = getLedgerLineContentProps(getLedgerLines(config, ledger)[0], [], ledger?.number);
  // Null and undefined differ here. Null is a lookup that failed, which adds the retry action,
  // while undefined shows the loading text. Testing for any falsy value would offer a retry during
  // loading.
  const hasFailed = ledger === null;
  const retry = { name: t('List.retry'), testID: 'LIST_retry', onPress: () => fetchLedgerLines(screen) };
  const remove = unlinkAction(screen, `LinkLedger.Pick.${position}`, () => removeLedgerLink(screen, link));
  // The card opens only when its ledger is there, but the unlink actions don't depend on it, so a
  // link whose lookup failed can still be removed. The title and description follow the spread
  // content because they have to override it.
  return (
    <FilledSlot {...caption}>
      <ClaimLineContainer
        {...getClaimLineDefaultContontainProps()}
        testID={testID}
        extraActions={hasFailed ? [retry, ...remove] : remove}
        onPress={ledger ? () => openLedgerLine(screen, config, lineId) : undefined}
      >
        <ClaimLineInfoContent
          {...content}
          title={name}
          {...(!ledger && { crdDescription: t(hasFailed ? 'List.failed' : 'HUD.Loading') })}
        />
      </ClaimLineContainer>
    </FilledSlot>
  );
}
