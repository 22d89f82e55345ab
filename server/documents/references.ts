/** What a document names besides itself must be the owner's to use. */
import type { ClaimHeader } from '@contract/claim';
import { accountOf } from '../company/accounts';
import { findType } from '../company/documentTypes';
import { numberOf } from '../http/input';
import { badRequest } from '../http/refusal';
import type { Asker } from './access';
import { isBinding } from './document';
import { requireLedgersCover } from './ledgers';

function requireRightAccounts({ userId }: Asker, content: ClaimHeader): void {
  const holders = new Map([
    ['user_account', userId],
    ['supplier_account', numberOf(content.supplier_id)],
  ]);
  for (const { application_column_name: name, column_type } of findType(content.header_type_id)?.columns ?? []) {
    if (
      holders.has(column_type) &&
      content[name] &&
      numberOf(content[name]) !== accountOf(holders.get(column_type) ?? 0)
    ) {
      throw badRequest('The bank account is not that of the payee.', '银行账户不属于收款方。');
    }
  }
}

function requireUnclaimed({ state }: Asker, { claim_line = [] }: ClaimHeader, headerId?: number): void {
  for (const field of ['serial_id', 'trip_record_id']) {
    const ids = claim_line.flatMap((line) => line[field] || []);
    if (ids.length === 0) continue;
    const elsewhere = [...state.documents.values()]
      .filter((document) => document.header_id !== headerId && isBinding(document))
      .flatMap(({ content }) => content.claim_line ?? []);
    if (new Set(ids).size < ids.length || elsewhere.some((line) => ids.includes(line[field] ?? 0))) {
      throw badRequest('A trip or bank transaction has been claimed before.', '行程或银行流水已被使用。');
    }
  }
}

/** Refuses a submission that pays the wrong account, or takes what is not there to take. */
export function requireSoundReferences(asker: Asker, content: ClaimHeader, headerId?: number): void {
  requireRightAccounts(asker, content);
  requireUnclaimed(asker, content, headerId);
  requireLedgersCover(asker, content, headerId);
}
