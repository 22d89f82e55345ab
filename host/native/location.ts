/*
 * Turns the whereabouts and the permission setting into a position. `locate` is the common source
 * for the native module and for web views: it returns coordinates or throws, and both callers turn
 * the throw into a rejected promise.
 */
import type { LocationServices } from '@contract/host';
import { settings } from '../phone/session';
import { readWhereabouts } from '../whereabouts';
import { noted } from './calls';

const ACCURACY_METRES = 12.6;

export function locate() {
  const { position, fix } = readWhereabouts();
  if (settings.permissions === 'denied') throw new Error('The location permission was refused.');
  if (fix !== 'found') throw new Error('The phone finds no position.');
  return { coords: { longitude: position.longitude, latitude: position.latitude, accuracy: ACCURACY_METRES } };
}

/** What a page in a web view gets as `navigator.geolocation`. */
export const geolocation = {
  getCurrentPosition(succeed: (fix: object) => void, fail: (failure: unknown) => void): void {
    // With a `silent` fix neither callback is called. Otherwise one of them runs, after this call
    // has returned.
    if (readWhereabouts().fix !== 'silent') Promise.resolve().then(locate).then(succeed, fail);
  },
};

/** iOS asks only once: a refusal blocks. */
export const locationServices = noted<LocationServices>({
  checkPermission: async () => (settings.permissions === 'granted' ? 'granted' : 'denied'),
  requestPermission: async () => (settings.permissions === 'granted' ? 'granted' : 'blocked'),
  getCurrentPosition: async () => locate(),
});
