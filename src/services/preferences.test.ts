/*
 * Checks how saves of preferences merge, take turns and fail, against a mocked profile API.
 * `stored` plays the server's text: the mocked load reads it and the mocked save replaces it. Each
 * test starts again from one foreign key, which a save has to carry along.
 */
import { beforeEach, describe, expect, it, vi } from 'vitest';
import { fetchUserInterface, updateUserInterface } from './api/profile';
import { getPreferences, savePreferences } from './preferences';

vi.mock('./api/profile');

let stored: string;

beforeEach(() => {
  stored = '{"foreign":1}';
  vi.mocked(fetchUserInterface).mockImplementation(async () => [{ profile_code: 'user_interface', value: stored }]);
  vi.mocked(updateUserInterface).mockImplementation(async (value) => {
    stored = value;
    return { status: 200, headers: {}, data: '' };
  });
});

describe('saving preferences', () => {
  it('loses nothing when two saves start at once', async () => {
    // If both read before either wrote, each would merge into `{ foreign: 1 }`, and the later
    // write would drop the other's key.
    await Promise.all([savePreferences({ a: 1 }), savePreferences({ b: 2 })]);
    expect(JSON.parse(stored)).toEqual({ foreign: 1, a: 1, b: 2 });
    expect(getPreferences()).toEqual({ foreign: 1, a: 1, b: 2 });
  });

  it('writes nothing after a failed load, and works again afterwards', async () => {
    vi.mocked(fetchUserInterface).mockRejectedValueOnce(new Error('Offline'));
    await expect(savePreferences({ a: 1 })).rejects.toThrow('Offline');
    expect(updateUserInterface).not.toHaveBeenCalled();
    // The failed turn must not block the next one. `a` is absent, as it was never written.
    expect(await savePreferences({ c: 3 })).toEqual({ foreign: 1, c: 3 });
  });

  it('does not take a refused save for done', async () => {
    vi.mocked(updateUserInterface).mockRejectedValueOnce(new Error('No'));
    await expect(savePreferences({ refused: true })).rejects.toThrow('No');
    expect(getPreferences()).not.toHaveProperty('refused');
  });
});
