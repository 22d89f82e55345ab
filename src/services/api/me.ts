/** The user's own record, password, delegations, points and credit. */
import type { AgentLogRecord, ClientLogRecord } from '@contract/api/delegations';
import type {
  MeCreditLevelTrxRecord,
  MeCreditRecord,
  MeCreditRuleRecord,
  MeCreditTrxRecord,
  MeListItem,
  MePointRecord,
  MePointRuleRecord,
  MePointTrxRecord,
  Nation,
} from '@contract/api/me';
import type { Flag, Id, UnknownRecord } from '@contract/base';
import type { SignedInUser } from '@contract/people';
import type { ServerReply } from '@contract/server';
import { bodyList, listIn, payloadList } from './answers';
import { documentService, mobileService, parsed, productService, type Json } from './request';

export function fetchMeList() {
  // The list sits under `list` in the body and not under the usual `data`, so `payloadList`
  // doesn't fit. The optional access passes undefined to `listIn` when the body is empty.
  return mobileService.get<{ list?: MeListItem[] }>('me/info').then(({ data }) => listIn(data?.list));
}

export function findCurrentUser() {
  // The record comes back inside the server's wrapper; a caller reads the user from `data`.
  return productService.get<ServerReply<SignedInUser>>('users/findCurrentUser');
}

/**
 * The changes go out just as given, without `parsed`, so this takes an object and not JSON text.
 */
export function updateCurrentUser(changes: SignedInUser) {
  return productService.unread.post('users/updateCurrentUser', changes);
}

export function deleteUserCard(card_id: Id) {
  return productService.unread.post('userCards/deleteUserCard', { card_id });
}

export function getNationalCallingCodes() {
  return productService.get<ServerReply<Nation[]>>('unAuth/dicNationalCallingCode/findAll').then(payloadList);
}

/**
 * `user_name` is optional in the consent, so a caller can send the flag alone.
 */
export function updateLicenceAgreeDate(consent: Json<{ agree_flag: Flag; user_name?: string }>) {
  return productService.unread.post('users/privacyPolicyAgree', parsed(consent));
}

export function getPasswordPolicy() {
  // `lengthMin` may be absent even in a successful answer, and the answer is still wrapped. A
  // caller that checks a new password needs a fallback for both levels.
  return productService.get<ServerReply<{ lengthMin?: number }>>('companyPasswordPolicy');
}

export function updatePassword(old_password: string, new_password: string) {
  return productService.unread.post('users/changePassword', { old_password, new_password });
}

export function submitFeedback(issue_detail: string, client_version: string) {
  return documentService.unread.post('issue', { issue_detail, client_version });
}

/** The authorisations that the user has given, by payment platform. */
export function fetchThirdpartyPayUser() {
  // A platform without an authorisation may be missing from the record, which the value type
  // admits with undefined. Test the entry before reading its length.
  return documentService.get<Record<string, unknown[] | undefined>>('thirdpartypay/user');
}

export function relieveThirdpartyPay(platform: string) {
  return documentService.unread.post('thirdpartypay/auth/cancel', { platform });
}

/** Some servers answer the bare record. */
export async function getAgentDetail(id: Id): Promise<AgentLogRecord> {
  // The intersection type lets the same body be read both as a wrapper and as the record itself,
  // which the next line depends on.
  const { data: body } = await productService.get<ServerReply<AgentLogRecord> & AgentLogRecord>('agent/detail', { id });
  // The wrapped record is tried first, then the body, then an empty record. {data: {log_id: 5}}
  // and {log_id: 5} both give {log_id: 5}, and an empty body gives {}. The order matters: with the
  // body first, a wrapped answer would be returned with its wrapper.
  return body?.data ?? body ?? {};
}

/** Creates a delegation, or changes the one with the given `log_id`. */
export function updateFndAgentNew(delegation: Json<AgentLogRecord>) {
  return productService.unread.post('agent/saveOrUpdate', parsed(delegation));
}

/**
 * Common path of the nine lists below: `type` selects the records and `bodyList` takes them from
 * the bare body. Nothing is kept between calls, so each call sends a new request.
 */
function queryList<Item extends object = UnknownRecord>(type: string) {
  return documentService.post<Item[]>('query', { type }).then(bodyList);
}

/** The delegations that the user has given. */
export const fetchFndAgent = () => queryList<AgentLogRecord>('fnd_agent_log');
/** The delegations that the user has received. */
export const fetchFndClient = () => queryList<ClientLogRecord>('fnd_client_log');
/** @alias */
export const fetchClientLog = fetchFndClient;

/**
 * The type argument and the string have to be matched by hand, here and in the lines below. The
 * compiler can't tell when a string fetches other records than the declared ones.
 */
export const fetchMeCreditData = () => queryList<MeCreditRecord>('me_credit');
/**
 * "me_credit_level_trx" and "me_credit_trx" are separate lists with separate record types, in
 * spite of the similar names.
 */
export const fetchMeCreditLevel = () => queryList<MeCreditLevelTrxRecord>('me_credit_level_trx');
export const fetchMeCreditRule = () => queryList<MeCreditRuleRecord>('me_credit_rule');
export const fetchMeCreditTrxData = () => queryList<MeCreditTrxRecord>('me_credit_trx');
/**
 * The point lists mirror the credit lists, except that there is no level list among them.
 */
export const fetchMePointData = () => queryList<MePointRecord>('me_point');
export const fetchMePointRule = () => queryList<MePointRuleRecord>('me_point_rule');
export const fetchMePointTrxData = () => queryList<MePointTrxRecord>('me_point_trx');
