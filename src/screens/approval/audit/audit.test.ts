/*
 * Tests the reading half of the audit screen, from the loaded results to the words on a card,
 * without rendering or calling the server. Results pass through visibility, filter and sections in
 * turn, and the suites follow that path before turning to cards and operation records. Each suite
 * builds small results that differ in the few fields under test, and mostly compares ids or joined
 * strings, so that order is checked along with content.
 */
import { describe, expect, it } from 'vitest';
import type { AuditOperationRecord, AuditResult } from '@contract/api/approval';
import { ink } from '@/components/UIComponent/foundation/tokens';
import { t } from '@/i18n';
import { readActions, readCard, type AuditViewer } from './readCard';
import { applyFilter, readFilterColumns, readStartingFilter } from './readFilter';
import { getFormatRecord, getMergedLatestRecord } from './readRecords';
import { readVisibleResults, type AuditParams } from './readResults';
import { readGroupSections, readRuleSections, type AuditResultSection, type AuditRow } from './readSections';

/**
 * The defaults make an automatic warning on the document itself. Freezing makes a reader that
 * assigns to a result's fields throw, because modules run in strict mode.
 */
function result(result_id: number, more: AuditResult = {}): AuditResult {
  return Object.freeze({ result_id, rule_id: 1, source: 'EXP', val_type: 'auto', exception_level: 1, ...more });
}

/**
 * Keeps the order, so comparisons also check sorting.
 */
const ids = (results: AuditResult[]) => results.map(({ result_id }) => result_id);
const approver = { ApproveFlag: true };

describe('visible results', () => {
  // Each result differs from the default in what may hide it. Number 5 is hidden from approvers,
  // number 6 asks for the same but blocks at level 99, and the exception_hide of number 7 is not
  // valid JSON and must hide nothing.
  const loaded = [
    result(1, { rule_event: 'expclosed' }),
    result(2, { exception_level: 0 }),
    result(3, { exception_level: 0, val_type: null }),
    result(4, { val_type: 'manual' }),
    result(5, { exception_hide: '["approve"]' }),
    result(6, { exception_hide: '["approve"]', exception_level: 99, rule_event: 'expapproved' }),
    result(7, { val_type: 'ai', exception_hide: '[broken', rule_id: 2, source: 'NEXPL', source_id: 40 }),
  ];

  // Submitters lose the passed results 2 and 3 and the manual 4. Approvers get 2 and 4 back but
  // lose 5, while 3, passed and without a val_type, stays out. A role without validRuleIds sees
  // nothing rather than everything.
  it.each<[string, AuditParams, number[]]>([
    ['the submitter', {}, [1, 5, 6, 7]],
    ['an approver', approver, [1, 2, 4, 6, 7]],
    ['a passed document', { ApproveHistoryFlag: true, status: 'approved' }, [1, 2, 4, 6]],
    ['a close', { rule_event: 'expclosed' }, [1]],
    ['an interrupted approval', { ...approver, SubmitWarningFlag: true }, [6]],
    ['a role', { ruleRoleEnabled: true, validRuleIds: [2] }, [7]],
    ['a role without rules', { ruleRoleEnabled: true }, []],
    ['a line', { LineFlag: true, r_LinePath: 'claim_line', lineId: 40 }, [7]],
    ['another kind of line with the same id', { LineFlag: true, r_LinePath: 'time_line', lineId: 40 }, []],
  ])('for %s', (_, params, expected) => {
    // hidesAiOfPassed is on in all cases, yet it must not cost an ordinary approver the AI result
    // 7. The passed document does lose it.
    expect(ids(readVisibleResults(loaded, params, { claim: {}, hidesAiOfPassed: true }))).toEqual(expected);
  });

  it('keeps no blocker from whom it stopped, whatever hides it otherwise, and lists it', () => {
    // Three things could hide this result: it is manual, its source is unknown, and the role has
    // no rules. SubmitExceptionFlag must outweigh them all, while the mere warning 2 stays out.
    const blocker = result(1, { val_type: 'manual', exception_level: 99, source: 'ELSEWHERE' });
    const role = { ruleRoleEnabled: true, validRuleIds: [] };
    expect(readVisibleResults([blocker], role, { claim: {} })).toEqual([]);
    const stopped = readVisibleResults([blocker, result(2)], { ...role, SubmitExceptionFlag: true }, { claim: {} });
    // Surviving the first step is not enough, since sections may drop results too. The grouping
    // test below expects a level 1 result from the same unknown source to vanish.
    expect(readGroupSections(stopped, new Set()).flatMap(({ data }) => ids(data.map((row) => row.result)))).toEqual([
      1,
    ]);
  });

  it('fills in the kind and a blank group name', () => {
    // A single space counts as no group name, so the name comes from the source, here EXPL.
    const blank = result(1, { val_type: null, group_name: ' ', source: 'EXPL', source_id: 40 });
    expect(readVisibleResults([blank], {}, { claim: {} })).toMatchObject([
      { val_type: 'auto', group_name: t('RuleResult.EXPL') },
    ]);
  });
});

