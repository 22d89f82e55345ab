import { expect, it } from 'vitest';
import { withAllToggled } from './picks';

const users = (...ids: number[]) => ids.map((user_id) => ({ user_id }));

it.each([
  ['picks everybody', [], {}, [1, 2, 3]],
  ['replaces as many others', [4, 5, 6], {}, [1, 2, 3]],
  ['clears when everybody is picked', [3, 2, 1], {}, []],
  ['leaves out the excluded', [], { ExcludeUsers: [2] }, [1, 3]],
  ['neither picks nor drops the uneditable', [9], { UneditableUsers: [2, 9] }, [9, 1, 3]],
])('"select all" %s', (_what, ids, params, expected) => {
  expect(withAllToggled({ ids, records: users(...ids), selectAll: false }, users(1, 2, 3), params).ids).toEqual(
    expected,
  );
});
