/*
 * Checks how the shares that claim lines take of an expense record are added up and judged. Each
 * case goes through `allocate`, which ties its lines to expense 1 and configures a factor of -1
 * for type 2. Percentages, texts and violations are then derived from the allocation it returns.
 */
import { expect, it } from 'vitest';
import type { ClaimLine } from '@contract/claim';
import { column, columnHash } from '../testSupport';
import {
  getAllocationPercent,
  getAllocationViolation,
  getRelatedLines,
  getSharePercentText,
  readAllocation,
  type AllocatedRecord,
} from './allocation';

const CREDIT = { accumulation_type_id: 2 };
const columns = { list: ['share'], hash: columnHash(column('share', 'amount')) };

/** Only the first two lines have the column that holds a share. */
function allocate(record: AllocatedRecord, lines: ClaimLine[]) {
  const claim_line = lines.map((line) => ({ ...line, expense_id: 1, '_DE:itemize_amount_column_name': 'share' }));
  const config = { claim_line: [{ columns }, { columns }] };
  return readAllocation(record, getRelatedLines({ claim_line }, 1), config, [{ type_id: 2, enabled: 'Y', factor: -1 }]);
}

it('adds up the shares of a credit note to the cent', () => {
  // The third line lies beyond the two configured ones, so its 99 counts as 0, though its tax
  // still counts. Plain floating-point addition of 0.1 and 0.2 would miss 0.3.
  const lines = [0.1, 0.2, 99].map((share) => ({ share, tax_amount: 0.01, ...CREDIT }));
  // A record without tax counts as 0 in the subtraction: 0 - (-0.03) = 0.03.
  expect(allocate({ receipt_amount: 0.3, ...CREDIT }, lines)).toMatchObject({
    expenseAmount: -0.3,
    allocatedAmount: -0.3,
    remainingAmount: 0,
    expenseTax: undefined,
    remainingTax: 0.03,
  });
});

// In the credit case 1 stands against -0.5: the percentage is clamped from -200 to 0, the text
// keeps the sign, and opposite signs are reported before size is compared. Without an amount there
// is nothing to divide by, hence no text.
it.each<[AllocatedRecord, percent: number, text: string | undefined, violation: string | undefined]>([
  [{ receipt_amount: 3 }, 33.33, '33.33 %', undefined],
  [{ receipt_amount: 0.5 }, 200, '200 %', 'itemize.InvalidAllocationAmount'],
  [{ receipt_amount: 0.5, ...CREDIT }, 0, '-200 %', 'itemize.InvalidAllocationFactor'],
  [{}, 0, undefined, 'itemize.InvalidAllocationAmount'],
])('judges a share of 1 in %j', (record, percent, text, violation) => {
  const allocation = allocate(record, [{ share: 1 }]);
  expect(getAllocationPercent(allocation)).toBe(percent);
  expect(allocation.shares.map((share) => getSharePercentText(allocation, share))).toEqual([text]);
  expect(getAllocationViolation(allocation.allocatedAmount, allocation.expenseAmount)).toBe(violation);
});
