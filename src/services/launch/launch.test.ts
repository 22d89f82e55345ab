/*
 * Checks how launch properties are completed, then stored and read back. Storage is replaced by a
 * map that refuses one key, so a failing write can be watched next to successful ones. The last
 * test stores two launches in a row and depends on their order.
 */
import { describe, expect, it, vi } from 'vitest';
import { DefaultApiServer, DefaultBaseUrl } from '@/common/enums';
import { readLaunchValues, resolveLaunch, storeLaunchValues } from '.';

/**
 * Hoisted because vitest moves the mock below to the top, where an ordinary constant would not
 * exist yet.
 */
const keyValueStore = vi.hoisted(() => new Map<string, string>());

vi.mock('@react-native-async-storage/async-storage', () => ({
  default: {
    getItem: async (key: string) => keyValueStore.get(key) ?? null,
    removeItem: async (key: string) => keyValueStore.delete(key),
    async setItem(key: string, value: string) {
      if (key === 'db_name') throw new Error('Disk full');
      keyValueStore.set(key, value);
    },
  },
}));

describe('launch values', () => {
  // A double slash does not match the pattern, and an address that would be cut to nothing is kept
  // whole.
  it.each([
    ['https://host/iTallyCraftDesk/', 'https://host/'],
    ['https://host/iTallyCraftDesk', 'https://host/'],
    ['https://host/iTallyCraftDesk//', 'https://host/iTallyCraftDesk//'],
    ['iTallyCraftDesk/', 'iTallyCraftDesk/'],
    ['', DefaultApiServer],
  ])('cut the address "%s" back to %s', (api_server, root) => {
    expect(resolveLaunch({ api_server }).api_server).toBe(root);
  });

  it('fall back on the defaults where they are empty or broken', () => {
    // The agent is dropped because no `agent_flag` of "Y" comes with it.
    const launch = resolveLaunch({ lang: '', theme: '{oops', agent_id: 5 });
    expect(launch).toEqual(resolveLaunch({}));
    expect(launch).toMatchObject({ lang: 'zh_CN', base_url: DefaultBaseUrl, agent_flag: 'N', agent_id: undefined });
  });

  it('are readable at once, in spite of a failed write, with the token outside the key-value store', async () => {
    storeLaunchValues(resolveLaunch({ token: 'secret', db_name: 'db', agent_flag: 'Y', agent_id: 7 }));
    expect(await readLaunchValues('token', 'agent_id')).toEqual({ token: 'secret', agent_id: '7' });
    expect([...keyValueStore.values()]).not.toContain('secret');

    // A missing token reads back as empty text, while the earlier agent stays stored.
    storeLaunchValues(resolveLaunch({ agent_flag: 'Y' }));
    expect(await readLaunchValues('token', 'agent_id')).toEqual({ token: '', agent_id: '7' });
  });
});
