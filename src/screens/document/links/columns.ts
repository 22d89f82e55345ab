/** The conditions of the two pickers' filter bars. Both can do without those that only the server knows. */
import type { ListCondition } from '@contract/api/approval';
import type { LinkableBook } from '@contract/api/links';
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getPrimaryKey } from '@/common/columns/keys';
import { asRecords, isYes } from '@/common/json';
import { uniqueBy } from '@/common/lists';
import { ignoreFailure } from '@/common/promises';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import {
  ConditionTypeEnum,
  filterColumn,
  type FilterColumn,
} from '@/components/UIComponent/filter/columns/filterColumn';
import { filterColumnOf, knownConditionType } from '@/components/UIComponent/filter/columns/filterTypes';
import { getSelectionUpdatedColumns } from '@/components/UIComponent/filter/columns/loadSelections';
import type { FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { getFilterRequestFields } from '@/components/UIComponent/filter/requestFields';
import { t } from '@/i18n';
import * as books from '@/services/api/books';
import { fetchLinkDocumentConditions } from '@/services/api/documentLists';
import { getWebConfigByIds, stringifyColumns } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { loadFullTypes } from '@/services/setup/headerTypes';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store } from '@/store';

const { Equal, In, Like, Scope } = ConditionTypeEnum;
/**
 * Counted as 180 days in milliseconds, so the start can differ by a few days from the same date
 * six calendar months back.
 */
const SIX_MONTHS = 180 * 24 * 60 * 60 * 1000;

/**
 * Used twice: to take the starting values from the open document, and to decide which request
 * fields get the `line_` prefix.
 */
const COMPLETION_CODES = ['claim_complete', 'order_complete', 'receive_complete', 'invoice_complete'];

type Shape = [code: string, type: string, condition_type: ConditionTypeEnum];

/**
 * A function, so the texts are translated when the columns are built and not when the module
 * loads.
 */
const yesOrNo = () => ({ list: ['Y', 'N'], hash: { Y: t('Filter.bool.Y'), N: t('Filter.bool.N') } });

function fromServer({ type = '', condition_type, ...rest }: ListCondition): FilterColumn {
  return { ...rest, type, condition_type: knownConditionType(condition_type) };
}

const numberColumn = () => filterColumn('document_num', 'claim.DocumentNum', 'text', Like);
const dateColumn = () => filterColumn('submit_date', 'Filter.SubmitDate', 'date', Scope);
/**
 * Callers put the fixed columns in front, so a further condition with the same code gives way to
 * them.
 */
const firstOfEachCode = (columns: FilterColumn[]) => uniqueBy(columns, ({ code }) => code);

export async function loadDocumentColumns(headerTypeId: number): Promise<FilterColumn[]> {
  const { claimHeaderReducer } = store.getState();
  // Neither request may block the picker. If the conditions fail, the bar is left with the three
  // fixed columns.
  const [conditions] = await Promise.all([
    fetchLinkDocumentConditions(headerTypeId).catch(_NetworkError_),
    loadMissing(commonNeeds('profile')).catch(ignoreFailure),
  ]);
  const further = asRecords<ColumnDefinition>(conditions)
    .filter(({ enabled_flag }) => isYes(enabled_flag))
    .map(filterColumnOf);
  const fixed = [
    numberColumn(),
    filterColumn('header_type_id', 'Filter.DocumentType', 'header_type', In),
    dateColumn(),
  ];
  // The start date is written after the configured scope and therefore overrides a
  // `submit_date_from` in it.
  const scope = {
    ...claimHeaderReducer.document_config['_DE:link_header_search_scope'],
    submit_date_from: Date.now() - SIX_MONTHS,
  };
  return getSelectionUpdatedColumns(generateFilterColums(firstOfEachCode([...fixed, ...further]), true), { scope });
}

/**
 * What a header book can be filtered by, if its document type shows the column. The order here is
 * the order in which `shownAmong` returns them.
 */
const HEADER_CANDIDATES: Shape[] = [
  ['sub_type', 'lov:Sub Type', In],
  ['charge_user', 'user', In],
  ['charge_department', 'department', In],
  ['project_name', 'project', In],
  ['supplier_id', 'supplier', In],
  ['customer_id', 'customer', In],
  ['external_id', 'text', Like],
  ['payment_date', 'date', Scope],
  ['claim_complete', 'bool', Equal],
];

const LINE_CANDIDATES: Shape[] = [
  ['supplier_id', 'supplier', In],
  ['order_complete', 'bool', Equal],
  ['receive_complete', 'bool', Equal],
  ['invoice_complete', 'bool', Equal],
];

/** Those of the candidates that the document type shows, under its names for them. */
function shownAmong(candidates: Shape[], definitions: Partial<ColumnDefinition>[] = []): FilterColumn[] {
  // A column counts as shown when it is enabled and not hidden; with no definitions at all, no
  // candidate survives.
  const shown = definitions.filter(({ enabled_flag, hidden_flag }) => isYes(enabled_flag) && !isYes(hidden_flag));
  return candidates.flatMap(([code, column_type, condition_type]) => {
    const definition = shown.find(({ application_column_name }) => application_column_name === code);
    if (!definition) return [];
    // Code, type and condition come from the candidate and override the definition, which
    // contributes the rest, such as its name. A definition of type 'text' for `claim_complete`
    // thus still becomes a yes-or-no column.
    const column = filterColumnOf({ ...definition, application_column_name: code, column_type, condition_type });
    return { ...column, ...(column_type === 'bool' && yesOrNo()) };
  });
}

