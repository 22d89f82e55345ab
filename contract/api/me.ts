import type { EpochMs, Maybe } from '../base';

/** An entry of the Me tab. */
export interface MeListItem {
  name: string;
  title?: string;
  /** Stands at the right, such as the points that one has. */
  value?: Maybe<string | number>;
}

export interface MePointRecord {
  point_balance?: Maybe<number>;
  point_frozen?: Maybe<number>;
}

export interface MeCreditRecord {
  credit_score?: Maybe<number>;
  level?: Maybe<string>;
}

export interface ScoreEvent {
  creation_date?: Maybe<EpochMs>;
  description?: Maybe<string>;
}

interface Adjustment extends ScoreEvent {
  trx_id: number;
  document_id?: Maybe<number>;
  document_num?: Maybe<string>;
}

export interface MePointTrxRecord extends Adjustment {
  adjust_point?: Maybe<number>;
  header_type_id?: Maybe<number>;
  /** The name of the document's type. */
  header_type?: Maybe<string>;
  type?: Maybe<string>;
}

export interface MeCreditTrxRecord extends Adjustment {
  credit_rule_type?: string;
  credit_rule_class?: string;
  adjust_score?: Maybe<number>;
  /** Who was rated. */
  user_id?: Maybe<number>;
  created_by?: Maybe<number>;
}

export interface MeCreditLevelTrxRecord extends ScoreEvent {
  level_id: number;
  level?: Maybe<string>;
}

export interface MePointRuleRecord {
  description?: Maybe<string>;
}

export interface MeCreditRuleRecord extends MePointRuleRecord {
  /** "rule" says how the score changes, "pay" what a rating means for being paid. */
  type?: string;
}

export interface Nation {
  nationalityTwoCode?: string;
  nationalityName?: string;
  /** Without its plus sign. */
  countryCallingCode?: string;
}
