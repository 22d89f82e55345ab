import { NativeModules, Platform } from 'react-native';
import type { HostPictureName } from '@contract/host';
import { isAbsoluteAddress } from '../addresses';

const extension = '.png';
const OTHER: HostPictureName = 'ico_others';

/** A picture of the host's resources, which Android names without the extension and iOS with it; or one on the web. */
export function getIconImageSource(name?: string | null): { uri: string } {
  const given = name || OTHER;
  if (isAbsoluteAddress(given)) return { uri: given };
  const bare = given.endsWith(extension) ? given.slice(0, -extension.length) : given;
  return { uri: Platform.OS === 'android' ? bare : bare + extension };
}

export function getIconImageSourceWithDefault(name?: string | null, fallback?: string | null): { uri: string } {
  return getIconImageSource(name || fallback);
}

/** Where the host keeps a downloaded attachment or banner. */
export function getLocalImageSource(fileName: string): string {
  return Platform.OS === 'android'
    ? `file://${NativeModules['FileSystemAndroid'].EXTERNAL_FILES_DIR}/attachments/${fileName}`
    : `~/Documents/${fileName}`;
}
