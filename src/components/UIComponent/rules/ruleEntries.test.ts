/*
 * Checks how raw results come out as sections, running them through the real
 * `formatValRuleResults` and, where lines are known, `withLineNumbers`. One shared set of results
 * is used with and without claim lines, so the cases differ in the grouping.
 */
import { describe, expect, it } from 'vitest';
import type { RuleResult } from '@contract/rules';
import { withLineNumbers } from '@/common/rules/lineNumbers';
import { formatValRuleResults } from '@/common/rules/sources';
import { getRuleSections } from './ruleEntries';

const result = (source: string, source_id: number | null, rule_id: number, message: string): RuleResult => ({
  source,
  source_id,
  rule_id,
  exception_level: 1,
  exception_message: message,
});

const raw = [
  result('EXPL', null, 1, 'no line'),
  result('EXPL', 10, 2, 'second'),
  result('EXPL', 10, 1, 'first'),
  result('EXPL', 9, 1, 'nine'),
  result('EXP', null, 1, ''),
  result('EXP', null, 2, 'header'),
];
const results = formatValRuleResults(raw, [], [], []);

/**
 * Flattens the sections to one row per group; the `source_id` shows which line a view button would
 * open.
 */
const titled = (formatted: RuleResult[], language = 'zh_TW') =>
  getRuleSections(formatted, 'ALL', language).flatMap(({ groups }) =>
    groups.map(({ title, messages, lineResult }) => [title, messages, lineResult?.source_id]),
  );

describe('the sections of rule results', () => {
  it('number no line where the lines are not known', () => {
    expect(titled(results)).toEqual([
      [undefined, ['1. header'], undefined],
      [undefined, ['1. no line', '2. first', '3. nine', '4. second'], undefined],
    ]);
  });

  it('call a line by its place in its block, and never by that of one that was deleted', () => {
    const claim_line = [{ line_id: 7, internal_type: 'advance' }, { line_id: 10 }, { line_id: 8 }, { line_id: 9 }];
    // Id 11 is absent from `claim_line`, so this message has to land in the untitled group.
    const deleted = result('EXPL', 11, 1, 'deleted');
    const formatted = formatValRuleResults([deleted, ...raw], claim_line, [], []);
    expect(titled(withLineNumbers(formatted, { claim_line }), 'zh_CN').slice(1)).toEqual([
      [undefined, ['1. deleted', '2. no line'], undefined],
      ['第1行 (2)', ['1. first', '2. second'], 10],
      ['第3行 (1)', ['1. nine'], 9],
    ]);
  });

  it('are those of the active source alone', () => {
    // The count of 4 covers all EXPL results, with or without a line.
    const sections = getRuleSections(results, 'EXPL', 'zh_CN');
    expect(sections).toMatchObject([{ key: 'EXPL', title: expect.stringMatching(/ \(4\)$/) }]);
    expect(getRuleSections(results, 'NEXPTL', 'en_US')).toEqual([]);
  });
});
