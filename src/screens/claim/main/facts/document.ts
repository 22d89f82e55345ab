/** The document, its type, its status and its configuration. */
import type { StatusRecord } from '@contract/api/documents';
import type { CompanyInterface } from '@contract/api/profile';
import type { Maybe, UnknownRecord } from '@contract/base';
import type { ClaimHeader, ClaimStatus, LinePath } from '@contract/claim';
import type { ColumnSet } from '@contract/columns';
import type { DocumentBlock, HeaderType } from '@contract/config';
import type { ConfiguredBlock } from '@contract/engine';
import type { WorkflowPath } from '@contract/workflow';
import { getClaimTempStatus } from '@/common/claim/status';
import { valueIn } from '@/common/columns/values';
import { asRecords, asText, sameId } from '@/common/json';
import { readArrangement, type LineArrangement } from '@/components/UIComponent/cards/lineGroups';
import { t } from '@/i18n';
import type { ClaimView, DocumentView } from '../screen/types';

const noColumns: ColumnSet = { list: [], hash: {} };
const noLines: never[] = [];
const noSettings: CompanyInterface = {};

export function getHeaderDocumentColumns({ config }: ClaimView): ColumnSet {
  return config.columns ?? noColumns;
}

/** Each line has columns of its own, found by its index in its array. */
export function getLineDocumentColumnsByPath(
  { config }: Pick<ClaimView, 'config'>,
  path: LinePath,
  index: number,
): ColumnSet {
  return config[path]?.[index]?.columns ?? noColumns;
}

export function getLineData<Path extends LinePath>({ claim }: ClaimView, path: Path): NonNullable<ClaimHeader[Path]> {
  return claim[path] ?? noLines;
}

/** Where a line array's block is not named after it. The first name that exists counts. */
const BLOCK_NAMES: Partial<Record<LinePath, string[]>> = {
  budget_adjustment_line: ['budget_adjustment'],
  budget_breakdown_line: ['budget_adjustment_breakdown', 'budget_adjustment_breakdown_closed'],
  budget_transfer_line: ['budget_adjustment_transfer'],
};

export function getLineBlockByPath(
  view: Pick<ClaimView, 'config'>,
  path: LinePath,
  customTypeId?: Maybe<number>,
): ConfiguredBlock | undefined {
  const blocks = view.config.blocks ?? [];
  if (path === 'custom_line')
    return blocks.find((block) => block.name === path && sameId(block.custom_type_id, customTypeId));
  return (BLOCK_NAMES[path] ?? [path]).flatMap((name) => blocks.filter((block) => block.name === name))[0];
}

export function getHeaderTypeId({ state, claim }: DocumentView): number | undefined {
  return state.headerTypeId || claim.header_type_id;
}

/** The document type as the list of all types has it. */
export function getHeaderType(view: DocumentView, typeId = getHeaderTypeId(view)): HeaderType | undefined {
  return view.store.globalConfigReducer.global_header_types.hash[typeId ?? 0];
}

/** What the company calls the section of these lines. */
export function getLineTitle(view: DocumentView, path: LinePath, block: Maybe<DocumentBlock>): string {
  if (path === 'custom_line') return block?.title ?? '';
  const type = getHeaderType(view);
  const names: Partial<Record<LinePath, unknown>> = { claim_line: type?.line_block, time_line: type?.time_block };
  return asText(path in names ? names[path] : block?.title) || t(`claim.action.${path}`);
}

/** How the claim's lines are listed. */
export function getLineArrangement(view: ClaimView): LineArrangement {
  const isApproving = view.state.ApproveFlag && view.state.pathId;
  return readArrangement(getHeaderType(view), isApproving ? view.store.baseDataReducer.profile.user_interface : null);
}

/** The document type with its full configuration, which is loaded with the claim. */
export function getExpHeaderType({ store, state }: ClaimView): HeaderType | undefined {
  return store.claimHeaderReducer.global_exp_header_type.hash[state.headerTypeId];
}

/** The status that counts now, a revision's before the claim's own; none while an existing claim is on its way. */
export function getHeaderStatus({ claim, state }: ClaimView): ClaimStatus | undefined {
  const isKnown = state.CreateNewFlag || Object.keys(claim).length > 0;
  return isKnown ? (getClaimTempStatus(claim) ?? 'incomplete') : undefined;
}

export function getStatusConfig({ store, state }: ClaimView, headerTypeId = state.headerTypeId): StatusRecord[] {
  return store.baseDataReducer.status.hash[headerTypeId] ?? [];
}

/** What the document type says about the status that counts now. */
export function getStatusEntry(view: ClaimView): StatusRecord | undefined {
  const status = getHeaderStatus(view);
  return getStatusConfig(view).find(({ status_code }) => status_code === status);
}

export function getHeaderUser({ claim }: ClaimView): Maybe<number> {
  return claim.charge_user || claim.submit_user;
}

export function getHeaderExternalResource(
  { claim }: ClaimView,
  sourceType: 'blue_invoice' | 'red_confirm' | 'red_invoice',
): UnknownRecord | undefined {
  const isListed = asRecords(claim.external_resource).some(({ source_type }) => source_type === sourceType);
  return isListed ? asRecords(claim[`${sourceType}_vos`])[0] : undefined;
}

export function getMiscValidLineTypes(
  { misc }: Pick<ClaimView, 'misc'>,
  kind: 'advance_line' | 'claim_line',
): number[] {
  return (kind === 'advance_line' ? misc.validAdvanceType : misc.validNormalType) ?? [];
}

/** The value of a header column, which may live in a sub-record of the claim. */
export const getHeaderNormalizeValue = valueIn;

/** The claim with the pending values of its revision. */
export function getRevisionCopy({ store }: ClaimView): ClaimHeader {
  return store.claimHeaderReducer.versionClaimHeaderData;
}

/** A request asks for advances; every other document repays them. */
export function isRequestType({ claim }: ClaimView): boolean {
  return Boolean(claim.internal_type?.includes('request'));
}

export function getCompanySettings({ store }: Pick<ClaimView, 'store'>): CompanyInterface {
  return store.baseDataReducer.profile.company_interface ?? noSettings;
}

export function getUserId({ store }: Pick<ClaimView, 'store'>): number | undefined {
  return store.baseDataReducer.user_data.user_id;
}

/** The node that the approver acts on; none in the other modes. */
export function getApproverNode({ state, claim }: DocumentView): WorkflowPath | undefined {
  return state.ApproveFlag && state.pathId
    ? claim.workflow?.find(({ path_id }) => path_id === state.pathId)
    : undefined;
}

/** The column rights of the node at which the approver is acting now; none in the other modes. */
export function getApproverColumnDetail({ state, store }: DocumentView) {
  const isActing = state.ApproveFlag && !state.ApproveHistoryFlag;
  const detail = isActing ? store.claimHeaderReducer.workflow_column_detail[state.pathId] : undefined;
  return detail?.length ? detail : undefined;
}
