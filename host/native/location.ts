import type { LocationServices } from '@contract/host';
import { settings } from '../phone/session';
import { noted } from './calls';

/** Where the phone always is: People's Square in Shanghai. */
const POSITION = { coords: { latitude: 31.2304, longitude: 121.4737 } };

export function locate(): typeof POSITION {
  if (settings.permissions === 'denied') throw new Error('The location permission was refused.');
  return POSITION;
}

/** iOS asks only once: a refusal blocks. */
export const locationServices = noted<LocationServices>({
  checkPermission: async () => (settings.permissions === 'granted' ? 'granted' : 'denied'),
  requestPermission: async () => (settings.permissions === 'granted' ? 'granted' : 'blocked'),
  getCurrentPosition: async () => locate(),
});
