/** Where an account comes from and goes to: the user's record, an external person, or a document's column. */
import type { BankAccountRecord } from '@contract/api/accounts';
import { asNumber, sameId } from '@/common/json';
import { t } from '@/i18n';
import { confirm } from '@/services/alerts';
import { deleteUserAccount, getCustomizedAccountByIds, updateCustomizedAccount } from '@/services/api/accounts';
import { changingUser, listOfUser, saveUserList, upToDateUser } from '@/services/currentUser';
import { editAtPlace } from '@/services/document/placeEdit';
import { withBusy } from '@/services/host/hud';
import type { Navigator } from '@/services/navigation';
import type { BankAccountParams } from '@/services/navigation/params/accounts';
import { send, type Sending } from '@/services/sending';
import { store } from '@/store';
import { deleteQuestion } from '../../form/editing';
import { withAccount } from '../accounts';
import { isNewAccount } from './readColumns';

/**
 * A number where the id can be read as one, otherwise its text. Loading comes here after new
 * accounts have been dealt with, and the form offers deletion for stored accounts only.
 */
const idOf = ({ account_id }: BankAccountParams) => asNumber(account_id) ?? String(account_id);

/**
 * A new account is put together on the phone, a customized one is fetched by its id, and the
 * user's own is looked up in the current user's list. When the answer doesn't hold the account,
 * the form starts from an empty record.
 */
export async function loadAccount(params: BankAccountParams): Promise<BankAccountRecord> {
  const isOwn = params.edit_type === 'me_account';
  if (isNewAccount(params)) {
    const { user_id, full_name } = store.getState().baseDataReducer.user_data;
    // The spread comes last, so a card_obj that carries its own flags wins over these two
    // defaults.
    return {
      primary_flag: 'N',
      enabled_flag: 'Y',
      ...(isOwn ? { user_id, account_name: full_name } : params.card_obj),
    };
  }
  if (!isOwn) return (await getCustomizedAccountByIds([idOf(params)]))[0] ?? {};
  const accounts = listOfUser(await upToDateUser(), 'bank_accounts');
  return accounts.find(({ account_id }) => sameId(account_id, params.account_id)) ?? {};
}

/**
 * Only a finished sending returns to the list and asks it to refresh. Otherwise the editor stays
 * open with what was typed.
 */
async function changeOwnAccounts(navigator: Navigator, sending: Sending<unknown, never>): Promise<void> {
  if ((await send(navigator, sending)).done) navigator.handBack('MeBankAccount', { refreshFlag: true });
}

async function writeColumn(navigator: Navigator, params: BankAccountParams, value: number | null): Promise<void> {
  const { edit_type, claim, path, LinePath = 'claim_line', line_index, application_column_name } = params;
  if (!path || !claim || !edit_type || edit_type === 'me_account' || edit_type === 'external_person_account') return;
  // For edit_type 'line', with line_index 2, column 'acct' and no LinePath, the path is
  // 'claim_line/2/acct'. The other document kinds use the given path as it is.
  const edit = { path: edit_type === 'line' ? `${LinePath}/${line_index}/${application_column_name}` : path, value };
  // edit_type is put in again because the check above narrows the local constant, not the member
  // of params. The screen closes only when the edit succeeded.
  if (await withBusy(editAtPlace({ ...params, edit_type }, [edit]), t('HUD.Saving'))) navigator.goBack();
}

/** Each save stores a new record, so that the documents that name the old one stay as they are. */
async function storeCustomized(account: BankAccountRecord): Promise<number> {
  // Both ids are emptied so that the server doesn't take this for a change to the old record: {
  // account_id: 7, id: 7 } goes out with null in both places.
  const anew = { ...account, ...(account.account_id && { account_id: null }), id: null };
  const id = (await updateCustomizedAccount(anew)).data?.data?.id;
  // The id is what the document's column will hold, so an answer without one counts as a failure,
  // and the column is not written.
  if (!id) throw new Error(t('MSG.ServerError'));
  return id;
}

export async function saveAccount(navigator: Navigator, params: BankAccountParams, account: BankAccountRecord) {
  const { edit_type, Root, card_index } = params;
  const busy = t('HUD.Saving');
  if (edit_type === 'me_account') {
    const request = () => saveUserList('bank_accounts', (list) => withAccount(list, account));
    return changeOwnAccounts(navigator, { busy, request });
  }
  // Nothing is sent from here. The account goes back to the external person's editor, where
  // card_index tells which card it belongs to.
  if (edit_type === 'external_person_account') {
    const answer = { card_index, accountInfo: account, application_column_name: 'external_person_accounts' };
    return Root && navigator.handBack('ExternalPerson', answer);
  }
  // The order matters: the record is stored first, since the column needs the id that this gives.
  // If storing fails, the column keeps its old value.
  const sent = await send(navigator, { busy, request: () => storeCustomized(account) });
  return sent.done ? writeColumn(navigator, params, sent.answer) : undefined;
}

/** A document's column is only emptied. */
export async function deleteAccount(navigator: Navigator, params: BankAccountParams): Promise<void> {
  // Asks before anything is changed; a refusal leaves both the account and the screen as they are.
  if (!(await confirm(deleteQuestion()))) return;
  if (params.edit_type !== 'me_account') return writeColumn(navigator, params, null);
  const request = () => changingUser(deleteUserAccount(idOf(params)));
  return changeOwnAccounts(navigator, { busy: t('HUD.Deleting'), request });
}
