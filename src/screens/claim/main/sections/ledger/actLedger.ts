/*
 * Links a ledger to the claim, opens it and removes the link. Linking only leads the user to the
 * ledger list after a choice of type; nothing in the claim is changed here. Removal writes null to
 * the link's path.
 */
import type { LedgerConfig, LedgerRecord } from '@contract/api/ledgers';
import { chooseAmong } from '@/components/UIComponent/sheets/chooseAmong';
import { t } from '@/i18n';
import { editDocument, settleForChild } from '@/services/document/editing';
import { withBusy } from '@/services/host/hud';
import { editOf } from '../../bridge/edit';
import { getChangableLederTypes, getLinkLedgerId } from '../../facts/links';
import type { ClaimScreen } from '../../screen/types';

/**
 * The configuration's id is passed both as type_id and as ledger_config_id.
 */
async function pickLedger(screen: ClaimScreen, { id }: LedgerConfig): Promise<void> {
  if (!(await settleForChild(screen))) return;
  screen.navigator.push('LedgerList', {
    HeaderImportFlag: true,
    isChangeLedger: true,
    headerTypeId: screen.state.headerTypeId,
    linkLedgerId: getLinkLedgerId(screen) ?? [],
    type_id: id,
    ledger_config_id: id,
    Root: screen.name,
  });
}

export function addLinkChangeLedger(screen: ClaimScreen): unknown {
  const choices = getChangableLederTypes(screen).map((config) => ({
    name: config.ledger_title ?? '',
    onPress: () => pickLedger(screen, config),
  }));
  return chooseAmong(screen.modal, choices);
}

export function openLedger({ navigator }: ClaimScreen, { id, ledger_config_id }: LedgerRecord): void {
  navigator.push('LedgerDetail', { ledger_config_id, ledger_id: id, type: 'header' });
}

export function removeLedger(screen: ClaimScreen): Promise<unknown> {
  const edit = editOf(screen, [{ path: '_link_ledger_id', value: null }]);
  // The edit is aimed at both the main and the working document, so that the link doesn't survive
  // in one of them.
  return withBusy(editDocument({ ...edit, into: ['main', 'working'] }), t('HUD.Removing'));
}
