/** Builds situations with the company's own logic, so that they hold only what could have happened. */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ReceiptRecord } from '@contract/expense';
import type { WorkflowStatus } from '@contract/workflow';
import { decide } from '../approval/decisions';
import { isWaiting } from '../approval/route';
import { ACCUMULATION, PAY_METHOD } from '../company/accounting';
import { findType, TYPE } from '../company/documentTypes';
import type { LineTypeName } from '../company/lineTypes';
import { LINE } from '../company/lineTypes';
import { COMPANY_CURRENCY, lineOfDepartments } from '../company/organisation';
import type { UserName } from '../company/people';
import { findPerson, holdersOf, USER } from '../company/people';
import { RECEIPT } from '../company/receiptTypes';
import type { Asker } from '../documents/access';
import type { RouteNode, StoredDocument } from '../documents/document';
import { isInApproval } from '../documents/document';
import { createDocument } from '../documents/saving';
import { submit } from '../documents/submission';
import type { Expense } from '../expenses/expense';
import { addExpense } from '../expenses/holding';
import { lineTypeFor } from '../expenses/receipts';
import { preferencesOf } from '../preferences';
import type { State } from '../state';
import { DAY, daysAgo, sum } from '../values';

/**
 * Turns a user's name into the asker that the document and expense functions expect, bound to this
 * one state.
 */
export const as = (state: State, user: UserName): Asker => ({ state, userId: USER[user] });

/**
 * Stores the keys in the order given, as JSON objects with a `key_value` each, and replaces
 * whatever the profile held before.
 */
export function putOnHomePage(user: Asker, ...keys: string[]): void {
  preferencesOf(user).profiles.set('mobile_home_menu', JSON.stringify(keys.map((key_value) => ({ key_value }))));
}

/** A line in the company's currency. */
export function line(type: LineTypeName, amount: number, more: ClaimLine = {}): ClaimLine {
  // At a rate of 1 the receipt and the claim carry the same amount. `more` comes last and wins, so
  // a caller who overrides `receipt_amount` there has to override `claim_amount` as well.
  return {
    type_id: LINE[type],
    internal_type: type,
    receipt_amount: amount,
    receipt_currency: COMPANY_CURRENCY,
    exchange_rate: 1,
    claim_amount: amount,
    claim_currency: COMPANY_CURRENCY,
    pay_method_id: PAY_METHOD.ownMoney,
    accumulation_type_id: ACCUMULATION.expense,
    ...more,
  };
}

/**
 * Fields of `header` are spread last and replace what is worked out here, totals included. Values
 * in a line likewise win over the department and the receipt date that are filled in for it.
 */
export function draft(owner: Asker, description: string, lines: ClaimLine[], header: ClaimHeader = {}): StoredDocument {
  const type = findType(header.header_type_id ?? TYPE.dailyClaim);
  const department = findPerson(owner.userId)?.department_id;
  // Advances are summed apart from the costs: a meal of 100 and an advance of 500 give a
  // `total_amount` of 100 and an `advance_amount` of 500.
  const totalOf = (advances: boolean) =>
    sum(lines.filter((known) => (known.internal_type === 'advance') === advances).map((known) => known.claim_amount));
  return createDocument(owner, {
    header_type_id: type?.type_id,
    internal_type: type?.internal_type,
    description,
    charge_user: owner.userId,
    charge_department: department,
    branch_id: lineOfDepartments(department).at(-1),
    currency_code: COMPANY_CURRENCY,
    total_amount: totalOf(false),
    advance_amount: totalOf(true),
    claim_line: lines.map((known) => ({
      charge_department: department,
      receipt_date: header.start_datetime ?? daysAgo(3),
      ...known,
    })),
    ...header,
  });
}

/** Submitted in spite of any warnings. */
export function submitted(...facts: Parameters<typeof draft>): StoredDocument {
  const document = draft(...facts);
  submit(facts[0].state, document, true);
  return document;
}

export function waitingNode(document: StoredDocument): RouteNode {
  // A waiting node of type Q is passed over, so that the search goes on to the node whose decision
  // moves the document.
  const node = document.route.find((known) => isWaiting(known) && known.type !== 'Q');
  if (!node) throw new Error(`${document.document_num} waits for nobody.`);
  return node;
}

/** Whoever's turn it is decides. */
export function decided(state: State, document: StoredDocument, status: WorkflowStatus, note?: string): StoredDocument {
  const { path_id, user_id, position_id = 0 } = waitingNode(document);
  // A node may name a person or just a position. For a position its first holder decides, and 0 is
  // used when there is no holder.
  const userId = user_id ?? holdersOf(position_id)[0]?.user_id ?? 0;
  // Any truthy answer of `decide` means that the decision did not go through, so building the
  // situation fails here instead of going on with a half-approved document.
  if (decide({ state, userId }, { path_id, status, note })) throw new Error(`${document.document_num} was stopped.`);
  return document;
}

export function approved(...facts: Parameters<typeof draft>): StoredDocument {
  const document = submitted(...facts);
  // Each decision changes the route, so the waiting node is looked up afresh every time round. If
  // the document is still in approval but nobody is found, `waitingNode` throws and ends the loop.
  while (isInApproval(document.status)) {
    decided(facts[0].state, document, waitingNode(document).type === 'O' ? 'commented' : 'approved');
  }
  return document;
}

/** Moves all that has happened to the document that many days into the past. A trip keeps its days. */
export function aged(days: number, document: StoredDocument): StoredDocument {
  const earlier = (time: number) => time - days * DAY;
  document.creation_date = earlier(document.creation_date);
  document.last_update_date = earlier(document.last_update_date);
  // Times that were not set stay unset; subtracting from undefined would give NaN.
  document.submit_date &&= earlier(document.submit_date);
  document.first_submit_date &&= earlier(document.first_submit_date);
  // Rounds of approval from before a resubmission move along too, which keeps the distances
  // between all events as they were.
  for (const node of [...document.route, ...document.earlierRoutes]) {
    node.open_date &&= earlier(node.open_date);
    node.end_date &&= earlier(node.end_date);
  }
  // A start date in the header marks a trip. `draft` dates its lines by that start unless told
  // otherwise, so they have to stay with it.
  if (!document.content.start_datetime)
    for (const known of document.content.claim_line ?? []) known.receipt_date &&= earlier(known.receipt_date);
  return document;
}

export function receipt(
  holder: Asker,
  amount: number,
  values: ReceiptRecord = {},
  facts: Partial<Expense> = {},
): Expense {
  const record: ReceiptRecord = {
    invoice_type: RECEIPT.other,
    invoice_status: 'I',
    amount,
    currency: COMPANY_CURRENCY,
    receipt_date: daysAgo(2),
    ...values,
  };
  // The line type is derived from the finished record, after `values` have replaced the defaults,
  // and a `type_id` in `facts` still overrides it.
  return addExpense(holder, record, { type_id: lineTypeFor(record), ...facts });
}
