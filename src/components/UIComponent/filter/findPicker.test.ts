/*
 * Checks that findPicker loads a missing list when a picker opens, passes a failure on to the
 * caller, and keeps a loaded list on the condition.
 */
import { expect, it, vi } from 'vitest';
import { getWebConfig } from '@/services/engine';
import { SelectionItem } from './conditions/SelectionItem';
import { findPicker } from './findPicker';
import { getSelectionRouteParam } from './selectionRoute';

vi.mock('@/services/engine', () => ({ getWebConfig: vi.fn(), searchWebConfig: vi.fn() }));

it('asks again for the document types that the bar could not load', async () => {
  const condition = new SelectionItem('kind', 'Kind', true, [], {}, false, {}, { column_type: 'header_type' });
  const open = () => findPicker(condition, (item) => getSelectionRouteParam(item, 'MyDocuments'));

  vi.mocked(getWebConfig).mockRejectedValueOnce(new Error('offline'));
  await expect(open()).rejects.toThrow('offline');
  vi.mocked(getWebConfig).mockResolvedValue([{ type_id: 3, type: 'Travel', enabled: 'Y' }]);
  expect(await open()).toMatchObject({ items: [{ value: 3, title: 'Travel' }] });
  // By now the condition holds its list, so this opening sends no request: the two calls are the
  // failed one and the successful one.
  await open();
  expect(getWebConfig).toHaveBeenCalledTimes(2);
});
