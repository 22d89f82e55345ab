/** Loading, saving and acting on one document. A claim goes up as the text that `claimStringify` writes. */
import type { AbsenceBalance, CloseResult, LockStatus, StandardDescription } from '@contract/api/documents';
import type { Flag, Id, Maybe, UnknownRecord } from '@contract/base';
import type { ClaimHeader, ShareEntry } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { RedConfirmation } from '@contract/expense';
import type { ServerReply } from '@contract/server';
import { encodedPath } from '../addresses';
import { claimOf, listIn, mended, payloadList } from './answers';
import { COMPANY_TIME_ZONE, documentService, parsed, productService, type Json } from './request';

/**
 * One minute, applied by `uploadClaimToServer`. The other uploads in this module pass no timeout
 * of their own.
 */
const UPLOAD_TIMEOUT_MS = 60_000;

/**
 * The answer to an upload carries the lock fields beside those of the claim, so a caller has to
 * look at both before it takes the claim as saved.
 */
type UploadedClaim = ClaimHeader & LockStatus;

/**
 * Decides between creating and updating. The string "0" is truthy in JavaScript and needs its own
 * test; null, undefined and the empty string already fail the first one.
 */
const isStored = (id: Maybe<Id>) => Boolean(id) && id !== '0';

/** Takes the `document_id` of an own document, but the `header_id` of a shared one. */
export function getClaimById(id: Id, shared?: boolean) {
  // The two kinds differ in method as well as address: a shared document is asked for by POST with
  // an empty body, an own one by GET. Both answers then go through `claimOf`, so callers get the
  // same shape either way.
  const answer = shared
    ? documentService.post<ClaimHeader>(encodedPath`find/sharedocumentquery/${id}`, {})
    : documentService.get<ClaimHeader>(encodedPath`claimheader/new/${id}`);
  return answer.then(claimOf);
}

export function getLinkClaimDetail(signature: string) {
  return documentService.post<ClaimHeader>('claimheader/link', { signature }).then(claimOf);
}

export function uploadClaimToServer(claim: string, documentId?: Maybe<Id>) {
  // A stored document is updated by PUT, anything else is created by POST: id "57" gives PUT,
  // while "0" or a missing id gives POST. The chosen method is called detached from the service,
  // so `put` and `post` must work without `this`.
  const upload = isStored(documentId) ? documentService.put : documentService.post;
  return upload<UploadedClaim>('claimheader', parsed(claim), { timeout: UPLOAD_TIMEOUT_MS });
}

/** Stores the claim without running the rules or moving it on. */
export function syncClaimToServer(claim: string, documentId?: Maybe<Id>) {
  // Makes the same choice as `uploadClaimToServer`, so the caller must pass the id once the
  // document has one; otherwise a second save would be sent as a new document. This request has no
  // extended timeout.
  const upload = isStored(documentId) ? documentService.put : documentService.post;
  return upload<ClaimHeader>('claimheader/simple', parsed(claim));
}

export function submitApproverClaimToServer(submission: Json) {
  return documentService.post<UploadedClaim>('claimheader/workflow/approver/submit', parsed(submission));
}

export function uploadClaimModificationToServer(claim: string) {
  return productService.post<UploadedClaim>('document/v2/one/modifying', parsed(claim));
}

/**
 * The answer comes back still wrapped, and its payload may be null, so callers must test it before
 * reading a lock field.
 */
export function fetchClaimLockStatus(header_id: Maybe<Id>, header_type_id: Maybe<Id>) {
  return productService.post<ServerReply<LockStatus | null>>('duplicate/check', { header_id, header_type_id });
}

/**
 * Unlike `getClaimById`, this hands back the server's wrapper as it is; the caller has to take the
 * claim out of its `data`.
 */
export function sendLineLinkage(claim: string) {
  return productService.post<ServerReply<ClaimHeader>>('document/v2/one/linkage', parsed(claim));
}

export function deleteClaimFromServer(documentId: Id) {
  return documentService.unread.delete(encodedPath`claimheader/${documentId}`);
}

