/** What the screen needs of the company's data, and the store doesn't hold yet. */
import type { DocumentBook } from '@contract/api/ledgers';
import type { DepartmentRecord } from '@contract/api/lookups';
import type { AttachmentType } from '@contract/config';
import { getApprovalShortcut } from '@/services/api/approval';
import { getAiAttachMentConfig } from '@/services/api/attachmentTyping';
import { fetchPlatformData } from '@/services/api/booking';
import { fetchMapInfo } from '@/services/api/documents';
import { fetchValueList, getWebConfig, searchWebConfig, setInfoData } from '@/services/engine';
import { getPreferences } from '@/services/preferences';
import { commonNeeds, loadMissing, type Need } from '@/services/setup/loadMissing';
import { store } from '@/store';
import {
  updateAiAttachmentConfigDataAction,
  updateAttachmentTypeDataAction,
  updateDeliveryStatusAction,
  updateDepartmentListDataAction,
  updateExpBookAction,
  updateMapInfoAction,
  updatePlatformDataAction,
  updateShortcutAction,
  updateWorkflowErrorCodeAction,
  updateWorkflowStepAction,
} from '@/store/actions';
import { getSubmitDepartFullPathEnabled } from '../facts/rights';
import type { ClaimView } from '../screen/types';

/**
 * Pairs what the store holds now with a function that fetches the data and resolves to the action
 * that stores it. Building the list asks the server for nothing; that is left to loadMissing,
 * which gets the pairs.
 */
function needsOf(view: ClaimView): Need[] {
  // Read once per call, so the pairs describe the store as the view had it at that moment.
  const base = view.store.baseDataReducer;
  // Prepared in any case, but listed below only if the setting for full department paths is on.
  // Without it, the departments aren't asked for here.
  const departments: Need = [
    base.departments.list,
    () => getWebConfig<DepartmentRecord>('department', { enabled_flag: 'Y' }).then(updateDepartmentListDataAction),
  ];
  // For the platform and the map info, an answer without data is stored as an empty object.
  return [
    ...commonNeeds('pay_method', 'accumulation_type', 'profile', 'global_header_types', 'menu_user', 'order_source'),
    [
      base.attachment_type,
      () => searchWebConfig<AttachmentType>('attachment_type', '', 1000, 1).then(updateAttachmentTypeDataAction),
    ],
    [base.workflow_step, () => fetchValueList('Workflow Step').then(updateWorkflowStepAction)],
    [base.workflow_error_code, () => fetchValueList('Workflow Error Code').then(updateWorkflowErrorCodeAction)],
    [base.delivery_status, () => fetchValueList('Delivery Status').then(updateDeliveryStatusAction)],
    ...commonNeeds('ledger_config', 'user_data'),
    [base.platform, () => fetchPlatformData().then(({ data }) => updatePlatformDataAction(data ?? {}))],
    [base.shortcut, () => getApprovalShortcut().then(updateShortcutAction)],
    [base.map_info, () => fetchMapInfo().then(({ data }) => updateMapInfoAction(data ?? {}))],
    ...(getSubmitDepartFullPathEnabled(view) ? [departments] : []),
    [base.exp_book, () => getWebConfig<DocumentBook>('document_book').then(updateExpBookAction)],
  ];
}

/** The engine's formulas can read the user's preferences. */
export function sharePreferencesWithEngine(): void {
  setInfoData('user_interface', getPreferences());
}

async function loadBatch(view: ClaimView): Promise<void> {
  // The preferences go to the engine only after loading has finished with a truthy result. If
  // loading rejects, this step is skipped and the failure goes on to initConfigCheck.
  if (await loadMissing(needsOf(view))) sharePreferencesWithEngine();
}

async function loadTypingServices({ store: { baseDataReducer } }: ClaimView): Promise<void> {
  // An empty list counts as not loaded yet. A company whose answer is itself empty is therefore
  // asked for again with the next claim.
  if (baseDataReducer.ai_attachment_config_list.length > 0) return;
  // The action is dispatched only once the answer is there, so a failed request leaves the stored
  // list as it was.
  store.dispatch(updateAiAttachmentConfigDataAction(await getAiAttachMentConfig()));
}

/** A failure shows nothing: the next claim that is opened asks again. */
export async function initConfigCheck(view: ClaimView): Promise<void> {
  // Both loads start together, and neither waits for the other or is stopped by its failure. The
  // promise resolves when both have ended and doesn't reject, so a caller can await it without a
  // catch but doesn't learn whether the data arrived.
  await Promise.allSettled([loadBatch(view), loadTypingServices(view)]);
}
