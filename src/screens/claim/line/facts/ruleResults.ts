/** What the server's rules and the engine's own check say about the line. */
import type { LinePath } from '@contract/claim';
import type { DocumentRuleResult, RuleResult, RuleSourceType } from '@contract/rules';
import { getLineId } from '@/common/claim/lineBadges';
import { formatValRuleResults } from '@/common/rules/sources';
import { getCheckResults } from '../../main/facts/ruleResults';
import type { LineView } from '../screen/types';

/** In the order in which their results are shown. */
const SOURCE_TYPES: Partial<Record<LinePath, RuleSourceType[]>> = {
  claim_line: ['EXPAL', 'EXPL'],
  time_line: ['NEXPTL'],
  budget_line: ['NEXPBL'],
  custom_line: ['NEXPCL'],
};

export function getLineRuleResults({ claim, config, line, path }: LineView): RuleResult[] {
  const lineId = getLineId(line, path);
  // Formatting looks each result's line up, so it is given this line's results only.
  const own = claim.val_rule_result?.filter(({ source_id }) => lineId !== undefined && source_id === lineId);
  const formatted = formatValRuleResults(own, claim.claim_line, claim.custom_line, config.blocks);
  return (SOURCE_TYPES[path] ?? []).flatMap((type) => formatted.filter(({ source_type }) => source_type === type));
}

export function getLineCheckResults(view: LineView): DocumentRuleResult[] {
  const isTimeLine = view.params.TimeLineFlag || view.path === 'time_line';
  return getCheckResults(view, isTimeLine ? 'time_line' : 'claim_line', view.line['_DE:id']);
}
