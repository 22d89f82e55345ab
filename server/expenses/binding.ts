import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { StoredDocument } from '../documents/document';
import { badRequest } from '../http/refusal';
import { distinct } from '../lists';
import type { State } from '../state';
import { isUsable } from './expense';
import { alreadyUsed } from './holding';

/**
 * After merging an expense that several lines share, the client first saves the claim and then rebinds the lines, so
 * these still name the old one.
 */
export function followMerges(
  state: State,
  stored: ClaimHeader | undefined,
  lines: readonly ClaimLine[] = [],
): ClaimLine[] {
  const used = distinct((stored?.claim_line ?? []).flatMap((line) => state.expenses.get(line.expense_id ?? 0) ?? []));
  return lines.map((line) => {
    const merged = used.find(({ replaces }) => replaces?.includes(line.expense_id ?? 0));
    return merged ? { ...line, expense_id: merged.expense_id } : line;
  });
}

/** Makes the document the user of its lines' expenses and of no others; a refusal changes nothing. */
export function bindExpenses(state: State, document: StoredDocument, lines: readonly ClaimLine[]): void {
  const { header_id, owner } = document;
  const wanted = distinct(lines.flatMap((line) => line.expense_id || [])).map((id) => {
    const expense = state.expenses.get(id);
    if (expense?.holder !== owner || !isUsable(expense)) {
      throw badRequest('A receipt of this document is no longer in your pool.', '单据中的发票已不在您的消费记录中。');
    }
    if ((expense.usedBy ?? header_id) !== header_id) throw alreadyUsed();
    return expense;
  });
  for (const line of document.content.claim_line ?? []) {
    const expense = state.expenses.get(line.expense_id ?? 0);
    if (expense?.usedBy === header_id) expense.usedBy = undefined;
  }
  for (const expense of wanted) expense.usedBy = header_id;
}
