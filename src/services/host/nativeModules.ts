import type * as Host from '@contract/host';
import { NativeEventEmitter, NativeModules } from 'react-native';

/** Screens call viewers, downloads, cache updates, button columns and sign-in changes on it directly. */
export const ReactActionHandler: Host.ReactActionHandler = NativeModules['ReactActionHandler'];

export const Analytics: Host.Analytics | undefined = NativeModules['Analytics'];

export const LocationServices: Host.LocationServices = NativeModules['LocationServices'];

/** Listens to an event of the host until the returned function is called. */
export function subscribeToHost<Name extends keyof Host.HostEvents>(
  name: Name,
  listener: (event: Host.HostEvents[Name]) => void,
): () => void {
  const subscription = new NativeEventEmitter(NativeModules['ReactNativeEventEmitter']).addListener(name, listener);
  return () => subscription.remove();
}
