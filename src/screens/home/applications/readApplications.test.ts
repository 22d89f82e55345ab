/*
 * Pins down which groups are shown in each view, what the search finds, the limits on the number
 * of favourites, the page ends and the stored text. The cases share one small set of groups, built
 * so that each group has a different reason to be shown or hidden.
 */
import { expect, test } from 'vitest';
import type { Application } from '@contract/api/home';
import {
  favouritesText,
  readGroups,
  readHits,
  readPageEnds,
  withFavourite,
  withoutFavourite,
} from './readApplications';

const app = (key_value: string, more?: Application): Application => ({ key_value, name: key_value, ...more });
/**
 * Not enabled, so it cannot justify a group or be found, yet it is drawn where its group is shown
 * for another reason.
 */
const disabledType = app('expHeaderType-1', { name: 'Old claim', enabled: 'N', staff_flag: 'Y' });
const groups = [
  { title: 'money', list: [app('transSerial', { category: 'Bank' }), disabledType] },
  { title: 'minor', list: [app('receiptImport'), app('standardLedger-4', { type_code: 'BANK_LOAN' })] },
  { title: 'travel', list: [app('TMC-desk')] },
  { title: 'paper', list: [app('queryDelivery')] },
  { title: 'bare' },
];

// While editing, both pending applications leave their groups. Money keeps only the disabled one
// and travel nothing, so paper alone remains.
test.each([
  ['in person', {}, ['money', 'travel', 'paper']],
  ['while editing', { pending: [app('transSerial'), app('TMC-desk')] }, ['paper']],
  ['for a delegate', { agent: { mayBook: true } }, ['money', 'travel']],
  ['for a delegate who may not book', { agent: { mayBook: false } }, ['money']],
])('the groups %s', (_case, view, titles) => {
  expect(readGroups(groups, view).map(({ title }) => title)).toEqual(titles);
});

test('a shown group draws what the search leaves out, and the search finds what no group shows', () => {
  const found = (text: string) => readHits(groups, text).flatMap(({ data }) => data.map(({ key_value }) => key_value));
  expect(readGroups(groups, {})[0]?.data).toContain(disabledType);
  expect(found('old')).toEqual([]);
  expect(found('  bAnk ')).toEqual(['transSerial', 'standardLedger-4']);
  expect(found('  ')).toEqual([]);
});

test('there are one to fifty favourites, each once', () => {
  // The 49 keys run from TMC-0 to TMC-48. Adding TMC-3 again changes nothing, a makes it fifty,
  // and b is refused, so a stays last.
  const many = Array.from({ length: 49 }, (_, index) => app(`TMC-${index}`));
  expect(withFavourite(many, app('TMC-3'))).toHaveLength(49);
  expect(withFavourite(withFavourite(many, app('a')), app('b')).at(-1)).toEqual(app('a'));
  expect(withoutFavourite([app('a')], app('a'))).toHaveLength(1);
});

// With four columns 14 favourites need 4 rows, so the second page ends at row 4 and not at 6.
test.each([
  [14, 3, [3, 4]],
  [12, 3, [3]],
  [0, 2, []],
])('%i favourites at %i rows a page end their pages below the rows %j', (count, rows, ends) => {
  expect(readPageEnds(count, rows)).toEqual(ends);
});

test('a favourite is stored with the number that it had, if any', () => {
  expect(favouritesText([app('b', { sequence_num: 7 }), app('a')])).toBe(
    '[{"key_value":"b","sequence_num":7},{"key_value":"a"}]',
  );
});
