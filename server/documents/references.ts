/** What a document names besides itself must be the owner's to use. */
import type { ClaimHeader } from '@contract/claim';
import { accountOf } from '../company/accounts';
import { findType } from '../company/documentTypes';
import { numberOf } from '../http/input';
import { badRequest } from '../http/refusal';
import { requireLedgersCover } from '../ledgers/access';
import { ownRecordOf } from '../me/profile';
import type { Asker } from './access';
import { requireSuppliersAdvances } from './advances';
import { isBinding } from './document';

/**
 * Goes by the columns of the document type: a column's column_type decides whose accounts its
 * value is held against. An unknown type has no columns, so nothing is checked here.
 */
function requireRightAccounts({ state, userId }: Asker, content: ClaimHeader): void {
  const own = ownRecordOf({ state, language: 'en' }, userId).bank_accounts;
  // Maps each kind of account column to the account ids that it may hold. The owner's disabled
  // accounts are left out, which is why the refusal below also speaks of accounts no longer in
  // use.
  const payable = new Map([
    ['user_account', own.filter(({ enabled_flag }) => enabled_flag === 'Y').map(({ account_id }) => account_id)],
    ['supplier_account', [accountOf(numberOf(content.supplier_id) ?? 0)]],
  ]);
  for (const { application_column_name: name, column_type } of findType(content.header_type_id)?.columns ?? []) {
    // The comparison with false is deliberate in effect: a column of another type has no entry in
    // the map, gives undefined and passes. An empty column passes too.
    if (content[name] && payable.get(column_type)?.includes(numberOf(content[name])) === false) {
      throw badRequest(
        'The bank account is not that of the payee, or no longer in use.',
        '银行账户不属于收款方或已停用。',
      );
    }
  }
}

/**
 * Holds the serials and trips of the claim against each other and against the binding documents in
 * the state.
 */
function requireUnclaimed({ state }: Asker, { claim_line = [] }: ClaimHeader, headerId?: number): void {
  for (const field of ['serial_id', 'trip_record_id']) {
    // The empty array makes flatMap drop lines without an id, so 0 is never among the ids.
    const ids = claim_line.flatMap((line) => line[field] || []);
    if (ids.length === 0) continue;
    // The document itself is left out by its headerId, or submitting it again would collide with
    // its own stored lines. A new document has no headerId and is compared with all binding ones.
    const elsewhere = [...state.documents.values()]
      .filter((document) => document.header_id !== headerId && isBinding(document))
      .flatMap(({ content }) => content.claim_line ?? []);
    // The first test finds repeats within the claim: ids 5 and 5 make a set of 1, fewer than 2.
    // The second finds ids held elsewhere; a line there without an id counts as 0, which matches
    // nothing.
    if (new Set(ids).size < ids.length || elsewhere.some((line) => ids.includes(line[field] ?? 0))) {
      throw badRequest('A trip or bank transaction has been claimed before.', '行程或银行流水已被使用。');
    }
  }
}

/** Refuses a submission that pays the wrong account, or takes what is not there to take. */
export function requireSoundReferences(asker: Asker, content: ClaimHeader, headerId?: number): void {
  requireRightAccounts(asker, content);
  requireUnclaimed(asker, content, headerId);
  requireSuppliersAdvances(asker, content);
  requireLedgersCover(asker, content, headerId);
}
