/** Who may do what in whose place, and for how long. */
import type { ClientLogRecord } from '@contract/api/delegations';
import { findPerson, isEmployed } from '../company/people';
import type { RouteNode, StoredDocument } from '../documents/document';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { idsOf, numberOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import type { State } from '../state';
import { flag } from '../values';
import { requireInPerson } from './profile';
import type { Delegation } from './stored';

/** Clients end a delegation by setting its end this far ahead, and show it as over at once. */
const ENDING_MS = 5000;

/**
 * Links each permission of a delegation to the company setting that turns it off.
 */
const SWITCHES = {
  approve_flag: 'disable_approve_agent',
  document_flag: 'disable_document_agent',
  audit_flag: 'disable_audit_agent',
};

/**
 * Without an end a delegation is never over. An end up to five seconds ahead already counts as
 * past, so one that a client ends by setting it to now plus 5000 ms stops working at once.
 */
const isOver = ({ end_datetime }: Delegation) => !!end_datetime && end_datetime <= Date.now() + ENDING_MS;

/**
 * A delegation that starts later is neither running nor over, so its period can still be changed.
 */
const isRunning = (delegation: Delegation) => delegation.start_datetime <= Date.now() && !isOver(delegation);

/** Those in whose name this person may write documents now. */
export function principalsOf({ delegations }: State, agentId: number): number[] {
  const running = delegations.filter((one) => one.agent_id === agentId && one.document_flag === 'Y' && isRunning(one));
  return [...new Set(running.map(({ client_id }) => client_id))];
}

/**
 * An empty or absent list sets no limit. A document without the value counts as 0, so it falls
 * outside a list that doesn't contain 0.
 */
const allows = (ids: readonly number[] | null | undefined, value: unknown) =>
  !ids?.length || ids.includes(numberOf(value) ?? 0);

/** The running delegations under which somebody else may decide this node. */
export function delegationsFor({ delegations }: State, { content }: StoredDocument, node: RouteNode): Delegation[] {
  // A node without a named user belongs to everybody in its position, so a delegation from any of
  // them covers it.
  const holdsNode = (userId: number) =>
    node.user_id === undefined ? findPerson(userId)?.position_id === node.position_id : node.user_id === userId;
  // Finance nodes need the audit permission, all others the approval one. A node that ended before
  // the delegation began is not covered; one that is still open counts as ending at infinity.
  // Type, branch and department must all allow the document.
  return delegations.filter(
    (one) =>
      holdsNode(one.client_id) &&
      one[node.workflow_step === 'finance' ? 'audit_flag' : 'approve_flag'] === 'Y' &&
      isRunning(one) &&
      (node.end_date ?? Infinity) >= one.start_datetime &&
      allows(one.header_type_id, content.header_type_id) &&
      allows(one.branch_id, content.branch_id) &&
      allows(one.charge_department_id, content.charge_department),
  );
}

/** Where the company asks, approvals leave the giver's inbox unless they chose to keep them. */
export function hasHandedOver(state: State, userId: number, document: StoredDocument, node: RouteNode): boolean {
  // Stricter than `delegationsFor`: the audit permission alone hands nothing over, and neither
  // does a delegation to the document's owner, so the approval stays in the giver's inbox.
  return (
    state.settings.companyFlags['new_agent_setting'] === 'Y' &&
    delegationsFor(state, document, node).some(
      (one) =>
        one.client_id === userId &&
        one.approve_flag === 'Y' &&
        one.seft_todo !== 'Y' &&
        one.agent_id !== document.owner,
    )
  );
}

export function givenDelegations(caller: Caller): Delegation[] {
  requireInPerson(caller);
  return caller.state.delegations.filter(({ client_id }) => client_id === caller.userId);
}

export function receivedDelegations(caller: Caller): ClientLogRecord[] {
  requireInPerson(caller);
  return caller.state.delegations
    .filter(({ agent_id }) => agent_id === caller.userId)
    .map(({ log_id, client_id, document_flag, start_datetime, end_datetime }) => {
      const { full_name, user_name } = findPerson(client_id, caller.language) ?? {};
      return {
        log_id,
        client_id,
        client_full_name: full_name,
        client_user_name: user_name,
        document_flag: flag(document_flag === 'Y'),
        start_datetime,
        end_datetime,
      };
    });
}

export function ownDelegation(caller: Caller, id: unknown): Delegation {
  // Searches only what the caller has given, so somebody else's delegation is reported as not
  // found, just like an id that doesn't exist.
  const delegation = givenDelegations(caller).find(({ log_id }) => log_id === numberOf(id));
  if (!delegation) throw notFound();
  return delegation;
}

function readPeriod(body: Fields) {
  const start_datetime = numberOf(body['start_datetime']);
  // An end of 0 or none at all means open-ended. An end equal to the start passes the check below.
  const end_datetime = numberOf(body['end_datetime']) || undefined;
  if (!start_datetime || (end_datetime && end_datetime < start_datetime)) {
    throw badRequest('The period is not valid.', '代理时间无效。');
  }
  return { start_datetime, end_datetime };
}

function addDelegation(caller: Caller, body: Fields): void {
  const { state, userId } = caller;
  const agent_id = numberOf(body['agent_id']);
  if (!isEmployed(agent_id) || agent_id === userId) throw badRequest('Please choose a colleague.', '请选择一位同事。');
  // Exactly one permission must be 'Y'. With both `approve_flag` and `audit_flag` set, `more`
  // holds one entry and the request is refused.
  const [permission, ...more] = Object.entries(SWITCHES).filter(([name]) => body[name] === 'Y');
  if (!permission || more.length > 0) throw badRequest('Please choose one permission.', '请选择一项权限。');
  if (state.settings.companyInterface[permission[1]] === 'Y') throw forbidden();
  const terms = {
    client_id: userId,
    agent_id,
    [permission[0]]: 'Y',
    ...readPeriod(body),
    header_type_id: idsOf(body['header_type_id']),
    branch_id: idsOf(body['branch_id']),
    charge_department_id: idsOf(body['charge_department_id']),
    seft_todo: flag(body['seft_todo'] === 'Y'),
    seft_message: flag(body['seft_message'] === 'Y'),
  };
  // Compares the JSON text, so the order of members counts: stored delegations are made from
  // `terms` with `log_id` added last, and new members must keep to that. The order of ids counts
  // too, so [1, 2] and [2, 1] are different delegations.
  const isSame = ({ log_id: _id, ...other }: Delegation) => JSON.stringify(other) === JSON.stringify(terms);
  // `givenDelegations` also calls `requireInPerson`, the only such check on this path, so it has
  // to run before the push.
  if (givenDelegations(caller).some(isSame)) throw badRequest('This delegation exists already.', '该代理已存在。');
  state.delegations.push({ ...terms, log_id: state.newId('other') });
}

/** Of a delegation that has been given, only the period can change, and only until it is over. */
export function saveDelegation(caller: Caller, body: Fields): void {
  if (body['log_id'] === undefined) return addDelegation(caller, body);
  const delegation = ownDelegation(caller, body['log_id']);
  if (isOver(delegation)) throw badRequest('This delegation has ended already.', '该代理已结束。');
  // Only the period is read from the body; other members are ignored. Both ends are replaced, so
  // leaving out `end_datetime` makes the delegation open-ended.
  Object.assign(delegation, readPeriod(body));
}
