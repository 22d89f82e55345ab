/*
 * Derives from the claim what the people sections show. The row readers decide which rows there
 * are, and only delivery rows carry data. The paragraph readers turn ids into titled lists of
 * names, using the user list and the display names in the store. Sharing and staff go through the
 * same helpers, so departments and users are worded alike in both.
 */
import type { Delivery, ShareType, StaffListValue } from '@contract/claim';
import { getAdvanceConfigValue } from '@/common/columns/definition';
import { getDisplayKey } from '@/common/columns/keys';
import { joinTexts } from '@/common/format';
import { asRecord, asRecords, isYes } from '@/common/json';
import { getFndUserFullNameNumber } from '@/common/users';
import { t } from '@/i18n';
import { getHeaderDocumentColumns } from '../../facts/document';
import { hasShareData, isClaimChangable } from '../../facts/rights';
import type { ClaimView } from '../../screen/types';

export type DeliveryRow = { kind: 'delivery'; key: string; delivery: Delivery; index: number };
export type PeopleRow = DeliveryRow | { kind: 'share' | 'staff_list' | 'staff_list_edit'; key: string };

/**
 * These three rows have no data of their own, so one object each serves all reads.
 */
const SHARE: PeopleRow = { kind: 'share', key: 'share_info' };
const STAFF_BUTTON: PeopleRow = { kind: 'staff_list_edit', key: 'project_json_staff_list_edit' };
const STAFF: PeopleRow = { kind: 'staff_list', key: 'project_json_staff_list' };

export function readDeliveryRows({ claim }: ClaimView): PeopleRow[] {
  // Keys go by position, so two deliveries with the same number still have different keys. After a
  // removal the later deliveries move up to the keys before theirs.
  return (claim.deliveries ?? []).map((delivery, index) => ({
    kind: 'delivery',
    key: `delivery_${index}`,
    delivery,
    index,
  }));
}

export const readShareRows = (view: ClaimView): PeopleRow[] => (hasShareData(view) ? [SHARE] : []);

/** Who works on a project; it follows the project's fields. */
export function readStaffListRows(view: ClaimView): PeopleRow[] {
  const { project_json } = getHeaderDocumentColumns(view).hash;
  // The flag sits in the configuration of the project_json column; unless it is set, neither the
  // list nor its button appears.
  if (!isYes(getAdvanceConfigValue('customized_project_staff_list_flag', project_json))) return [];
  // The button stands above the list, and a claim that can't be changed keeps the list without it.
  return isClaimChangable(view) ? [STAFF_BUTTON, STAFF] : [STAFF];
}

export const getStaffList = ({ claim }: ClaimView): StaffListValue => asRecord(claim.project_json?.['staff_list']);

export interface Paragraph {
  title: string;
  info: string;
}

/** None without ids. */
function paragraphOf(
  { store }: ClaimView,
  title: string,
  type: 'user' | 'department' | 'position',
  ids: readonly unknown[],
): Paragraph[] {
  // Users are looked up by id in the user list. Departments and positions are found under a key of
  // type and id, as an id alone doesn't tell the two apart.
  const nameOf = (id: unknown) =>
    type === 'user'
      ? getFndUserFullNameNumber(store.baseDataReducer.fnd_user_list, id)
      : store.claimHeaderReducer.global_display_info[getDisplayKey(type, id)];
  // An empty result lets callers spread it in, so a group without ids leaves no bare title behind.
  return ids.length > 0 ? [{ title, info: joinTexts(ids.map(nameOf), ', ') }] : [];
}

/**
 * Departments shared with their children get a paragraph of their own. From 1 with 'N', 2 with 'Y'
 * and 3 with 'Y', the first paragraph names 1 and the second names 2 and 3.
 */
function departmentParagraphs(view: ClaimView, departments: readonly [id: unknown, childFlag: unknown][]): Paragraph[] {
  const idsOf = (withChildren: boolean) =>
    departments.filter(([, flag]) => isYes(flag) === withChildren).map(([id]) => id);
  const title = t('claim.ShareDepartment');
  return [
    ...paragraphOf(view, title, 'department', idsOf(false)),
    ...paragraphOf(view, `${title}-${t('Filter.ContainChildDepartment')}`, 'department', idsOf(true)),
  ];
}

export function readShareParagraphs(view: ClaimView): Paragraph[] {
  const entriesOf = (type: ShareType) => (view.claim.share ?? []).filter(({ share_type }) => share_type === type);
  const idsOf = (type: ShareType) => entriesOf(type).map(({ share_id }) => share_id);
  const excluded = paragraphOf(view, t('claim.UserExclude'), 'user', idsOf('UE'));
  // One 'AU' entry stands for all users, so users, departments and positions are no longer listed.
  // Exclusions still count: entries 'AU', 'U' and 'UE' give two paragraphs, the status and the
  // excluded users.
  if (entriesOf('AU').length > 0) return [{ title: t('claim.ShareStatus'), info: t('claim.AllUsers') }, ...excluded];
  return [
    ...paragraphOf(view, t('claim.ShareUser'), 'user', idsOf('U')),
    ...departmentParagraphs(
      view,
      entriesOf('D').map(({ share_id, child_include }) => [share_id, child_include]),
    ),
    ...paragraphOf(view, t('claim.SharePosition'), 'position', idsOf('P')),
    ...excluded,
  ];
}

export function readStaffParagraphs(view: ClaimView): Paragraph[] {
  const { staff_flag, department_list, user_list } = getStaffList(view);
  // Without the flag everybody is assigned, and lists that are still filled are ignored.
  if (!isYes(staff_flag)) return [{ title: t('claim.StaffList.AssignUsers'), info: t('claim.AllUsers') }];
  const paragraphs = [
    ...departmentParagraphs(
      view,
      asRecords(department_list).map((entry) => [entry.department_id, entry.child_include_flag]),
    ),
    ...paragraphOf(
      view,
      t('claim.ShareUser'),
      'user',
      asRecords(user_list).map(({ user_id }) => user_id),
    ),
  ];
  // The flag is set here, so empty lists mean that nobody is chosen yet. Saying so keeps this case
  // apart from the one for all users above.
  return paragraphs.length > 0 ? paragraphs : [{ title: t('claim.SpecificUsers'), info: t('claim.StaffList.Empty') }];
}
