/** What is done beside a claim: repaying advances, sharing, deliveries, printing and mailing. */
import type { AdvanceKind } from '@contract/engine';
import { PRINTABLE } from '../company/settings';
import { byHeaderId, owned, visible } from '../documents/access';
import { openAdvances } from '../documents/advances';
import { addDelivery, removeDelivery } from '../documents/deliveries';
import type { StoredDocument } from '../documents/document';
import { printDocument } from '../documents/printing';
import { replaceShares } from '../documents/shares';
import type { Call } from '../http/call';
import { DESK, done, paged, PRODUCT, routes, serverRoot } from '../http/call';
import { numberOf, recordsOf, textOf } from '../http/input';
import { badRequest, changedMeanwhile } from '../http/refusal';
import { recordsByIds } from '../masterData/catalogue';

/**
 * The kind is fixed when the routes are built, so both advance lists share one handler. The same
 * body serves openAdvances as its filter and paged as its paging input.
 */
const listAdvances = (kind: AdvanceKind) => (c: Call) =>
  done(
    c,
    paged(openAdvances(c.var, kind, c.var.body), c.var.body, (advance) => advance),
  );

/**
 * Finds the document by header_id, passes it through visible, and refuses a status outside
 * PRINTABLE as changed meanwhile. Printing and mailing both start here.
 */
function printable(c: Call): StoredDocument {
  const document = visible(c.var, byHeaderId(c.var.state, c.var.body['header_id']));
  if (!PRINTABLE.includes(document.status)) throw changedMeanwhile();
  return document;
}

export const claimSideRoutes = routes()
  .post(`${PRODUCT}/document/v2/list/request_advance`, listAdvances('petty_cash'))
  .post(`${PRODUCT}/document/v2/list/request_supplier`, listAdvances('supplier_advance'))
  .post(`${DESK}/claimheader/update/share`, (c) => {
    const { header_id, share } = c.var.body;
    return done(c, replaceShares(c.var, byHeaderId(c.var.state, header_id), recordsOf(share)));
  })
  .post(`${DESK}/update/userdeliver`, (c) => {
    for (const { header_id, delivery_num, delete_flag } of recordsOf(c.var.body['deliveries'])) {
      // Only an exact 'Y' removes; a missing flag or another value adds.
      const change = delete_flag === 'Y' ? removeDelivery : addDelivery;
      // Ownership is asked for each entry, since one request may name several documents.
      change(owned(c.var, byHeaderId(c.var.state, header_id)), textOf(delivery_num));
    }
    return done(c);
  })
  .post(`${DESK}/report`, (c) => {
    const name = printDocument(c.var, printable(c), numberOf(c.var.body['print_template_id']));
    // The answer is plain text without an envelope: the full address of the printed file.
    return c.text(`${serverRoot(c)}demo/files/${name}`);
  })
  // The demo has no post office: it only checks that this mail could be sent.
  .post(`${PRODUCT}/document/v2/one/send_mail_to_owner`, (c) => {
    // Called only for its refusal. Printing is content with a visible document, while mailing also
    // needs an owned one.
    owned(c.var, printable(c));
    const address = recordsByIds(c.var, 'user', [String(c.var.userId)])[0]?.['email_address'];
    // The test for an empty address comes first because a user without an address and a body
    // without one would otherwise compare as equal, undefined with undefined.
    if (!address || address !== c.var.body['printer_address'])
      throw badRequest('This is not your e-mail address.', '该邮箱不是您的邮箱。');
    return done(c);
  });
