import type { HostCallback, UserDefault, UserDefaultKey } from '@contract/host';
import { ReactActionHandler } from './nativeModules';

function _GetUserDefault_(key: UserDefaultKey, callback: HostCallback<string>): void {
  ReactActionHandler.getUserDefault(key, callback);
}

export function _SetUserDefault_(entries: UserDefault[]): void {
  ReactActionHandler.setUserDefault(entries);
}

/** The stored text; none when there is none or the host cannot read it. */
export function readUserDefault(key: UserDefaultKey): Promise<string | undefined> {
  return new Promise((resolve) => _GetUserDefault_(key, (error, text) => resolve(error || !text ? undefined : text)));
}
