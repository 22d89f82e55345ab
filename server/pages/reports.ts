/** What an approver can look up about the document in hand. */
import { subtract } from '@engines/document/decimal';
import { findingsOn, presentFindings } from '../approval/findings';
import { budgetOf } from '../documents/budgets';
import type { StoredDocument } from '../documents/document';
import { amountOf, isBinding, typeOf } from '../documents/document';
import type { Caller } from '../http/call';
import { numberOf } from '../http/input';
import type { Say } from '../language';
import { formatAmount, sum } from '../values';
import { loadingPage, page, paragraphs, table } from './layout';

/**
 * The reports need just these parts of a caller, so they can be built for anything that has a
 * state and a language.
 */
type Reader = Pick<Caller, 'state' | 'language' | 'say'>;

/** The binding claims that share a field's value with the document, itself included. */
function claimsAlike({ state }: Reader, { content }: StoredDocument, field: string): StoredDocument[] {
  // The field is compared with `===`, so two claims that both lack it count as alike. A report for
  // which that makes no sense has to filter them out itself, as `supplierReport` does.
  return [...state.documents.values()].filter(
    (other) => isBinding(other) && typeOf(other).internal_type === 'claim' && other.content[field] === content[field],
  );
}

export function complianceReport({ language, say }: Reader, document: StoredDocument) {
  // The findings are worked out at the time of viewing, by the rules for submission, and not read
  // from `document.findings`. The report can therefore differ from what was stored with the
  // document.
  const results = presentFindings(document, findingsOn(document, 'submission'), language);
  const texts = results.map(({ rule_name, exception_message }) => `${rule_name}: ${exception_message}`);
  // The fallback line keeps a document without findings from giving an empty page.
  return page(document.document_num, paragraphs(texts.length > 0 ? texts : [say('No rule objects.', '未发现问题。')]));
}

export const supplierReportName = (say: Say) => say('Supplier Report', '供应商往来');

export function supplierReport(reader: Reader, document: StoredDocument) {
  // For a document without a supplier, `claimsAlike` returns the other claims without one, as
  // undefined equals undefined. This filter drops them, so the table then holds its total row
  // alone.
  const payments = claimsAlike(reader, document, 'supplier_id').filter(({ content }) => content.supplier_id);
  const rows = payments.map((payment) => [payment.document_num, formatAmount(amountOf(payment))] as const);
  // The total is summed from the raw amounts, not from the formatted texts of the rows.
  const total = [reader.say('Total', '合计'), formatAmount(sum(payments.map(amountOf)))] as const;
  return page(supplierReportName(reader.say), table([...rows, total]));
}

export function budgetReport(reader: Reader, document: StoredDocument) {
  const { say } = reader;
  // The budget is that of the department the document is charged to, whatever department its
  // creator belongs to.
  const budget = budgetOf(reader.state, numberOf(document.content.charge_department));
  // Only the whole budget and what is left of it are known; the used part is their difference.
  // With 10000 as `budget_breakdown_balance` and 7500 as `balance_amount`, the middle row shows
  // 2500. `subtract` comes from the decimal module, which keeps the amounts out of plain number
  // arithmetic.
  const rows = [
    [say('Budget', '预算'), budget.budget_breakdown_balance],
    [
      say('Used, with this document', '已占用（含本单）'),
      subtract(budget.budget_breakdown_balance, budget.balance_amount),
    ],
    [say('Left', '剩余'), budget.balance_amount],
  ] as const;
  return page(
    say('Department Budget', '部门预算'),
    table(rows.map(([label, amount]) => [label, formatAmount(amount)])),
  );
}

export const budgetLoader = (say: Say) => loadingPage(say('Department Budget', '部门预算'), '/pages/budget');
