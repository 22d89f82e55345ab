/** What the link pickers are offered: documents, and the entries of books. */
import type { DocumentBook } from '@contract/api/ledgers';
import type { ClaimLine } from '@contract/claim';
import { books } from '../company/books';
import { findType } from '../company/documentTypes';
import { findPerson } from '../company/people';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { idsOf, numberOf, recordsOf, valuesOf } from '../http/input';
import { forbidden, notFound } from '../http/refusal';
import { filtered, oneOf, sorted } from '../http/search';
import { sum } from '../values';
import type { Asker } from './access';
import { byHeaderId, isSharedWith } from './access';
import { documentFilters, presentCard } from './cards';
import type { StoredDocument } from './document';
import { amountOf, isApproved, isBinding } from './document';
import { mayBuildOn } from './links';

/**
 * The department isn't stored in the document: it is looked up from the owner, so it follows the
 * person's current record.
 */
const filters = {
  ...documentFilters,
  branch_id: oneOf<StoredDocument>(({ content }) => content.branch_id),
  supplier_id: oneOf<StoredDocument>(({ content }) => content.supplier_id),
  project_id: oneOf<StoredDocument>(({ content }) => content.project_id),
  submit_department: oneOf<StoredDocument>(({ owner }) => findPerson(owner)?.department_id),
};

/** The latest submission first, unless the query asks for another order. */
function search({ state }: Asker, query: Fields, isOffered: (document: StoredDocument) => boolean) {
  // The map yields documents in the order in which they were added, so reversing puts the latest
  // addition first before the sort.
  const offered = filtered([...state.documents.values()].filter(isOffered).reverse(), query, filters);
  // The query's own sorts come first; the submission date is appended as the last one.
  const sorts = [...recordsOf(query['sorts']), { field: 'submit_date' }];
  // A document that was never submitted sorts as date 0.
  return sorted(offered, sorts, { submit_date: (document) => document.submit_date ?? 0 });
}

export function offeredDocuments(asker: Asker, query: Fields): readonly StoredDocument[] {
  const linkTypes = valuesOf(query['link_type']);
  // Preceding types that have a `link_source` are passed over. Without `link_type` in the query
  // every remaining type counts, and an unknown current type leaves no types, so nothing is
  // offered.
  const typeIds = (findType(query['current_header_type_id'])?.preceding_types ?? [])
    .filter(({ link_source, link_type }) => !link_source && (linkTypes.length === 0 || linkTypes.includes(link_type)))
    .map(({ type_id }) => type_id);
  // Offers approved documents whose link is still open. `shared_flag` switches between two lists,
  // the asker's own documents and those shared with them, and doesn't join them.
  return search(
    asker,
    query,
    (document) =>
      typeIds.includes(document.header_type_id) &&
      isApproved(document) &&
      !document.link_close &&
      (query['shared_flag'] === 'Y' ? isSharedWith(asker, document) : document.owner === asker.userId),
  );
}

function findBook(bookId: unknown): DocumentBook {
  const book = books.en.find(({ book_id }) => book_id === numberOf(bookId));
  if (!book) throw notFound();
  return book;
}

/**
 * The one rule for membership of a book, used both for the list and for opening a single document,
 * so that the two agree on type and access.
 */
const standsIn = (asker: Asker, book: DocumentBook, document: StoredDocument) =>
  document.header_type_id === book.header_type_id && mayBuildOn(asker, document);

export function documentInBook(asker: Asker, bookId: unknown, headerId: unknown): StoredDocument {
  const document = byHeaderId(asker.state, headerId);
  if (!standsIn(asker, findBook(bookId), document)) throw forbidden();
  return document;
}

/**
 * `line` is set only in books of type `line`. Its presence decides below which id and which amount
 * an entry goes by.
 */
interface Entry {
  document: StoredDocument;
  line?: ClaimLine;
}

/** The amounts that submitted documents have drawn on each line, and on each header. */
function drawnAmounts({ state }: Asker) {
  const [lines, headers] = [new Map<unknown, number>(), new Map<unknown, number>()];
  // An empty link id adds nothing. Several draws on one id add up: 100 and then 50 give 150.
  const add = (to: typeof lines, id: unknown, amount: number) => id && to.set(id, sum([to.get(id) ?? 0, amount]));
  for (const document of [...state.documents.values()].filter(isBinding)) {
    add(headers, document.content.link_header_id, amountOf(document));
    for (const line of document.content.claim_line ?? []) add(lines, line.link_line_id, line.claim_amount ?? 0);
  }
  // Gives undefined, not 0, for an entry that nothing draws on. `hide_linked` relies on the
  // difference: an entry that is linked with an amount of 0 is hidden too.
  return ({ document, line }: Entry) => (line ? lines.get(line.line_id) : headers.get(document.header_id));
}

/** What the open document links already is never offered, and with `hide_linked` nothing that another draws on. */
export function bookEntries(caller: Caller, query: Fields) {
  const book = findBook(query['book_id']);
  const isInState = (document: StoredDocument) =>
    query['status'] === 'closed' ? document.status === 'closed' : isApproved(document);
  // Here the type is that of the open document, and no condition.
  const conditions = { ...query, header_type_id: undefined };
  // Access and state are decided for each document before it is split, so all lines of a document
  // come in or stay out together at this step.
  const entries = search(
    caller,
    conditions,
    (document) => standsIn(caller, book, document) && isInState(document),
  ).flatMap((document): Entry[] =>
    book.book_type === 'line'
      ? (document.content.claim_line ?? []).map((line) => ({ document, line }))
      : [{ document }],
  );
  // The totals are gathered once here and shared by the filter and by `present`, instead of
  // walking through all documents for each row.
  const drawnOn = drawnAmounts(caller);
  // The ids must be of the same kind as the entries: line ids in a line book, header ids
  // otherwise.
  const taken = idsOf(query[book.book_type === 'line' ? 'linked_line' : 'linked_header']);
  // A second round of filtering, since the type of a line can only be asked for once the documents
  // are split into entries.
  const rows = filtered(entries, query, { line_type_id: oneOf(({ line }) => line?.type_id) }).filter(
    (entry) =>
      !taken.includes(entry.line?.line_id ?? entry.document.header_id) &&
      (query['hide_linked'] !== 'Y' || drawnOn(entry) === undefined),
  );

  // With a total of 1000 and 300 drawn, the entry shows 700 remaining. An entry that nobody draws
  // on shows 0 drawn and its full total.
  function present(entry: Entry) {
    const { document, line } = entry;
    const total = line ? (line.claim_amount ?? 0) : amountOf(document);
    const drawn = drawnOn(entry) ?? 0;
    return {
      ...presentCard(document, caller.language),
      book_line: line && { line_id: line.line_id },
      total_claim_amount: total,
      fh_total_claim_amount: drawn,
      rm_total_claim_amount: sum([total, -drawn]),
    };
  }
  // Rows go back unpresented along with the function for them, so the caller chooses which ones to
  // turn into cards.
  return { rows, present };
}
