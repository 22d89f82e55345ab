/*
 * Checks which menu entries appear and in what order, when a delegation lets one act, and which
 * colour marks a test server.
 */
import { expect, test } from 'vitest';
import { mayActNow, readMeList, testServerColor } from './readMeList';

// In the second case `me_account` keeps the server's place and isn't repeated in front, while
// `me_expense` drops out. Acting as a delegate leaves nothing but the exit, whatever the server
// lists.
test.each([
  [[], false, true, 'me_account feedback me_third act_as_delegate'],
  [['bulletin', 'me_expense', 'me_account'], false, false, 'feedback me_third bulletin me_account'],
  [['act_as_delegate', 'me_point'], false, true, 'me_account feedback me_third act_as_delegate me_point'],
  [['bulletin'], true, true, 'exit_delegation'],
])('the server lists %j (as a delegate: %s, with principals: %s)', (names, asAgent, hasPrincipals, shown) => {
  const entries = readMeList(
    names.map((name) => ({ name })),
    asAgent,
    hasPrincipals,
  );
  expect(entries.map(({ name }) => name).join(' ')).toBe(shown);
});

// Both ends of the period are included, and a missing end leaves that side open.
test.each([
  [{}, true],
  [{ start_datetime: 100, end_datetime: 100 }, true],
  [{ start_datetime: 101 }, false],
  [{ end_datetime: 99 }, false],
  [{ document_flag: 'N' as const }, false],
])('at 100, the delegation %j lets one act: %s', (facts, mayAct) => {
  expect(mayActNow({ document_flag: 'Y', ...facts }, 100)).toBe(mayAct);
});

test('the first marker of a test server gives the colour', () => {
  // This address contains both 'dev' and 'staging' and still gives one colour.
  expect(testServerColor('https://dev.example.com//staging./')).toBe('#00D57D');
  expect(testServerColor('https://expense.example.com/')).toBeUndefined();
});
