/**
 * What a document needs for display and doesn't carry. Each lookup asks once, for what the store lacks. A failed one
 * shows nothing: the next edit or focus asks again.
 */
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { StringifyItem } from '@contract/engine';
import type { FndUser } from '@contract/people';
import { linkedRecordsOf } from '@/common/claim/links';
import { getStringifyColumnsItem } from '@/common/columns/keys';
import { asNumbers, asRecords, asText } from '@/common/json';
import { unique } from '@/common/lists';
import { ignoreFailure } from '@/common/promises';
import { store } from '@/store';
import {
  updateBranchGlLedgerAction,
  updateFndUserListDataAction,
  updateGlobalDisplayInfoAction,
} from '@/store/actions';
import { getWebConfigByIds, stringifyColumns } from '../engine';
import { prefetchFiles } from '../host/attachments';

/** A coded value whose text is wanted. */
export interface CodedValue {
  column: Pick<ColumnDefinition, 'column_type'> & StringifyItem['column'];
  value: unknown;
  /** Ask even if a text is stored. */
  again?: boolean;
}

const distinctIds = (ids: readonly unknown[]) => unique(asNumbers(ids));

/** Answers whether the texts arrived. */
export async function fetchDisplayTexts(values: readonly CodedValue[]): Promise<boolean> {
  const known = store.getState().claimHeaderReducer.global_display_info;
  // Equal keys collapse here, so several lines with the same coded value ask for one text. The map
  // also keeps the order of insertion, on which the matching of the answers below relies.
  const missing = new Map<string, StringifyItem>();
  for (const { column, value, again } of values) {
    const { key } = getStringifyColumnsItem(column, String(value));
    if (again || !known[key]) missing.set(key, { column, key, value });
  }
  if (missing.size === 0) return true;
  // The engine answers by position: the text at index 1 belongs to the second key. A failed
  // request leaves undefined, which yields no news below.
  const texts = await stringifyColumns([...missing.values()]).catch(ignoreFailure);
  // Texts that equal the stored ones are dropped, so asking again for an unchanged value doesn't
  // touch the store.
  const news = [...missing.keys()]
    .map((key, index) => [key, texts?.[index]] as const)
    .filter((entry): entry is [string, string] => entry[1] !== undefined && entry[1] !== known[entry[0]]);
  if (news.length > 0) store.dispatch(updateGlobalDisplayInfoAction(Object.fromEntries(news)));
  // False means that the request failed. A single text missing from an answer still gives true.
  return texts !== undefined;
}

function downloadAvatars(users: readonly (FndUser | undefined)[]) {
  const pictures = users.flatMap((user) => (user?.attachment_url ? [{ attachment_url: user.attachment_url }] : []));
  prefetchFiles(pictures);
}

/** Fills the user cache and has the host download the users' pictures. */
export async function fetchUsers(
  userIds: readonly unknown[],
  onFailure: (failure: unknown) => void = ignoreFailure,
): Promise<void> {
  const { hash } = store.getState().baseDataReducer.fnd_user_list;
  // Zero is no user. With the ids 7, 7, 0 and 8, and 7 in the cache, the picture of 7 is
  // downloaded at once, and only 8 is asked for.
  const ids = distinctIds(userIds).filter(Boolean);
  downloadAvatars(ids.map((id) => hash[id]));
  const missing = ids.filter((id) => !hash[id]);
  if (missing.length === 0) return;
  const users = asRecords<FndUser>(await getWebConfigByIds('user', missing).catch(onFailure));
  if (users.length > 0) store.dispatch(updateFndUserListDataAction(users));
  downloadAvatars(users);
}

/** The currency of a branch is that of its first general ledger. */
export async function fetchBranchCurrencies(claim: ClaimHeader): Promise<void> {
  const known = store.getState().baseDataReducer.branch_gl_ledger;
  const documents = [claim, ...linkedRecordsOf(claim)];
  // A currency is looked for under the claim's branch_id but filed below under the branch's
  // department_id, so the two must hold the same id for the cache to be hit.
  const missing = distinctIds(documents.map(({ branch_id }) => branch_id)).filter((id) => !known[id]);
  if (missing.length === 0) return;

  const branches = asRecords(await getWebConfigByIds('branch', missing).catch(ignoreFailure));
  const ledgerIds = distinctIds(branches.map(({ ledger1 }) => ledger1));
  if (ledgerIds.length === 0) return;

  // A branch names its ledger by id only, so the currency takes a second request, which can't
  // start before the first has answered.
  const ledgers = asRecords(await getWebConfigByIds('gl_ledger', ledgerIds).catch(ignoreFailure));
  // A branch whose ledger or currency is missing gets no entry, and so is asked for again the next
  // time.
  const currencies = branches.flatMap(({ department_id, ledger1 }) => {
    const currency = asText(ledgers.find(({ ledger_id }) => ledger_id === ledger1)?.currency_code);
    return currency ? [[asText(department_id), currency] as const] : [];
  });
  if (currencies.length > 0) store.dispatch(updateBranchGlLedgerAction(Object.fromEntries(currencies)));
}
