/*
 * Puts the id of the first account returned as primary into the entered header columns of type
 * user_account. No such column, or no account, hands init back unchanged.
 */
import type { UnknownRecord } from '@contract/base';
import type { ClaimInitData, DocumentDataSource } from '@contract/engine';
import type { DocumentModel } from './model/DocumentModel';

/** A new document pays into its author's default account, unless it starts with another. */
export async function withDefaultAccount(
  init: ClaimInitData,
  { header }: DocumentModel,
  source: DocumentDataSource,
): Promise<ClaimInitData> {
  const names = header.enteredNames.filter((name) => header.columns.get(name)?.column_type === 'user_account');
  if (names.length === 0) return init;
  const [account] = await source.getWebConfig<UnknownRecord>('user_account', { primary_flag: 'Y' });
  if (!account) return init;
  const accounts = Object.fromEntries(names.map((name) => [name, account['account_id']]));
  // What init_claim already holds is spread last, so it wins over the default.
  return { ...init, init_claim: { ...accounts, ...init.init_claim } };
}
