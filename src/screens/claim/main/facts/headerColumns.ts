/** Which columns the header and its sub-records show. */
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import { ClaimHeaderHidden, ClaimHeaderTransformer, isCustomizedProject } from '@/common/claim/documentTypes';
import { isColumnShown, listColumns } from '@/common/columns/definition';
import { generateProjectTypeStaticColumnArray } from '@/common/columns/staticSets';
import { isYes } from '@/common/json';
import type { ClaimView } from '../screen/types';
import { getHeaderDocumentColumns } from './document';
import { isClaimChangable } from './rights';

const ALWAYS_SHOWN = ['document_num', 'submit_date'];

function isOnHeader(column: ColumnDefinition): boolean {
  return isColumnShown(column) && !ClaimHeaderHidden.includes(column.application_column_name);
}

/**
 * The two names in `ALWAYS_SHOWN` pass whatever their settings. Any other column must be visible,
 * not hidden by name, and either have a `row_id` or be listed in `ClaimHeaderTransformer`.
 */
export function getShownHeaderColumns(columns: ColumnSet): ColumnDefinition[] {
  return listColumns(columns).filter((column) => {
    const name = column.application_column_name;
    return (
      ALWAYS_SHOWN.includes(name) || (isOnHeader(column) && (column.row_id || ClaimHeaderTransformer.includes(name)))
    );
  });
}

/** The columns that a revision may change. */
export function getHeaderVersionColumns(columns: ColumnSet | undefined): ColumnDefinition[] {
  // There is no exception for `ALWAYS_SHOWN` here: `submit_date` without a `row_id` is shown but
  // never counts as revisable.
  return listColumns(columns).filter((column) => column.row_id && isOnHeader(column) && isYes(column.revision_flag));
}

/**
 * `deriveRevisionCopy` takes over pending values by these names, so a column left out here keeps
 * the claim's own value in the copy.
 */
export const getHeaderVersionNames = (columns: ColumnSet | undefined): string[] =>
  getHeaderVersionColumns(columns).map((column) => column.application_column_name);

export function isProject(view: ClaimView): boolean {
  return isCustomizedProject(view.claim, getHeaderDocumentColumns(view).hash);
}

export function getProjectColumns(view: ClaimView): ColumnDefinition[] {
  // Other documents get an empty list, so callers need not check the type first.
  if (!isProject(view)) return [];
  const { project_column } = view.store.baseDataReducer;
  return generateProjectTypeStaticColumnArray(
    getHeaderDocumentColumns(view).hash,
    project_column,
    !isClaimChangable(view),
  );
}
