import type { BudgetAmounts, BudgetQuery } from '@contract/api/documents';
import { parsed, productService, type Json } from './request';

/** One record, or two: the budget's own and that of the pool it draws on. */
type Breakdown = BudgetAmounts | BudgetAmounts[];

export function getBudgetClaimDetail(query: Json<BudgetQuery>) {
  return productService.post<BudgetAmounts>('glBudgetClaim/detail', parsed(query));
}

export function getBudgetBreakdownDetail(query: Json<BudgetQuery>) {
  return productService.post<Breakdown>('glBudgetClaim/detailBreakdown', parsed(query));
}

export function getBudgetCurrentDetailBreakdown(query: Json<BudgetQuery>) {
  return productService.post<Breakdown>('glBudgetClaim/currentDetailBreakdown', parsed(query));
}

/** The body of the answer is an HTML page. The numbers travel as one text, "A1, A2". */
export function fetchBudgetReport(documentNums: string | readonly string[]) {
  const params = documentNums.length > 0 ? { documentNums: [documentNums].flat().join(', ') } : undefined;
  return productService.get<string>('glBudgetBreakdownReport/report', params, { allows: 'page' });
}
