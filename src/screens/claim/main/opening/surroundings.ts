/** What is fetched around a claim once it is shown. Only what the user has to fill in tells of its failure. */
import type { HeaderType } from '@contract/config';
import { getPlatformItemKey } from '@/common/claim/booking';
import { asRecords, asText, isYes } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { foundIn } from '@/services/api/answers';
import { fetchBiApproveConfig } from '@/services/api/approval';
import { getRoleValRule } from '@/services/api/audit';
import { fetchPlatformItemData } from '@/services/api/booking';
import { fetchPagingRepayment } from '@/services/api/documentLists';
import { getProjectTypeColumn } from '@/services/api/documents';
import { getWebConfigByIds } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { loadStatuses } from '@/services/setup/headerTypes';
import { store } from '@/store';
import {
  updateEmptyRepaymentHeaderTypeAction,
  updateGlobalExpHeaderTypeAction,
  updatePlatformItemHashAction,
  updateProjectColumnAction,
} from '@/store/actions';
import { fetchDisplayInfo, fetchLedger, fetchMissingFndUser } from '../bridge/lookups';
import { getOfferedPlatform } from '../facts/booking';
import { getStatusConfig } from '../facts/document';
import { isProject } from '../facts/headerColumns';
import { getAutoHideEmptyRepaymentBlock } from '../facts/imports';
import { isOwner } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';

/** The rules that the approver's node may handle. */
async function fetchValResultRole(screen: ClaimScreen): Promise<void> {
  // Kept for the check after the request: `initSuccessiveApproval` may put the next document on
  // this same screen in the meantime.
  const { pathId } = screen.state;
  const roleId = asText(screen.claim.workflow?.find(({ path_id }) => path_id === pathId)?.val_role_column);
  if (!roleId) return;
  const role = (await getRoleValRule(roleId)).data?.data;
  const validRuleIds = (role?.val_rule_approve_item_vo_list ?? []).map(({ rule_id }) => rule_id);
  // A role that is enabled but lists no rules changes nothing, nor does a list of rules under a
  // disabled role.
  const applies = isYes(role?.val_rule_approve_vo?.enabled_flag) && validRuleIds.length > 0;
  // An answer that arrives after the move to another node is dropped, or the rules of the last
  // node would count for the next.
  if (applies && screen.state.pathId === pathId) screen.setState({ validRuleIds, ruleRoleEnabled: true });
}

/**
 * Puts the full definitions of the preceding header types into the store, and loads the statuses
 * of those that have none yet.
 */
async function fetchPrecedingTypes(screen: ClaimScreen): Promise<void> {
  const ids = (screen.misc.precedingHeaderTypes ?? []).map(({ type_id }) => type_id);
  if (ids.length === 0) return;
  // Started before the definitions are requested, so both run side by side, and awaited last. As
  // the results are settled, a status that fails to load does not keep the definitions out of the
  // store.
  const statuses = Promise.allSettled(ids.filter((id) => getStatusConfig(screen, id).length === 0).map(loadStatuses));
  const types = asRecords<HeaderType>(await getWebConfigByIds('header_type_full', ids));
  for (const type of types) store.dispatch(updateGlobalExpHeaderTypeAction(type));
  await statuses;
}

async function checkForRepayments(screen: ClaimScreen): Promise<void> {
  const header_type_id = screen.state.headerTypeId;
  // Only a stored `true` ends the check here. A type that had repayments is stored as `false` and
  // asked about again at the next call.
  const isKnownEmpty = screen.store.claimHeaderCacheReducer.empty_repayment_header_type_hash[header_type_id];
  if (!header_type_id || isKnownEmpty || !getAutoHideEmptyRepaymentBlock(screen)) return;
  // One row is enough to tell whether there are any repayments, so the page size is 1.
  const answer = await fetchPagingRepayment({ page_size: 1, page_num: 1, current_header_type_id: header_type_id });
  store.dispatch(updateEmptyRepaymentHeaderTypeAction({ header_type_id, value: foundIn(answer).length === 0 }));
}

/**
 * Does nothing once the store holds project columns, so after one successful answer with columns
 * later claims do not ask again.
 */
export async function fetchProjectColumns(screen: ClaimScreen): Promise<void> {
  if (!isProject(screen) || screen.store.baseDataReducer.project_column.length > 0) return;
  const columns = await getProjectTypeColumn().catch(_NetworkError_);
  // An empty list is an answer too: `[]` leaves the flag false and ends at the next line, while no
  // list at all sets it.
  screen.setState({ lacksProjectColumns: !columns });
  if (!columns?.length) return;
  store.dispatch(updateProjectColumnAction(columns));
  await Promise.all([fetchDisplayInfo(screen), fetchMissingFndUser(screen)]);
}

async function fetchApprovalReports(screen: ClaimScreen): Promise<void> {
  const { ApproveFlag, headerTypeId } = screen.state;
  if (!ApproveFlag || !headerTypeId) return;
  const reports = await fetchBiApproveConfig(headerTypeId);
  const bi_approve = reports.filter(({ enabled_flag, id }) => isYes(enabled_flag) && typeof id === 'number');
  // Compares the header type and not the path, because the reports were asked for by type: a late
  // answer still fits when the next document has the same type.
  if (screen.state.headerTypeId === headerTypeId) screen.setState({ bi_approve });
}

/** What the travel platforms offer for this very claim in its present status. */
export async function fetchPlatformItems(screen: ClaimScreen): Promise<void> {
  // Runs twice on opening a claim, from `openScreen` after the configuration check and from
  // `fetchSurroundings` after the claim is shown, since either may finish last. A call that comes
  // before the platform is known simply returns.
  const platform = getOfferedPlatform(screen);
  if (!platform || !isOwner(screen)) return;
  const { header_id, document_num, header_type_id, internal_type, status = 'incomplete' } = screen.claim;
  // The status is part of the key, so a claim whose status has changed is asked about anew instead
  // of showing what was offered before.
  const key = getPlatformItemKey(platform, header_type_id, status, header_id);
  if (screen.store.baseDataReducer.platformItemHash[key]) return;
  const facts = { header_id, document_num, header_type_id, internal_type, status, plat: 1 };
  const value = (await fetchPlatformItemData(platform, facts).catch(ignoreFailure))?.data?.data;
  // A failed or empty answer is not stored, so the key stays free and a later call tries again.
  if (value && Object.keys(value).length > 0) store.dispatch(updatePlatformItemHashAction({ key, value }));
}

export async function fetchSurroundings(screen: ClaimScreen): Promise<void> {
  const steps = [
    fetchValResultRole,
    fetchLedger,
    fetchPrecedingTypes,
    checkForRepayments,
    fetchProjectColumns,
    fetchApprovalReports,
    fetchPlatformItems,
  ];
  // All steps start in one pass, so none may count on what another fetches. A step that rejects
  // neither stops the others nor reaches the caller.
  await Promise.allSettled(steps.map((step) => step(screen)));
}
