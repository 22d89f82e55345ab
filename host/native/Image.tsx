import { useMemo } from 'react';
import type { ImageProps } from 'react-native';
import { Image as BrowserImage, StyleSheet, View } from 'react-native-web';
import { asRecord, asText } from '@/common/json';
import { folder, nameInFolder } from './files';
import { pictureNamed } from './pictures';

/** An address without a picture behind it: loading it fails, as loading a missing file does. */
const MISSING_FILE = 'data:,';

const RESOURCE_NAME = /^[^/:]+$/;

function NamedPicture({ name, style, tintColor, testID }: ImageProps & { name: string }) {
  const { Drawing, color } = pictureNamed(name);
  const { tintColor: styleTint, ...box } = StyleSheet.flatten(style) ?? {};
  return (
    <View style={[{ alignItems: 'center', justifyContent: 'center' }, box]} testID={testID}>
      <Drawing size="84%" strokeWidth={1.8} color={tintColor ?? styleTint ?? color} />
    </View>
  );
}

/** As on a phone, a file that comes later doesn't show in a picture that has been made. */
function AttachmentPicture({ name, ...props }: ImageProps & { name: string }) {
  const file = useMemo(() => folder.get().get(name), [name]);
  return <BrowserImage {...props} source={{ uri: file?.url ?? MISSING_FILE }} />;
}

/** An image that also finds what only a host has: its own pictures by name, and the files of its attachment folder. */
function HostImage(props: ImageProps) {
  const uri = asText(asRecord(props.source)['uri']);
  const attachment = nameInFolder(uri);
  if (attachment !== undefined) return <AttachmentPicture {...props} name={attachment} />;
  if (RESOURCE_NAME.test(uri)) return <NamedPicture {...props} name={uri} />;
  return <BrowserImage {...props} />;
}

export const Image = Object.assign(HostImage, { getSize: BrowserImage.getSize, prefetch: BrowserImage.prefetch });
