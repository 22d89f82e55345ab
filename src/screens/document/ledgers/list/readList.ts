/** What the ledger list asks for, and what it may offer. */
import type { LedgerConfig, LedgerLevel, LedgerRecord, LedgerStatus } from '@contract/api/ledgers';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { HeaderType, KeyedList } from '@contract/config';
import { claimCreatable } from '@/common/claim/documentTypes';
import { isPresent, isYes } from '@/common/json';
import {
  getChangingTypeIds,
  getCreatingTypeIds,
  getLedgerLines,
  getLedgerLinks,
  getPayingTypeIds,
  isChangeLink,
} from '@/common/ledgers';
import type { ScreenParams } from '@/services/navigation';

export type ListParams = ScreenParams<'LedgerList'>;

/** "all" browses. The others choose a header for the open document or a line for the edited line, "_c" for a change. */
export type LedgerListMode = 'all' | 'header' | 'header_c' | 'line' | 'line_c';

export type LedgerTab = 'me' | 'shared';

export interface Segment {
  tab: LedgerTab;
  level: LedgerLevel;
  status: LedgerStatus;
}

export interface LedgerRow {
  /** Of the header, or at line level of its one line. */
  id: number;
  level: LedgerLevel;
  ledger: LedgerRecord;
}

export const PAGE_SIZE = 20;

export function readMode({ HeaderImportFlag, LineImportFlag, isChangeLedger }: ListParams): LedgerListMode {
  if (HeaderImportFlag === true) return isChangeLedger === true ? 'header_c' : 'header';
  if (LineImportFlag === true) return isChangeLedger === true ? 'line_c' : 'line';
  return 'all';
}

export const choosesLine = (mode: LedgerListMode) => mode === 'line' || mode === 'line_c';

export function isShareEnabled(config: LedgerConfig | undefined, { isChangeLedger }: ListParams): boolean {
  return isYes(config?.ledger_setup?.standard_share_flag) && isChangeLedger !== true;
}

/** The fields that every request carries. They win over a filter field of the same name. */
export function readFixedFields(params: ListParams, { tab, level, status }: Segment) {
  const { type_id, ledger_config_id, isChangeLedger, ledger_header_id } = params;
  return {
    type_id,
    ledger_config_id,
    type: level,
    [level === 'header' ? 'status' : 'line_status']: status,
    ledger_share: tab === 'shared' ? 'Y' : 'N',
    ...(isChangeLedger === true && ledger_header_id ? { ledger_header_id } : {}),
  };
}

/** At line level a ledger without lines has no id, and can't be listed. */
export function readRow(config: LedgerConfig, level: LedgerLevel, ledger: LedgerRecord) {
  return { id: level === 'header' ? ledger.id : getLedgerLines(config, ledger)[0]?.id, level, ledger };
}

/** The ledger lines that the document changes already, and those that the edited line has. */
export function readBlockedLineIds(mode: LedgerListMode, claim?: ClaimHeader, edited?: ClaimLine): Set<number> {
  if (!choosesLine(mode)) return new Set();
  const changed = (claim?.claim_line ?? []).flatMap(getLedgerLinks).filter(isChangeLink);
  const own = getLedgerLinks(edited).filter(({ change_flag }) => mode === 'line' || change_flag !== 'C');
  return new Set([...changed, ...own].flatMap(({ ledger_line_id }) => ledger_line_id ?? []));
}

/** The document types that can be started from the list, by what they do to the ledger. */
export function readStartableTypes(
  config: LedgerConfig,
  { tab, level, status }: Segment,
  types: KeyedList<HeaderType>,
) {
  const creatable = (isOffered: boolean, ids: number[]) =>
    (isOffered ? ids : [])
      .map((id) => types.hash[id])
      .filter(isPresent)
      .filter((type) => claimCreatable(type));
  return {
    create: creatable(tab === 'me', getCreatingTypeIds(config)),
    update_paid_amount: creatable(status === 'incomplete', getPayingTypeIds(config)),
    change: creatable(tab === 'me' && level === 'header', getChangingTypeIds(config)),
  };
}
