import type { CacheImageProps } from '@contract/host';
import { requireNativeComponent, type ViewProps } from 'react-native';

/** Draws an attachment, fetching it first if need be. A native view may be required only once in a process. */
export const CacheImage = requireNativeComponent<CacheImageProps & ViewProps>('CacheImage');
