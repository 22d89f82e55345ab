/*
 * Provides a ledger's config and its column definitions. The config goes through the store: it is
 * loaded there if missing and then looked up by id. The columns are fetched anew at each call and
 * returned directly.
 */
import type { LedgerConfig } from '@contract/api/ledgers';
import type { ColumnDefinition } from '@contract/columns';
import { isYes } from '@/common/json';
import { getLedgerHeaderColumns, getLedgerLineColumns } from '@/services/api/ledgers';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store } from '@/store';

/** Loads what the ledger screens need of the company's setup. Answers nothing for a ledger that it doesn't have. */
export async function loadLedgerConfig(configId: number): Promise<LedgerConfig | undefined> {
  // Has to finish before the store is read below. The header types are loaded along with it
  // because the list's cards and buttons take them from the store.
  await loadMissing(commonNeeds('ledger_config', 'global_line_types', 'global_header_types'));
  return store.getState().baseDataReducer.ledger_config.find(({ id }) => id === configId);
}

export const isEnabled = ({ enabled_flag }: ColumnDefinition) => isYes(enabled_flag);

export interface LedgerColumns {
  header: ColumnDefinition[];
  line: ColumnDefinition[];
}

/**
 * The two requests run side by side, and if either fails there is no result at all. Disabled
 * columns are dropped here, so callers needn't check enabled_flag.
 */
export async function fetchLedgerColumns({ ledger_type, id }: LedgerConfig): Promise<LedgerColumns> {
  const [header, line] = await Promise.all([
    getLedgerHeaderColumns(ledger_type, id),
    getLedgerLineColumns(ledger_type, id),
  ]);
  return { header: header.filter(isEnabled), line: line.filter(isEnabled) };
}
