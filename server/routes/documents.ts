/*
 * Carries a claim from its first save through submission, changes, withdrawal and closing, and
 * shows documents to those who may see them. Owner actions go through owned, reading goes through
 * visible. An upload first settles which stored document it means, then reads the content, then
 * creates or updates the document, and only then submits or checks it. The order matters: nothing
 * is saved here until readUpload has succeeded. Full answers come from presentDocument, list
 * entries from presentCard.
 */
import { presentFindings } from '../approval/findings';
import { documentTypes, findType, isCreatable, takesReceipts } from '../company/documentTypes';
import { byDocumentId, byHeaderId, owned, visible } from '../documents/access';
import { ownDocuments, presentCard, sharedDocuments } from '../documents/cards';
import { isEditable, type StoredDocument } from '../documents/document';
import { remainingLeave } from '../documents/leave';
import { close, remove, revise, withdraw } from '../documents/ownerActions';
import { lockStatus, presentDocument } from '../documents/present';
import { createDocument, saveDraft } from '../documents/saving';
import { preSubmit, startLockClock, submit, submitChanges, submitOrLock } from '../documents/submission';
import { readUpload } from '../documents/upload';
import type { Call } from '../http/call';
import { DESK, done, MINI, paged, PRODUCT, routes } from '../http/call';
import { numberOf, recordsOf, textOf } from '../http/input';
import { badRequest, forbidden } from '../http/refusal';

/**
 * Takes a document id; a header id needs byHeaderId, as in uploadedDocument.
 */
const ownDocument = (c: Call, documentId: unknown) => owned(c.var, byDocumentId(c.var.state, documentId));

/** The document that an earlier upload created, whose answer may never have arrived. */
function createdBefore({ var: { state, userId, body } }: Call): StoredDocument | undefined {
  // The leading test of creation_key keeps a document stored without a key from matching a body
  // without one.
  const document = [...state.documents.values()].find(
    ({ owner, creation_key }) => creation_key && owner === userId && creation_key === body['creation_key'],
  );
  // Undefined makes saveUpload create a document. An editable one is handed back and saved over,
  // so repeating an upload makes no second document. One that can no longer be edited is refused
  // with its number.
  if (!document || isEditable(document.status)) return document;
  throw badRequest(`Already submitted as ${document.document_num}.`, `已提交，单号 ${document.document_num}。`);
}

/** After a quick save the client knows only the header id of a new document. */
function uploadedDocument(c: Call): StoredDocument | undefined {
  const { document_id, header_id } = c.var.body;
  // Missing and zero ids both count as no id, and only then is the creation key consulted.
  if (!numberOf(document_id) && !numberOf(header_id)) return createdBefore(c);
  // If both ids are given, document_id decides and header_id is ignored.
  return numberOf(document_id) ? ownDocument(c, document_id) : owned(c.var, byHeaderId(c.var.state, header_id));
}

/**
 * Returns the stored document, new or existing, for the caller to submit or check. The complete
 * flag is handed on to readUpload: upload sets it for submissions and checks, quickSave leaves it
 * false.
 */
async function saveUpload(c: Call, complete: boolean): Promise<StoredDocument> {
  const existing = uploadedDocument(c);
  // An existing document keeps its own type; the type in the body counts only for a new one.
  const type = findType(existing?.header_type_id ?? c.var.body['header_type_id']);
  if (!type || !isCreatable(type)) throw forbidden();
  const content = await readUpload(c.var, c.var.body, existing ?? { header_type_id: type.type_id }, complete);
  // The creation key goes along with the new document, because createdBefore looks for it when the
  // same upload comes again.
  if (!existing) return createDocument(c.var, content, textOf(c.var.body['creation_key']));
  saveDraft(c.var.state, existing, content);
  return existing;
}

/** One route takes saves, submissions, checks before a submission, and revisions. */
async function upload(c: Call) {
  const { state, body } = c.var;
  // A revision ends inside this branch, before any claim content is read from the body or saved as
  // a draft.
  if (body['revision_status']) {
    const document = ownDocument(c, body['document_id']);
    revise(state, document, body);
    return c.json(presentDocument(c.var, document));
  }
  const submitting = body['status'] === 'submitted';
  // If the body asks for both, the submission wins and no separate check is run.
  const checking = !submitting && body['async_val_rule_flag'] === 'Y';
  const document = await saveUpload(c, submitting || checking);
  // Exactly one branch runs. A plain save empties the findings, so the results of an earlier check
  // do not outlive the content they were about.
  if (submitting) submitOrLock(state, document, body['ignore_warning'] === 'Y');
  else if (checking) preSubmit(state, document);
  else document.findings = [];
  return c.json(presentDocument(c.var, document));
}

