/*
 * Checks which ids "select all" leaves held, always with users 1, 2 and 3 as the ones found.
 */
import { expect, it } from 'vitest';
import { withAllToggled } from './picks';

const users = (...ids: number[]) => ids.map((user_id) => ({ user_id }));

// In the third case 1, 2 and 3 are all held by "select all", so they go and 4, which wasn't found,
// stays.
it.each([
  ['adds everybody found', [4, 1], false, {}, [4, 1, 2, 3]],
  ['keeps those who were picked one by one', [3, 2, 1], false, {}, [3, 2, 1]],
  ['gives up those it has picked, and nobody else', [4, 3, 2, 1], true, {}, [4]],
  ['leaves out the excluded', [], false, { ExcludeUsers: [2] }, [1, 3]],
  ['neither picks nor drops the uneditable', [2, 1, 3], true, { UneditableUsers: [2] }, [2]],
])('"select all" %s', (_what, ids, selectAll, params, expected) => {
  expect(withAllToggled({ ids, records: users(...ids), selectAll }, users(1, 2, 3), params).ids).toEqual(expected);
});
