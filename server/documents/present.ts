/** A stored document made whole again, as the client opens it. */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { WorkflowPath } from '@contract/workflow';
import { findingsOn, presentFindings } from '../approval/findings';
import { projects, suppliers } from '../company/accounting';
import { COMPANY_ID, positions } from '../company/organisation';
import { employeeNumber, findPerson, holdersOf, nameOf, RESIGNATION_DATE } from '../company/people';
import { statusMeanings } from '../company/valueLists';
import { findTrip } from '../expenses/evidence';
import { presentExpense } from '../expenses/present';
import type { Caller } from '../http/call';
import { findSerial } from '../serials/serial';
import { recordsOf } from '../http/input';
import { sayIn } from '../language';
import { delegationsFor } from '../me/delegations';
import { presentInvoices } from '../invoices/redLetters';
import { flag } from '../values';
import { cardTexts } from './cards';
import type { RouteNode, StoredDocument } from './document';
import { typeOf } from './document';
import { presentFollowing, presentPreceding } from './links';

/**
 * Turns one step of a route into what the client shows. The rich text is split off before the rest
 * is spread, so the answer tells through rich_text_flag whether there is one but does not carry
 * it. presentRoute calls this for current and earlier routes alike.
 */
export function presentNode(
  { state, language }: Caller,
  document: StoredDocument,
  { rich_text, ...node }: RouteNode,
): WorkflowPath {
  // Either id may be missing. Without a position the list of holders is empty; without a user
  // there is no function_name.
  const { user_id, position_id } = node;
  const positionName = (id?: number) => positions[language].find((known) => known.position_id === id)?.position_name;
  // A set, because one agent may hold several delegations that cover this node and should still be
  // listed once.
  const deputies = new Set(delegationsFor(state, document, node).map(({ agent_id }) => agent_id));
  // The stored node is spread first, so the computed fields below win over stored ones of the same
  // name. The department is filled in only once the node has an end_date; until then
  // approval_department_id carries the empty end_date itself.
  return {
    ...node,
    created_by: node.created_by ?? user_id,
    user_name: nameOf(user_id, language),
    function: position_id ? 'P' : undefined,
    // What a person's node goes by where the company hides its approvers.
    function_name: user_id
      ? (positionName(findPerson(user_id)?.position_id) ?? sayIn[language]('Colleague', '同事'))
      : undefined,
    rich_text_flag: flag(rich_text),
    approval_department_id: node.end_date && findPerson(user_id)?.department_id,
    position_name: positionName(position_id),
    position_user: (position_id ? holdersOf(position_id, language) : []).map((holder) => ({
      user_id: holder.user_id,
      full_name: holder.full_name,
      resignation_date: holder.resigned ? RESIGNATION_DATE : undefined,
    })),
    agent_info: [...deputies].map((deputy) => ({
      user_id: deputy,
      full_name: nameOf(deputy, language),
      employee_number: employeeNumber(deputy),
    })),
  };
}

/**
 * toSorted works on a copy, so presenting a document leaves the stored order of its nodes alone.
 * Nodes that share a sequence number keep the order in which they are stored.
 */
const presentRoute = (caller: Caller, document: StoredDocument, nodes: readonly RouteNode[]) =>
  nodes.toSorted((a, b) => a.sequence_num - b.sequence_num).map((node) => presentNode(caller, document, node));

/** An upload names a line's expense by id, and holds only the line's own share of each receipt. */
function presentLine(caller: Caller, stored: ClaimLine): ClaimLine {
  // The records are looked up afresh on each presentation, since an upload drops them and keeps
  // the ids. A line without an id is looked up as 0 among the orders.
  const line = {
    ...stored,
    trans_serial: findSerial(caller.state, stored.serial_id)?.record[caller.language],
    order_status: caller.state.booking.orders.has(stored.line_id ?? 0) ? '1' : undefined,
    trip_record_vo: findTrip(caller.state, stored.trip_record_id),
  };
  // A line that names no expense, or one that is no longer in the state, goes out with its
  // receipts as they are stored.
  const expense = caller.state.expenses.get(line.expense_id ?? 0);
  if (!expense) return line;
  // The list follows the expense's receipts, and each share is laid over its receipt by
  // receipt_id. With receipts 1 and 2 and a share of 30 for receipt 2, receipt 1 goes out
  // unchanged and receipt 2 with an actual_amount of 30. A share whose receipt the expense no
  // longer has is left out.
  const shares = recordsOf(line.receipts);
  return {
    ...line,
    expenses: presentExpense(caller, expense),
    receipts: expense.receipts.map((receipt) => ({
      ...receipt,
      ...shares.find((share) => share['receipt_id'] === receipt.receipt_id),
    })),
  };
}

