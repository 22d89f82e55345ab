import { expect, it, vi } from 'vitest';
import type { SignedInUser } from '@contract/people';
import { store } from '@/store';
import { findCurrentUser, updateCurrentUser } from './api/me';
import { rereadUser, saveUser, saveUserList } from './currentUser';

vi.mock('./api/me');

const answerWith = (user: SignedInUser) => ({ status: 200, headers: {}, data: { resCode: 200000, data: user } });

it('a list is built on a fresh record after a save that may have arrived', async () => {
  vi.mocked(updateCurrentUser).mockRejectedValueOnce(new Error('No answer'));
  await expect(saveUser({ user_cards: [{ card_no: 'A' }] })).rejects.toThrow('No answer');

  vi.mocked(findCurrentUser).mockResolvedValue(answerWith({ user_id: 1, user_cards: [{ card_no: 'A' }] }));
  vi.mocked(updateCurrentUser).mockResolvedValue(answerWith({}));
  await saveUserList('user_cards', (list) => [...list, { card_no: 'B' }]);
  expect(updateCurrentUser).toHaveBeenLastCalledWith({ user_id: 1, user_cards: [{ card_no: 'A' }, { card_no: 'B' }] });
});

it('a record from before a change does not replace the one from after it', async () => {
  let answerLate = () => {};
  vi.mocked(findCurrentUser).mockReturnValueOnce(
    new Promise((resolve) => (answerLate = () => resolve(answerWith({ mobile: '1' })))),
  );
  const early = rereadUser();
  vi.mocked(updateCurrentUser).mockResolvedValue(answerWith({}));
  await saveUser({ mobile: '2' });
  vi.mocked(findCurrentUser).mockResolvedValue(answerWith({ mobile: '2' }));
  await rereadUser();
  answerLate();
  await early;
  expect(store.getState().baseDataReducer.user_data.mobile).toBe('2');
});
