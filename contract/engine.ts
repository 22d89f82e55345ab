/** The document engine: its calls, what it is given, and what every run answers. */
import type { Flag, Maybe, UnknownRecord } from './base';
import type { ClaimHeader, LinePath } from './claim';
import type { ColumnDefinition, ColumnSet } from './columns';
import type { DocumentBlock } from './config';
import type { DataEngine } from './dataEngine';
import type { DocumentRuleResult } from './rules';

/** The part of the data engine that the document engine asks. */
export type DocumentDataSource = Pick<DataEngine, 'getWebConfig' | 'getWebConfigByIds' | 'getInfo' | 'getDataById'>;

/** One edit of a document. engines/document/README.md lists the paths. */
export interface ClaimModification {
  path: string;
  value?: unknown;
}

/** The part of a document that a column belongs to. */
export type ColumnTransformerType =
  | 'Header'
  | 'Line'
  | 'TimeLine'
  | 'CustomLine'
  | 'BudgetLine'
  | 'BudgetAdjustmentLine'
  | 'BudgetTransferLine'
  | 'BudgetBreakdownLine'
  | 'LeaseBillingModel';

export interface ColumnTransformerContext {
  type?: ColumnTransformerType;
  /** The line type of a claim line, the custom type of a custom line. */
  lineTypeId?: number;
}

/** Rewrites a column's flags for the mode of a screen. It never changes the column it is given. */
export type ColumnTransformer = (column: ColumnDefinition, context: ColumnTransformerContext) => ColumnDefinition;

/** The labels of the columns that the engine adds itself. */
export type DocumentLiterals = Partial<
  Record<'headerColumns' | 'timeLineColumns' | 'lineColumns', Record<string, string | undefined>>
>;

export interface PivotTableSetting {
  /** The claim line columns to group by. */
  row: string[];
  column: string[];
  /** The line count, or the name of a column to sum up. */
  value: (string | { key: string; aggregator: 'Count' })[];
}

export interface DocumentOption {
  dataEngine?: DocumentDataSource;
  literals?: DocumentLiterals;
  /** The language of check results and messages; English when missing. */
  language?: string;
  /** Every column starts out read-only; the transformer has the last word. */
  readOnly?: boolean;
  /** Spares the attachment columns from `readOnly`. */
  openAttachments?: boolean;
  /** Values taken over from a linked document replace what is already entered. */
  linkOverride?: boolean;
  columnTransformer?: ColumnTransformer;
  pivotTableSetting?: PivotTableSetting;
}

/** The options as the engine needs them. */
export type EngineOption = DocumentOption & { dataEngine: DocumentDataSource };

export interface LedgerReference {
  ledger_type: 'ledger_header' | 'ledger_line';
  id: number;
  ledger_config_id: number;
  /** Only for a change: the ledger header that the document changes. */
  ledger_header_id?: number;
}

/** What a new document starts from. */
export interface ClaimInitData {
  header_type_id?: Maybe<number>;
  /** The preceding document. */
  linking_header_id?: number;
  init_claim?: ClaimHeader;
  /** Not applied by the engine: the caller first has to turn display texts into values. */
  init_modifications?: ClaimModification[];
  expense_ids?: number[];
  serial_ids?: number[];
  linking_ledger_id?: LedgerReference[];
  _link_ledger_id?: unknown;
}

export interface LineConfig {
  columns: ColumnSet;
}

/** A block of lines, with the columns that a new line of it gets. */
export interface ConfiguredBlock extends DocumentBlock {
  columns?: ColumnSet;
}

/** Under the name of each line array stands a list that is aligned with that array. */
export interface DocumentConfig extends Partial<Record<LinePath, LineConfig[]>> {
  /** The header's columns. */
  columns?: ColumnSet;
  blocks?: ConfiguredBlock[];
  /** Default filters of the link picker; `header_type_id` lists the types that may be linked. */
  '_DE:link_header_search_scope'?: UnknownRecord;
  '_DE:supplier_advance_search_scope'?: { ledger?: number[] };
}

/** "H" one header; "HL" one header and its lines; "L" lines; "MH" several headers. */
export type LinkType = 'H' | 'HL' | 'L' | 'MH';

