/** The records from elsewhere, such as expenses, that a document's lines are bound to. */
import type { Maybe } from '@contract/base';
import type { ClaimHeader, DocumentLine, LinePath } from '@contract/claim';
import { DocumentLinePathEnum } from '@/common/enums';
import { asNumber } from '@/common/json';
import { unique } from '@/common/lists';

export type BindingField = 'expense_id' | 'trip_record_id' | 'serial_id';

/** Where a line stands in its document. */
export interface LinePlace {
  path: LinePath;
  index: number;
}

const linesOf = (claim: Maybe<ClaimHeader>) =>
  Object.values(DocumentLinePathEnum).flatMap((path) =>
    (claim?.[path] ?? []).map((line: DocumentLine, index) => ({ path, index, line })),
  );

/** The records that lines of any kind hold already. An importer must not offer them again: the server knows no unsaved line. */
export function getIdsInUse(claim: Maybe<ClaimHeader>, name: BindingField): number[] {
  return unique(linesOf(claim).flatMap(({ line }) => asNumber(line[name]) || []));
}

/** The lines of any kind that must follow when another record replaces their expense. An advance has no share in it. */
export function getLinesOfExpense(claim: Maybe<ClaimHeader>, expenseId: Maybe<number>): LinePlace[] {
  if (!expenseId) return [];
  return linesOf(claim).flatMap(({ path, index, line }) =>
    line['expense_id'] === expenseId && line.internal_type !== 'advance' ? [{ path, index }] : [],
  );
}
