import type { LedgerHistoryRecord, LedgerKind, LedgerLevel, LedgerLineLink } from '@contract/api/ledgers';
import type { Id, Maybe } from '@contract/base';
import type { ClaimLine } from '@contract/claim';
import type { ColumnSet } from '@contract/columns';
import type { Receiver } from '../declared';
import type { FilterBarResults, Refresh } from '../results';

interface LedgerDefinition {
  ledger_config?: LedgerKind;
  ledger_config_id?: number;
}

declare module '../declared' {
  interface Takes {
    LedgerList: {
      Root?: Receiver<{ LinkLedgerFlag?: boolean }>;
      type_id: number;
      ledger_config_id: number;
      HeaderImportFlag?: boolean;
      LineImportFlag?: boolean;
      isChangeLedger?: boolean;
      /** The ledger header that the document changes. */
      ledger_header_id?: Maybe<number>;
      headerTypeId?: number;
      linkLedgerId?: object;
      link_ledger_lines?: readonly LedgerLineLink[];
    };
    /** `ledger_id` is that of a ledger header or of a ledger line, as `type` says. */
    LedgerDetail: { ledger_config_id: number; ledger_id: Id; type: LedgerLevel };
    LedgerUpdateHistory: LedgerDefinition & { ledger_id?: Id; type?: LedgerLevel };
    LedgerUpdateHistoryDetail: LedgerDefinition & {
      /** "ledger", also when missing, shows the ledger's fields; "line" the related lines of the document. */
      mode?: 'ledger' | 'line';
      record: LedgerHistoryRecord;
      type?: LedgerLevel;
      line_data?: readonly ClaimLine[];
      /** One for each of `line_data`. */
      line_column_configs?: readonly ColumnSet[];
    };
  }

  interface Receives {
    LedgerList: FilterBarResults & Refresh;
  }
}
