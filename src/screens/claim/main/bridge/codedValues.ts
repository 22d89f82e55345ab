/** Which coded values and which users a document shows. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, ClaimLine, DocumentLine, LinePath } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { linkedRecordsOf } from '@/common/claim/links';
import { isColumnShown, listColumns } from '@/common/columns/definition';
import { codedIds } from '@/common/columns/keys';
import { generateGoodsTransportColumns } from '@/common/columns/staticSets';
import { isDisplayColum } from '@/common/columns/types';
import { asList, asRecords, asText, isPresent, valueOnPath } from '@/common/json';
import { codedValuesOf } from '@/services/document/codedValues';
import type { CodedValue } from '@/services/document/lookups';
import { getHeaderDocumentColumns, getHeaderNormalizeValue, getLineDocumentColumnsByPath } from '../facts/document';
import { getProjectColumns } from '../facts/headerColumns';
import type { ClaimView } from '../screen/types';

/**
 * Both columns are left out of the header's lookups, even when they are shown.
 */
const NEVER_LOOKED_UP = ['header_type_id', 'document_num'];

/**
 * The header's shown columns from three sources: the document type, the project and the fixed set
 * for goods transport. Both the coded values and the user columns start from this list, so a
 * hidden column asks for neither.
 */
function headerColumnsOf(view: ClaimView): ColumnDefinition[] {
  return [
    ...listColumns(getHeaderDocumentColumns(view)),
    ...getProjectColumns(view),
    ...generateGoodsTransportColumns(),
  ].filter((column) => isColumnShown(column) && !NEVER_LOOKED_UP.includes(column.application_column_name));
}

/**
 * Lists of staff lie inside project_json, so "user_list" is read from the path
 * staff_list/user_list.
 */
const staffOf = (claim: ClaimHeader, list: string) => asRecords(valueOnPath(claim.project_json, `staff_list/${list}`));
/**
 * The sequence_array is a list of steps, each with its own approvers. Flattening drops the steps,
 * as just the people and positions matter here.
 */
const extraApproversOf = (claim: ClaimHeader) => asList(claim.sequence_array).flatMap((step) => asRecords(step));
/**
 * Picks the ids shared under the given types. From a D share of 5 and a U share of 7, asking for
 * "D" gives 5 alone. A share without a type matches nothing.
 */
const sharedWith = (claim: ClaimHeader, ...types: string[]) =>
  asRecords(claim.share).flatMap(({ share_type = '', share_id }) => (types.includes(share_type) ? [share_id] : []));

/**
 * Gathers the header's coded values from its columns and from the places outside them that name
 * departments or positions: the shares, the project's staff and the extra approvers.
 */
export function readHeaderValues(view: ClaimView, claim: ClaimHeader): CodedValue[] {
  const ofColumns = headerColumnsOf(view).flatMap((column) =>
    codedValuesOf(column, getHeaderNormalizeValue(claim, column)),
  );
  // An extra approver can also be given in another way than by position, and such an entry must
  // not ask for a position's text. readUserIds picks up its user_id.
  const positions = extraApproversOf(claim).filter(({ submit_approver_type }) => submit_approver_type === 'P');
  return [
    ...ofColumns,
    ...codedIds('department', sharedWith(claim, 'D')),
    ...codedIds(
      'department',
      staffOf(claim, 'department_list').map(({ department_id }) => department_id),
    ),
    ...codedIds('position', sharedWith(claim, 'P')),
    ...codedIds(
      'position',
      positions.map(({ position_id }) => position_id),
    ),
  ];
}

/** For every line but a claim line, whose card shows what its templates name. */
export function readModuleLineValues(view: ClaimView, path: LinePath, line: DocumentLine, index: number): CodedValue[] {
  // The two kinds of lines follow different rules: custom and budget lines show any coded column,
  // the others just those that belong to a dimension.
  const showsDimensions = path !== 'custom_line' && path !== 'budget_line';
  // The columns can depend on the line's place, so they are read with its index and not once per
  // path.
  return listColumns(getLineDocumentColumnsByPath(view, path, index)).flatMap((column) => {
    const value = line[column.application_column_name];
    if (!isColumnShown(column) || !isDisplayColum(column.column_type)) return [];
    // A plain truth test, so a 0 on a custom or budget line asks for nothing, while on the other
    // lines a 0 passes isPresent and is kept with again set.
    if (!showsDimensions) return value ? [{ column, value }] : [];
    // The text of 0, "all of them", differs from dimension to dimension.
    return typeof column.column_group === 'string' && isPresent(value)
      ? [{ column, value, again: asText(value) === '0' }]
      : [];
  });
}

/**
 * A claim line's tax code is not among the values read above, so it has its own reader.
 */
export function readTaxCode(line: ClaimLine): CodedValue[] {
  return codedIds('tax_code', [line.tax_code_id]);
}

/**
 * Collects the ids of the users that the document names. Missing and repeated ids are not removed,
 * so the caller has to expect both.
 */
export function readUserIds(view: ClaimView, claim: ClaimHeader): unknown[] {
  // Columns of type "user" hold a user's id as their value, so they are read here for the id
  // itself.
  const userColumns = headerColumnsOf(view).filter(({ column_type }) => column_type === 'user');
  // These lists differ in shape but name their users in the same three fields, so they can be read
  // in one pass. A field that a record lacks gives undefined.
  const records: UnknownRecord[] = [
    ...asRecords(claim.workflow),
    ...asRecords(claim.workflow_history),
    ...asRecords(claim.crd_rule_result),
    ...extraApproversOf(claim),
    ...staffOf(claim, 'user_list'),
  ];
  // Linked records add their creators alone. The approver_list holds bare ids and is taken over as
  // it stands, and of the shares just the types U and UE name users.
  return [
    ...[claim, ...linkedRecordsOf(claim)].map(({ created_by }) => created_by),
    ...userColumns.map((column) => getHeaderNormalizeValue(claim, column)),
    ...records.flatMap(({ created_by, user_id, agent_id }) => [created_by, user_id, agent_id]),
    ...asList(claim.approver_list),
    ...sharedWith(claim, 'U', 'UE'),
  ];
}
