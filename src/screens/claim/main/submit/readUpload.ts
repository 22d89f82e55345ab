/** What is sent. Each body is a copy made for one request: the working claim never carries an upload's fields. */
import type { ClaimHeader, ClaimStatus } from '@contract/claim';
import { asList, asRecords, isYes, sameId } from '@/common/json';
import { generateTransactionId, readApproverSubmitBody, stampUpload } from '@/services/document/uploadStamp';
import type { Position } from '@/services/host/location';
import { getExpHeaderType, getHeaderDocumentColumns, getRevisionCopy, getUserId } from '../facts/document';
import { getHeaderVersionNames } from '../facts/headerColumns';
import type { ClaimView } from '../screen/types';

/** A server that echoes an upload must not make its consent, or its wish for a check, part of the next one. */
function withoutConsent({ claim }: ClaimView): ClaimHeader {
  return { ...claim, ignore_warning: undefined, skip_check: undefined, async_val_rule_flag: undefined };
}

/** The server checks such a claim first; the route editor then sends the submission itself. */
export function picksApproversAtSubmit(view: ClaimView): boolean {
  return isYes(getExpHeaderType(view)?.submit_approver_flag);
}

export function readSaveBody(view: ClaimView, position?: Position): ClaimHeader {
  const { status } = view.claim;
  return {
    ...withoutConsent(view),
    status: !status || status === 'withdrawed' ? 'incomplete' : status,
    ...stampUpload(view.state, 'save', position),
  };
}

export function readSubmitBody(view: ClaimView, ignoreWarnings: boolean, position?: Position): ClaimHeader {
  const claim = withoutConsent(view);
  const columns = asRecords(view.store.claimHeaderReducer.claim_header_type_config.columns);
  const period = columns.find((column) => column.application_column_name === 'gl_period');
  if (period && !isYes(period.enabled_flag)) delete claim.gl_period;
  if (picksApproversAtSubmit(view))
    return {
      ...claim,
      status: 'incomplete',
      async_val_rule_flag: 'Y',
      ...stampUpload(view.state, 'pre_submit', position),
    };
  return {
    ...claim,
    status: 'submitted',
    ...(ignoreWarnings && { ignore_warning: 'Y' }),
    ...stampUpload(view.state, 'submit', position),
  };
}

/** After an asynchronous check the server holds the claim, and only needs to hear that the warnings are accepted. */
export function readIgnoreWarningsBody(view: ClaimView, position?: Position): object {
  return readApproverSubmitBody(view.claim, [], stampUpload(view.state, 'submit_ignore_warning', position));
}

export function readModificationBody(view: ClaimView, ignoreWarnings: boolean): ClaimHeader {
  const { workflow, custom_line, custom_line_delete } = view.claim;
  const node = workflow?.find(({ status, user_id }) => status === 'modifying' && sameId(user_id, getUserId(view)));
  const deleted = asList<number>(custom_line_delete).map((id) => ({ id, delete_flag: 'Y' as const }));
  return {
    ...withoutConsent(view),
    ...(node && { path_id: node.path_id }),
    ...(ignoreWarnings && { ignore_warning: 'Y', skip_check: 'Y' }),
    path_status: 'modified',
    transaction_id: generateTransactionId(view.state, 'modify'),
    ...(deleted.length > 0 && { custom_line: [...(custom_line ?? []), ...deleted] }),
  };
}

/** The revisable columns, as they are and as they shall be. */
export function getPackageNewVersion(view: ClaimView, revision_status: ClaimStatus): object {
  const { claim } = view;
  const names = getHeaderVersionNames(getHeaderDocumentColumns(view));
  const valuesOf = (source: ClaimHeader) => Object.fromEntries(names.map((name) => [name, source[name]]));
  return {
    revision_status,
    header_id: claim.header_id,
    document_id: claim.document_id,
    revision_id: claim.new_version?.revision_id || undefined,
    old_value: valuesOf(claim),
    new_value: valuesOf(getRevisionCopy(view)),
    formula_description: claim.formula_description,
  };
}
