/*
 * Builds one edit button with a translated title and a fixed test ID, and draws it inline as a
 * single action.
 */
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { t } from '@/i18n';
import { sectionButton } from '../../list/sectionButton';
import { editStaffList } from './actPeople';

export function StaffButtonCell() {
  const title = t('claim.StaffList.EditAssign');
  const edit = sectionButton(title, 'SectionActionEdit', 'CLAIM_ACTION_project_info_staff_list', editStaffList);
  return <ClaimActionButton actions={[edit]} inline />;
}
