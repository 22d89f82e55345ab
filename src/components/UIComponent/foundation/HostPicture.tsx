import { Image, type ImageStyle, type StyleProp } from 'react-native';
import type { HostPictureName } from '@contract/host';
import { getIconImageSourceWithDefault } from '@/services/host/pictures';

interface HostPictureProps {
  /** The name that the server gave, such as "ico_basic.png". */
  name: string | null | undefined;
  fallback?: HostPictureName;
  size?: number;
  color?: string | null;
  style?: StyleProp<ImageStyle>;
}

/** The picture of a document type, an expense kind or an application, out of the host's resources. */
export function HostPicture({ name, fallback, size = 24, color, style }: HostPictureProps) {
  return (
    <Image
      aria-hidden
      source={getIconImageSourceWithDefault(name, fallback)}
      resizeMode="contain"
      tintColor={color || undefined}
      style={[{ width: size, height: size }, style]}
    />
  );
}
