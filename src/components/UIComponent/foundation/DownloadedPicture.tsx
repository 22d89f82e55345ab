import { useReducer } from 'react';
import { Image, type ImageProps } from 'react-native';
import { getLocalImageSource } from '@/services/host/pictures';
import { useHostEvent } from '@/services/host/useHostEvent';

interface DownloadedPictureProps extends Pick<ImageProps, 'resizeMode' | 'style' | 'onLoad'> {
  /** Its `attachment_url`, for which somebody has asked `prefetchFiles`. */
  name: string;
}

/** A picture in the host's attachment folder. One that wasn't there yet has to be made anew once it is. */
export function DownloadedPicture({ name, ...props }: DownloadedPictureProps) {
  const [downloads, countDownload] = useReducer((count: number) => count + 1, 0);
  useHostEvent('DownloadStatusChange', (files) => files?.includes(name) && countDownload(), { evenUnfocused: true });
  return <Image key={downloads} source={{ uri: getLocalImageSource(name) }} {...props} />;
}