describe('filter', () => {
  // The marks are null, missing, 0 and -1. Level 50 has no outcome, so result 4 has no kind.
  const results = [
    result(1, { val_type: 'manual', exception_category: null }),
    result(2, { exception_level: 99 }),
    result(3, { val_type: 'ai', exception_category: 0 }),
    result(4, { exception_level: 50, exception_category: -1 }),
  ];

  // The approver's start selects manual and ai_warning, which leaves 1 and 3. Result 2 is a
  // system_error, which is not for judging, and 4 has no kind to match. Both interruptions and the
  // submitter start with an empty filter.
  it.each<[AuditParams, number[]]>([
    [approver, [1, 3]],
    [{ ...approver, SubmitExceptionFlag: true }, [1, 2, 3, 4]],
    [{ ...approver, SubmitWarningFlag: true }, [1, 2, 3, 4]],
    [{}, [1, 2, 3, 4]],
  ])('starts with what needs judging, but never hides what interrupts: %o', (params, expected) => {
    expect(ids(applyFilter(results, readStartingFilter(results, params)))).toEqual(expected);
  });

  it('offers approvers the kinds that occur, and takes every form of no mark as one', () => {
    // Three kinds from four results, because level 50 contributes none.
    expect(readFilterColumns(results, approver)[0]?.list).toEqual(['manual', 'system_error', 'ai_warning']);
    expect(readFilterColumns(results, {})).toEqual([]);
    // Result 3 drops out because its mark 0 is a pass, not an absent mark.
    expect(ids(applyFilter(results, { mark_status: { selected: ['non_mark'] } }))).toEqual([1, 2, 4]);
  });
});

describe('sections', () => {
  // Writes a section as its key followed by its row ids, with a star for a summary row. A key
  // standing alone is a section without rows.
  const outline = (sections: AuditResultSection[]) =>
    sections.map(({ key, data }) =>
      [key, ...data.map((row) => (row.kind === 'summary' ? '*' : row.result.result_id))].join(' '),
    );

  it('groups by name and line, in the order of the document, gravest first', () => {
    const others = t('claim.AiApproval.group_other');
    const line = (source_id: number, group_name = 'Meal') => ({ source: 'EXPL', source_id, group_name });
    const results = [
      result(1, line(40)),
      result(2, line(41)),
      result(3, { ...line(40), exception_level: 99 }),
      result(4, { group_name: others }),
      result(5, line(41, others)),
      result(6, { source: 'ELSEWHERE', group_name: 'Lost' }),
    ];
    expect(outline(readGroupSections(results, new Set(['Meal_2'])))).toEqual([
      `${others}_0 4 5`,
      'Meal_1 3 1',
      'Meal_2',
    ]);
  });

  it('orders rules by group, then plain ones by id, and shows members once expanded', () => {
    // Rules with a group_id lead, group 2 before group 5. Rules 7 and 12 follow by id, and the AI
    // rule comes last under the key 3_5, made of rule_id and ai_rule_id. Rule 12 has two results
    // and so gets a summary row.
    const results = [
      result(1, { val_type: 'ai', rule_id: 3, ai_rule_id: 5 }),
      result(2, { rule_id: 12, exception_level: 0 }),
      result(3, { rule_id: 12 }),
      result(4, { rule_id: 7 }),
      result(5, { rule_id: 30, group_id: 5 }),
      result(6, { rule_id: 31, group_id: 2, source: 'EXPL' }),
    ];
    expect(outline(readRuleSections(results, new Set()))).toEqual(['31 6', '30 5', '7 4', '12 *', '3_5 1']);
    // Within the expanded rule the warning 3 precedes the passed 2.
    expect(outline(readRuleSections(results, new Set(['12'])))).toContain('12 * 3 2');
  });
});

