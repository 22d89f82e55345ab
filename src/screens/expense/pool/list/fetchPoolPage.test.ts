/*
 * Runs fetchPoolPage against a mocked expenses service whose claim list answers with records 7 and
 * 8, so the test needs no server.
 */
import { expect, it, vi } from 'vitest';
import { fetchPoolPage } from './fetchPoolPage';

vi.mock('@/services/api/expenses', () => ({
  fetchPagingClaimExpense: async () => ({ data: { data: { page_info: [{ expense_id: 7 }, { expense_id: 8 }] } } }),
}));

it('leaves out a record that the open claim holds, even when the server sends it', async () => {
  const { rows } = await fetchPoolPage({ HeaderImportFlag: true, occupied: [7] }, {}, 1, 100);
  expect(rows).toMatchObject([{ expense_id: 8 }]);
});
