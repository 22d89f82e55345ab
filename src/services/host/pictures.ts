import { NativeModules, Platform } from 'react-native';

const extension = '.png';

/** A picture of the host's resources. Android names them without the extension, iOS with it. */
export function getIconImageSource(name?: string | null): { uri: string } {
  const given = name || 'ico_others.png';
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
