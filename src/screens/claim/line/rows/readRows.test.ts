/*
 * Checks which rows a line shows, in which order, and what its rule summary says. Each case
 * describes a line by its columns, params and store, builds a view from that without any
 * rendering, and compares row keys or a few fields of the result.
 */
import { expect, it } from 'vitest';
import { column, columnHash } from '@/common/testSupport';
import { readRuleSummary } from '../rules/readSummary';
import { testView, type TestLine } from '../screen/testLine';
import { generateLineContent } from './readRows';

const rowsOf = (given: TestLine) => generateLineContent(testView(given));
/**
 * Type 2 is linked by header and lines, and document 20 is in the cache with a single line, 21,
 * whose own configuration has the column 'theirs'. Cases that use this store differ in which line
 * they point to.
 */
const preceding = {
  claimHeaderReducer: {
    document_misc: { precedingHeaderTypes: [{ type_id: 2, link_type: 'HL' as const, enabled: 'Y' as const }] },
  },
  claimHeaderCacheReducer: {
    claim_data_cache: {
      20: {
        header_id: 20,
        claim: { claim_line: [{ line_id: 21 }] },
        config: { claim_line: [{ columns: { list: ['theirs'], hash: columnHash(column('theirs')) } }] },
      },
    },
  },
};
/**
 * Points to the cached line. Replacing 21 by 22 gives a link whose document is cached but whose
 * line isn't in it.
 */
const link = { link_header_id: 20, link_line_id: 21 };
const related = { RelatedViewOnly: true, linkHeaderId: 20 };
/**
 * The receipts column stands first here, so a case can tell whether it keeps its place or is moved
 * to the end.
 */
const receipts = (more: object) => [column('receipts', 'receipt', more), column('comments')];

// Each entry holds a name, the given line and the expected keys in order. A linked line shows
// link_line_21, a link that can't be found falls back to the action, and an advance shows neither.
// Receipts of an expense are added at the end if their column is off and hidden, but keep their
// place if it is merely off.
it.each<[string, TestLine, string]>([
  [
    'hidden columns',
    { columns: [column('type_id'), column('a'), column('b', 'text', { hidden_flag: 'Y' })] },
    'line_type_cell a',
  ],
  [
    'a batch',
    {
      columns: [column('a'), column('b')],
      params: { LinePath: 'custom_line', BatchAddFlag: true, custom_application_column_name: 'a' },
    },
    'b',
  ],
  ['a linked line', { line: link, store: preceding }, 'line_type_cell link_line_21 comments'],
  [
    'a link that is not cached',
    { line: { ...link, link_line_id: 22 }, store: preceding },
    'line_type_cell link_line_action comments',
  ],
  ['a repayment', { line: { ...link, internal_type: 'advance' }, store: preceding }, 'line_type_cell comments'],
  ['a related line', { params: { ...related, linkLineId: 21 }, store: preceding }, 'line_type_cell theirs'],
  ['a related line that is gone', { params: { ...related, linkLineId: 22 }, store: preceding }, 'line_type_cell'],
  ['an expense without a type', { line: { type_id: 0, expense_id: 3 } }, 'line_type_cell comments receipts'],
  [
    'an expense whose column is off',
    { line: { expense_id: 3 }, columns: receipts({ enabled_flag: 'N', hidden_flag: 'Y' }) },
    'line_type_cell comments receipts',
  ],
  [
    'an expense whose column is off but not hidden',
    { line: { expense_id: 3 }, columns: receipts({ enabled_flag: 'N' }) },
    'line_type_cell receipts comments',
  ],
])('lists the rows of %s', (_name, given, keys) => {
  // Joined into one string, so a missing, extra or misplaced row shows at once in the failure.
  expect(
    rowsOf(given)
      .map(({ key }) => key)
      .join(' '),
  ).toBe(keys);
});

