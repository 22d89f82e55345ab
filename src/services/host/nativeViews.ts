import type { CacheImageProps, ZoomableImageProps } from '@contract/host';
import { requireNativeComponent, type ViewProps } from 'react-native';

// A native view may be required only once in a process.

/** Draws an attachment, fetching it first if need be. */
export const CacheImage = requireNativeComponent<CacheImageProps & ViewProps>('CacheImage');

export const ZoomableImage = requireNativeComponent<ZoomableImageProps & ViewProps>('ZoomableImage');
