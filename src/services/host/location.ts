import type { HostCallback } from '@contract/host';
import { ReactActionHandler } from './nativeModules';

/** The value is the JSON text of a position whose `coords` hold `latitude` and `longitude`. */
export function _GetCurrentLocation_(callback: HostCallback<string>): void {
  ReactActionHandler.getCurrentLocation(callback);
}
