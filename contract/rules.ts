import type { OrJsonText } from './base';

/** A configured rule, a manual check item or an AI rule. */
export type RuleKind = 'auto' | 'manual' | 'ai';

/** The parts of a document by which the client groups rule results. */
export type RuleSourceType =
  'ALL' | 'EXP' | 'EXPL' | 'EXPAL' | 'NEXPTL' | 'NEXPBL' | 'NEXPBA' | 'NEXPBT' | 'NEXPCL' | 'NPAY';

/** One result of the server's validation rules. */
export interface RuleResult {
  result_id?: number;
  /** An AI result is identified by `rule_id` and `ai_rule_id` together. */
  rule_id?: number | null;
  ai_rule_id?: number | null;
  rule_name?: string;
  rule_event?: string;
  /** The part of the document: "EXP", "NEXP", "EXPL", "NEXPL", "NEXPTL" and so on. */
  source?: string;
  /** The id of the line; missing for the header. */
  source_id?: number | null;
  /** 0 passed, 1 to 98 warning, 99 or more exception. */
  exception_level?: number;
  exception_message?: string | null;
  /** An approver's mark: -1 or missing unmarked, 0 passed, 99 not passed. */
  exception_category?: number | null;
  /** The phases ("submit", "approve") in which a result below level 99 is hidden. */
  exception_hide?: OrJsonText<string[]> | null;
  val_type?: RuleKind | null;
  group_name?: string | null;
  group_id?: number | null;
  group_color?: string | null;
  /** Added by the client when it groups results. */
  source_type?: RuleSourceType;
  source_key?: string;
  source_name?: string;
  line_number?: number;
  sequence_num?: number;
  [member: string]: unknown;
}

/** One result of the document engine's own check. */
export type DocumentRuleResult = {
  /** "claim" or the name of a line array. */
  type: string;
  /** The "_DE:id" of the line it concerns. */
  identifier?: string | number;
  column_type?: string;
  /** Above 0 blocks submission. */
  level: number;
  message: string;
  /** The offending value as text. */
  stringifiedValue?: string;
};
