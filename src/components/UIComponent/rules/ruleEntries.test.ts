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

describe('the sections of rule results', () => {
  it('lists the header, then the lines by id with the lineless last', () => {
    const groups = getRuleSections(results, 'ALL', 'zh_TW').flatMap((section) => section.groups);
    expect(groups.map(({ title, messages, lineResult }) => [title, messages, lineResult?.source_id])).toEqual([
      [undefined, ['1. header'], undefined],
      ['No. 1 (1)', ['1. nine'], 9],
      ['No. 2 (2)', ['1. first', '2. second'], 10],
      ['No. 3 (1)', ['1. no line'], null],
    ]);
  });

  it('calls a line by its own place in its block, and lists the lines in that order', () => {
    const claim_line = [{ line_id: 7, internal_type: 'advance' }, { line_id: 10 }, { line_id: 8 }, { line_id: 9 }];
    const formatted = formatValRuleResults(
      [result('EXPL', null, 1, 'none'), result('EXPL', 9, 1, 'nine'), result('EXPL', 10, 1, 'ten')],
      claim_line,
      [],
      [],
    );
    const sections = getRuleSections(withLineNumbers(formatted, { claim_line }), 'ALL', 'zh_CN');
    expect(sections).toMatchObject([
      { groups: [{ title: '第1行 (1)', messages: ['1. ten'] }, { title: '第3行 (1)' }, { title: '第4行 (1)' }] },
    ]);
  });

  it('shows the active source alone', () => {
    const sections = getRuleSections(results, 'EXPL', 'zh_CN');
    expect(sections).toMatchObject([{ key: 'EXPL', title: expect.stringMatching(/ \(4\)$/) }]);
    expect(sections[0]?.groups[0]?.title).toBe('第1行 (1)');
    expect(getRuleSections(results, 'NEXPTL', 'en_US')).toEqual([]);
  });
});
