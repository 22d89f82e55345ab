import { settings } from '../phone/session';
import { toast } from '../ui/notices';
import { say } from '../ui/say';
import { noted } from './calls';

export const Platform = {
  OS: settings.platform,
  Version: settings.platform === 'android' ? 35 : '18.0',
  select: (choices: Record<string, unknown>) =>
    choices[[settings.platform, 'native'].find((name) => name in choices) ?? 'default'],
};

/** A browser always claims to have a screen reader. This phone has one when its settings say so. */
export const AccessibilityInfo = {
  isScreenReaderEnabled: async () => settings.screenReader === 'on',
  addEventListener: () => ({ remove() {} }),
  ...noted({ announceForAccessibility(_text: string) {} }),
};

export const ToastAndroid = {
  // Here the lengths are seconds.
  SHORT: 2,
  LONG: 3.5,
  show: toast.show,
  showWithGravity: toast.show,
};

export const PermissionsAndroid = {
  PERMISSIONS: new Proxy({}, { get: (_all, name) => `android.permission.${String(name)}` }),
  RESULTS: { GRANTED: 'granted', DENIED: 'denied', NEVER_ASK_AGAIN: 'never_ask_again' },
  check: async () => settings.permissions === 'granted',
  request: async () => settings.permissions,
  requestMultiple: async (names: string[]) => Object.fromEntries(names.map((name) => [name, settings.permissions])),
};

/** This phone has no other apps, so it only tells where it would go. The query is left out: it may hold a token. */
export const Linking = noted({
  canOpenURL: async (address: string) => URL.canParse(address),
  openURL: async (address: string) =>
    toast.show(`${say('Opens', '打开')} ${address.split(/[?#]/)[0]}`, ToastAndroid.LONG),
  openSettings: async () => toast.show(say('Opens the system settings', '打开系统设置'), ToastAndroid.LONG),
});
