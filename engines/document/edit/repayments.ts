/** Lines that repay an advance. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimLine } from '@contract/claim';
import type { AdvanceBalance } from '@contract/documentTypes';
import type { AdvanceKind } from '@contract/engine';
import { subtract, sum } from '../decimal';
import type { Draft } from '../Draft';
import { numberOf } from '../values';
import { amountOf } from './takeOver';

/** The kind that the repaid document has, where the line knows it; else that of the line's type. */
export function repaidKindOf(draft: Draft, line: ClaimLine): AdvanceKind {
  const kind = line.link_header_internal_type;
  return kind === 'petty_cash' || kind === 'supplier_advance' ? kind : draft.model.advanceKindOf(line.type_id);
}

export function balanceFields(advance: AdvanceBalance): UnknownRecord {
  const { line_receipt_amount, line_receipt_currency, return_amount } = advance;
  return {
    '_DE:advanced_currency': line_receipt_currency,
    '_DE:advanced_amount': line_receipt_amount,
    '_DE:to_return_amount': subtract(numberOf(line_receipt_amount), numberOf(return_amount)),
  };
}

/** The line repays all that is left of the advance that its `link_line_id` names. */
export function withAdvance(draft: Draft, line: ClaimLine, advanceLineId: number): ClaimLine {
  // The picker names the kind only after the link, and may have had to use a line type of the other kind.
  const kinds = [repaidKindOf(draft, line), ...(draft.model.misc.returningData?.returningTargetType ?? [])];
  const kind = kinds.find((candidate) => draft.records.find(candidate, advanceLineId));
  const advance = draft.require(kind ?? repaidKindOf(draft, line), advanceLineId);
  if (!advance) return line;
  const balance = balanceFields(advance);
  return { ...line, ...balance, ...amountOf(balance['_DE:to_return_amount'], advance.line_receipt_currency) };
}

/** Tells each repayment how much of it the claim covers, first come first served, and how much is due in cash. */
export function settleRepayments(draft: Draft): void {
  if (!draft.model.repaysAdvances || !(draft.claim.advance_amount || draft.base.claim.advance_amount)) return;
  const repayments = draft.findLines('claim_line', (line) => draft.model.isRepayment(line));
  const amounts = repayments.map(({ line }) => numberOf(line.accumulation_claim_amount));
  let covered = subtract(sum(amounts), numberOf(draft.claim['_DE:total_cash_return']));
  repayments.forEach(({ index }, position) => {
    const amount = amounts[position] ?? 0;
    const offset = Math.min(amount, covered);
    covered = subtract(covered, offset);
    draft.patchLine('claim_line', index, { '_DE:offset_amount': offset, '_DE:cash_return': subtract(amount, offset) });
  });
}