/**
 * Reads the full type from the store, so `loadFullTypes` must have finished before. An unknown
 * type yields no candidates, though a line book still gets its line type column.
 */
function typeColumns({ book_type, header_type_id = 0 }: LinkableBook): FilterColumn[] {
  const { claimHeaderReducer, globalConfigReducer } = store.getState();
  const type = claimHeaderReducer.global_exp_header_type.hash[header_type_id];
  // Header columns have to be frozen as well as shown; the line columns below are not held to
  // that.
  const frozen = type?.columns?.filter(({ frozen_flag }) => isYes(frozen_flag));
  if (book_type === 'header') return shownAmong(HEADER_CANDIDATES, frozen);
  if (book_type !== 'line') return [];
  // Line types without an id are left out of the list of choices.
  const lineTypes = globalConfigReducer.global_line_types;
  const lineType = filterColumn('line_type_id', 'Option.lineColumns.type_id', 'line_type', In, {
    list: lineTypes.flatMap(({ type_id }) => type_id ?? []),
    hash: Object.fromEntries(lineTypes.map((it) => [it.type_id, it.type])),
  });
  return [lineType, ...shownAmong(LINE_CANDIDATES, type?.line_columns)];
}

async function fetchBookConditions({ book_type, _create_next_link_status }: LinkableBook): Promise<ListCondition[]> {
  // Any status other than 'closed' is treated as pending.
  const isClosed = _create_next_link_status === 'closed';
  if (book_type === 'header')
    return isClosed ? books.fetchBookHeaderClosedConditions() : books.fetchBookHeaderPendingConditions();
  // Other kinds of book have no conditions to ask for, so no request is made.
  if (book_type !== 'line') return [];
  return isClosed ? books.fetchBookLineClosedConditions() : books.fetchBookLinePendingConditions();
}

/** The branch and the supplier start at the open document's, which have to be named. */
async function withDefaultText(source: FilterColumn, claim: ClaimHeader): Promise<FilterColumn> {
  // Other codes find no entry here and return unchanged below, which is why the next line may fall
  // back on the supplier for them.
  const type = { branch_id: 'branch', supplier_id: 'supplier' }[source.code];
  const id = source.code === 'branch_id' ? claim.branch_id : claim.supplier_id;
  // An open document without a branch or supplier needs no name, which saves the request.
  if (!type || !id) return source;
  const [record] = await getWebConfigByIds(type, [id]);
  const [text] = await stringifyColumns([{ column: { column_type: type }, value: getPrimaryKey(type, record) }]);
  // For supplier 7 named 'Paper Crane' the hash becomes { 7: 'Paper Crane' }, so the bar can show
  // the name instead of the bare id. The source is copied, not changed.
  return { ...source, hash: { [id]: text } };
}

export async function loadBookColumns(book: LinkableBook): Promise<FilterColumn[]> {
  // A failure of the conditions is tolerated, but one of the types rejects the whole load. The
  // types are awaited before `typeColumns` reads them below.
  const [conditions] = await Promise.all([
    fetchBookConditions(book).catch(_NetworkError_),
    loadFullTypes([book.header_type_id]),
  ]);
  // Order decides between equal codes: the fixed columns win over those of the type, and these
  // over the server's.
  const sources = firstOfEachCode([
    numberColumn(),
    dateColumn(),
    filterColumn('created_by', 'Filter.CreatedBy', 'user', In),
    filterColumn('branch_id', 'TransSerialDetail.branch_id', 'branch', In, { sequence_num: 0 }),
    filterColumn('submit_user', 'Filter.SubmitUser', 'user', In),
    filterColumn('submit_department', 'Filter.Department', 'department', In),
    filterColumn('hide_linked', 'Filter.LinkBook.hide_linked.title', 'bool', Equal, yesOrNo()),
    ...typeColumns(book),
    ...asRecords<ListCondition>(conditions).map(fromServer),
  ]);
  const claim = store.getState().claimHeaderReducer.claim_header;
  // A flag that is missing, null or empty starts at 'N', so the bar opens with a definite value
  // for each of the four.
  const completion = Object.fromEntries(COMPLETION_CODES.map((code) => [code, claim[code] || 'N']));
  const scope = { ...completion, branch_id: claim.branch_id, supplier_id: claim.supplier_id, hide_linked: 'Y' };
  // The names are fetched side by side, and `Promise.all` keeps the columns in their order.
  const named = await Promise.all(sources.map((source) => withDefaultText(source, claim)));
  return getSelectionUpdatedColumns(generateFilterColums(named), { scope });
}

/** In a line book, the completion flags mean those of the line. */
export function readBookFields({ book_type }: LinkableBook, filter: FilterResult, columns: FilterColumn[]) {
  // All three conditions must hold, so a column with the same code but another kind of condition
  // keeps its plain name.
  const isOfLine = (code: string) =>
    book_type === 'line' &&
    COMPLETION_CODES.includes(code) &&
    columns.some((column) => column.code === code && column.condition_type === Equal);
  // In a line book `order_complete: 'Y'` is sent as `line_order_complete: 'Y'`, while
  // `supplier_id` keeps its name; in a header book nothing is renamed.
  const fields = Object.entries(getFilterRequestFields(filter, columns));
  return Object.fromEntries(fields.map(([code, value]) => [isOfLine(code) ? `line_${code}` : code, value]));
}
