/*
 * Answers the pickers with which a document is linked to others: which search conditions to show,
 * which documents or book entries are on offer, and whether a chosen assignment would be accepted.
 * What is on offer comes from `offeredDocuments` and `bookEntries`; the handlers here page it and
 * present each row. The assignment check answers with an empty success or with the first refusal.
 */
import type { ListCondition } from '@contract/api/approval';
import type { LinkCondition } from '@contract/api/links';
import { findType } from '../company/documentTypes';
import { byHeaderId } from '../documents/access';
import { bookEntries, documentInBook, offeredDocuments } from '../documents/linkOffers';
import { presentLink, requireLinkable } from '../documents/links';
import { presentDocument } from '../documents/present';
import type { Call } from '../http/call';
import { DESK, done, MINI, paged, pageOf, PRODUCT, routes } from '../http/call';
import { idsOf, numberOf, recordsOf } from '../http/input';
import { notFound } from '../http/refusal';

function linkConditions({ var: { say }, req }: Call): LinkCondition[] {
  // A missing or unknown header type counts as one without columns, so the picker gets an empty
  // list of conditions and not a refusal.
  const columns = findType(req.query('headerTypeId'))?.columns ?? [];
  if (!columns.some(({ application_column_name }) => application_column_name === 'project_id')) return [];
  const project = { application_column_name: 'project_id', column_type: 'project', condition_type: 'in' };
  return [{ ...project, end_user_column_name: say('Project', '项目'), enabled_flag: 'Y' }];
}

function bookConditions({ var: { say } }: Call): ListCondition[] {
  return [
    { code: 'supplier_id', name: say('Supplier', '供应商'), type: 'supplier', condition_type: 'in', enabled_flag: 'Y' },
  ];
}

function listBook(c: Call) {
  const { rows, present } = bookEntries(c.var, c.var.body);
  // This request calls its page fields `pagesize` and `page`, so they are renamed to what `pageOf`
  // reads. Rows are presented after the cut, which spares the work for other pages, while the
  // total counts all rows.
  const page = pageOf(rows, { page_size: c.var.body['pagesize'], page_num: c.var.body['page'] });
  return done(c, page.map(present), { total_count: rows.length });
}

function validateAssignment(c: Call) {
  const header_type_id = numberOf(c.var.body['header_type_id']);
  for (const { header_id, line_ids } of recordsOf(c.var.body['link_header'])) {
    // For each linked document, its existence is checked first, then whether it can be linked to
    // the header type, then its lines. One failure refuses the whole assignment. An empty
    // `line_ids` passes, since `every` holds for an empty list; a document without claim lines
    // fails as soon as one line id is sent.
    const document = byHeaderId(c.var.state, header_id);
    requireLinkable(c.var, { header_type_id, link_header_id: document.header_id }, true);
    if (!idsOf(line_ids).every((id) => document.content.claim_line?.some(({ line_id }) => line_id === id)))
      throw notFound();
  }
  return done(c);
}

/**
 * The four lists share one set of conditions; each name here becomes a path of its own below.
 */
const BOOK_LISTS = ['bookHeaderPending', 'bookHeaderClosed', 'bookLinePending', 'bookLineClosed'];

export const linkPickerRoutes = routes()
  .get(`${PRODUCT}/document/v2/exp_header_type_link`, (c) => done(c, linkConditions(c)))
  .post(`${MINI}/document/list/link`, (c) =>
    done(
      c,
      paged(offeredDocuments(c.var, c.var.body), c.var.body, (document) => presentLink(c.var, document)),
    ),
  )
  .on(
    'GET',
    BOOK_LISTS.map((list) => `${PRODUCT}/document/v2/list/config/condition/enabled/${list}`),
    (c) => done(c, bookConditions(c)),
  )
  .post(`${MINI}/exp_book/all`, listBook)
  .post(`${DESK}/book/assignValidate`, validateAssignment)
  .get(`${DESK}/book/findOne/:book/:id`, (c) =>
    c.json(presentDocument(c.var, documentInBook(c.var, c.req.param('book'), c.req.param('id')))),
  );
