/** Rule results as the sections of a list: by part of the document, and within a part by line. */
import type { RuleResult } from '@contract/rules';
import { groupBy, sortedBy } from '@/common/lists';
import type { RuleResults } from '@/common/rules/levels';
import { generateRuleMessages, getSourceBlocks } from '@/common/rules/summary';

export const ALL_SOURCES = 'ALL';
const HEADER_SOURCE = 'EXP';

export interface RuleGroup {
  key: string;
  /** Only a line has one. */
  title?: string;
  /** Numbered. */
  messages: string[];
  /** The result by which the group's line is opened. */
  lineResult?: RuleResult;
}

export interface RuleSection {
  key: string;
  title: string;
  groups: RuleGroup[];
}

function numberedMessages(results: RuleResults): string[] {
  return generateRuleMessages(results).map((message, index) => `${index + 1}. ${message}`);
}

/** What belongs to no line that is in sight comes first, without a title: below a line it would seem to be about that. */
function lineGroups(key: string, results: RuleResult[], language: string): RuleGroup[] {
  const byLine = sortedBy([...groupBy(results, ({ line_number }) => line_number ?? 0)], ([number]) => number);
  return byLine.map(([number, ofLine]) => {
    const group = { key: `${key}_LINE_${number}`, messages: numberedMessages(ofLine) };
    if (!number) return group;
    const position = language === 'zh_CN' ? `第${number}行` : `No. ${number}`;
    return { ...group, title: `${position} (${ofLine.length})`, lineResult: ofLine[0] };
  });
}

/** `formatted` went through `formatValRuleResults`, and through `withLineNumbers` where the lines are known. */
export function getRuleSections(formatted: RuleResults, activeSource: string, language: string): RuleSection[] {
  const results = formatted ?? [];
  const { list, hash } = getSourceBlocks(results);
  return list
    .filter((key) => key !== ALL_SOURCES && (activeSource === ALL_SOURCES || key === activeSource))
    .flatMap((key) => {
      const isHeader = key === HEADER_SOURCE;
      const own = results.filter((result) => (isHeader ? result.source_type : result.source_key) === key);
      const block = hash[key];
      if (!block || own.length === 0) return [];
      const groups = isHeader
        ? [{ key: 'EXP_HEADER', messages: numberedMessages(own) }]
        : lineGroups(key, own, language);
      return { key, title: `${block.title} (${block.count})`, groups };
    });
}
