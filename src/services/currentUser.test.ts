/*
 * Covers the two races around the signed-in user's record: a save whose answer is lost, and a read
 * that is overtaken by a change. The server calls are mocked, while the store and the counters of
 * changes are real.
 */
import { expect, it, vi } from 'vitest';
import type { SignedInUser } from '@contract/people';
import { store } from '@/store';
import { findCurrentUser, updateCurrentUser } from './api/me';
import { rereadUser, saveUser, saveUserList } from './currentUser';

vi.mock('./api/me');

const answerWith = (user: SignedInUser) => ({ status: 200, headers: {}, data: { resCode: 200000, data: user } });

it('a list is built on the record with what a lost save has added, which is read only then', async () => {
  const holding = (...numbers: string[]) => ({ user_id: 1, user_cards: numbers.map((card_no) => ({ card_no })) });
  const add = (card_no: string) => saveUserList('user_cards', (list) => [...list, { card_no }]);

  vi.mocked(findCurrentUser).mockResolvedValue(answerWith(holding('A')));
  // The save fails for the caller although the server has kept card B. It still counts as a
  // change, so the next save has to read the record again and builds on A and B.
  vi.mocked(updateCurrentUser).mockRejectedValueOnce(new Error('No answer'));
  await expect(add('B')).rejects.toThrow('No answer');
  expect(updateCurrentUser).toHaveBeenLastCalledWith(holding('A', 'B'));

  vi.mocked(findCurrentUser).mockResolvedValue(answerWith(holding('A', 'B')));
  vi.mocked(updateCurrentUser).mockResolvedValue(answerWith({}));
  await add('C');
  expect(updateCurrentUser).toHaveBeenLastCalledWith(holding('A', 'B', 'C'));
});

it('a record from before a change does not replace the one from after it', async () => {
  let answerLate = () => {};
  vi.mocked(findCurrentUser).mockReturnValueOnce(
    new Promise((resolve) => (answerLate = () => resolve(answerWith({ mobile: '1' })))),
  );
  // The read starts at once and takes the pending answer. It has noted the count of changes from
  // before the save, so its late "1" is older than the stored "2" and is dropped.
  const early = rereadUser();
  vi.mocked(updateCurrentUser).mockResolvedValue(answerWith({}));
  await saveUser(() => ({ mobile: '2' }));
  vi.mocked(findCurrentUser).mockResolvedValue(answerWith({ mobile: '2' }));
  await rereadUser();
  answerLate();
  await early;
  expect(store.getState().baseDataReducer.user_data.mobile).toBe('2');
});
