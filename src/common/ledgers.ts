/** Payment and lease-contract ledgers, and how documents point into them. */
import type { LedgerConfig, LedgerLine, LedgerLineLink, LedgerRecord } from '@contract/api/ledgers';
import type { Maybe } from '@contract/base';
import type { ClaimLine } from '@contract/claim';
import { t } from '@/i18n';
import { asRecords, isYes } from './json';

export const getLedgerTitle = (config?: LedgerConfig) => config?.ledger_title || t('Ledger.Type.header');

export const getLedgerLineTitle = (config?: LedgerConfig) =>
  config?.ledger_setup?.link_ledger_name || t('Ledger.Type.line');

export function getLedgerLines({ ledger_type }: LedgerConfig, ledger: Maybe<LedgerRecord>): LedgerLine[] {
  return asRecords<LedgerLine>(ledger?.[`${ledger_type}_ledger_lines`]);
}

/** The ids of the document types that pay against the ledger. */
export function getPayingTypeIds({ ledger_setup }: LedgerConfig): number[] {
  return ledger_setup?.update_paid_amount_document_type ?? [];
}

export function getChangingTypeIds({ ledger_setup: setup }: LedgerConfig): number[] {
  return (isYes(setup?.enabled_ledger_change) && setup?.change_ledger_document_types) || [];
}

export function getCreatingTypeIds({ ledger_type, ledger_setup: setup }: LedgerConfig): number[] {
  return [ledger_type === 'payment' ? setup?.ledger_document_type : setup?.create_ledger_header_types].flatMap(
    (ids) => ids ?? [],
  );
}

/** The enabled ledgers that grant documents of this type what `typeIdsOf` asks about. */
export function ledgersGranting(
  configs: readonly LedgerConfig[],
  typeIdsOf: (config: LedgerConfig) => number[],
  typeId: Maybe<number>,
): LedgerConfig[] {
  return configs.filter((config) => isYes(config.enabled_flag) && typeIdsOf(config).includes(typeId ?? 0));
}

export function getLedgerLinks(line: Maybe<ClaimLine>): LedgerLineLink[] {
  return asRecords<LedgerLineLink>(line?.link_ledger_lines);
}

/** The document changes or deletes that ledger line, rather than paying against it. */
export const isChangeLink = ({ change_flag }: LedgerLineLink) => change_flag === 'C' || change_flag === 'D';