/** Saves a claim whose expense was merged or has lost a receipt. One that is being modified is left as it is. */
async function quickSave(c: Call) {
  const existing = uploadedDocument(c);
  // One modifying step anywhere in the route is enough. For a new document this is undefined and
  // the save goes ahead; otherwise only the two ids are sent back and nothing is written.
  const beingModified = existing?.route.some(({ status }) => status === 'modifying');
  const { header_id, document_id } = existing && beingModified ? existing : await saveUpload(c, false);
  return c.json({ header_id, document_id });
}

function listOwn(c: Call) {
  const { body, language } = c.var;
  return done(
    c,
    paged(ownDocuments(c.var, body), body, (document) => presentCard(document, language)),
  );
}

/** What the company's price standards say about the one line of the document that was sent. */
function standardTexts(c: Call): string[] {
  const [line] = recordsOf(c.var.body['claim_line']);
  const lineType = findType(c.var.body['header_type_id'], c.var.language)?.exp_type_assign?.find(
    ({ line_type_id }) => line_type_id === line?.['type_id'],
  );
  // An unknown document type, a line type that is not assigned to it, and a line type without
  // standards all end in an empty list.
  return lineType?.standards?.flatMap(({ description = [] }) => description) ?? [];
}

export const documentRoutes = routes()
  .on(['POST', 'PUT'], `${DESK}/claimheader`, upload)
  .on(['POST', 'PUT'], `${DESK}/claimheader/simple`, quickSave)
  .get(`${DESK}/claimheader/new/:id`, (c) =>
    c.json(presentDocument(c.var, visible(c.var, byDocumentId(c.var.state, c.req.param('id'))))),
  )
  .post(`${DESK}/find/sharedocumentquery/:id`, (c) =>
    c.json(presentDocument(c.var, visible(c.var, byHeaderId(c.var.state, c.req.param('id'))))),
  )
  .post(`${DESK}/claimheader/workflow/approver/submit`, async (c) => {
    const { state, body } = c.var;
    const document = ownDocument(c, body['document_id']);
    // The result is not used. This route brings no new content, so the stored content is read
    // again with the complete flag set, and that has to succeed before the document is submitted.
    await readUpload(c.var, document.content, document, true);
    submit(state, document, body['ignore_warning'] === 'Y', recordsOf(body['submit_approver_list']));
    return c.json(presentDocument(c.var, document));
  })
  .post(`${PRODUCT}/document/v2/one/modifying`, async (c) => {
    const { state, body } = c.var;
    const document = ownDocument(c, body['document_id']);
    const content = await readUpload(c.var, body, document, true);
    // Unlike in an upload, the new content is not saved as a draft first: submitChanges receives
    // it together with the document.
    submitChanges(state, document, content, body['ignore_warning'] === 'Y');
    return c.json(presentDocument(c.var, document));
  })
  .post(`${PRODUCT}/duplicate/check`, (c) => {
    const document = visible(c.var, byHeaderId(c.var.state, c.var.body['header_id']));
    // The clock is started first, so lockStatus is worked out on a document whose clock has been
    // dealt with.
    startLockClock(document);
    return done(c, lockStatus(c.var, document));
  })
  .put(`${DESK}/claimheader/withdraw/:id`, (c) => {
    withdraw(c.var.state, ownDocument(c, c.req.param('id')));
    return done(c);
  })
  .delete(`${DESK}/claimheader/:id`, (c) => {
    remove(c.var.state, ownDocument(c, c.req.param('id')));
    return done(c);
  })
  .put(`${PRODUCT}/document/v2/one/close/:id`, (c) => {
    const document = ownDocument(c, c.req.param('id'));
    // The findings that close returns go out with the answer. Here ignore_warning is read from the
    // query, not from the body as in the submissions.
    const findings = close(c.var.state, document, c.req.query('ignore_warning') === 'Y');
    return done(c, { val_rule_result: presentFindings(document, findings, c.var.language) });
  })
  .post(`${MINI}/claim/mylist`, listOwn)
  .post(`${MINI}/document/sharedocumentquery`, (c) =>
    c.json(sharedDocuments(c.var, c.var.body).map((document) => presentCard(document, c.var.language))),
  )
  .post(`${PRODUCT}/document/v2/list/myDoc`, listOwn)
  .get(`${DESK}/webconfig/exp_header_type/line_type/receipts`, (c) =>
    c.json(documentTypes.en.filter(takesReceipts).map(({ type_id }) => ({ type_id }))),
  )
  .post(`${DESK}/standard`, (c) => c.json({ status_code: 0, description: standardTexts(c) }))
  .post(`${PRODUCT}/absence/listDate/remaining/all`, (c) => done(c, remainingLeave(c.var)));
