import { getAdvanceConfigValue } from '@/common/columns/definition';
import { isYes } from '@/common/json';
import { getHeaderDocumentColumns } from '../../facts/document';
import { isClaimChangable } from '../../facts/rights';
import { notBuiltRows } from '../../list/notBuiltRows';
import type { ClaimView, Row } from '../../screen/types';

const STAFF_BUTTON: Row = { kind: 'staff_list_edit', key: 'project_json_staff_list_edit' };

/** Who works on a project; it follows the project's fields. */
export function readStaffListRows(view: ClaimView): Row[] {
  const { project_json } = getHeaderDocumentColumns(view).hash;
  if (!isYes(getAdvanceConfigValue('customized_project_staff_list_flag', project_json))) return [];
  return [...(isClaimChangable(view) ? [STAFF_BUTTON] : []), ...notBuiltRows('staff_list')];
}
