import type { ZoomableImageProps } from '@contract/host';
import { requireNativeComponent, type ViewProps } from 'react-native';

/** The host's view for an image attachment. Loading, zooming and `direction` are the host's business. */
export const ZoomableImage = requireNativeComponent<ZoomableImageProps & ViewProps>('ZoomableImage');
