/** One column of the line: whether it is drawn, whether it can be edited, and what it shows. */
import type { ColumnDefinition } from '@contract/columns';
import { isYes } from '@/common/json';
import { getValueDisplay } from '@/components/columns/display';
import { valueIn } from '@/common/columns/values';
import { getCompanySettings } from '../../main/facts/document';
import { isInApproval } from '../../main/facts/rights';
import { areSavedAttachmentsProtected, isLineColumnEditable, isLineEditable } from '../facts/rights';
import type { LineView } from '../screen/types';
import { hasExtraInfo } from '../standards/readStandards';

const CONVERSION_COLUMNS = ['claim_amount', 'claim_currency', 'exchange_rate'];

/** Their values can be opened on a read-only line too. */
const LINK_TYPES = ['external_uri', 'route', 'address', 'button'];

/** Whoever edits a line in the claim's own currency is spared the columns of a conversion. */
export function isNeedlessConversion(view: LineView, { application_column_name }: ColumnDefinition): boolean {
  const { receipt_currency, claim_currency } = view.line;
  const isSameCurrency = (receipt_currency ?? null) === (claim_currency ?? null);
  return CONVERSION_COLUMNS.includes(application_column_name) && isSameCurrency && isLineEditable(view);
}

/** A company with floating rates shows its own rate under the one entered. */
export function showsReferenceRate({ store }: LineView, { application_column_name }: ColumnDefinition): boolean {
  return application_column_name === 'exchange_rate' && store.baseDataReducer.user_data.company?.rate_method === 'F';
}

export function readField(view: LineView, column: ColumnDefinition) {
  const editable = isLineColumnEditable(view, column);
  const value = valueIn(view.line, column);
  const fullPath = isInApproval(view) && isYes(getCompanySettings(view).submit_department_display_full_path);
  return {
    value,
    editable,
    display: getValueDisplay(view.store, column, value, { readOnly: !editable, fullPath }),
    invalid: view.state.invalidColumnNames.includes(column.application_column_name),
    hasExtraInfo: hasExtraInfo(view.line, column),
    ...(LINK_TYPES.includes(column.column_type) && { kind: 'link' as const }),
    ...(column.column_type === 'attachments' && {
      keepsStored: areSavedAttachmentsProtected(view),
      downloadMark: view.state.attachment_session_uuid,
    }),
  };
}
