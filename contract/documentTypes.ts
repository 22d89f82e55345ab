/**
 * How a company describes its documents to the document engine, and everything the engine asks of
 * the data engine.
 *
 * Lists, asked once when a document is opened (`getWebConfig(type)`, no parameters, all records):
 * "line_type", "accumulation_type", "pay_method", "tax_code", "exchange_rate", "branch", "gl_ledger".
 * By ids: "header_type_full" (the type, and 0 for `globals`), and any value type for display texts.
 * Info: "user", for the defaults of a new document.
 * Records (`getDataById`), only when an edit needs one: see `EngineRecords`.
 */
import type { EpochMs, Flag, Maybe, OrJsonText, UnknownRecord } from './base';
import type { ClaimHeader, LineReceipt } from './claim';
import type { ColumnDefinition } from './columns';
import type { DocumentBlock, HeaderType, LineTypeAssignment } from './config';
import type { AdvanceKind, FollowingHeaderType, LinkType } from './engine';

/**
 * A text in the engine's formula grammar.
 *
 * - Values: 12.5, 'text', TRUE, FALSE, NULL, `&column` of the same record, `&__CLAIM__/column` of
 *   the header, `&expenses/shop_name` of a sub-object.
 * - Operators: + - * /, == != < <= > >=, AND OR NOT, brackets.
 * - Functions: IF(test, then, else), ROUND(x, places), ABS, MIN, MAX, EMPTY(x), IN(x, a, b…),
 *   CONCAT(a, b…), DAYS(start, end) (calendar days, both counted), HOURS(start, end), TODAY(), NOW().
 * - In the header only: SUM(claim_line, formula of a line), COUNT(custom_line, optional test).
 */
export type Formula = string;

/**
 * A column as the company configures it. The engine fills in `id`, `row_id` and `enabled_flag`
 * ("Y"), and turns the type "lov" with a `lov_name` into "lov:" and that name.
 *
 * The engine computes these itself, whether or not a column shows them; a `formula` takes precedence.
 * - Claim lines: `claim_currency` (of the branch's ledger), `rate_ref`, `exchange_rate`,
 *   `claim_amount`, `accumulation_claim_amount`, `pay_claim_amount`, `pay_amount`, `tax_amount`
 *   (from `tax_code_id`), `net_amount`, `standard_…`.
 * - Any line with such columns: `duration_day`, `duration_hour`, `duration_minute`.
 * - Header: `total_amount`, `total_claim_amount`, `total_tax_amount`, `total_net_amount`,
 *   `total_pay_amount`, `total_pay_currency_amount`, `advance_amount`, and with time lines
 *   `leave_day`, `day_number`, `hour_number`. The "pair_date" column `start_end_datetime` is kept
 *   in step with `start_datetime` and `end_datetime`.
 */
export interface DocumentColumn extends ColumnDefinition {
  default_value?: unknown;
  /** Worked out once, for a new record: "TODAY()", "&__CLAIM__/charge_user". */
  default_formula?: Formula;
  required_when?: Formula;
  hidden_when?: Formula;
  read_only_when?: Formula;
  /** Members of `scope` that follow the record: {supplier_id: "&supplier_id"}. */
  scope_formulas?: Record<string, Formula>;
}

/** A fault that the engine's check reports while `when` holds. */
export interface DocumentCheck {
  when: Formula;
  message: string;
  /** Above 0 blocks submission; 1 when missing. */
  level?: number;
  /** The column whose value is shown with the message. */
  column?: string;
}

/** What a line may cost, or which classes it may travel in. The first standard that applies counts. */
export interface PriceStandard {
  standard_id: number;
  when?: Formula;
  price?: number;
  currency_code?: string;
  /** Class codes of a flight, train or ship line. */
  seat?: string[];
  description?: string[];
}

/**
 * A line type as one document type uses it. A type takes expenses when it has an enabled column
 * `receipts` (type "receipt"). An "advance" type asks for an advance in a request, and repays one in
 * any other document; its amount is `receipt_amount` either way.
 */
export interface AssignedLineType extends LineTypeAssignment {
  columns: DocumentColumn[];
  /** Of an "advance" type; when missing, "supplier_advance" in supplier documents, else "petty_cash". */
  advance_kind?: AdvanceKind;
  standards?: PriceStandard[];
  checks?: DocumentCheck[];
}

export type BlockName =
  | 'claim_line'
  | 'time_line'
  | 'custom_line'
  | 'budget_line'
  | 'budget_adjustment'
  | 'budget_adjustment_transfer'
  | 'budget_adjustment_breakdown'
  | 'budget_adjustment_breakdown_closed';

/**
 * Members that the engine doesn't know (`theme`, `info_layout`, `view_block`…) reach the screens as
 * they are. A "time_line" block gets one line for each day of the header's period, with the columns
 * `line_date`, `day_number` and `hour_number` added by the engine.
 */