it("shows a time line's check results, and not those of a claim line with the same id", () => {
  const result = (type: string, stringifiedValue?: string) => ({
    type,
    identifier: 'x',
    level: 1,
    message: type,
    stringifiedValue,
  });
  // All three results share the identifier 'x'. The first is of another line type and the third
  // has no value, so the second alone makes up the text.
  const document_rule_result = [result('claim_line', '1'), result('time_line', '2'), result('time_line')];
  const [first] = rowsOf({
    params: { LinePath: 'time_line' },
    line: { '_DE:id': 'x' },
    store: { claimHeaderReducer: { document_rule_result } },
  });
  expect(first).toMatchObject({ kind: 'description', text: 'time_line: 2' });
});

it("sums up the line's own rule results only", () => {
  const result = (source: string, source_id: number, exception_level: number) => ({
    source,
    source_id,
    exception_level,
  });
  const val_rule_result = [result('EXPL', 1, 1), result('EXPL', 2, 99), result('NEXPTL', 1, 99)];
  const kindFor = (line_id?: number) =>
    readRuleSummary(testView({ line: { line_id }, claim: { val_rule_result } })).kind;
  // A line without an id must not pick up results either.
  expect([kindFor(1), kindFor(3), kindFor()]).toEqual(['oneLevel', 'none', 'none']);
});

it("tells an approver that all is well when none of the line's results is of the node's rules", () => {
  const claim = { val_rule_result: [{ source: 'EXPL', source_id: 1, exception_level: 1, rule_id: 4 }] };
  const params = { ApproveFlag: true, ruleRoleEnabled: true, validRuleIds: [5] };
  const store = { baseDataReducer: { sys_config: { AI001_ai_approval: true } } };
  const kindFor = (line_id: number) => readRuleSummary(testView({ line: { line_id }, claim, params, store })).kind;
  expect([kindFor(1), kindFor(2)]).toEqual(['auditPassed', 'none']);
});

// The flags stand for out, in and base. With no views listed both dimension groups are offered,
// and with view_transfer_in the 'in' group alone. An approved transfer loses 'out', because its
// required column 'from' is empty and can no longer be filled, while 'to' isn't required.
it.each<[string[], TestLine['claim'], boolean[]]>([
  [[], {}, [true, true, false]],
  [['view_transfer_in'], {}, [false, true, false]],
  [[], { status: 'approved' }, [false, true, false]],
])('offers the budgets of a transfer with the views %j in %j', (view_block, claim, offered) => {
  const rows = rowsOf({
    claim,
    params: { LinePath: 'budget_transfer_line' },
    blocks: [{ name: 'budget_adjustment_transfer', view_flag: 'Y', view_block }],
    columns: [
      column('amount'),
      column('to', 'text', { column_group: 'dimension_in' }),
      column('from', 'text', { column_group: 'dimension_out', required_flag: 'Y' }),
    ],
  });
  // The columns are given as amount, to, from, so this order comes from the groups.
  expect(rows.map(({ key }) => key).join(' ')).toBe(
    'section_header_out from section_header_in to section_header_base amount',
  );
  expect(rows.flatMap((row) => (row.kind === 'section_header' ? [Boolean(row.budget)] : []))).toEqual(offered);
});

it('tells the ledger line that is changed from the one that is paid', () => {
  // Both links share configuration 4 and differ in their header: 40 is the one that the claim
  // changes, 50 isn't.
  const changed = { ledger_config_id: 4, ledger_header_id: 40, ledger_line_id: 41, change_flag: 'C' };
  const paid = { ledger_config_id: 4, ledger_header_id: 50, ledger_line_id: 51 };
  const ledger_setup = {
    enabled_ledger_change: 'Y' as const,
    change_ledger_document_types: [1],
    update_paid_amount_document_type: [1],
  };
  const rows = rowsOf({
    line: { link_ledger_lines: [paid, changed] },
    store: {
      claimHeaderReducer: { claim_header: { _link_ledger_id: { ledger_config_id: 4, ledger_header_id: 40 } } },
      baseDataReducer: { ledger_config: [{ id: 4, ledger_type: 'payment', enabled_flag: 'Y', ledger_setup }] },
    },
  });
  // The ledger rows come last, the changed one first. Each must hold its own link, though both
  // rows come from the same configuration.
  expect(rows.slice(-2)).toMatchObject([
    { key: 'ledger_payment_4_C', link: changed },
    { key: 'ledger_payment_4', link: paid },
  ]);
});
