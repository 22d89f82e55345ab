/** Rule results as the sections of a list: by part of the document, and within a part by line. */
import type { RuleResult } from '@contract/rules';
import { sortedBy } from '@/common/lists';
import type { RuleResults } from '@/common/rules/levels';
import { LineRuleResultSource } from '@/common/rules/sources';
import { generateRuleMessages, getSourceBlocks, splitRuleBySourceId } from '@/common/rules/summary';

export const ALL_SOURCES = 'ALL';
const HEADER_SOURCE = 'EXP';

export interface RuleGroup {
  key: string;
  /** The document's header has none. */
  title?: string;
  /** Numbered. */
  messages: string[];
  /** The result by which the group's line is opened, where it can be. */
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

function lineGroups(key: string, results: RuleResult[], language: string): RuleGroup[] {
  const byLine = sortedBy(
    [...splitRuleBySourceId(results)],
    ([, [first]]) => first?.line_number ?? Number.MAX_SAFE_INTEGER,
  );
  let number = 0;
  return byLine.map(([sourceId, ofLine]) => {
    const [first] = ofLine;
    // A line that the document doesn't hold is counted on from the last.
    number = first?.line_number ?? number + 1;
    const position = language === 'zh_CN' ? `第${number}行` : `No. ${number}`;
    return {
      key: `${key}_LINE_${sourceId}`,
      title: `${position} (${ofLine.length})`,
      messages: numberedMessages(ofLine),
      lineResult: first?.source_type && LineRuleResultSource.includes(first.source_type) ? first : undefined,
    };
  });
}

/** `formatted` went through `formatValRuleResults`. */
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
