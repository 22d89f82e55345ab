import type { Flag, OrJsonText } from './base';

/** The sub-objects of a record in which a column's value may live. */
export type ColumnSource = 'project_json' | 'goods_transport_detail';

export type AdvancedConfigEntry = {
  property: string;
  value?: unknown;
};

/** How a document type renames or removes one column of a project document. */
export type ProjectColumnOverride = {
  application_column_name: string;
  end_user_column_name?: string;
  hidden_flag?: Flag;
  enabled_flag?: Flag;
};

/** What narrows the lookups of a column's values. */
export interface ColumnScope {
  enabled_flag?: Flag;
  lov_name?: string;
  /** One type or several, as the company configured it. */
  type_id?: unknown;
  charge_user?: number | null;
  branch_id?: number | null;
  /** Decimals of an amount column; 2 when missing. */
  precision?: number;
  customized_project_columns?: { value?: ProjectColumnOverride[] };
  enable_attachment_type?: Flag;
  available_attachment_type?: unknown[];
  ai_attachment?: number | string;
  link_code?: string;
  parent_value?: string;
  min?: unknown;
  max?: unknown;
  [member: string]: unknown;
}

/** One configurable field of a document part, ledger, picker or form. */
export interface ColumnDefinition {
  /** The field of the record that the column edits; unique within a column set. */
  application_column_name: string;
  /** The label. */
  end_user_column_name?: string;
  /** A plain type, a list ("lov:", "external_lov:", "dic:" and its name), or "multi_" and a type. */
  column_type: string;
  row_id?: number;
  enabled_flag?: Flag;
  hidden_flag?: Flag;
  read_only?: Flag;
  required_flag?: Flag;
  /** An approver may change the column while modifying the document. */
  modify_enabled?: Flag;
  /** The column may be changed in a revision of an approved document. */
  revision_flag?: Flag;
  /** When not empty, the value is computed and cannot be changed. */
  formula?: string | null;
  /** A regular expression that a present value must match. */
  validation?: string | null;
  hint?: string | null;
  source?: string;
  scope?: ColumnScope;
  lov_name?: string;
  lov_id?: number;
  external_lov_name?: string;
  advanced_config?: OrJsonText<AdvancedConfigEntry[]> | null;
  column_group?: string;
  column_seq_num?: number;
  batch_create_flag?: Flag;
  button_name?: string;
  button_func?: string;
  button_enabled?: Flag;
  /** Ledger columns only. */
  condition_type?: string;
  enabled_condition_flag?: Flag;
  condition_on_line_flag?: Flag;
  show_on_line_flag?: Flag;
  id?: number;
  default_value?: unknown;
  [member: string]: unknown;
}

export type ColumnHash = Record<string, ColumnDefinition>;

/** The columns of one part of a document. `list` gives the order; a name that `hash` lacks is skipped. */
export type ColumnSet = {
  list: string[];
  hash: ColumnHash;
};

/** The key of a coded value's display text: a key type, "-|-" and the value. */
export type DisplayKey = string;

export type DisplayTexts = Record<DisplayKey, string>;

export type GlobalColumnContext = 'edit_claim' | 'add_approval';

export type GlobalColumnSetting = {
  enable_advanced_search?: Flag;
  limitation?: unknown[];
};

export type GlobalColumnSettings = Partial<Record<GlobalColumnContext, GlobalColumnSetting>>;

/** Company-wide picker settings by column type; empty until they are loaded. */
export type GlobalColumnAdvanceConfig = {
  list?: string[];
  hash?: Record<string, GlobalColumnSettings | undefined>;
};
