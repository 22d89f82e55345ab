/** Rule results gathered into blocks, counts and messages. */
import type { Maybe } from '@contract/base';
import type { KeyedList } from '@contract/config';
import type { RuleResult, RuleSourceType } from '@contract/rules';
import { t } from '@/i18n';
import { isNonEmptyText } from '../json';
import { groupBy, sortedBy, unique } from '../lists';
import { isRuleException, isRuleWarning, type RuleResults } from './levels';
import { getSourceTypeTitle } from './sources';

export type SourceBlocks = KeyedList<{ title: string; count: number }, string>;

interface Block {
  key: string;
  title: string;
  results: readonly RuleResult[];
}

/** Stands for the source id of results that are about no line. */
const NO_SOURCE_ID = -1;

/** The order of line blocks that have the same sequence number. */
const LINE_BLOCK_RANKS: Partial<Record<RuleSourceType, number>> = {
  NEXPBL: 0,
  NEXPBA: 0,
  NEXPBT: 0,
  NEXPCL: 1,
  EXPAL: 1,
  EXPL: 2,
};

function lineBlocks(results: readonly RuleResult[]): Block[] {
  const rankOf = (result: RuleResult) => LINE_BLOCK_RANKS[result.source_type ?? 'EXP'];
  const ordered = sortedBy(
    results.filter((result) => rankOf(result) !== undefined),
    (result) => result.sequence_num || Number.MAX_SAFE_INTEGER,
    (result) => rankOf(result) ?? 0,
  );
  return [...groupBy(ordered, (result) => result.source_key ?? '')].map(([key, group]) => ({
    key,
    title: group[0].source_name ?? '',
    results: group,
  }));
}

/** The header, the line blocks in the document's order, then the time lines; only those with results. */
function documentBlocks(results: readonly RuleResult[]): Block[] {
  const blockOf = (type: RuleSourceType): Block => ({
    key: type,
    title: getSourceTypeTitle(type),
    results: results.filter((result) => result.source_type === type),
  });
  return [blockOf('EXP'), ...lineBlocks(results), blockOf('NEXPTL')].filter((block) => block.results.length > 0);
}

/** The blocks of results that went through `formatValRuleResults`, led by the block "ALL". */
export function getSourceBlocks(formatted: RuleResults): SourceBlocks {
  const all = formatted ?? [];
  const blocks = [{ key: 'ALL', title: getSourceTypeTitle('ALL'), results: all }, ...documentBlocks(all)];
  return {
    list: blocks.map((block) => block.key),
    hash: Object.fromEntries(blocks.map(({ key, title, results }) => [key, { title, count: results.length }])),
  };
}

function messagesOf(results: readonly RuleResult[]): string[] {
  return results.map((result) => result.exception_message).filter(isNonEmptyText);
}

/** One text for each block, with its numbered messages, and a line break between two of them. */
export function generateApprovalSummary(formatted: RuleResults): string[] | undefined {
  if (!formatted?.length) return undefined;
  return documentBlocks(formatted).flatMap(({ title, results }, index) => {
    const messages = unique(messagesOf(results)).map((message, position) => `${position + 1}. ${message}`);
    const text = [`${title} (${results.length})`, ...messages].join('\n');
    return index === 0 ? [text] : ['\n', text];
  });
}

/** A lone result is told by its message, unless `countOnly`; several by their counts. */
export function generateRuleHeaderSummary(
  results: RuleResults,
  countOnly = false,
): { exception?: string; warning?: string } {
  const all = results ?? [];
  const summarize = (title: string, separator: string, ofLevel: RuleResult[]) => {
    const [first] = ofLevel;
    if (!first) return undefined;
    return all.length === 1 && !countOnly
      ? `${title}${separator}${first.exception_message ?? ''}`
      : `${title} (${ofLevel.length})`;
  };
  return {
    exception: summarize(t('RuleResult.EXCEPTION'), ' :', all.filter(isRuleException)),
    warning: summarize(t('RuleResult.WARNING'), ': ', all.filter(isRuleWarning)),
  };
}

function byRuleId<Result extends RuleResult>(results: Maybe<readonly Result[]>): Result[] {
  return sortedBy(results ?? [], (result) => result.rule_id ?? 0);
}

/**
 * The results by line, in rising order of the lines' ids, those about no line last.
 * @public
 */
export function splitRuleBySourceId<Result extends RuleResult>(
  results: Maybe<readonly Result[]>,
): Map<number, Result[]> {
  const groups = groupBy(byRuleId(results), (result) => result.source_id ?? NO_SOURCE_ID);
  return new Map(sortedBy([...groups], ([id]) => (id === NO_SOURCE_ID ? Number.MAX_SAFE_INTEGER : id)));
}

export function generateRuleMessages(results: RuleResults): string[] {
  return messagesOf(byRuleId(results));
}
