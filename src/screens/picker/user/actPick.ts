/** What a pick does. Most go back to the opener; forwarding, adding answerers and the batch add happen here. */
import type { Id } from '@contract/base';
import type { FndUser } from '@contract/people';
import { LongWebConfigEditTypeEnum } from '@/common/enums';
import { asRecord, asText, isPresent, sameId } from '@/common/json';
import { formatNameAndNumber } from '@/common/users';
import { t } from '@/i18n';
import type { Question } from '@/services/alerts';
import { givingExpense } from '@/services/api/expenses';
import { forwardTransactionFlow } from '@/services/api/transactions';
import { submitAddQuery } from '@/services/api/workflow';
import { send } from '@/services/sending';
import { fetchDisplayTexts } from '@/services/document/lookups';
import { pickerDocumentOption } from '@/services/document/placeEdit';
import { getWebConfigByIds } from '@/services/engine';
import { _NetworkErrorWithTitle_, isRefusal, showFailureOf } from '@/services/failures';
import type { Navigator, ScreenParams } from '@/services/navigation';
import { editCustomLines } from '../batch/actBatch';
import { returnChoice } from '../result/actWayBack';
import type { Choice } from '../result/readWayBack';
import { pressedChoice } from '../selection';
import { rememberUsers } from './recentUsers';

export interface OpenPicker {
  navigator: Navigator;
  params: ScreenParams<'UserPicker'>;
}

const MORE_ANSWERERS = 'answerer_add_in_existed_question';

/**
 * Blank names become '', and pickUser then asks its question without a message instead of showing
 * a bare "To:".
 */
const titleOf = (user: FndUser) => formatNameAndNumber(user).trim();
/**
 * `EditType` and `edit_type` are two separate params. This one looks at the first, while the
 * forwards and the filter case go by the second.
 */
const modifies = ({ params }: OpenPicker) => params.EditType === LongWebConfigEditTypeEnum.DocumentModify;

/**
 * Keyed by `edit_type`. A value that isn't listed here sends the choice back to the opener. The
 * functions are declarations further down, which are hoisted and so can be named already.
 */
const FORWARDS = new Map([
  ['receipt_giving', forwardExpenses],
  ['transaction_flow_giving', forwardTransactions],
]);

/**
 * Ends a single pick. Pressing the person already held returns an empty choice to the opener,
 * whereas a forward goes to the pressed person whether held or not.
 */
export async function pickUser(picker: OpenPicker, held: readonly Id[], user: FndUser): Promise<void> {
  const choice = pressedChoice(held, user.user_id);
  // Not awaited, so storing the recent users doesn't hold up the pick. It also comes before the
  // question, so a person stays among the recent ones even if the forward is then declined.
  showFailureOf(rememberUsers(choice.values));
  // Modifying a document comes first: with that `EditType`, no `edit_type` leads to a forward.
  const forward = !modifies(picker) && FORWARDS.get(picker.params.edit_type ?? '');
  if (!forward) return returnUsers(picker, choice);

  const message = titleOf(user) && `${t('Expense.To:')}${titleOf(user)}`;
  const ask = { title: t('Expense.ConfirmToForward'), message, confirmText: t('Expense.Forward') };
  await forward(picker, user.user_id, ask);
}

/**
 * Ends a multiple pick. Answerers are added here only if no document is being modified, a Root is
 * given to go back to, and the column name matches. In all other cases the ids go to the opener.
 */
export async function confirmUsers(picker: OpenPicker, ids: readonly Id[], users: readonly FndUser[]): Promise<void> {
  const { Root, application_column_name } = picker.params;
  noteUsers(ids);
  if (modifies(picker) || !Root || application_column_name !== MORE_ANSWERERS)
    return returnUsers(picker, { values: ids });

  // The question names only the users whose records are known, but the request sends all the ids.
  const message = `${t('Approval.AddAnswerer')}${users.map(titleOf).join(',')}`;
  await addAnswerers(picker, ids, { title: t('Approval.SubmitQuery'), message, cancelable: false });
}

