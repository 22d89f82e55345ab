/*
 * Checks the grouping by day, the credit subtitle and the pairing of credit rules against exact
 * texts.
 */
import { expect, test } from 'vitest';
import { translations } from '@/i18n';
import { readCreditRules, readCreditSubTitle, readDays } from './readScores';

// Has to come before the tests run, because expectations such as 'Rated User: Ann' are the English
// translations.
translations.setLanguage('en_US');

test('adjustments stand newest first under their UTC day', () => {
  // Months count from 0 here, so 4 is May. `at(1, 23)` is 23:00 UTC on 1 May, which local time
  // east of UTC would already put on 2 May.
  const at = (day: number, hour: number) => ({ creation_date: Date.UTC(2024, 4, day, hour) });
  expect(readDays([at(2, 8), {}, at(1, 23), at(2, 10)])).toEqual([
    { title: '2024-05-02', data: [at(2, 10), at(2, 8)] },
    { title: '2024-05-01', data: [at(1, 23)] },
    { title: '', data: [{}] },
  ]);
});

test.each([
  [{ user_id: 1, created_by: 1 }, 'Rated User: Ann'],
  [{ user_id: 2, created_by: 1 }, 'Adjusted by: Ann'],
  [{ user_id: 3 }, 'EX1\nLate'],
  [{ document_num: '' }, 'Late'],
])('a credit adjustment with %j reads %j', (facts, text) => {
  // User 2 has a blank name, so the subtitle moves on to the creator. User 3 isn't in the cache
  // and has no creator, which leaves number and description.
  const hash = { 1: { user_id: 1, full_name: 'Ann' }, 2: { user_id: 2, full_name: ' ' } };
  expect(readCreditSubTitle({ trx_id: 1, document_num: 'EX1', description: 'Late', ...facts }, { hash })).toBe(text);
});

test('credit rules show only when there are both kinds', () => {
  const rules = [{ type: 'rule', description: 'a' }, { type: 'rule' }, { type: 'rule', description: 'b' }];
  expect(readCreditRules(rules)).toEqual([]);
  expect(readCreditRules([{ type: 'pay', description: 'c' }, ...rules]).map(({ text }) => text)).toEqual(['a\nb', 'c']);
});
