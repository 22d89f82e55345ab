/*
 * Runs `followNewRecords` on a claim with one saved line, for expense 1, and one unsaved line, for
 * expense 2, while the expense search gives a different answer in each case. `editClaim` is mocked
 * to collect the modifications that it would apply. A case then compares the message of the
 * rejection, or undefined when there is none, with the collected edits.
 */
import { expect, it, vi } from 'vitest';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { t } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import { editClaim } from '../bridge/edit';
import { testScreen } from '../screen/testScreen';
import { followNewRecords } from './newRecords';

vi.mock('@/services/api/expenses');
vi.mock('../bridge/edit', () => ({ editClaim: vi.fn() }));

const record = { expense_id: 2, receipt_amount: 10, tax_amount: 1 };
/**
 * Only the receipt amount differs, so the tax amount of 1 must not turn up among the edits.
 */
const dearer = { ...record, receipt_amount: 12 };
/**
 * Claiming 10 of a record of 10 means claiming all of it, so the line follows to 12. Claiming 4 is
 * a part, which stays at 4 while only the stored record is replaced.
 */
const lineWith = (receipt_amount: number) => ({ expense_id: 2, expenses: record, receipt_amount });
const gone = `${t('Claim.receiptsGone')}\n10.00`;
/**
 * Index 1, because the unsaved line comes after the saved one.
 */
const card = { path: 'claim_line/1/expenses', value: dearer };

interface Case {
  now?: ExpenseRecord;
  claimed?: number;
  /** The line has been sent without an answer. */
  isSent?: boolean;
  failure?: string;
  edits?: ClaimModification[];
}

// The claim is document 5: a record held by document 5 still counts as free, one held by document
// 6 does not, unless the claim was sent without an answer.
it.each<[string, Case]>([
  ['is as it was', { now: record }],
  ['is in this very claim', { now: { ...record, document_id: 5 } }],
  ['is gone', { failure: gone }],
  ['is in another claim', { now: { ...record, document_id: 6 }, failure: gone }],
  ['may be in this very claim, which was sent without an answer', { now: { ...record, document_id: 6 }, isSent: true }],
  ['was forwarded', { now: { ...record, created_by: 8 }, failure: gone }],
  [
    'has another amount',
    {
      now: dearer,
      failure: `${t('Claim.receiptsChanged')}\n10.00`,
      edits: [card, { path: 'claim_line/1/receipt_amount', value: 12 }],
    },
  ],
  [
    'has another amount, of which only a part is claimed',
    { now: dearer, claimed: 4, failure: `${t('Claim.receiptsChanged')}\n4.00`, edits: [card] },
  ],
])(
  'before a line first goes up, when its record %s',
  async (_case, { now, claimed = 10, isSent, failure, edits = [] }) => {
    const saved = { document_id: 5, claim_line: [{ line_id: 1, expense_id: 1 }] };
    const claim = { ...saved, claim_line: [...saved.claim_line, lineWith(claimed)] };
    const screen = testScreen({ claim });
    screen.setState({ savedClaim: saved });
    if (isSent) screen.lease.unread = [claim];
    vi.mocked(fetchPagingExpense).mockResolvedValue(now ? [now] : []);
    const made: unknown[] = [];
    // An edit may be a function of the current claim, so the mock calls it as the real one would
    // and gathers what it returns.
    vi.mocked(editClaim).mockImplementation(async (_screen, change) => {
      made.push(...(typeof change === 'function' ? await change(claim) : change));
      return undefined;
    });

    const outcome = await followNewRecords(screen).catch((error: Error) => error.message);
    expect([outcome, made]).toEqual([failure, edits]);
    // Expense 1 is in the saved claim and must not be asked for. A record that is not found is
    // asked for a second time, with the same argument.
    expect(fetchPagingExpense).toHaveBeenLastCalledWith({ expense_id: [2] });
  },
);
