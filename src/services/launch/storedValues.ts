import AsyncStorage from '@react-native-async-storage/async-storage';
import { readCredential, writeCredential } from './credentials';
import type { Launch } from './resolveLaunch';

const STORED_KEYS = [
  'db_name',
  'db_location',
  'version_info',
  'api_server',
  'lang',
  'agent_flag',
  'auth_company_flag',
  'token',
] as const;

/** `pelpel_bridge_flag` is written by the host, never by the client. */
export type LaunchKey = (typeof STORED_KEYS)[number] | 'agent_id' | 'pelpel_bridge_flag';

/** Readers wait for this, so that they never see a value of the launch before. */
let writes: Promise<unknown> = Promise.resolve();

async function write(key: LaunchKey, value: string | undefined): Promise<void> {
  if (key === 'token') await writeCredential(key, value);
  else if (typeof value === 'string') await AsyncStorage.setItem(key, value);
  else await AsyncStorage.removeItem(key);
}

/** Keeps the launch values for later reads, without waiting. A store that fails does not stop the start. */
export function storeLaunchValues(launch: Launch): void {
  const started = STORED_KEYS.map((key) => write(key, launch[key]));
  if (launch.agent_id) started.push(write('agent_id', launch.agent_id));
  writes = Promise.allSettled(started);
}

/** The user record has the last word on who acts. Without an agent, the id of the last one stays. */
export function storeDelegation(agentId: number | undefined): void {
  const record = () =>
    agentId === undefined ? [write('agent_flag', 'N')] : [write('agent_flag', 'Y'), write('agent_id', String(agentId))];
  writes = writes.then(() => Promise.allSettled(record()));
}

/** A stored value, from wherever it lives; none when it is missing or cannot be read. */
export async function readLaunchValue(key: LaunchKey): Promise<string | undefined> {
  await writes;
  try {
    return (await (key === 'token' ? readCredential(key) : AsyncStorage.getItem(key))) ?? undefined;
  } catch {
    return undefined;
  }
}

/** Several values at once, missing ones as empty texts: `await readLaunchValues('api_server', 'token')`. */
export async function readLaunchValues<Key extends LaunchKey>(...keys: Key[]): Promise<Record<Key, string>> {
  const entries = await Promise.all(keys.map(async (key) => [key, (await readLaunchValue(key)) ?? '']));
  return Object.fromEntries(entries);
}
