import type { Screens } from '@/services/navigation';
import { ApprovalNoteScreen } from './decision/ApprovalNoteScreen';
import { ApprovalListScreen } from './inbox/ApprovalListScreen';
import { PreferenceSettingScreen } from './preferences/PreferenceSettingScreen';
import { UserInterfaceSettingScreen } from './preferences/UserInterfaceSettingScreen';

export const approvalScreens: Screens = {
  ApprovalList: ApprovalListScreen,
  ApprovalNote: ApprovalNoteScreen,
  UserInterfaceSetting: UserInterfaceSettingScreen,
  PreferenceSetting: PreferenceSettingScreen,
};
