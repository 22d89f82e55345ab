/*
 * Runs rule results through the steps that prepare them for display: grouping by document block,
 * naming, summaries, the filter by viewer and the pass rate. The fixtures depend on each other:
 * results point at lines by source_id, and lines belong to blocks by type_id or internal_type. The
 * grouping and approval summary tests take results that format has joined with these lines and
 * blocks, while the other tests work on bare results.
 */
import { expect, test } from 'vitest';
import type { RuleResult } from '@contract/rules';
import { t } from '@/i18n';
import { getAiPassPercentage, getFormattedAIRuleResults, getValidActiveLevel } from './levels';
import { formatValRuleResults, getDefaultSourceName } from './sources';
import { generateApprovalSummary, generateRuleHeaderSummary, getSourceBlocks, splitRuleBySourceId } from './summary';

/**
 * Level 1 lies above 0 and below 99, which makes the result a warning.
 */
const warning = (source: string, source_id?: number): RuleResult => ({
  source,
  source_id,
  exception_level: 1,
  exception_message: 'Late',
});
const exception: RuleResult = { exception_level: 99, exception_message: 'Over budget' };

const claimLines = [
  { line_id: 1, type_id: 4 },
  { line_id: 2, internal_type: 'advance' },
];
const customLines = [
  { id: 1, type_id: 7 },
  { id: 2, type_id: 8 },
];
const blocks = [
  { name: 'claim_line', title: 'Expenses', sequence_num: 2 },
  { name: 'custom_line', custom_type_id: 7, title: 'Guests', sequence_num: 1 },
  { name: 'custom_line', custom_type_id: 8, title: 'Gifts' },
];
const format = (results: RuleResult[]) => formatValRuleResults(results, claimLines, customLines, blocks, 'Loans');

test('results fall into the blocks of the document, in its order', () => {
  const passed = { source: 'EXP', exception_level: 0 };
  const results = [
    warning('NEXPTL', 1),
    warning('NEXPCL', 2),
    warning('EXPL', 1),
    warning('NEXPL', 2),
    warning('NEXPCL', 1),
    warning('NPAY'),
    passed,
  ];
  const { list, hash } = getSourceBlocks(format(results));
  expect(list).toEqual(['ALL', 'EXP', 'NEXPCL_7', 'EXPAL', 'EXPL', 'NEXPCL_8', 'NEXPTL']);
  expect(list.slice(2, -1).map((key) => hash[key]?.title)).toEqual(['Guests', 'Loans', 'Expenses', 'Gifts']);
  // Seven results went in; the passed one, at level 0, isn't counted.
  expect(hash['ALL']?.count).toBe(6);
});

test("the audit view names a line's group after its type", () => {
  const name = (result: RuleResult) =>
    getDefaultSourceName(result, claimLines, customLines, blocks, [{ type_id: 4, type: 'Taxi' }]);
  expect(name(warning('EXPL', 1))).toBe(t('AiApproval.sourceToGroupName.EXPL', { type: 'Taxi' }));
  // No custom line has the id 9, and the name expected is the result's own group_name.
  expect(name({ ...warning('NEXPCL', 9), group_name: 'Other' })).toBe('Other');
});

test('the approval summary counts every result and tells each message once', () => {
  expect(generateApprovalSummary(format([warning('EXP'), warning('NEXP'), warning('EXPL', 1)]))).toEqual([
    `${t('RuleResult.EXP')} (2)\n1. Late`,
    '\n',
    'Expenses (1)\n1. Late',
  ]);
});

test('the header tells a lone result by its message, and several by their counts', () => {
  const [exceptions, warnings] = [t('RuleResult.EXCEPTION'), t('RuleResult.WARNING')];
  expect(generateRuleHeaderSummary([exception])).toEqual({ exception: `${exceptions} :Over budget` });
  // With true as second argument, even a lone result is told by its count.
  expect(generateRuleHeaderSummary([warning('EXP')], true)).toEqual({ warning: `${warnings} (1)` });
  expect(generateRuleHeaderSummary([exception, warning('EXP')])).toEqual({
    exception: `${exceptions} (1)`,
    warning: `${warnings} (1)`,
  });
  expect([getValidActiveLevel([exception], 'warning'), getValidActiveLevel([], 'warning')]).toEqual([
    'exception',
    undefined,
  ]);
});

// A broken exception_hide reads as an empty list and hides nothing. Level 120 is at least 99, so
// its hide list has no effect.
test.each<[RuleResult, boolean, boolean]>([
  [{ exception_level: 0, val_type: 'manual' }, false, true],
  [{ exception_level: 0, val_type: 'ai' }, false, false],
  [{ exception_level: 50, exception_hide: '["approve"]' }, true, false],
  [{ exception_level: 50, exception_hide: '["submit' }, true, true],
  [{ exception_level: 120, exception_hide: '["submit","approve"]' }, true, true],
])('%j is seen by the submitter: %s, by an approver: %s', (result, bySubmitter, byApprover) => {
  expect([false, true].map((approve) => getFormattedAIRuleResults([result], approve).length > 0)).toEqual([
    bySubmitter,
    byApprover,
  ]);
});

test('a manual item passes only by its mark', () => {
  const results: RuleResult[] = [
    { val_type: 'ai', exception_level: 0 },
    { val_type: 'auto', exception_level: 99, exception_category: 0 },
    { val_type: 'manual', exception_level: 0 },
  ];
  // The ai item passes by its level 0 and the auto one by its mark in spite of level 99, so 2 of 3
  // gives 67%.
  expect([getAiPassPercentage(results), getAiPassPercentage([])]).toEqual(['67%', '100%']);
});

test('results about no line come after those of the lines', () => {
  expect([...splitRuleBySourceId([warning('EXPL', 12), warning('EXP'), warning('EXPL', 3)]).keys()]).toEqual([
    3, 12, -1,
  ]);
});
