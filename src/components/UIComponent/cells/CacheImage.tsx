import { requireNativeComponent, type ViewProps } from 'react-native';
import type { CacheImageProps } from '@contract/host';

/** The iOS host's view for an attachment's thumbnail. Fetching, caching and scaling are the host's business. */
export const CacheImage = requireNativeComponent<CacheImageProps & ViewProps>('CacheImage');
