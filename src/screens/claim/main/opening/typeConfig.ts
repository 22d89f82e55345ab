/** The configuration of a document type. */
import type { ColumnDefinition } from '@contract/columns';
import type { DocumentBlock, HeaderType, LineType } from '@contract/config';
import { asRecords, isYes } from '@/common/json';
import { getWebConfig, getWebConfigByIds } from '@/services/engine';
import { loadStatuses } from '@/services/setup/headerTypes';
import { store } from '@/store';
import {
  importClaimHeaderLineTypesAction,
  importClaimHeaderTypeConfigAction,
  importGlobalLineColumnConfigAction,
  importGlobalLineTypeConfigAction,
  updateDocumentRuleResultAction,
  updateGlobalExpHeaderTypeAction,
  updateGlobalHeaderTypeCustomBlockAction,
} from '@/store/actions';
import type { ClaimScreen } from '../screen/types';

/** The record under this id holds what is the same for all types. */
const COMPANY_WIDE = 0;

/** The enabled line types that the document type uses, each with the columns it has there. */
function assignedLineTypes(type: HeaderType, lineTypes: readonly LineType[]): LineType[] {
  // Assignments are walked in their own order, and returning an empty list drops one. With types 3
  // and 7 assigned and 7 disabled, just 3 comes out; a document type without assignments gives an
  // empty list.
  return (type.exp_type_assign ?? []).flatMap(({ line_type_id, enabled_flag, columns }) => {
    const lineType = lineTypes.find(({ type_id, enabled }) => type_id === line_type_id && isYes(enabled));
    // Both the line type and its assignment must be enabled. `columns` comes last so that the
    // assignment's columns replace those of the line type, even when the assignment has none.
    return lineType && isYes(enabled_flag) ? [{ ...lineType, columns }] : [];
  });
}

export async function loadTypeConfig(screen: ClaimScreen, typeId: number): Promise<void> {
  // Nothing is dispatched until all four loads have succeeded, so a failed one leaves the store as
  // it was. The statuses are awaited too, though their result is not used here.
  const [fullTypes, lineTypes, [customBlocks]] = await Promise.all([
    getWebConfigByIds<HeaderType>('header_type_full', [COMPANY_WIDE, typeId]),
    getWebConfig<LineType>('line_type'),
    getWebConfigByIds<{ custom_blocks?: DocumentBlock[] }>('custom_block_config', [typeId]),
    loadStatuses(typeId),
  ]);
  const companyWide = asRecords<HeaderType>(fullTypes).find(({ type_id }) => !type_id);
  // For an unknown id the empty object stands in, and no line types are assigned.
  const type = asRecords<HeaderType>(fullTypes).find(({ type_id }) => type_id === typeId) ?? {};
  store.dispatch(importGlobalLineColumnConfigAction(asRecords<ColumnDefinition>(companyWide?.globals)));
  store.dispatch(updateGlobalExpHeaderTypeAction(type));
  store.dispatch(importGlobalLineTypeConfigAction(lineTypes));
  store.dispatch(updateGlobalHeaderTypeCustomBlockAction({ header_type_id: typeId, data: customBlocks }));
  // These three belong to the open claim and go through the screen's lease, while the ones above
  // are dispatched directly.
  screen.lease.borrow(() => {
    store.dispatch(importClaimHeaderTypeConfigAction(type));
    store.dispatch(importClaimHeaderLineTypesAction(assignedLineTypes(type, lineTypes)));
    store.dispatch(updateDocumentRuleResultAction([]));
  });
}