export interface PrecedingHeaderType {
  type_id: number;
  link_type: LinkType;
  enabled?: Flag;
  /** The id of the book through which the type is linked. */
  link_source?: number;
  link_override?: Flag;
  /** The line types that may be linked, their ids as texts. */
  lines?: { list: string[]; hash: Record<string, { link_flag?: Flag }> };
}

export interface FollowingHeaderType {
  type_id: number;
  request_link_num?: number | null;
}

export type AdvanceKind = 'petty_cash' | 'supplier_advance';

export interface ReturningData {
  returningTargetType?: AdvanceKind[];
  /** The document types whose advances may be repaid, their ids as texts. */
  returningAssign?: { list: string[]; hash?: Record<string, { trv_internal_type?: string }> };
}

/** The lists that depend on the document's type. */
export interface DocumentMisc {
  validNormalType?: number[];
  validAdvanceType?: number[];
  validCustomType?: number[];
  validTypeWithExpense?: number[];
  validExpenseSource?: string[];
  transactionScope?: UnknownRecord;
  returningData?: ReturningData;
  precedingHeaderTypes?: PrecedingHeaderType[];
  followingHeaderTypes?: FollowingHeaderType[];
}

/** A level of 5 or less is trouble that the user has to see. */
export interface EngineMessage {
  level: number;
  data: string;
}

export interface PivotSummary {
  /** Aligned with the setting's `value`; the key of the line count is empty. */
  header: { key: string; value: string }[];
  line: { children?: { lineHeader?: { value?: string[] }; value?: { value?: string[] }[] }[] };
}

/** One state of a document. Nothing in it is ever changed, by the engine or by its callers. */
export interface DocumentData {
  claim: ClaimHeader;
  config: DocumentConfig;
  misc: DocumentMisc;
  /** The edits of the run that led here. */
  log: readonly ClaimModification[];
  /** Only from a run with `pivotTableSetting`. */
  summary?: PivotSummary;
}

export interface DocumentEngineResult extends DocumentData {
  engine: DocumentHandle;
  info: readonly EngineMessage[];
}

/** Stands for one state of a document for good: a run answers with a new handle. */
export interface DocumentHandle {
  /** Answers at once unless a record has to be fetched. A failing edit rejects and changes nothing. */
  modifyClaim(edits: readonly ClaimModification[]): DocumentEngineResult | Promise<DocumentEngineResult>;
  checkClaim(): DocumentRuleResult[] | Promise<DocumentRuleResult[]>;
  getClaimData(): DocumentData;
}

export interface StringifyItem {
  column: Partial<ColumnDefinition> & { column_type: string };
  /** One value, a list, or ids joined by ",". When missing, it is read from the end of `key`. */
  value?: unknown;
  /** The display key under which the caller will keep the text. */
  key?: string;
}

export interface FormulaContext {
  /** Gives the value of a path such as "&charge_department". */
  valueGetter(path: string): unknown;
  dataEngine?: DocumentDataSource;
  columnTransformer?: ColumnTransformer;
  env?: unknown[];
}

/** The engine as the client imports it. Its functions are also called on their own, without `this`. */
export interface DocumentEngine {
  version: string;
  createClaim: (start: Maybe<ClaimInitData>, option: EngineOption) => Promise<DocumentEngineResult>;
  /** A record to start a new document from. It has no handle, so that it can travel to another screen. */
  copyInitClaim: (claim: ClaimHeader, option: EngineOption) => Promise<ClaimHeader>;
  /** Opens a document and runs the edits on it, in order. */
  modifyClaim: (
    claim: ClaimHeader,
    edits: readonly ClaimModification[],
    option: EngineOption,
  ) => Promise<DocumentEngineResult>;
  /** The client's own checks come after these. engines/document/README.md tells what to leave to them. */
  checkClaim: (claim: ClaimHeader, option: EngineOption) => Promise<DocumentRuleResult[]>;
  /** One display text for each item, in order; empty for a value that the company doesn't know. */
  stringifyColumns: (items: readonly StringifyItem[], option: EngineOption) => Promise<string[]>;
  engineUtils: {
    /** The formula's value, or a promise of it. */
    evaluateFormula: (formula: string, context: FormulaContext) => unknown;
    /** A name's initials. `kind` is "user", "position" or "department". */
    formatAvatarText: (kind: string, name: Maybe<string>) => string;
  };
}