/**
 * The lock as part of an opened document. It is spread last in presentDocument, so its fields win
 * there.
 */
function presentLock({ say }: Caller, document: StoredDocument) {
  // A running lock goes before any outcome, since an outcome can only be one left from an earlier
  // check.
  if (document.lock) {
    return {
      lock_status: 'locked',
      lock_message: say('The document is being checked. One moment…', '单据正在校验，请稍候…'),
    };
  }
  // Of the outcomes that endLocks sets, only the one for a document that stayed a draft is passed
  // on here. 'unlocked' becomes undefined, so an opened document simply looks free.
  return { lock_status: document.lockOutcome === 'async_submit' ? document.lockOutcome : undefined };
}

/**
 * The answer to a client that asks how the check is going. Unlike presentLock it also reports
 * 'unlocked', and it gives null when there is neither a lock nor an outcome, as after saveDraft
 * has cleared it.
 */
export function lockStatus(caller: Caller, document: StoredDocument) {
  if (document.lock) return presentLock(caller, document);
  return document.lockOutcome ? { lock_status: document.lockOutcome } : null;
}

/** What was entered, with the records that it names by their ids. */
export function presentContent(caller: Caller, content: ClaimHeader): ClaimHeader {
  // The looked-up records follow the spread, so they replace anything stored under the same names.
  // An id that matches no supplier or project leaves that field undefined, and a missing list of
  // lines becomes an empty one.
  const { language } = caller;
  return {
    ...content,
    ...presentPreceding(caller, content),
    claim_line: content.claim_line?.map((line) => presentLine(caller, line)) ?? [],
    supplier: suppliers[language].find(({ supplier_id }) => supplier_id === content.supplier_id),
    project: projects[language].find(({ project_id }) => project_id === content.project_id),
  };
}

/** `node` is the one through which an approver opens the document. */
export function presentDocument(caller: Caller, document: StoredDocument, node?: RouteNode): ClaimHeader {
  // The order of the spreads matters: the entered content comes first, and the ids, owner, status
  // and dates that the server keeps are written over it. A field moved above the content could be
  // overridden by what somebody entered.
  const { language, userId } = caller;
  const { content, owner, route, status } = document;
  // Without a node from the caller, the reader's own node that waits for changes is taken, which
  // gives an owner the path_id to answer with. If there is none, path_id and path_status stay
  // undefined.
  const ownNode = node ?? route.find((other) => other.user_id === userId && other.status === 'modifying');
  return {
    ...presentContent(caller, content),
    ...presentFollowing(caller, document),
    share: document.share,
    ...presentInvoices(caller, document),
    link_close: flag(document.link_close),
    budget_type: typeOf(document).budget_type,
    header_id: document.header_id,
    document_id: document.document_id,
    document_num: document.document_num,
    header_type_id: document.header_type_id,
    company_id: COMPANY_ID,
    created_by: owner,
    submit_user: owner,
    user_id: owner,
    status,
    status_meaning: statusMeanings[language][status],
    creation_date: document.creation_date,
    last_update_date: document.last_update_date,
    submit_date: document.submit_date,
    first_submit_date: document.first_submit_date,
    formula_description: cardTexts(document),
    workflow: presentRoute(caller, document, route),
    workflow_history: presentRoute(caller, document, document.earlierRoutes),
    path_id: ownNode?.path_id,
    path_status: ownNode?.status,
    val_rule_result: presentFindings(document, findingsOn(document, 'submission'), language),
    new_version: document.revision && { ...document.revision },
    old_version: document.earlierRevisions,
    ...presentLock(caller, document),
  };
}
