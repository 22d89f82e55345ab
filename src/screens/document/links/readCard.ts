/*
 * Turns listed documents and book entries into card properties by adapting the card of the
 * ordinary document lists.
 */
import type { DocumentListItem } from '@contract/api/documents';
import type { BookEntry } from '@contract/api/links';
import type { HeaderType } from '@contract/config';
import { getAmountFormat } from '@/common/format';
import type { ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { readCard } from '../list/readCard';

/** The card of the document lists, without what only the owner's lists say. */
export function readOfferedCard(row: DocumentListItem): ClaimHeaderContainerProps {
  // Spread after the row, so these undefined values replace the row's own; leaving the keys out
  // would let the originals through.
  const ownersNews = { workflow_status: undefined, workflow_status_meaning: undefined, creator: undefined };
  return readCard({ ...row, ...ownersNews }, undefined, true);
}

/** `type` is the book's document type, which names the totals. */
export function readBookCard(entry: BookEntry, type: HeaderType | undefined): ClaimHeaderContainerProps {
  // Yields text such as "Total: 120, Base: 0", where a missing amount reads 0 and a column without
  // a definition has an empty name. These amounts are unformatted, unlike the main one below.
  const totals = (['total_claim_amount', 'fh_total_claim_amount'] as const).map((name) => {
    const column = type?.columns?.find(({ application_column_name }) => application_column_name === name);
    return `${column?.end_user_column_name ?? ''}: ${entry[name] ?? 0}`;
  });
  const amountObj = { value: getAmountFormat(entry.rm_total_claim_amount) };
  return { ...readOfferedCard(entry), formulaDescription: { amountObj, description: totals.join(', ') } };
}
