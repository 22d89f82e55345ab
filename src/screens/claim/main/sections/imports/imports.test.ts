/*
 * Checks how lines get into a claim: which import buttons appear, which screens they open, and
 * which edits reach the engine. The alerts and the expense requests are mocked, while the store is
 * the real one and is shared, so what one test dispatches is still there for the next. Each test
 * builds its own screen from the same small claim, with a fake engine where edits matter, and then
 * looks at the calls that the fakes recorded.
 */
import { expect, it, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { column } from '@/common/testSupport';
import { translations } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { fetchExpense } from '@/services/api/expenses';
import { store } from '@/store';
import * as actions from '@/store/actions';
import { testScreen } from '../../screen/testScreen';
import { autoImportExpenses, importRelatedExpenses } from './actExpenses';
import { addRepayment } from './actSources';
import { readImportButtons } from './readButtons';

// Vitest lifts these calls above the imports, so the modules under test get the mocks as well.
vi.mock('@/services/alerts');
vi.mock('@/services/api/expenses');
translations.setLanguage('en_US');

/**
 * Expense 7 is there twice, one line has none, and 5 sits in a custom line. This covers
 * duplicates, gaps and both lists of lines.
 */
const claim: ClaimHeader = {
  header_type_id: 1,
  claim_line: [{ expense_id: 7 }, { expense_id: 7 }, {}],
  custom_line: [{ expense_id: 5 }],
};

it('opens the only source at once, and lets the user choose between several', async () => {
  const ledger_setup = { update_paid_amount_document_type: [1] };
  store.dispatch(
    actions.updateLedgerConfig([
      { id: 3, ledger_type: 'payment', ledger_title: 'Rent', enabled_flag: 'Y', ledger_setup },
    ]),
  );
  const screen = testScreen({ claim });
  // So far the ledger is the only source, so the button carries its name and leads straight to its
  // list.
  const [single] = readImportButtons(screen);
  await single?.onPress?.();
  expect(single?.title).toBe('Import Rent');
  expect(screen.navigator.push).toHaveBeenLastCalledWith('LedgerList', expect.objectContaining({ type_id: 3 }));

  // A line type with a receipt column makes the expense records a second source. The buttons are
  // read again, and pressing the first now opens a choice.
  store.dispatch(actions.importClaimHeaderLineTypesAction([{ type_id: 2, columns: [column('bill', 'receipt')] }]));
  await readImportButtons(screen)[0]?.onPress?.();
  const options = vi.mocked(screen.modal.showActionSheet).mock.lastCall?.[0].options ?? [];
  expect(options.map(({ name }) => name)).toEqual(['Expense Records', 'Rent']);
  options[0]?.onPress?.();
  expect(screen.navigator.push).toHaveBeenLastCalledWith(
    'TallyCraftDesk',
    expect.objectContaining({ occupied: [7, 5] }),
  );
});

it('imports only the records that the claim lacks, splits those with items, and shows a failure', async () => {
  // The engine rejects, so one run shows both the edits that were sent and the message that
  // follows.
  const modifyClaim = vi.fn().mockRejectedValue(new Error('No such expense'));
  const screen = testScreen({ claim, engine: { modifyClaim, checkClaim: vi.fn(), getClaimData: vi.fn() } });
  await importRelatedExpenses(screen, [
    { expense_id: 7 },
    { expense_id: 5 },
    { expense_id: 8, auto_itemize: 'Y', items: '[]' },
    { expense_id: 9, auto_itemize: 'Y', items: '[{}]' },
  ]);
  // Records 7 and 5 are in the claim already. Record 8 has an empty list of items and is not
  // split; 9 has one item, and its split must follow directly, because `__LAST__` means the line
  // just added.
  expect(modifyClaim.mock.lastCall?.[0]).toEqual([
    { path: 'claim_line/__NEXT__/expense_id', value: 8 },
    { path: 'claim_line/__NEXT__/expense_id', value: 9 },
    { path: 'claim_line/__LAST__/_DE:try_auto_split', value: expect.any(Number) },
  ]);
  expect(_HandleError_).toHaveBeenCalledWith('No such expense');
});

it('brings in the pending records of linked documents, or tells that they cannot be fetched', async () => {
  const modifyClaim = vi.fn().mockRejectedValue(new Error());
  const screen = testScreen({ claim, engine: { modifyClaim, checkClaim: vi.fn(), getClaimData: vi.fn() } });
  store.dispatch(actions.importClaimHeaderLineTypesAction([{ type_id: 2, columns: [column('bill', 'receipt')] }]));
  const data = [
    { expense_id: 8, link_document_num: 'TRQ1' },
    { expense_id: 9, link_document_num: 'TRQ2' },
    { expense_id: 10 },
  ];
  // The first fetch fails and the later ones succeed, so the order of the two runs below matters.
  vi.mocked(fetchExpense, { partial: true }).mockRejectedValueOnce(new Error('Gone')).mockResolvedValue(data);
  await expect(autoImportExpenses(screen, ['TRQ1'])).rejects.toThrow('Gone');
  await autoImportExpenses(screen, ['TRQ1']);
  // One call in all: the first run ended before the engine, and the second takes just 8, as 9
  // belongs to another document and 10 to none.
  expect(modifyClaim.mock.calls.map(([edits]) => edits)).toEqual([
    [{ path: 'claim_line/__NEXT__/expense_id', value: 8 }],
  ]);
});

it("repays a supplier's advance only when the claim has a supplier", () => {
  const without = testScreen({ claim });
  addRepayment(without, 'supplier');
  expect(_HandleError_).toHaveBeenCalledWith('Supplier is required');
  expect(without.navigator.push).not.toHaveBeenCalled();

  // The supplier is on the claim itself and not on a line, so the claim counts as the payer and
  // gives [4].
  const paying = testScreen({ claim: { ...claim, supplier_id: 4 } });
  addRepayment(paying, 'supplier');
  expect(paying.navigator.push).toHaveBeenCalledWith('RepaymentPicker', expect.objectContaining({ suppliers: [4] }));
});
