/*
 * Checks how readGridPages divides applications into pages and which entries it leaves out.
 */
import { describe, expect, it } from 'vitest';
import { readGridPages } from './readGrid';

const links = (count: number) => Array.from({ length: count }, (_, index) => ({ key_value: `TMC-${index}` }));

describe('the grid', () => {
  // The 17 links and the added "static_more" make 18 cells in rows of four. Three rows give 12 and
  // 6; 1, 5 and the text '2' all fall back to four rows.
  it.each([
    [2, [8, 8, 2]],
    [3, [12, 6]],
    [1, [16, 2]],
    [5, [16, 2]],
    ['2', [16, 2]],
  ])('with %j rows a page has pages of %j cells', (rows, sizes) => {
    expect(readGridPages(links(17), rows, 'blue').map((page) => page.length)).toEqual(sizes);
  });

  it('leaves out what has no key and document types that are not for staff', () => {
    const list = [{}, { key_value: 'expHeaderType-1', enabled: 'Y', staff_flag: 'N' } as const];
    expect(readGridPages(list, 4, 'blue')).toMatchObject([[{ key_value: 'static_more' }]]);
  });
});
