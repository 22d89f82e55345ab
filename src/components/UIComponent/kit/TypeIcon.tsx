import { StyleSheet, View } from 'react-native';
import type { LineType } from '@contract/config';
import type { HostPictureName } from '@contract/host';
import { HostPicture } from '../foundation';

export type TypeLook = Pick<LineType, 'attachment_url' | 'tint_color' | 'background_color'>;

/** Of the tile's side. */
const PICTURE = 5 / 8;
const CORNER = 1 / 4;

interface TypeIconProps {
  type: TypeLook | undefined;
  size?: number;
  fallback?: HostPictureName;
}

/** The picture of a line type or document type, on a tile in that type's colours. */
export function TypeIcon({ type, size = 32, fallback }: TypeIconProps) {
  const backgroundColor = type?.background_color || undefined;
  return (
    <View style={[styles.tile, { width: size, height: size, borderRadius: size * CORNER, backgroundColor }]}>
      <HostPicture name={type?.attachment_url} fallback={fallback} size={size * PICTURE} color={type?.tint_color} />
    </View>
  );
}

const styles = StyleSheet.create({ tile: { alignItems: 'center', justifyContent: 'center' } });
