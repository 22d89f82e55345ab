import { Linking, PermissionsAndroid, Platform } from 'react-native';
import type { HostCallback, LocationPermission } from '@contract/host';
import { asNumber, asRecord, memberOf, parseJson } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { t } from '@/i18n';
import { _HandleError_, confirm } from '../alerts';
import { withBusy } from './hud';
import { LocationServices, ReactActionHandler } from './nativeModules';

export interface Position {
  longitude: number;
  latitude: number;
}

export interface Located {
  /** None when the phone can't tell, or may not. */
  position?: Position;
  /** A required location was refused, and the user has been told. */
  isRefused?: boolean;
}

const FIX_OPTIONS = { enableHighAccuracy: true, timeout: 15_000, maximumAge: 10_000 };

/** The value is the JSON text of a position whose `coords` hold `latitude` and `longitude`. */
function _GetCurrentLocation_(callback: HostCallback<string>): void {
  ReactActionHandler.getCurrentLocation(callback);
}

function readFix(fix: unknown): Located {
  const coords = asRecord(memberOf(fix, 'coords'));
  const [longitude, latitude] = [asNumber(coords['longitude']), asNumber(coords['latitude'])];
  return longitude === undefined || latitude === undefined ? {} : { position: { longitude, latitude } };
}

const rationale = () => ({
  title: t('claim.GeolocationPermission'),
  message: t('claim.GrantGeolocationPermission'),
  buttonNeutral: t('button.askMeLater'),
  buttonNegative: t('button.cancel'),
  buttonPositive: t('button.confirm'),
});

/** Offers the way to the system's settings. */
export async function showLocationBlockedAlert(): Promise<void> {
  const wantsSettings = await confirm({
    title: t('claim.GeolocationPermissionBlocked'),
    message: t('claim.GrantGeolocationAccessInSetting'),
    confirmText: t('button.openSetting'),
  });
  if (wantsSettings) await Linking.openSettings().catch(ignoreFailure);
}

async function refuseAsBlocked(): Promise<Located> {
  await showLocationBlockedAlert();
  return { isRefused: true };
}

const allows = (status: LocationPermission) => status === 'granted' || status === 'limited';

async function requestAndroidLocationPermission(): Promise<boolean> {
  const answer = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.ACCESS_FINE_LOCATION, rationale());
  return answer === PermissionsAndroid.RESULTS.GRANTED;
}

async function requestIosLocationPermission(): Promise<boolean> {
  const status = await LocationServices.checkPermission();
  if (status === 'blocked' || status === 'unavailable') return false;
  return allows(status) || allows(await LocationServices.requestPermission(rationale()));
}

/** Asks for the location permission on behalf of a page that takes the fix by itself. */
export function mayLocate(): Promise<boolean> {
  const request = Platform.OS === 'android' ? requestAndroidLocationPermission : requestIosLocationPermission;
  return request().catch(() => false);
}

/** What waits for the position goes on without it when the phone can't tell, or says nothing at all. */
function takeFix(fix: Promise<unknown>): Promise<Located> {
  const timeout = new Promise<void>((resolve) => setTimeout(resolve, FIX_OPTIONS.timeout));
  return withBusy(Promise.race([fix, timeout])).then(readFix, () => ({}));
}

async function locateOnAndroid(required: boolean): Promise<Located> {
  if (!(await requestAndroidLocationPermission())) return required ? refuseAsBlocked() : {};
  return takeFix(new Promise((resolve) => _GetCurrentLocation_((_failure, text) => resolve(parseJson(text)))));
}

async function locateOnIos(required: boolean): Promise<Located> {
  const status = await LocationServices.checkPermission();
  if (required && status === 'blocked') return refuseAsBlocked();
  if (required && status === 'unavailable') {
    _HandleError_(t('claim.GeolocationUnavailable'));
    return { isRefused: true };
  }
  if (!allows(status)) {
    const answer = await LocationServices.requestPermission(rationale());
    if (required && answer === 'blocked') return refuseAsBlocked();
  }
  return takeFix(LocationServices.getCurrentPosition(FIX_OPTIONS));
}

/** Asks for the location permission and takes one position fix. That can take seconds, so the screen is busy meanwhile. */
export async function locate(required: boolean): Promise<Located> {
  if (Platform.OS === 'android') return locateOnAndroid(required);
  return Platform.OS === 'ios' ? locateOnIos(required) : {};
}
