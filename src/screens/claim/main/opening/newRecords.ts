/**
 * The expense records behind lines that were never saved. The server knows nothing of these lines, so it lets others
 * change, group, delete or claim the records.
 */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import type { ExpenseRecord } from '@contract/expense';
import { DocumentLinePathEnum } from '@/common/enums';
import { asNumbers, asRecord, isPresent, sameId, sameValue } from '@/common/json';
import { t, type TextKey } from '@/i18n';
import { fetchPagingExpense } from '@/services/api/expenses';
import { forgetTypedExpenses, isFree } from '@/services/document/expenses';
import { getIdsInUse } from '@/services/document/lineBindings';
import { readFirst } from '@/services/sending';
import { editClaim } from '../bridge/edit';
import { describeLine } from '../facts/document';
import type { ClaimScreen } from '../screen/types';

const FIGURES = ['receipt_currency', 'original_amount', 'receipt_amount', 'tax_amount'];

const idsIn = (records: readonly ExpenseRecord[]) => asNumbers(records.map(({ expense_id }) => expense_id));

/** The failure that names the lines of these records by what they claim. */
function failureOf(text: TextKey, claim: ClaimHeader, ids: readonly number[]): Error {
  const lines: ClaimLine[] = Object.values(DocumentLinePathEnum).flatMap((path) => claim[path] ?? []);
  const held = lines.filter(({ expense_id }) => ids.some((id) => sameId(id, expense_id)));
  return new Error([t(text), ...held.map(describeLine)].join('\n'));
}

/** Asked for many records, the server may answer with a first page only. */
async function readRecords(ids: number[]): Promise<ExpenseRecord[]> {
  const read = (expense_id: number[]) => readFirst(fetchPagingExpense({ expense_id }));
  const records = await read(ids);
  const lacking = ids.filter((id) => !idsIn(records).includes(id));
  return [records, ...(await Promise.all(lacking.map((id) => read([id]))))].flat();
}

/** What the claim lines need to follow a record whose amounts have changed. One that claimed all of it goes on doing so. */
function editsFor(claim: ClaimHeader, record: ExpenseRecord): ClaimModification[] {
  return (claim.claim_line ?? []).flatMap(({ expense_id, expenses, receipt_amount }, index) => {
    if (!expenses || !sameId(expense_id, record.expense_id)) return [];
    const figures = FIGURES.map((name) => ({ name, known: expenses[name], value: asRecord(record)[name] }));
    const changed = figures.filter(
      ({ known, value }) => isPresent(known) && isPresent(value) && !sameValue(known, value),
    );
    if (changed.length === 0) return [];
    const followed = sameValue(receipt_amount, expenses.receipt_amount) ? changed : [];
    return [{ name: 'expenses', value: record }, ...followed].map(({ name, value }) => ({
      path: `claim_line/${index}/${name}`,
      value,
    }));
  });
}

/**
 * Rejects when the user has to look before `claim` goes up: records are gone, or their amounts have changed. `stored` is
 * the claim as the server has it.
 */
export async function followNewRecords(
  screen: ClaimScreen,
  claim = screen.claim,
  stored = screen.state.savedClaim,
): Promise<void> {
  const isCopy = claim !== screen.claim;
  const known = stored.document_id ? getIdsInUse(stored, 'expense_id') : [];
  const ids = getIdsInUse(claim, 'expense_id').filter((id) => !known.includes(id));
  if (ids.length === 0) return;
  const records = await readRecords(ids);
  // What was sent without an answer may have made this very claim the one that uses them, or has merged them since.
  const sent = screen.lease.unread.flatMap((version) => getIdsInUse(version, 'expense_id'));
  const free = idsIn(records.filter((record) => isFree(record, claim.document_id)));
  const gone = ids.filter((id) => !free.includes(id) && !sent.includes(id));
  if (gone.length > 0) throw failureOf('Claim.receiptsGone', claim, gone);
  const changed = records.filter((record) => editsFor(claim, record).length > 0);
  if (changed.length === 0) return;
  forgetTypedExpenses(claim);
  // A copy that is being edited would later overwrite that.
  if (!isCopy) await editClaim(screen, (current) => changed.flatMap((record) => editsFor(current, record)));
  throw failureOf('Claim.receiptsChanged', isCopy ? claim : screen.claim, idsIn(changed));
}
