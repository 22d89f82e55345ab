import type { AdvanceBalance } from '@contract/documentTypes';
import { TYPE } from '../company/documentTypes';
import { sum } from '../values';
import type { Asker } from './access';
import { isBinding, typeOf } from './document';

/** The advances that were granted to this person, each with what submitted claims, but for one, have repaid. */
export function advancesOf({ state, userId }: Asker, exceptHeaderId?: number): AdvanceBalance[] {
  const own = [...state.documents.values()].filter((document) => document.owner === userId && isBinding(document));
  const lines = own
    .filter((document) => document.header_id !== exceptHeaderId && typeOf(document).returning_types)
    .flatMap(({ content }) => content.claim_line ?? [])
    .filter(({ internal_type }) => internal_type === 'advance');
  return own
    .filter(({ header_type_id, status }) => header_type_id === TYPE.advanceRequest && status === 'approved')
    .flatMap(({ header_id, document_id, document_num, header_type_id, content }) =>
      (content.claim_line ?? []).map((line) => ({
        header_id,
        document_id,
        document_num,
        header_type_id,
        line_id: line.line_id ?? 0,
        line_type_id: line.type_id,
        line_receipt_amount: line.receipt_amount ?? 0,
        line_receipt_currency: line.receipt_currency ?? undefined,
        due_date: line.due_date,
        return_amount: sum(
          lines.filter((other) => other.link_line_id === line.line_id).map((other) => other.receipt_amount),
        ),
      })),
    );
}
