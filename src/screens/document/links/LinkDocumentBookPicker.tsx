/*
 * Lists the entries of a book and links the picked ones to the open document. The book's columns
 * load first, and the entries follow once the filter has reported. Each pick is validated by the
 * server before it counts. A single link is handed back at once, while in multiple mode the picks
 * are collected as ticks until the user is done; both ways end in handBack to the screen named by
 * Path.
 */
import { useState } from 'react';
import type { BookEntry } from '@contract/api/links';
import { enabledPrecedingTypes, isMultipleLink } from '@/common/claim/links';
import { isYes } from '@/common/json';
import { toggledSet } from '@/common/lists';
import { oneAtATime } from '@/common/promises';
import type { FilterColumn } from '@/components/UIComponent/filter/columns/filterColumn';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { SmartFilter } from '@/components/UIComponent/filter/SmartFilter';
import { ClaimHeaderContainer } from '@/components/UIComponent/kit/ClaimHeaderContainer';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { bookAssignValidate, getAllExpBook, getClaimByBook } from '@/services/api/books';
import { usePagedList } from '@/services/lists/usePagedList';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenParams, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { loadBookColumns, readBookFields } from './columns';
import { OfferList, PAGE_SIZE } from './OfferList';
import { readBookCard } from './readCard';

type Params = ScreenParams<'LinkDocumentBookPicker'>;

/**
 * The book's own fields are spread last, so they win over a field of the same name above.
 */
function readQuery({ book_config: book, ...params }: Params, filter: FilterResult, columns: FilterColumn[]) {
  return {
    header_type_id: params.headerTypeId,
    book_id: book.book_id,
    linked_header: params.linked_header,
    linked_line: params.linked_line,
    status: book._create_next_link_status,
    ...readBookFields(book, filter, columns),
  };
}

/** Answers nothing to the second of two quick taps. */
const validate = oneAtATime(async (entry: BookEntry, headerTypeId: number, lineIds?: number[]) => {
  // The content of the answer isn't looked at; what counts is that the call didn't throw.
  // Returning true tells a completed check from the undefined of a skipped tap.
  await bookAssignValidate(headerTypeId, [{ header_id: entry.header_id, line_ids: lineIds }]);
  return true;
});

/** The entries of a book that the open document may link. */
export function LinkDocumentBookPicker({ params }: ScreenProps<'LinkDocumentBookPicker'>) {
  const columns = useLoad({ query: params.book_config, load: loadBookColumns });
  return (
    <ScreenFrame title={params.book_config.book_name}>
      <Loaded load={columns}>{(loaded) => <Entries params={params} columns={loaded} />}</Loaded>
    </ScreenFrame>
  );
}

function Entries({ params, columns }: { params: Params; columns: FilterColumn[] }) {
  const { book_config, headerTypeId = 0, LinkOverrideFlag, LineEditFlag, Path = 'ClaimMain' } = params;
  const { book_id, book_type, header_type_id = 0 } = book_config;
  const navigator = useNavigator();
  const type = useAppSelector((state) => state.claimHeaderReducer.global_exp_header_type.hash[header_type_id]);
  const preceding = enabledPrecedingTypes(useAppSelector((state) => state.claimHeaderReducer.document_misc));
  // The link type comes from the enabled preceding type whose source is this book. Without a
  // header type there is none.
  const linkType = headerTypeId ? preceding.find(({ link_source }) => link_source === book_id)?.link_type : undefined;
  // Even if the link type allows several entries, only one can be picked while a line is being
  // edited.
  const isMultiple = isMultipleLink(linkType) && !isYes(LineEditFlag);
  // Two lines of one document share a header_id, so a line book needs the line's id to tell them
  // apart. With header_id 40 and line_id 7 the key is 7 in a line book and 40 in others; a missing
  // line id falls back to 40.
  const keyOf = ({ header_id, book_line }: BookEntry) => (book_type === 'line' && book_line?.line_id) || header_id;

  // Undefined means that the filter hasn't reported yet, which differs from an empty filter. The
  // list stays disabled until then, so it doesn't load once unfiltered and then again.
  const [filter, setFilter] = useState<FilterResult>();
  const [selected, setSelected] = useState<ReadonlySet<number>>(new Set());
  const list = usePagedList({
    query: readQuery(params, filter ?? {}, columns),
    enabled: filter !== undefined,
    pageSize: PAGE_SIZE,
    busyFor: ['reload', 'more'],
    idOf: keyOf,
    fetchPage: (query, page) => getAllExpBook({ ...query, pagesize: PAGE_SIZE, page }),
    // A further page leaves the earlier rows in place, so the ticks stay valid. Other loads start
    // with none.
    onLoaded: (_state, kind) => kind !== 'more' && setSelected(new Set()),
  });

  // Shared by both ways of handing back, so the receiving screen gets the same flags and book for
  // one entry or several.
  const always = { LinkDocumentBookFlag: true, LinkOverrideFlag, linkType, book_id };
  async function link(entry: BookEntry) {
    const key = keyOf(entry);
    // Line ids are sent only for a line book. When the check is skipped or throws, nothing is
    // ticked or handed back.
    if (!(await validate(entry, headerTypeId, book_type === 'line' ? [key] : undefined))) return;
    // Time has passed during validation, so the tick is applied to the latest set and not to the
    // one this function saw when it started.
    if (isMultiple) setSelected((before) => toggledSet(before, key));
    else navigator.handBack(Path, { ...always, link_header_id: entry.header_id, link_books: [entry] });
  }

  // Taken from the loaded rows, so the entries come in list order, not in the order of ticking:
  // ticking the third row and then the first hands back the first, then the third. The keys are
  // derived from the same array, which keeps both aligned by index.
  const link_books = list.rows.filter((entry) => selected.has(keyOf(entry)));
  const keys = link_books.map(keyOf);
  const onDone = () => navigator.handBack(Path, { ...always, link_header_ids: keys, link_books });
  return (
    <SmartFilter source="LinkDocumentBook" columns={columns} onFilter={setFilter}>
      <OfferList
        {...{ list, keyOf }}
        fetchDocument={({ header_id }) => getClaimByBook(book_id, header_id)}
        onLink={link}
        action={{ name: t('button.link') }}
        choice={isMultiple ? { keys, onDone } : undefined}
      >
        {(entry, card) => <ClaimHeaderContainer {...readBookCard(entry, type)} {...card} />}
      </OfferList>
    </SmartFilter>
  );
}
