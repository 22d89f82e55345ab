/*
 * Checks which query leaves for the budget requests and which rows reach the popup, with the
 * requests, the alerts and the picker mocked. A helper gives every request the same answer, runs
 * one view and hands back the popup's rows. Labels are compared in English, so the language is set
 * once before the tests run.
 */
import { beforeEach, expect, it, vi } from 'vitest';
import type { ColumnDefinition } from '@contract/columns';
import { translations } from '@/i18n';
import { _HandleError_ } from './alerts';
import { getBudgetBreakdownDetail, getBudgetClaimDetail, getBudgetCurrentDetailBreakdown } from './api/budgets';
import { showBudget, type BudgetView } from './budgets';
import { _ShowNativePicker_ } from './host/pickers';

vi.mock('./alerts');
vi.mock('./api/budgets');
vi.mock('./host/pickers');
translations.setLanguage('en_US');

beforeEach(() => void vi.resetAllMocks());

const dimension = (application_column_name: string, more = {}): ColumnDefinition => ({
  application_column_name,
  column_type: 'text',
  ...more,
});

/**
 * Undefined means that the popup was not opened, while an empty array could only come from an
 * opened one.
 */
async function rowsFor(data: unknown, asked: Partial<BudgetView>) {
  for (const request of [getBudgetClaimDetail, getBudgetBreakdownDetail, getBudgetCurrentDetailBreakdown])
    vi.mocked(request).mockResolvedValue({ status: 200, data } as never);
  await showBudget({ isFocused: () => true }, { view: 'breakdown', dimensions: [], line: {}, ...asked });
  return (vi.mocked(_ShowNativePicker_).mock.lastCall?.[3] as { info: string[] } | undefined)?.info;
}

// The blank account is required only in the first call, which ends in an error. The single
// recorded request therefore belongs to the second call, where the same blank is sent along.
it('asks by the plain names of the dimensions, and not while a required one is blank', async () => {
  const line = { budget_column1_out: 10, department_in: 20, budget_account: ' ' };
  await rowsFor({}, { view: 'adjustment', line, dimensions: [dimension('budget_account', { required_flag: 'Y' })] });
  expect(_HandleError_).toHaveBeenCalledOnce();
  await rowsFor({}, { view: 'adjustment', line, dimensions: Object.keys(line).map((name) => dimension(name)) });
  expect(vi.mocked(getBudgetClaimDetail).mock.calls).toEqual([[{ column1: 10, department: 20, budget_account: ' ' }]]);
});

/**
 * The key `source_cid` alone tells the two pools apart.
 */
const pools = [{ budget_amount: 9000 }, { budget_amount: 400, source_cid: 1 }];
const [GIVING, TAKING] = ['Budget of the decomposed pool', 'Budget of the decomposition pool'];

it.each<[string, unknown, string[], string[] | undefined]>([
  [
    'both pools',
    pools,
    ['breakdown_block', 'brokendown_block'],
    [GIVING, 'Total Budget\t9,000.00', '\n', TAKING, 'Total Budget\t400.00'],
  ],
  ['one of them', pools, ['breakdown_block'], [TAKING, 'Total Budget\t400.00']],
  ['none of them', pools, [], undefined],
  ['one record', { balance_amount: 1500 }, [], ['Remaining Budget\t1,500.00', 'Adjust Amount\t-1,500.00']],
  ['nothing left', { balance_amount: 0 }, [], ['Remaining Budget\t0.00', 'Adjust Amount\t0.00']],
  ['an empty list', [], [], []],
])('shows a breakdown of %s', async (_name, answer, view_block, filled) => {
  // Rows that end in a tab have a label but no figure. Dropping them keeps the cases short, and
  // leaves nothing of the popup for an empty list.
  const rows = await rowsFor(answer, { block: { name: 'budget_adjustment_breakdown', view_block } });
  expect(rows?.filter((row) => !row.endsWith('\t'))).toEqual(filled);
});