export interface BlockDefinition extends DocumentBlock {
  name: BlockName;
  /** Not for "claim_line", whose columns belong to the line types. */
  columns?: DocumentColumn[];
  checks?: DocumentCheck[];
  /** "custom_line": a header formula that gives the text under the block's title. */
  summary?: Formula;
  /** "budget_line": the header field that `ratio` (per cent) and `budget_amount` share out. */
  budget_amount_source?: string;
  /** "time_line": "Y" leaves Saturdays and Sundays out. */
  working_days_only?: Flag;
}

/** A document type that may be linked as a preceding document. */
export interface PrecedingTypeDefinition {
  type_id: number;
  link_type: LinkType;
  enabled?: Flag;
  link_source?: number;
  link_override?: Flag;
  /** The header fields that are taken over. */
  header_columns?: string[];
  /** The line types whose lines may be linked; when missing, all that this document type has too. */
  line_type_ids?: number[];
}

/** A document type whose advances may be repaid. */
export interface ReturningTypeDefinition {
  type_id: number;
  kind: AdvanceKind;
}

/** A record of "header_type_full". */
export interface DocumentTypeDefinition extends HeaderType {
  type_id: number;
  /** The header's columns. The engine adds `document_num`, `header_type_id` and the submission dates. */
  columns?: DocumentColumn[];
  exp_type_assign?: AssignedLineType[];
  /** The "claim_line" block is added when the type has line types and no such block. */
  blocks?: BlockDefinition[];
  checks?: DocumentCheck[];
  preceding_types?: PrecedingTypeDefinition[];
  following_types?: FollowingHeaderType[];
  returning_types?: ReturningTypeDefinition[];
  /** The expense sources that may be imported. */
  expense_sources?: string[];
  /** Only in the record of id 0: columns that every ordinary line type has unless it has its own. */
  globals?: DocumentColumn[];
}

/** A record of "exchange_rate": one `from_currency` is worth `rate` of `to_currency`. It serves both ways. */
export interface ExchangeRate {
  from_currency: string;
  to_currency: string;
  rate: number;
  /** Valid from then until a later record of the pair begins; always, when missing. */
  start_date?: EpochMs;
}

/** What the engine reads of a "tax_code" record. */
export interface TaxCodeRate {
  tax_code_id: number;
  /** 0.13 for 13 %. Amounts include their tax. */
  tax_rate?: number;
  /** "N": the tax cannot be deducted and is transferred out. */
  deductible_flag?: Flag;
}

/** What the engine reads of "branch" and "gl_ledger" records: a branch's ledger gives its currency. */
export type BranchLedger = { department_id: number; ledger1?: number };
export type LedgerCurrency = { ledger_id: number; currency_code?: string };

/** What the engine reads of the signed-in user. */
export interface DocumentAuthor {
  user_id?: number;
  department_id?: Maybe<number>;
  branch_id?: Maybe<number>;
}

export interface ImportedItem {
  item_index?: Maybe<number>;
  type_id?: Maybe<number>;
  receipt_amount?: Maybe<number>;
  original_amount?: Maybe<number>;
  tax_amount?: Maybe<number>;
  comments?: Maybe<string>;
}

/** An expense record. Any further member fills the line's column of the same name. */
export interface ImportedExpense extends ImportedItem, UnknownRecord {
  expense_id: number;
  receipt_currency?: Maybe<string>;
  receipts?: Maybe<OrJsonText<LineReceipt[]>>;
  items?: Maybe<OrJsonText<ImportedItem[]>>;
}

/** An advance that was paid out, by the id of the line that asked for it. */
export interface AdvanceBalance {
  line_id: number;
  header_id: number;
  line_receipt_amount: number;
  line_receipt_currency?: string;
  /** What submitted documents have repaid so far. */
  return_amount?: number;
}

export interface ImportedLedgerLine extends UnknownRecord {
  id: number;
  type_id?: number;
  status?: string;
  pay_amount?: number;
  remaining_amount?: number;
}

export interface ImportedLedger extends UnknownRecord {
  id: number;
  pay_currency?: string;
  payment_ledger_lines?: ImportedLedgerLine[];
  lease_contract_ledger_lines?: ImportedLedgerLine[];
  number?: string;
}

/** The kinds of `getDataById`. */
export interface EngineRecords {
  /** Edits on a handle ask for the same record under "typed_expense:" and the document type's id. */
  expense: ImportedExpense;
  /** By `header_id`. */
  claim: ClaimHeader;
  petty_cash: AdvanceBalance;
  supplier_advance: AdvanceBalance;
  /** By `serial_id`. */
  trans_serial: UnknownRecord;
  trip_record: UnknownRecord;
  ledger_header: ImportedLedger;
  /** By the id of a ledger line: its header, holding that one line. */
  ledger_line: ImportedLedger;
}
