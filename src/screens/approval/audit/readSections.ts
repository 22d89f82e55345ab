/** The two views of the audit results: by group and line, or by rule. */
import type { AuditResult } from '@contract/api/approval';
import type { RuleResult } from '@contract/rules';
import { asText } from '@/common/json';
import { groupBy, sortedBy } from '@/common/lists';
import { t } from '@/i18n';

type Bucket = [AuditResult, ...AuditResult[]];

export interface AuditRow {
  key: string;
  /** "plain" in the group view. In the rule view a rule is one "single" row, or a "summary" with its "member"s. */
  kind: 'plain' | 'single' | 'summary' | 'member';
  /** A summary stands for the gravest result of its rule. */
  result: AuditResult;
  /** What folds the row's section in and out. */
  sectionKey: string;
  /** All results of the section, drawn or not. */
  members: readonly AuditResult[];
}

export interface AuditResultSection {
  key: string;
  /** The heading; the rule view has none. */
  title?: string;
  /** The rows that are drawn. */
  data: AuditRow[];
}

/** The parts of a document, in the order in which they are listed. Results about any other part are not. */
const SOURCES = ['EXP', 'NEXP', 'EXPL', 'NEXPL', 'NEXPTL', 'NPAY', 'NEXPCL', 'NEXPBL', 'NEXPBA', 'NEXPBT'];
const NO_GROUP_ORDER = 10_000_000;

export const hasListedSource = ({ source = '' }: RuleResult) => SOURCES.includes(source);

/** A record rather than a map: it lists whole-number keys first and rising, which orders plain rules by their ids. */
function bucketsBy(results: readonly AuditResult[], keyOf: (result: AuditResult) => string): Record<string, Bucket> {
  return Object.fromEntries(groupBy(results, keyOf));
}

/** One bucket for each group and line; the group "Others" is one bucket for all lines. */
function groupedValRuleResultDataBy(results: readonly AuditResult[], name: string, id: string) {
  const others = t('claim.AiApproval.group_other');
  return bucketsBy(results, (result) => asText(result[name]) + (result[name] === others ? '' : asText(result[id])));
}

function groupedValRuleResultDataByRuleId(results: readonly AuditResult[]) {
  return bucketsBy(results, ({ val_type, rule_id, ai_rule_id }) =>
    val_type === 'ai' ? `${rule_id}_${ai_rule_id}` : `${rule_id}`,
  );
}

/** The buckets by the part of the document, each with its gravest result first. */
function arrange(buckets: Record<string, Bucket>) {
  return SOURCES.flatMap((source) => Object.entries(buckets).filter(([, [first]]) => first.source === source)).map(
    ([key, bucket]) => {
      const members = sortedBy(bucket, (result) => -(result.exception_level ?? 0));
      return { key, members, gravest: members[0] ?? bucket[0] };
    },
  );
}

function rowsOf(kind: AuditRow['kind'], sectionKey: string, members: readonly AuditResult[]): AuditRow[] {
  return members.map((result, index) => ({ key: `${sectionKey}/${index}`, kind, result, sectionKey, members }));
}

export function readGroupSections(
  results: readonly AuditResult[],
  collapsed: ReadonlySet<string>,
): AuditResultSection[] {
  return arrange(groupedValRuleResultDataBy(results, 'group_name', 'source_id')).map(({ members, gravest }, index) => {
    const title = gravest.group_name ?? '';
    const key = `${title}_${index}`;
    return { key, title, data: collapsed.has(key) ? [] : rowsOf('plain', key, members) };
  });
}

export function readRuleSections(results: readonly AuditResult[], expanded: ReadonlySet<string>): AuditResultSection[] {
  const rules = arrange(groupedValRuleResultDataByRuleId(results));
  return sortedBy(rules, ({ gravest }) => gravest.group_id || NO_GROUP_ORDER).map(({ key, members, gravest }) => {
    if (members.length === 1) return { key, data: rowsOf('single', key, members) };
    const summary: AuditRow = { key: `${key}/summary`, kind: 'summary', result: gravest, sectionKey: key, members };
    return { key, data: [summary, ...(expanded.has(key) ? rowsOf('member', key, members) : [])] };
  });
}
