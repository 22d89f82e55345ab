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

export const approvalScreens: Screens = {
  ApprovalList: ApprovalListScreen,
  ApprovalNote: ApprovalNoteScreen,
  UserInterfaceSetting: UserInterfaceSettingScreen,
  PreferenceSetting: PreferenceSettingScreen,
  ClaimAiApproval: ClaimAiApprovalScreen,
  ApprovalAiNote: ApprovalAiNoteScreen,
  ApprovalOperationRecord: ApprovalOperationRecordScreen,
  WorkflowAddQuery: WorkflowAddQueryScreen,
  WorkflowHistory: WorkflowHistoryScreen,
};
