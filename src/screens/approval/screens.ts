/*
 * Maps the names of the approval screens to the components that draw them. The names are the ones
 * that navigation uses: the editors pass 'WorkflowEdit' or 'WorkflowMultiLineEdit' to the pickers
 * as the Root to come back to. Importing this map loads all the screens in it.
 */
import type { Screens } from '@/services/navigation';
import { ApprovalAiNoteScreen } from './audit/ApprovalAiNoteScreen';
import { ApprovalOperationRecordScreen } from './audit/ApprovalOperationRecordScreen';
import { ClaimAiApprovalScreen } from './audit/ClaimAiApprovalScreen';
import { ApprovalNoteScreen } from './decision/ApprovalNoteScreen';
import { WorkflowHistoryScreen } from './history/WorkflowHistoryScreen';
import { ApprovalListScreen } from './inbox/ApprovalListScreen';
import { PreferenceSettingScreen } from './preferences/PreferenceSettingScreen';
import { UserInterfaceSettingScreen } from './preferences/UserInterfaceSettingScreen';
import { WorkflowAddQueryScreen } from './query/WorkflowAddQueryScreen';
import { WorkflowApproverScreen } from './route/approver/WorkflowApproverScreen';
import { WorkflowManagerScreen } from './route/manager/WorkflowManagerScreen';
import { WorkflowMultiLineEditScreen } from './route/multiLine/WorkflowMultiLineEditScreen';
import { WorkflowNodePickerScreen } from './route/nodePicker/WorkflowNodePickerScreen';
import { WorkflowEditScreen } from './route/singleLine/WorkflowEditScreen';

/**
 * `satisfies` checks the names and components against Screens but keeps the exact type of each
 * entry, which an annotation would widen. It is Partial because this map need not cover all of
 * Screens. Renaming a key means changing the places that navigate by that name.
 */
export const approvalScreens = {
  ApprovalList: ApprovalListScreen,
  ApprovalNote: ApprovalNoteScreen,
  UserInterfaceSetting: UserInterfaceSettingScreen,
  PreferenceSetting: PreferenceSettingScreen,
  ClaimAiApproval: ClaimAiApprovalScreen,
  ApprovalAiNote: ApprovalAiNoteScreen,
  ApprovalOperationRecord: ApprovalOperationRecordScreen,
  WorkflowAddQuery: WorkflowAddQueryScreen,
  WorkflowHistory: WorkflowHistoryScreen,
  WorkflowApprover: WorkflowApproverScreen,
  WorkflowEdit: WorkflowEditScreen,
  WorkflowMultiLineEdit: WorkflowMultiLineEditScreen,
  WorkflowNodePicker: WorkflowNodePickerScreen,
  WorkflowManager: WorkflowManagerScreen,
} satisfies Partial<Screens>;
