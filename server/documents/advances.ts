/** Money paid beforehand, to an employee or to a supplier, and how much of it claims have repaid. */
import type { OpenAdvance } from '@contract/api/documents';
import type { ClaimHeader } from '@contract/claim';
import type { AdvanceKind } from '@contract/engine';
import { findType, TYPE } from '../company/documentTypes';
import type { Fields } from '../http/input';
import { recordsOf } from '../http/input';
import { badRequest } from '../http/refusal';
import type { Filters } from '../http/search';
import { between, filtered, like, oneOf, sorted } from '../http/search';
import { sum } from '../values';
import type { Asker } from './access';
import { isBinding, typeOf } from './document';

/**
 * Typed by `AdvanceKind`, so a new kind needs its granting document type here before the code
 * compiles.
 */
const GRANTED_BY: Record<AdvanceKind, number> = {
  petty_cash: TYPE.advanceRequest,
  supplier_advance: TYPE.supplierAdvance,
};

interface Advance extends OpenAdvance {
  line_receipt_amount: number;
  /**
   * Worked out afresh on each call from the repaying lines and not stored, so it follows any
   * change to the claims.
   */
  return_amount: number;
  supplier_id?: unknown;
  ledger_line_ids: unknown[];
}

/** The advances that were granted to this person, each with what submitted claims, but for one, have repaid. */
export function advancesOf({ state, userId }: Asker, kind: AdvanceKind, exceptHeaderId?: number): Advance[] {
  // Both the advances and their repayments are sought among this person's own documents.
  const own = [...state.documents.values()].filter((document) => document.owner === userId && isBinding(document));
  // Gathers the repaying lines once for all advances. The document named by `exceptHeaderId` is
  // skipped so that a claim being checked does not count its own repayment against itself.
  const lines = own
    .filter((document) => document.header_id !== exceptHeaderId && typeOf(document).returning_types)
    .flatMap(({ content }) => content.claim_line ?? [])
    .filter(({ internal_type }) => internal_type === 'advance');
  // An advance must be approved to be listed, whereas repayments count from any binding document.
  // They are matched by `link_line_id`: lines of 600 and 400 that point to an advance of 1000 give
  // a `return_amount` of 1000.
  return own
    .filter(({ header_type_id, status }) => header_type_id === GRANTED_BY[kind] && status === 'approved')
    .flatMap(({ header_id, document_id, document_num, header_type_id, content }) =>
      (content.claim_line ?? []).map((line) => ({
        header_id,
        document_id,
        document_num,
        header_type_id,
        supplier_id: content.supplier_id,
        ledger_line_ids: recordsOf(line.link_ledger_lines).map(({ ledger_line_id }) => ledger_line_id),
        line_id: line.line_id ?? 0,
        line_type_id: line.type_id ?? undefined,
        line_receipt_amount: line.receipt_amount ?? 0,
        line_receipt_currency: line.receipt_currency ?? undefined,
        due_date: line.due_date,
        return_amount: sum(
          lines.filter((other) => other.link_line_id === line.line_id).map((other) => other.receipt_amount),
        ),
      })),
    );
}

const advanceFilters: Filters<Advance> = {
  document_num: like((advance) => advance.document_num),
  header_type_id: oneOf((advance) => advance.header_type_id),
  due_date: between((advance) => advance.due_date),
  current_supplier_id: oneOf((advance) => advance.supplier_id),
  ledger: oneOf((advance) => advance.ledger_line_ids),
};

/** Those that a document of the asking type can still repay. */
export function openAdvances(asker: Asker, kind: AdvanceKind, query: Fields): readonly Advance[] {
  // A document type that is unknown or cannot repay this kind gets an empty list, not an error.
  if (!findType(query['current_header_type_id'])?.returning_types?.some((repaid) => repaid.kind === kind)) return [];
  // Strictly less, so a fully repaid advance drops out: 600 of 1000 stays, 1000 of 1000 goes.
  const open = advancesOf(asker, kind).filter((advance) => advance.return_amount < advance.line_receipt_amount);
  // Turns records such as `{ due_date: 'desc' }` into pairs of field and order.
  const sorts = recordsOf(query['order_by'])
    .flatMap(Object.entries)
    .map(([field, order]) => ({ field, order }));
  return sorted(filtered(open, query, advanceFilters), sorts, { due_date: (advance) => advance.due_date ?? 0 });
}

/** The supplier may have been changed after the advance was picked. */
export function requireSuppliersAdvances(asker: Asker, { claim_line = [], supplier_id }: ClaimHeader): void {
  // Lines that repay nothing yield an empty array, which `flatMap` drops, leaving plain line ids.
  const repaid = claim_line.flatMap((line) => (line.internal_type === 'advance' && line.link_line_id) || []);
  if (repaid.length === 0) return;
  // Ids that are not among the supplier advances, such as petty cash, are passed over here.
  const advances = advancesOf(asker, 'supplier_advance').filter(({ line_id }) => repaid.includes(line_id));
  if (advances.some((advance) => advance.supplier_id !== supplier_id))
    throw badRequest('An advance was paid to another supplier.', '预付款属于其他供应商。');
}
