import type { ClaimHeader, DocumentLine } from '@contract/claim';
import { getLineId } from '../claim/lineBadges';
import { sameId } from '../json';
import { LINE_PATHS, type FormattedRuleResult } from './sources';

/** Advances, and the custom lines of each type, stand in blocks of their own. */
function blockOf(line: DocumentLine, path: string): unknown {
  return path === 'custom_line' ? line.type_id : line.internal_type === 'advance';
}

function lineNumberOf({ source_type, source_id }: FormattedRuleResult, claim: ClaimHeader): number | undefined {
  const path = LINE_PATHS[source_type === 'EXPAL' ? 'EXPL' : source_type];
  if (!path) return undefined;
  const lines: readonly DocumentLine[] = claim[path] ?? [];
  const own = lines.find((line) => sameId(getLineId(line, path), source_id));
  return own && lines.filter((line) => blockOf(line, path) === blockOf(own, path)).indexOf(own) + 1;
}

/** Gives each result about a line that line's place in its block, counted from 1. */
export function withLineNumbers(results: readonly FormattedRuleResult[], claim: ClaimHeader): FormattedRuleResult[] {
  return results.map((result) => ({ ...result, line_number: lineNumberOf(result, claim) }));
}
