/** Which line of its document a rule result is about. */
import type { ClaimHeader, DocumentLine, LinePath } from '@contract/claim';
import type { RuleResult } from '@contract/rules';
import { getLineId } from '../claim/lineBadges';
import { sameId } from '../json';
import { getResultSourceType, LINE_PATHS, type FormattedRuleResult } from './sources';

/** None for a result about the header, or about a line that has been deleted since. */
export function findLine(result: RuleResult, claim: ClaimHeader): { path: LinePath; index: number } | undefined {
  const path = LINE_PATHS[getResultSourceType(result)];
  if (!path) return undefined;
  const lines: readonly DocumentLine[] = claim[path] ?? [];
  const index = lines.findIndex((line) => sameId(getLineId(line, path), result.source_id));
  return index < 0 ? undefined : { path, index };
}

/** Advances, and the custom lines of each type, stand in blocks of their own. */
function blockOf(line: DocumentLine | undefined, path: LinePath): unknown {
  return path === 'custom_line' ? line?.type_id : line?.internal_type === 'advance';
}

function lineNumberOf(result: FormattedRuleResult, claim: ClaimHeader): number | undefined {
  const found = findLine(result, claim);
  if (!found) return undefined;
  const { path, index } = found;
  const upToIt: readonly DocumentLine[] = (claim[path] ?? []).slice(0, index + 1);
  return upToIt.filter((line) => blockOf(line, path) === blockOf(upToIt[index], path)).length;
}

/** Gives each result about a line of `listed` that line's place in its block, counted from 1 as the user counts. */
export function withLineNumbers(results: readonly FormattedRuleResult[], listed: ClaimHeader): FormattedRuleResult[] {
  return results.map((result) => ({ ...result, line_number: lineNumberOf(result, listed) }));
}
