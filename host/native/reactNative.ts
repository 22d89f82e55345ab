/** What the client gets when it imports "react-native" here: the browser's components, and a phone's system. */
import type { FileSystemAndroid } from '@contract/host';
import { actionHandler } from './actionHandler';
import { noted } from './calls';
import { EXTERNAL_FILES_DIR } from './files';
import { locationServices } from './location';

export * from 'react-native-web';
export { Alert } from './Alert';
export { BackHandler } from './backKey';
export { NativeEventEmitter } from './events';
export { Image } from './Image';
export { Keyboard } from './keyboard';
export { KeyboardAvoidingView } from './KeyboardAvoidingView';
export { AccessibilityInfo, Linking, PermissionsAndroid, Platform, ToastAndroid } from './system';
export { PixelRatio, Text, TextInput, useWindowDimensions } from './Text';
export { requireNativeComponent } from './views';

export const NativeModules = {
  ReactActionHandler: actionHandler,
  ReactNativeEventEmitter: {},
  LocationServices: locationServices,
  Analytics: noted({ logEvent() {} }),
  FileSystemAndroid: { EXTERNAL_FILES_DIR } satisfies FileSystemAndroid,
};

/** On a phone this rides on the keyboard. The browser's stand-in would draw it in the middle of the page. */
export const InputAccessoryView = () => null;
