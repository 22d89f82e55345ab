/** One document configuration serves the owner, the approver and the reader: each run rewrites the columns' flags. */
import type { WorkflowColumnDetail } from '@contract/api/approval';
import type { Flag, Maybe } from '@contract/base';
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type {
  ColumnTransformer,
  ColumnTransformerContext,
  ColumnTransformerType,
  DocumentOption,
} from '@contract/engine';
import { isValidFirstSubmitDate } from '@/common/claim/status';
import { isYes } from '@/common/json';

/**
 * The key under which a document stores the records of each of its parts.
 * @public
 */
export const ColumnSource = {
  Header: 'claim',
  Line: 'claim_line',
  TimeLine: 'time_line',
  CustomLine: 'custom_line',
  BudgetLine: 'budget_line',
  BudgetAdjustmentLine: 'budget_adjustment_line',
  BudgetTransferLine: 'budget_transfer_line',
  BudgetBreakdownLine: 'budget_breakdown_line',
  LeaseBillingModelLine: 'lease_billing_model_vos',
} as const;

/** One custom line block of a document type. */
export interface CustomBlockSetting {
  custom_type_id?: number | null;
  modify_flag?: Flag;
  enabled_flag?: Flag;
  read_only?: Flag;
  hidden_flag?: Flag;
}

export interface ColumnTransformerProps {
  /** Shows "first_submit_date" when the document was submitted more than once. */
  firstSubmitDateFlag?: boolean;
  submitDateFlag?: boolean;
  /** A submitted document is being modified: only columns that allow it can be edited. */
  modifyFlag?: boolean;
  statusChangable?: boolean;
  headerTypeCustomBlock?: Maybe<readonly CustomBlockSetting[]>;
  /** The column settings of the approval step that the user works at. */
  workflowColumnDetail?: Maybe<readonly WorkflowColumnDetail[]>;
}

export interface DocumentOptionProps {
  readOnly?: boolean;
  linkOverride?: boolean;
  /** At an approval step, attachment columns that the step doesn't list keep their own settings. */
  attachmentFlag?: boolean;
  columnTransformerProps?: ColumnTransformerProps;
}

const SHOWN_READ_ONLY = { enabled_flag: 'Y', hidden_flag: 'N', read_only: 'Y' } as const;

/** The parts that an approval step can have settings for. */
const STEP_BLOCK_TYPES: Partial<Record<ColumnTransformerType, string>> = {
  Header: 'header',
  Line: 'line',
  TimeLine: 'time_line',
  BudgetLine: 'budget_line',
  CustomLine: 'custom_line',
};

/** The options of a document engine run, for the mode that a screen is in. */
export function generateDocumentOption(claim: Maybe<ClaimHeader>, props: DocumentOptionProps = {}): DocumentOption {
  const { columnTransformerProps: flags = {}, attachmentFlag = false } = props;
  return {
    ...(Object.keys(flags).length > 0 && { columnTransformer: createTransformer(claim, flags, attachmentFlag) }),
    ...(props.readOnly === true && { readOnly: true, ...(attachmentFlag && { openAttachments: true }) }),
    ...(props.linkOverride === true && { linkOverride: true }),
  };
}

function createTransformer(
  claim: Maybe<ClaimHeader>,
  flags: ColumnTransformerProps,
  keepAttachments: boolean,
): ColumnTransformer {
  const showFirstSubmitDate = flags.firstSubmitDateFlag && isValidFirstSubmitDate(claim);
  return (column, context) => {
    const name = column.application_column_name;
    if (showFirstSubmitDate && name === 'first_submit_date') return { ...column, ...SHOWN_READ_ONLY };
    if (flags.submitDateFlag && name === 'submit_date') return { ...column, ...SHOWN_READ_ONLY };
    if (flags.modifyFlag) {
      if (isInModifiableBlock(context, flags.headerTypeCustomBlock)) return column;
      return { ...column, read_only: isYes(column.modify_enabled) ? 'N' : 'Y' };
    }
    if (flags.workflowColumnDetail?.length && context.type) {
      return atApprovalStep(column, findStepBlock(flags.workflowColumnDetail, context), keepAttachments);
    }
    if (flags.statusChangable && name === 'invoice_to_person_flag') return { ...column, read_only: 'N' };
    return column;
  };
}

function isInModifiableBlock(
  { type, lineTypeId }: ColumnTransformerContext,
  blocks: Maybe<readonly CustomBlockSetting[]>,
): boolean {
  const block = type === 'CustomLine' && blocks?.find(({ custom_type_id }) => custom_type_id === lineTypeId);
  if (!block) return false;
  return isYes(block.modify_flag) && isYes(block.enabled_flag) && !isYes(block.read_only) && !isYes(block.hidden_flag);
}

function findStepBlock(blocks: readonly WorkflowColumnDetail[], { type, lineTypeId }: ColumnTransformerContext) {
  const wanted = type && STEP_BLOCK_TYPES[type];
  if (!wanted) return undefined;
  const ofPart = blocks.filter((block) => block.type === wanted);
  if (type !== 'CustomLine') return ofPart[0];
  return typeof lineTypeId === 'number' ? ofPart.find((block) => block.type_id === lineTypeId) : undefined;
}

/** Only the columns that the step lists can be edited, and nothing else is required. */
function atApprovalStep(
  column: ColumnDefinition,
  block: WorkflowColumnDetail | undefined,
  keepAttachments: boolean,
): ColumnDefinition {
  const listed = block?.columns?.find((entry) => entry.application_column_name === column.application_column_name);
  if (listed) {
    const { read_only, hidden_flag, required_flag } = listed;
    return { ...column, read_only, hidden_flag, required_flag };
  }
  if (keepAttachments && column.column_type === 'attachments') return { ...column };
  return { ...column, read_only: 'Y', required_flag: 'N' };
}
