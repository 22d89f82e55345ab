/** What the bank reports of the company cards. `user_id` holds a transaction; `submit_user` has forwarded it. */
import type { TransactionFlowRecord } from '@contract/transactions';
import { employeeNumber, isEmployed, nameOf } from '../company/people';
import type { Asker } from '../documents/access';
import { heldBy } from '../expenses/evidence';
import type { Evidence } from '../expenses/evidenceBinding';
import { expenseOf } from '../expenses/evidenceBinding';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { idsOf, numberOf, recordsOf } from '../http/input';
import { badRequest, forbidden } from '../http/refusal';
import type { Filters } from '../http/search';
import { between, filtered, like, sorted } from '../http/search';
import type { Held } from '../state';
import { startOfFiscalDay } from '../values';

type Flow = Held<TransactionFlowRecord>;

/**
 * Only unused and private are ever written by markFlows; presentFlow works out inDocument from the
 * expense that uses the transaction.
 */
export const FLOW_STATUS = { unused: 0, inDocument: 1, private: 2 } as const;

const all = ({ state }: Asker) => state.evidence.cardTransactions;

const isPrivate = ({ status }: Flow) => status === FLOW_STATUS.private;

/**
 * Free means neither marked private nor used by an expense. The list of unused transactions and
 * the withdrawal check share this rule.
 */
const isFree = ({ state }: Asker, flow: Flow) => !isPrivate(flow) && !expenseOf(state, flow);

const unused = (asker: Asker) => heldBy(asker, all(asker)).filter((flow) => isFree(asker, flow));

const privateOnes = (asker: Asker) => heldBy(asker, all(asker)).filter(isPrivate);

/**
 * The second condition matters after a withdrawal: withdrawFlows gives the transaction back but
 * leaves submit_user in place, and only the holder tells that it is no longer forwarded.
 */
const forwarded = (asker: Asker) =>
  all(asker).filter(({ submit_user, user_id }) => submit_user === asker.userId && user_id !== asker.userId);

/**
 * Lets expenses draw on card transactions as evidence. Only unused ones are offered, so a
 * transaction that is private or has an expense isn't offered again.
 */
export const CARD_TRANSACTIONS: Evidence<TransactionFlowRecord> = {
  records: ({ evidence }) => evidence.cardTransactions,
  free: unused,
  idOf: (flow) => flow.id_val,
  moneyOf: (flow) => ({ amount: flow.transaction_amount, currency: flow.transaction_currency }),
};

/**
 * The lists behind the tab names that the client sends. The used tab goes by the expense alone, so
 * it also holds transactions whose expense is not in a document yet.
 */
const TABS = new Map<unknown, (asker: Asker) => Flow[]>([
  ['transaction-flow-unused', unused],
  ['transaction-flow-giving', forwarded],
  ['transaction-flow-used', (asker) => heldBy(asker, all(asker)).filter((flow) => expenseOf(asker.state, flow))],
  ['transaction-flow-cancellation', privateOnes],
]);

/**
 * Filter and sorting both compare the start of the day, so transactions of one day rank equal
 * whatever their time.
 */
const dayOf = ({ transaction_date = '' }: Flow) => startOfFiscalDay(transaction_date);

const FILTERS: Filters<Flow> = {
  transaction_amount: between((flow) => flow.transaction_amount),
  transaction_date: between(dayOf),
  merchant_name: like((flow) => flow.merchant_name),
};

/**
 * An unknown tab is refused instead of giving an empty list. The tab narrows to the asker's
 * transactions first; filters and sorting then work on that result.
 */
export function listFlows(asker: Asker, query: Fields): readonly Flow[] {
  const tab = TABS.get(query['tab_name']);
  if (!tab) throw badRequest('There is no such list.', '没有该列表。');
  return sorted(filtered(tab(asker), query, FILTERS), recordsOf(query['sorts']), { transaction_date: dayOf });
}

/**
 * Returns a copy with the derived fields and leaves the stored record alone. The status is 1 if
 * the expense sits in a document, otherwise the stored mark, or 0 without one. An expense outside
 * any document therefore still shows as unused, though with its expense_id.
 */
export function presentFlow({ state, language }: Caller, flow: Flow): TransactionFlowRecord {
  const expense = expenseOf(state, flow);
  const document = state.documents.get(expense?.usedBy ?? 0);
  const person = (id?: number) =>
    id ? { full_name: nameOf(id, language), employee_number: employeeNumber(id) } : undefined;
  return {
    ...flow,
    status: document ? FLOW_STATUS.inDocument : (flow.status ?? FLOW_STATUS.unused),
    expense_id: expense?.expense_id,
    document_num: document?.document_num,
    document_status: document?.status,
    user_vo: person(flow.user_id),
    submit_user_vo: person(flow.submit_user),
  };
}

/** All of them or none. */
function among(flows: readonly Flow[], ids: unknown): Flow[] {
  // The set drops repeated ids: 5, 5 and 8 want two transactions, and both must be found. An empty
  // request is refused as well.
  const wanted = new Set<unknown>(idsOf(ids));
  const found = flows.filter(({ id_val }) => wanted.has(id_val));
  if (found.length === 0 || found.length < wanted.size) throw forbidden();
  return found;
}

/**
 * Moves transactions only between the two marks: private needs an unused one, and unused needs a
 * private one. Since among() checks the whole request first, nothing is marked if one id doesn't
 * fit.
 */
export function markFlows(asker: Asker, ids: unknown, status: unknown): void {
  if (status !== FLOW_STATUS.private && status !== FLOW_STATUS.unused)
    throw badRequest('There is no such mark.', '没有该标记。');
  for (const flow of among((status === FLOW_STATUS.private ? unused : privateOnes)(asker), ids)) flow.status = status;
}

/**
 * Changes the holder in the records themselves and notes the asker as sender. The transaction then
 * leaves the asker's unused list and shows among the forwarded ones.
 */
export function forwardFlows(asker: Asker, ids: unknown, receiver: unknown): void {
  const flows = among(unused(asker), ids);
  const user_id = numberOf(receiver);
  if (!isEmployed(user_id) || user_id === asker.userId) {
    throw badRequest('Please pick a colleague who works here.', '请选择其他在职的同事。');
  }
  for (const flow of flows) Object.assign(flow, { user_id, submit_user: asker.userId });
}

export function withdrawFlows(asker: Asker, ids: unknown): void {
  const flows = among(forwarded(asker), ids);
  // Checked for all before any is changed, so a withdrawal never happens in part. A transaction
  // that the colleague has marked private can't be withdrawn either.
  if (!flows.every((flow) => isFree(asker, flow))) {
    throw badRequest('Your colleague has used this transaction already.', '对方已使用该流水。');
  }
  for (const flow of flows) flow.user_id = asker.userId;
}
