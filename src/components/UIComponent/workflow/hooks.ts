/*
 * Reads workflow settings and cached names from the store for the approval cards. The context hook
 * gathers the lists and one company switch into a single object for the card builders. The
 * department hook also starts a fetch, and takes the name from the store rather than from the
 * fetch's result.
 */
import { useEffect, useMemo } from 'react';
import type { CompanyInterface } from '@contract/api/profile';
import type { Maybe } from '@contract/base';
import { getDisplayKey } from '@/common/columns/keys';
import { isYes } from '@/common/json';
import { fetchDisplayTexts } from '@/services/document/lookups';
import { showFailureOf } from '@/services/failures';
import { useAppSelector } from '@/store';
import type { WorkflowContext } from './approverCard';

export function useCompanySwitch(name: keyof CompanyInterface): boolean {
  return useAppSelector((state) => isYes(state.baseDataReducer.profile.company_interface?.[name]));
}

export function useWorkflowContext(): WorkflowContext {
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  const steps = useAppSelector((state) => state.baseDataReducer.workflow_step);
  const errorCodes = useAppSelector((state) => state.baseDataReducer.workflow_error_code);
  const hideApprover = useCompanySwitch('hide_approver_in_claim_workflows');
  // Memoised so that the object stays the same until one of its four values changes; otherwise
  // each render would rerun whatever depends on it.
  return useMemo(() => ({ users, steps, errorCodes, hideApprover }), [users, steps, errorCodes, hideApprover]);
}

/** A department's name out of the display cache, which is asked for it when it has none. */
export function useDepartmentName(id: Maybe<number>): string | undefined {
  // A fetch is a side effect, so it can't run during render. It starts on mount and when the id
  // changes; a missing id or 0 asks for nothing.
  useEffect(() => {
    if (id) showFailureOf(fetchDisplayTexts([{ column: { column_type: 'department' }, value: id }]));
  }, [id]);
  return useAppSelector((state) =>
    id ? state.claimHeaderReducer.global_display_info[getDisplayKey('department', id)] : undefined,
  );
}
