/** The delegations that the user has given: their kinds, which of them still run, and how one is ended. */
import type { AgentLogRecord } from '@contract/api/delegations';
import type { CompanyInterface } from '@contract/api/profile';
import type { Maybe } from '@contract/base';
import { isYes } from '@/common/json';
import { sortedBy } from '@/common/lists';
import { t } from '@/i18n';
import type { DelegationPermissionType } from '@/services/navigation/params/accounts';

export const PERMISSIONS = [
  { type: 'Approve', flag: 'approve_flag', barredBy: 'disable_approve_agent' },
  { type: 'CreateDocument', flag: 'document_flag', barredBy: 'disable_document_agent' },
  { type: 'FinanceAudit', flag: 'audit_flag', barredBy: 'disable_audit_agent' },
] as const;

/** An end is set this far ahead, so that it isn't past when the server gets it. So near an end counts as over. */
const ENDING_MS = 5000;

export const toWholeSeconds = (time: number) => Math.floor(time / 1000) * 1000;

export const permissionOf = (delegation: AgentLogRecord) =>
  PERMISSIONS.find(({ flag }) => isYes(delegation[flag]))?.type;

export const permissionText = (type: DelegationPermissionType | undefined) => (type ? t(`Delegation.${type}`) : '');

export function offeredPermissions(company: Maybe<CompanyInterface>): DelegationPermissionType[] {
  return PERMISSIONS.filter(({ barredBy }) => !isYes(company?.[barredBy])).map(({ type }) => type);
}

export type DelegationStatus = 'current' | 'history';

/** The latest end first, and those without one last. */
export function delegationsIn(status: DelegationStatus, all: readonly AgentLogRecord[], now = Date.now()) {
  const isCurrent = ({ end_datetime }: AgentLogRecord) => !end_datetime || end_datetime > now + ENDING_MS;
  const listed = all.filter((delegation) => isCurrent(delegation) === (status === 'current'));
  return sortedBy(listed, ({ end_datetime }) => -(end_datetime ?? 0));
}

export function ended(delegation: AgentLogRecord, now = Date.now()): AgentLogRecord {
  const end_datetime = toWholeSeconds(now) + ENDING_MS;
  const hasBegun = (delegation.start_datetime ?? 0) <= end_datetime;
  return { ...delegation, end_datetime, ...(!hasBegun && { start_datetime: end_datetime }) };
}
