/** A new line lives in the editor's copy alone, until the editor commits it. */
import type { LinePath } from '@contract/claim';
import { generateColumnDefaultScope, getAdvanceConfigValue } from '@/common/columns/definition';
import { getAdvanceSearchEnabled } from '@/common/columns/userSearch';
import { isYes } from '@/common/json';
import { t } from '@/i18n';
import { settleForChild } from '@/services/document/editing';
import { openNewLine } from '@/services/document/opening';
import { _HandleError_, _NetworkError_ } from '@/services/failures';
import { editOf } from '../../bridge/edit';
import { startWorkingCopy } from '../../bridge/write';
import { getLineBlockByPath, getMiscValidLineTypes, getRevisionCopy } from '../../facts/document';
import { isClaimModifiable, isInApproval, isInRevision } from '../../facts/rights';
import type { ClaimScreen } from '../../screen/types';

/** The type picker appends the line, and goes on to the editor. */
export async function addNewClaimLine(screen: ClaimScreen, kind: 'claim_line' | 'advance_line'): Promise<void> {
  if (!(await settleForChild(screen))) return;
  const validIds = getMiscValidLineTypes(screen, kind);
  // Comparing the two tests keeps advance types for advance_line and all others for claim_line:
  // type advance with kind claim_line gives true against false and drops out. The type must also
  // be enabled, have an id and be among the valid ones.
  const types = screen.store.claimHeaderReducer.claim_header_line_types.filter(
    ({ type_id, internal_type, enabled }) =>
      (internal_type === 'advance') === (kind === 'advance_line') &&
      isYes(enabled) &&
      type_id &&
      validIds.includes(type_id),
  );
  // Stops before the picker, which would otherwise open with nothing to pick.
  if (types.length === 0) return _HandleError_(t('MSG.NoAvailableData'));
  screen.navigator.push('LineTypePicker', {
    types,
    claim: screen.claim,
    addNewFlag: true,
    Root: screen.name,
    Push: 'LineDetail',
  });
}

interface NewLine {
  /** The editor checks the line's columns before it lets the user finish. */
  validate?: boolean;
  /**
   * Read only for custom_line, where it becomes the new line's type, so callers adding a custom
   * line need to pass it.
   */
  customTypeId?: number;
}

/** Appends a line that needs no type to be picked, and opens the editor on it. */
export async function addNewLine(
  screen: ClaimScreen,
  path: Exclude<LinePath, 'claim_line' | 'time_line'>,
  { validate = false, customTypeId }: NewLine = {},
): Promise<void> {
  if (!(await settleForChild(screen))) return;
  // The first edit is what brings the line into being at the __NEXT__ position. A custom line
  // starts with its type; the other paths start with an id made from the current time in
  // milliseconds, as text.
  const firstEdit =
    path === 'custom_line'
      ? { path: `${path}/__NEXT__/type_id`, value: customTypeId }
      : { path: `${path}/__NEXT__/_DE:id`, value: String(Date.now()) };
  const { validRuleIds, ruleRoleEnabled } = screen.state;
  const params = { ValidationFlag: validate, ApproveFlag: isInApproval(screen), validRuleIds, ruleRoleEnabled };
  // The edit goes to openNewLine together with the path, and a failure there is handed to
  // _NetworkError_.
  await openNewLine(screen.navigator, { ...editOf(screen, [firstEdit]), path }, params).catch(_NetworkError_);
}

/** One custom line for each record or user that is picked for the column. */
export async function batchAddNewCustomLine(screen: ClaimScreen, name: string, customTypeId: number): Promise<void> {
  if (!(await settleForChild(screen))) return;
  // The column is looked up in the block of this custom type, since the lookup takes the type as
  // well as the path. If it isn't there, the function ends before a working copy is started.
  const column = getLineBlockByPath(screen, 'custom_line', customTypeId)?.columns?.hash[name];
  if (!column) return;

  const { application_column_name, column_type, end_user_column_name } = column;
  // During a revision the scope must come from the revision's copy, and the batch picker gets that
  // same claim.
  const claim = isInRevision(screen) ? getRevisionCopy(screen) : screen.claim;
  const picker = {
    scope: generateColumnDefaultScope(name, column, claim),
    title: end_user_column_name,
    Root: screen.name,
  };
  // Comes after the checks that can still end the function and before either picker is pushed, so
  // both branches have a working copy to add lines to.
  startWorkingCopy(screen);

  // Users have their own picker, which gets the new line's path and type in InitParams. Other
  // column types go to the batch picker below, which takes customTypeId and the claim directly.
  if (column_type === 'user') {
    const searchConfig = screen.store.globalConfigReducer.global_column_advance_config;
    screen.navigator.push('UserPicker', {
      ...picker,
      // A column's own scope names `enabled_flag`, which users don't have.
      scope: { ...picker.scope, enabled: 'Y' },
      MultiFlag: true,
      FilterEnabled: getAdvanceSearchEnabled(searchConfig, 'user', 'edit_claim'),
      EditType: 'document_modify',
      CustomBatchAddFlag: true,
      LinePath: 'custom_line',
      InitParams: { source: 'custom_line/__NEXT__', application_column_name, extra_info: { type_id: customTypeId } },
    });
    return;
  }
  screen.navigator.push('CustomBatchPicker', {
    ...picker,
    allow_creation_external_person: getAdvanceConfigValue('allow_creation_external_person', column),
    customTypeId,
    type: column_type,
    application_column_name,
    claim,
    FilterEnabledFlag: true,
    PathId: screen.state.pathId,
    header_type_id: screen.state.headerTypeId,
    ModifyFlag: isClaimModifiable(screen),
  });
}
