/*
 * Checks which values a book's filter bar starts with and under which names they are requested.
 * The API and engine modules are mocked, while the columns, the panel state and the store are
 * real, so the test follows the path from the open document to the request fields.
 */
import { expect, it, vi } from 'vitest';
import type { LinkableBook } from '@contract/api/links';
import type { HeaderType } from '@contract/config';
import { FilterPanelState } from '@/components/UIComponent/filter/panel/FilterPanelState';
import { fetchBookHeaderClosedConditions, fetchBookLinePendingConditions } from '@/services/api/books';
import { writeMain } from '@/services/document/writers';
import { getWebConfig, getWebConfigByIds, stringifyColumns } from '@/services/engine';
import { loadBookColumns, readBookFields } from './columns';

vi.mock('@/services/api/books');
vi.mock('@/services/engine');

const defined = (application_column_name: string, more = {}) => ({
  application_column_name,
  column_type: 'text',
  enabled_flag: 'Y',
  frozen_flag: 'Y',
  ...more,
});
/**
 * The header's `supplier_id` is not frozen and the line's `invoice_complete` is hidden, so neither
 * may turn up in the expected fields.
 */
const type = {
  type_id: 9,
  columns: [defined('claim_complete'), defined('supplier_id', { frozen_flag: 'N' })],
  line_columns: [
    defined('supplier_id'),
    defined('order_complete'),
    defined('receive_complete'),
    defined('invoice_complete', { hidden_flag: 'Y' }),
  ],
} as HeaderType;

it.each([
  ['header', 'closed', fetchBookHeaderClosedConditions, { claim_complete: 'N' }],
  [
    'line',
    'pending',
    fetchBookLinePendingConditions,
    { supplier_id: [7], line_order_complete: 'Y', line_receive_complete: 'N' },
  ],
] as const)('a %s book that is %s starts at the open document’s values', async (book_type, status, asked, fields) => {
  vi.mocked(getWebConfig).mockResolvedValue([]);
  vi.mocked(getWebConfigByIds).mockResolvedValue([type]);
  vi.mocked(stringifyColumns).mockResolvedValue(['Paper Crane']);
  // The server's conditions fail on purpose: the columns must load without them.
  vi.mocked(asked).mockRejectedValue(new Error('No conditions today'));
  // `order_complete` is carried over as 'Y'; the missing `receive_complete` has to become 'N'.
  writeMain({ claim: { supplier_id: 7, order_complete: 'Y' }, config: {}, misc: {}, engine: {} } as never);
  const book: LinkableBook = {
    book_id: 1,
    book_type,
    header_type_id: 9,
    link_type: 'L',
    _create_next_link_status: status,
  };

  const columns = await loadBookColumns(book);
  const bar = new FilterPanelState({ columns, segment: 'book' });
  bar.initialise();
  expect(asked).toHaveBeenCalled();
  // `hide_linked` starts at 'Y' for both kinds of book, and the completion flags gain the `line_`
  // prefix in the line book alone.
  expect(readBookFields(book, bar.getFilterResult(), columns)).toEqual({ hide_linked: 'Y', ...fields });
});