describe('cards', () => {
  // The sectionKey matches the '1' in the expanded set of the collapse case.
  const row = (more: AuditResult, kind: AuditRow['kind'] = 'plain'): AuditRow => ({
    key: '',
    kind,
    sectionKey: '1',
    result: result(1, more),
    members: [],
  });
  // Cases replace whole fields of this viewer, so one that changes params has to repeat the
  // approver flag.
  const viewer: AuditViewer = {
    params: approver,
    user: { user_id: 7 },
    permission: 'Y',
    feedback: [],
    expanded: new Set(),
  };
  // User 7 is the viewer, so a note by 8 must lead to addNote and not to editNote.
  const noteBy = (created_by: number) => ({
    operation_record_list: [{ type: 'notes_new', created_by, target_state: 'Why?' }],
  });

  // Level 2 cannot be marked, which leaves history and a note. Permission "I" admits the AI result
  // and refuses the automatic one, and a submitter may add a note even with "N".
  it.each<[string, AuditRow, Partial<AuditViewer>]>([
    ['pass reject addNote', row({ exception_category: null }), {}],
    ['unmark history editNote', row({ exception_category: 0, ...noteBy(7) }), {}],
    ['history addNote', row({ exception_level: 2, ...noteBy(8) }), {}],
    ['pass reject addNote feedback', row({ val_type: 'ai', exception_level: 0 }), { permission: 'I' }],
    ['', row({}), { permission: 'I' }],
    ['addNote', row({}), { params: {}, permission: 'N' }],
    ['addNote', row({}), { params: { ...approver, SubmitWarningFlag: true } }],
    [
      'cancelFeedback',
      row({ val_type: 'ai' }),
      { params: { ...approver, ApproveHistoryFlag: true }, feedback: [{ id: 9, result_id: 1 }] },
    ],
    ['', row({ val_type: 'ai', exception_level: 99 }), {}],
    ['batchPass batchReject expand', row({}, 'summary'), {}],
    ['expand', row({}, 'summary'), { params: { ...approver, ApproveHistoryFlag: true } }],
    ['collapse', row({}, 'summary'), { params: { ...approver, ViewOnlyFlag: true }, expanded: new Set(['1']) }],
  ])('offers "%s"', (expected, given, differences) => {
    expect(readActions(given, { ...viewer, ...differences }).join(' ')).toBe(expected);
  });

  it('counts every member of a rule under one of the three marks', () => {
    // 0 is a pass and 99 a rejection, while -1 and null both count as unmarked, which makes two.
    const members = [0, 99, -1, null].map((exception_category) => result(1, { exception_category }));
    const counts = { totalLength: 4, noMarkLength: 2, markPassLength: 1, markRejectLength: 1 };
    expect(readCard({ ...row({}, 'summary'), members }).content).toBe(t('AiApproval.hint.markSummary', counts));
  });
});

describe('operation records', () => {
  const record = (type: string, created_by: number, target_state: string, creation_date = 1): AuditOperationRecord => ({
    type,
    created_by,
    target_state,
    creation_date,
  });
  // Attachment records carry their files as JSON text in target_state.
  const files = (...names: string[]) => JSON.stringify(names.map((file_name) => ({ file_name })));

  // In the first case 8 acted last, so the file of 7 is ignored. In the second 7 acted last and
  // gets both note and file, past the note of 8. In the third an emptied note and unreadable files
  // leave nothing.
  it.each([
    [[record('attachments_new', 7, files('a')), record('notes_new', 8, 'Why?')], { createdBy: 8, attachmentList: [] }],
    [
      [record('notes_new', 7, 'Mine'), record('notes_new', 8, 'Why?'), record('attachments_new', 7, files('a'))],
      { createdBy: 7, noteContent: 'Mine', attachmentList: [{ file_name: 'a' }] },
    ],
    [[record('notes_new', 7, 'Mine'), record('notes_update', 7, ''), record('attachments_new', 7, '[')], undefined],
  ])('takes the latest note from one author only', (operation_record_list, expected) => {
    expect(getMergedLatestRecord({ operation_record_list })).toEqual(expected && expect.objectContaining(expected));
  });

  it('makes one entry of what one person did at one moment', () => {
    // Built from local parts, so the expected text holds in any time zone. Month 2 is March.
    const moment = new Date(2024, 2, 7, 9, 5).getTime();
    // Four records at one moment make two entries, because three are by user 7 and one by user 8.
    const [written, marked, ...more] = getFormatRecord([
      record('attachments_new', 7, files('a'), moment),
      { ...record('exception_category_update', 8, '99', moment), original_state: 'null' },
      record('notes_new', 7, 'See these', moment),
      record('attachments_update', 7, files('b', 'c'), moment),
    ]);
    expect(more).toEqual([]);
    // The first operation brought one file and both together three, so the two numbers differ.
    expect(written).toMatchObject({
      time: '2024/3/7 09:05:00',
      attachments: 1,
      files: { length: 3 },
      statusChange: null,
    });
    expect(written?.content).toMatch(/^See these/);
    expect(marked).toMatchObject({
      content: t('claim.AiApproval.markedStatus'),
      statusChange: { from: t('claim.AiApproval.unmarked'), fromColor: ink.warning, to: t('claim.AiApproval.reject') },
    });
  });
});
