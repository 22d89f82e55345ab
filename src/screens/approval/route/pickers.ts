/** What the route editors tell the pickers of users and positions. */
import { codedIds } from '@/common/columns/keys';
import { getAdvanceSearchEnabled, getColumnLimitations, GlobalColumnTypeEnum } from '@/common/columns/userSearch';
import { getModifyingFlag } from '@/common/claim/status';
import { isYes } from '@/common/json';
import { t } from '@/i18n';
import { fetchDisplayTexts, fetchUsers } from '@/services/document/lookups';
import { store, type AppState } from '@/store';
import type { ApproverKind, EntryKind } from './entries';

/**
 * Reads the config from the store at the moment of the call and doesn't subscribe to it. Call it
 * when a picker opens, as usePicking does through userPickerParams; a value kept from an earlier
 * render could be stale.
 */
export function userSearchParams() {
  const config = store.getState().globalConfigReducer.global_column_advance_config;
  return {
    FilterEnabled: getAdvanceSearchEnabled(config, 'user', GlobalColumnTypeEnum.AddApproval),
    Limitations: getColumnLimitations(config, 'user', GlobalColumnTypeEnum.AddApproval),
  };
}

export function userPickerParams(title: string, ExcludeUsers: readonly number[], selected: readonly number[] = []) {
  return {
    type: 'users',
    scope: { enabled: 'Y' },
    MultiFlag: true,
    title,
    ExcludeUsers,
    selected,
    ...userSearchParams(),
  };
}

export function positionPickerParams(title: string, UneditableItems: readonly number[]) {
  return {
    type: 'position',
    application_column_name: 'approve_position',
    scope: { enabled_flag: 'Y' },
    MultiFlag: true,
    title,
    UneditableItems,
  };
}

export const approverKindTitle = (kind: ApproverKind) =>
  t(kind === 'user' ? 'workflow.Edit.User' : 'workflow.Edit.Position');

export const addAsApproverTitle = (kind: ApproverKind) =>
  `${t('Approver.PickerType.addAsApproval')} - ${approverKindTitle(kind)}`;

/**
 * Returns without waiting, so an entry can be on screen before its name is loaded. AddedCard reads
 * a position's name from the store by the same kind of key. Users and copies both carry user ids,
 * so they share the second branch.
 */
export function fetchPicked(kind: EntryKind, ids: readonly number[]): void {
  if (kind === 'position') fetchDisplayTexts(codedIds('position', ids));
  else fetchUsers(ids);
}

/**
 * The flag switches positions off, hence the negation. company_interface may be absent, but
 * profile must be there.
 */
export function mayAddPositions({ baseDataReducer }: AppState): boolean {
  return !isYes(baseDataReducer.profile.company_interface?.workflow_disable_add_position_flag);
}

/** An owner who is making the changes that an approver asked for adds users only. */
export function mayOwnerAddPositions(state: AppState): boolean {
  const { status, workflow, path_status } = state.claimHeaderReducer.claim_header;
  const userId = state.baseDataReducer.user_data.user_id ?? 0;
  // Both conditions must hold. The result is a plain boolean, so a component that selects it draws
  // again just when the answer flips.
  return mayAddPositions(state) && !getModifyingFlag(status, workflow, userId, path_status);
}
