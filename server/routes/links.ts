/*
 * Handles three requests about linked documents: opening one by its signature, closing or
 * reopening a document for links, and pressing a linkage button on a form. Closing sets a flag on
 * the stored document. Linkage works on the content that the client sends, whether or not the
 * document has been saved before, and answers with the completed form.
 */
import type { ClaimHeader } from '@contract/claim';
import { findType } from '../company/documentTypes';
import { findPerson } from '../company/people';
import { byHeaderId, owned } from '../documents/access';
import { isApproved, typeOf } from '../documents/document';
import { bySignature } from '../documents/links';
import { presentContent, presentDocument } from '../documents/present';
import { readUpload } from '../documents/upload';
import type { Call } from '../http/call';
import { DESK, done, PRODUCT, routes } from '../http/call';
import { fieldsOf, numberOf, recordsOf } from '../http/input';
import { badRequest, changedMeanwhile, forbidden } from '../http/refusal';

function closeLinks(c: Call) {
  if (c.var.body['type'] !== 'link_close') throw badRequest('There is no such operation.', '操作类型无效。');
  const { header_id, link_close } = fieldsOf(c.var.body['input']);
  const document = owned(c.var, byHeaderId(c.var.state, header_id));
  // The type is tested before the status, so a document whose type has no following types is
  // forbidden whether approved or not.
  if (!typeOf(document).following_types) throw forbidden();
  if (!isApproved(document)) throw changedMeanwhile();
  // Anything other than 'Y', a missing value included, opens the document for links again.
  document.link_close = link_close === 'Y';
  return done(c);
}

/** The company's one linkage button adds the owner's manager to the block that it stands on. Nothing is saved. */
async function runLinkage(c: Call) {
  const { state, userId, body } = c.var;
  // The button's id is taken out, and what remains is read as the document's fields.
  const { linkage_id, ...sent } = body;
  // Without a header id, or with 0, the form belongs to a document not saved yet. Otherwise it
  // must be the caller's own, and its stored type then outranks the type sent.
  const document = numberOf(sent['header_id']) ? owned(c.var, byHeaderId(state, sent['header_id'])) : undefined;
  const type = findType(document?.header_type_id ?? sent['header_type_id']);
  const block = type?.blocks?.find(({ buttons }) => recordsOf(buttons).some(({ id }) => id === numberOf(linkage_id)));
  if (!type || !block) throw badRequest('This document has no such button.', '单据没有该按钮。');

  const entered = await readUpload(c.var, sent, document ?? { header_type_id: type.type_id }, false);
  const manager = { type_id: block.custom_type_id, user_id: findPerson(userId)?.manager_id };
  const lines = entered.custom_line ?? [];
  // Both the block's type and the person must match. Pressing the button twice therefore adds one
  // line, while the manager's presence in another block does not count.
  const isListed = lines.some((line) => line.type_id === manager.type_id && line.user_id === manager.user_id);
  const content: ClaimHeader = { ...entered, custom_line: isListed ? lines : [...lines, manager] };
  // The new content goes into a copy, which leaves the stored document as it was. A form without a
  // document has only its content to present.
  return done(c, document ? presentDocument(c.var, { ...document, content }) : presentContent(c.var, content));
}

export const linkRoutes = routes()
  .post(`${DESK}/claimheader/link`, (c) => c.json(presentDocument(c.var, bySignature(c.var, c.var.body['signature']))))
  .post(`${DESK}/claimheader/operation`, closeLinks)
  .post(`${PRODUCT}/document/v2/one/linkage`, runLinkage);
