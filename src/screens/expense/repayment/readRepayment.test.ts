/*
 * Checks the functions behind the list of open advances: how the request is narrowed, which edits
 * turn advances into claim lines, and how amounts add up by currency. The cases pass in plain
 * objects and compare what comes back, so nothing is loaded or drawn. The language is set first
 * because the totals are compared as English text.
 */
import { expect, it } from 'vitest';
import { translations } from '@/i18n';
import { readRepaymentEdits, readScope, readTotals, type RepaymentParams } from './readRepayment';

translations.setLanguage('en_US');

const BY_LEDGER = 'lease_contract_ledger_line';

// In the last row no RepaymentType is given, so the 'claim_supplier' type of the claim decides; in
// the first, 'claim' outranks it.
it.each<[RepaymentParams, string | undefined, object]>([
  [{ RepaymentType: 'claim', suppliers: [4] }, BY_LEDGER, {}],
  [{ RepaymentType: 'supplier', suppliers: [] }, BY_LEDGER, {}],
  [{ RepaymentType: 'supplier', suppliers: [4] }, undefined, { current_supplier_id: [4] }],
  [{ suppliers: [4] }, BY_LEDGER, { current_supplier_id: [4], ledger: [70] }],
])('narrows the list for %j and %s', (params, advance_dimension_config, scope) => {
  const document = {
    claim: { internal_type: 'claim_supplier' },
    config: { '_DE:supplier_advance_search_scope': { ledger: [70] } },
  };
  // toEqual passes over keys that are undefined, such as current_header_type_id, which no row
  // sets.
  expect(readScope(params, document, { advance_dimension_config })).toEqual(scope);
});

it("repays with the advance's own line type where the claim has it, else with its first", () => {
  const advances = [8, 9].map((line_type_id) => ({ line_id: 1, header_id: 2, document_id: 3, line_type_id }));
  const edits = readRepaymentEdits(advances, { validAdvanceType: [7, 8] });
  // Type 8 is among [7, 8] and stays; 9 is not, so it becomes 7.
  expect(edits.filter(({ path }) => path.endsWith('/type_id')).map(({ value }) => value)).toEqual([8, 7]);
  expect(readRepaymentEdits(advances, { validAdvanceType: [] })).toEqual([]);
});

it('sums an advance without a currency under the one that its card shows', () => {
  const advance = { line_id: 1, header_id: 2, document_id: 3, line_receipt_amount: 0.1 };
  expect(readTotals([advance, { ...advance, line_receipt_currency: 'CNY', return_amount: 0.05 }])).toEqual([
    'Total Advance Amount: CNY 0.2',
    'Amount to be offset: CNY 0.15',
  ]);
});