export function editBatch({ navigator, params }: OpenPicker, ids: readonly Id[]): Promise<void> {
  const { InitParams, Root } = params;
  noteUsers(ids);
  return editCustomLines(navigator, {
    customTypeId: asRecord(InitParams?.extra_info)['type_id'],
    name: asText(InitParams?.application_column_name),
    values: ids,
    Root,
    // A function, because the claim it needs is handed in by its caller.
    option: (claim) => pickerDocumentOption(claim, params),
  });
}

/** Keeps several picked users as recent ones, and their joined names for the cell that will show them. */
function noteUsers(ids: readonly Id[]): void {
  // Without ids there would be no names to ask for, so the lookup is spared as well.
  if (ids.length === 0) return;
  // Empty ids such as 0 are left out of the joined text: [7, 0, 9] asks for "7,9".
  showFailureOf(fetchDisplayTexts([{ column: { column_type: 'users' }, value: ids.filter(Boolean).join(',') }]));
  showFailureOf(rememberUsers(ids));
}

/**
 * Names are fetched only for a filter that gets at least one value. Otherwise `display` is '' and,
 * with MultiFlag, `condition_hash` is an empty object.
 */
async function returnUsers({ navigator, params }: OpenPicker, choice: Choice): Promise<void> {
  const named = params.edit_type === LongWebConfigEditTypeEnum.Filter && choice.values.length > 0;
  const names = named ? await fetchNames(choice.values) : [];
  return returnChoice(navigator, 'user', params, {
    ...choice,
    display: names.map(([, name]) => name).join(','),
    condition_hash: params.MultiFlag ? Object.fromEntries(names) : undefined,
  });
}

/** A user whose record doesn't come back has no name, and is handed back all the same. */
async function fetchNames(ids: readonly Id[]): Promise<[Id, string][]> {
  // A failed request counts as no records, so the choice still goes back, only without names.
  const users = await getWebConfigByIds<FndUser>('user', ids).catch(() => []);
  // Follows the order of the ids and not that of the answer: ids [9, 7] with records 7 and 9 give
  // the names of 9 and then 7.
  const found = ids.map((id) => users.find(({ user_id }) => sameId(user_id, id))).filter(isPresent);
  return found.map(({ user_id, full_name = '' }) => [user_id, full_name]);
}

/**
 * Leaves the picker only when `send` reports success. After a declined question or a refusal the
 * picker stays open for another try.
 */
async function forwardExpenses({ navigator, params }: OpenPicker, receiver: Id, ask: Question): Promise<void> {
  const request = () => givingExpense(params.expense_ids ?? [], receiver);
  const { done } = await send(navigator, { ask, busy: t('HUD.Sending'), request });
  if (done) navigator.handBack('TallyCraftDesk', { ForwardedFlag: true });
}

async function forwardTransactions({ navigator, params }: OpenPicker, receiver: Id, ask: Question): Promise<void> {
  const { done } = await send(navigator, {
    ask,
    busy: t('HUD.Sending'),
    request: () => forwardTransactionFlow(params.flow_id ?? [], receiver),
    // A refusal by the server is shown under the "send failed" title, and other failures get the
    // usual handling.
    tell: (failure, asUsual) =>
      isRefusal(failure) ? _NetworkErrorWithTitle_(t('HUD.SendFailed'), failure) : asUsual(),
  });
  if (done) navigator.handBack('TransactionFlowManager', { RefreshFlag: true });
}

/**
 * Unlike the forwards, this goes back to Root, which confirmUsers has checked to be present.
 */
async function addAnswerers({ navigator, params }: OpenPicker, selected: readonly Id[], ask: Question): Promise<void> {
  const { pathId = 0, question, client_id, Root } = params;
  const { done } = await send(navigator, {
    ask,
    busy: t('HUD.Submitting'),
    // The token comes from `send` and is passed on with the request.
    request: (token) => submitAddQuery(pathId, selected, question, client_id, token),
    sensitive: (body) => body,
  });
  if (done) navigator.handBackChange(Root);
}
