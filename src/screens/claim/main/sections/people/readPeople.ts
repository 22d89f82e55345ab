import { getAdvanceConfigValue } from '@/common/columns/definition';
import { isYes } from '@/common/json';
import { getHeaderDocumentColumns } from '../../facts/document';
import { notBuiltRows } from '../../list/notBuiltRows';
import type { ClaimView, Row } from '../../screen/types';

/** Who works on a project; it follows the project's fields. */
export function readStaffListRows(view: ClaimView): Row[] {
  const { project_json } = getHeaderDocumentColumns(view).hash;
  return notBuiltRows('staff_list', isYes(getAdvanceConfigValue('customized_project_staff_list_flag', project_json)));
}