export function withdrawClaimFromServer(documentId: Id) {
  return documentService.unread.put(encodedPath`claimheader/withdraw/${documentId}`);
}

export function closeClaimFromServer(documentId: Id, ignoreWarnings?: boolean) {
  // The parameter is left out unless warnings are to be ignored. A caller can thus close without
  // it first, show what comes back, and repeat the call with `ignoreWarnings` set.
  const params = ignoreWarnings ? { ignore_warning: 'Y' } : undefined;
  // The second argument of `put` is the body. The explicit undefined keeps its place, so that the
  // options with `params` arrive as the third.
  return productService
    .put<ServerReply<CloseResult>>(encodedPath`document/v2/one/close/${documentId}`, undefined, {
      params,
    })
    .then(mended);
}

/**
 * The address serves operations in general: `type` names the one wanted and `input` holds its
 * arguments.
 */
export function linkCloseFromServer(header_id: Id, link_close: Flag) {
  return documentService.unread.post('claimheader/operation', { type: 'link_close', input: { header_id, link_close } });
}

export function submitClaimShare(header_id: Id, share: Json<ShareEntry[]>) {
  // Only the share list may arrive as JSON text, so it is parsed by itself and then placed beside
  // the id.
  return documentService.unread.post('claimheader/update/share', { header_id, share: parsed(share) });
}

/** The body of the answer is the address of the file. */
export function fetchPrintReport(header_id: Id) {
  const body = { header_id, invoice_flag: 'Y', preview_flag: 'N', timezone: COMPANY_TIME_ZONE };
  return documentService.post<string>('report', body, { allows: 'text' });
}

/**
 * Posts to the same address as `fetchPrintReport`. Here `print_template_id` selects the layout and
 * no `invoice_flag` is sent. The answer is plain text again, hence `allows: 'text'`.
 */
export function fetchTemplatePrintReport(header_id: Id, print_template_id: Id) {
  const body = { header_id, print_template_id, preview_flag: 'N', timezone: COMPANY_TIME_ZONE };
  return documentService.post<string>('report', body, { allows: 'text' });
}

export function sendClaimToEmail(header_id: Id, printer_address: Maybe<string>) {
  // The time zone goes under `time_zone` here, but under `timezone` in the two report requests, so
  // their bodies can't be shared as they stand.
  const body = { header_id, printer_address, invoice_flag: 'Y', time_zone: COMPANY_TIME_ZONE };
  return productService.unread.post('document/v2/one/send_mail_to_owner', body);
}

export function fetchStandardDescription(claimWithOneLine: Json) {
  return documentService.post<StandardDescription>('standard', parsed(claimWithOneLine));
}

/** Some servers answer the bare list. */
export async function getProjectTypeColumn(): Promise<ColumnDefinition[]> {
  const { data } = await documentService.post<ColumnDefinition[] | ServerReply<ColumnDefinition[]>>(
    'typeandcolumn/config',
    { source: 'pjm_project' },
  );
  // A bare list is used directly, and otherwise the list is looked for under `data`. The optional
  // access lets an empty body reach `listIn` as undefined instead of throwing here.
  return listIn(Array.isArray(data) ? data : data?.data);
}

/** The document types that take lines of this type. */
export function fetchAvailableHeaderTypes(lineTypeId: Id) {
  return documentService.get<{ type_id: number }[]>(encodedPath`webconfig/exp_header_type/line_type/${lineTypeId}`);
}

export function fetchAllAbsenceRemaining(query: Json) {
  return productService
    .post<ServerReply<AbsenceBalance[]>>('absence/listDate/remaining/all', parsed(query))
    .then(payloadList);
}

/**
 * The confirmation stays inside the server's wrapper, whereas `fetchMapInfo` below is typed as a
 * bare record. Callers read the two answers differently.
 */
export function fetchRedConfirmationDetail(id: Id) {
  const path = 'redLetterConfirmation/getRedLetterConfirmationDetailByQuery';
  return productService.get<ServerReply<RedConfirmation>>(path, { id });
}

export function fetchMapInfo() {
  return productService.get<UnknownRecord>('document/config/mapInfo/getMapInfo');
}
