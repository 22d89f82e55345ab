/*
 * Pins down which types are offered and in what order, using outlines such as "Claims: 7 9" in
 * place of whole sections.
 */
import { describe, expect, it } from 'vitest';
import type { HeaderType, LineType } from '@contract/config';
import { emptyKeyedList, mergeKeyedList } from '@/store/keyedList';
import { readHeaderTypeSections, readLineTypeSections, type TypeSection } from './readTypeRows';

const outline = (sections: TypeSection<HeaderType | LineType>[]) =>
  sections.map(({ title, data }) => `${title}: ${data.map(({ type_id }) => type_id).join(' ')}`);

describe('document types', () => {
  const claim = { enabled: 'Y', staff_flag: 'Y', group_num: 10, group_name: 'Claims' } as const;
  // Type 3 drops out for its group number 0 and type 2 because users may not create it. Priority 0
  // counts as none, so 6 sorts with 8 after the others; 9 and 5 share priority 2 and keep their
  // list order.
  const records: HeaderType[] = [
    { ...claim, type_id: 9, priority: 2, type: 'Taxi rides' },
    { ...claim, type_id: 8, type: 'Taxi' },
    { ...claim, type_id: 7, priority: 1 },
    { ...claim, type_id: 6, priority: 0 },
    { ...claim, type_id: 5, priority: 2 },
    { ...claim, type_id: 4, group_num: 9, group_name: 'Requests' },
    { ...claim, type_id: 3, group_num: 0, type: 'Taxi' },
    { ...claim, type_id: 2, allow_user_created: 'N' },
  ];
  const types = mergeKeyedList(emptyKeyedList<HeaderType>(), records, ({ type_id }) => type_id);

  // Blank text matches everything, yet the space in "taxi " counts and leaves just "Taxi rides".
  it.each([
    ['  ', [], ['Requests: 4', 'Claims: 7 9 5 6 8']],
    ['REQ', [], ['Requests: 4']],
    ['taxi', [], ['Claims: 9 8']],
    ['taxi ', [], ['Claims: 9']],
    ['', [2, 8], ['Claims: 8']],
  ])('searched for "%s" among %j', (search, only, sections) => {
    expect(outline(readHeaderTypeSections(types, search, only))).toEqual(sections);
  });
});

it('lists the categories of line types as they first occur by priority', () => {
  const types: LineType[] = [
    { type_id: 1, enabled: 'Y', category: 'Travel' },
    { type_id: 2, enabled: 'Y', priority: 1 },
    { type_id: 3, enabled: 'Y', priority: 2, category: 'Travel' },
    { type_id: 4, enabled: 'N', category: 'Office' },
  ];
  // Type 2 comes first by priority, so its blank category leads; type 4 is disabled.
  expect(outline(readLineTypeSections(types, ''))).toEqual([': 2', 'Travel: 3 1']);
});
