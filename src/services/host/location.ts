import { Linking, PermissionsAndroid, Platform } from 'react-native';
import type { HostCallback } from '@contract/host';
import { asNumber, asRecord, memberOf, parseJson } from '@/common/json';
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
  const [longitude, latitude] = [asNumber(coords.longitude), asNumber(coords.latitude)];
  return longitude === undefined || latitude === undefined ? {} : { position: { longitude, latitude } };
}

const rationale = () => ({
  title: t('claim.GeolocationPermission'),
  message: t('claim.GrantGeolocationPermission'),
  buttonNeutral: t('button.askMeLater'),
  buttonNegative: t('button.cancel'),
  buttonPositive: t('button.confirm'),
});

async function refuseAsBlocked(): Promise<Located> {
  const wantsSettings = await confirm({
    title: t('claim.GeolocationPermissionBlocked'),
    message: t('claim.GrantGeolocationAccessInSetting'),
    confirmText: t('button.openSetting'),
  });
  if (wantsSettings) await Linking.openSettings();
  return { isRefused: true };
}

async function locateOnAndroid(required: boolean): Promise<Located> {
  const answer = await PermissionsAndroid.request(PermissionsAndroid.PERMISSIONS.ACCESS_FINE_LOCATION, rationale());
  if (answer !== PermissionsAndroid.RESULTS.GRANTED) return required ? refuseAsBlocked() : {};
  return withBusy(new Promise((resolve) => _GetCurrentLocation_((_failure, text) => resolve(parseJson(text))))).then(
    readFix,
  );
}

async function locateOnIos(required: boolean): Promise<Located> {
  const status = await LocationServices.checkPermission();
  if (required && status === 'blocked') return refuseAsBlocked();
  if (required && status === 'unavailable') {
    _HandleError_(t('claim.GeolocationUnavailable'));
    return { isRefused: true };
  }
  if (status !== 'granted' && status !== 'limited') {
    const answer = await LocationServices.requestPermission(rationale());
    if (required && answer === 'blocked') return refuseAsBlocked();
  }
  return withBusy(LocationServices.getCurrentPosition(FIX_OPTIONS)).then(readFix, () => ({}));
}

/** Asks for the location permission and takes one position fix. That can take seconds, so the screen is busy meanwhile. */
export async function locate(required: boolean): Promise<Located> {
  if (Platform.OS === 'android') return locateOnAndroid(required);
  return Platform.OS === 'ios' ? locateOnIos(required) : {};
}
