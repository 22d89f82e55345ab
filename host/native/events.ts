import { DeviceEventEmitter } from 'react-native-web';
import type { HostEvents } from '@contract/host';

/** As on a phone, all native modules share one channel. */
export class NativeEventEmitter {
  addListener(name: string, listener: (event: unknown) => void) {
    return DeviceEventEmitter.addListener(name, listener);
  }
}

export function emit<Name extends keyof HostEvents>(name: Name, event: HostEvents[Name]): void {
  DeviceEventEmitter.emit(name, event);
}
