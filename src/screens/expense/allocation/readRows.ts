/** The rows of the allocation screen, as plain data. */
import type { ColumnDefinition } from '@contract/columns';
import type { ExpenseRecord } from '@contract/expense';
import { getSharePercentText, type Allocation, type Share } from '@/common/claim/allocation';
import { listColumns } from '@/common/columns/definition';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { getDocumentHeaderLineValidationInfo } from '@/common/columns/validation';
import { joinTexts, withLabel } from '@/common/format';
import { asList, asText } from '@/common/json';
import { Colors } from '@/common/theme';
import { findLineType, type CardMasterData } from '@/components/UIComponent/expense/masterData';
import { t } from '@/i18n';
import type { AllocationView } from './readView';

/**
 * The values double as the `kind` of the rows that readRows builds, and `as const` keeps them
 * literal types. Widened to string, they would no longer fit the AllocationRow union.
 */
const ClaimLineItemizeTypeEnum = {
  ExpenseDetail: 'expense_detail',
  AllocationInfo: 'allocation_info',
  AllocationAction: 'allocation_action',
  LineSectionHeader: 'line_section_header',
  AddNew: 'add_new',
  Line: 'claim_line',
} as const;

export interface AllocationLine {
  /** The line's `_DE:id`. Unlike its position, it still names the line when an earlier edit has removed another. */
  id: string;
  /**
   * Position among the claim's lines. The same position finds the line's column config, and edit
   * paths such as `claim_line/2` are built from it.
   */
  index: number;
  title: string;
  titleColor: string;
  iconUrl?: string;
  splitColumnsInfo: string;
  percentage?: string;
  factor: number;
  /** Whether the amount can be typed. */
  editable: boolean;
  value: string;
  /**
   * The column that holds the line's amount. It is undefined when the config has no column of that
   * name, and the amount is then not editable.
   */
  column?: ColumnDefinition;
}

export type AllocationRow =
  | { kind: 'expense_detail'; record: ExpenseRecord }
  | { kind: 'allocation_info'; allocation: Allocation; currency: string }
  | { kind: 'allocation_action'; maySplit: boolean }
  | { kind: 'line_section_header'; dimension: string }
  | { kind: 'add_new' }
  | { kind: 'claim_line'; line: AllocationLine };

const VALID_TITLE_COLOR = '#000000';

/**
 * A line whose type is not in the master data still gets a row, but with the invalid-type title,
 * the invalid colour and a locked amount.
 */
function readLine(view: AllocationView, share: Share, master: CardMasterData): AllocationLine {
  const { line, index } = share;
  const columns = view.document.config?.claim_line?.[index]?.columns;
  const column = columns?.hash[line['_DE:itemize_amount_column_name'] ?? ''];
  const lineType = findLineType(master, line.type_id);
  // Validation is reached only when the line type was found. Either failure leaves a falsy value,
  // which selects the invalid colour.
  const isValid = lineType && getDocumentHeaderLineValidationInfo(line, listColumns(columns)).validFlag;
  // A split column that this line's own config lacks gives undefined in place of a text.
  const dimensionTexts = view.splitColumns.map(({ application_column_name: name = '' }) => {
    const own = columns?.hash[name];
    return own && getBaseColumnValueDisplay(line[name], own, master.displayInfo, true);
  });
  return {
    id: asText(line['_DE:id']),
    index,
    title: lineType ? (lineType.type ?? '') : t('claim.InvalidLineType'),
    titleColor: isValid ? VALID_TITLE_COLOR : Colors.ClaimInvalid,
    iconUrl: lineType?.attachment_url ?? undefined,
    splitColumnsInfo: joinTexts(dimensionTexts, ', '),
    percentage: getSharePercentText(view.allocation, share),
    factor: share.factor,
    editable: Boolean(view.editable && lineType && column),
    value: share.amount,
    column,
  };
}

function readDimension({ splitColumns }: AllocationView): string {
  if (splitColumns.length === 0) return '';
  const names = splitColumns.map((column) => column.end_user_column_name);
  return withLabel(t('itemize.AllocationDimension'), joinTexts(names, ', '));
}

/**
 * The order of the array is the order of the rows. With a record, an editable view and two shares
 * there are seven rows; read-only and without a record only the allocation info and the section
 * header remain.
 */
export function readRows(view: AllocationView, master: CardMasterData): AllocationRow[] {
  const { ExpenseDetail, AllocationInfo, AllocationAction, LineSectionHeader, AddNew, Line } = ClaimLineItemizeTypeEnum;
  const { record, allocation, editable } = view;
  // Without a record no line rows are built, even if the allocation has shares.
  const shares = record ? allocation.shares : [];
  const rows: (AllocationRow | false | undefined)[] = [
    record && { kind: ExpenseDetail, record },
    { kind: AllocationInfo, allocation, currency: record?.receipt_currency ?? '' },
    editable && { kind: AllocationAction, maySplit: asList(record?.items).length > 1 },
    { kind: LineSectionHeader, dimension: readDimension(view) },
    editable && { kind: AddNew },
    ...shares.map((share) => ({ kind: Line, line: readLine(view, share, master) })),
  ];
  // Falsy entries stand for rows that do not apply. Mapping them to an empty list drops them and
  // narrows the type to AllocationRow.
  return rows.flatMap((row) => row || []);
}
