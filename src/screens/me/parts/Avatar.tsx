import { useEffect, useReducer } from 'react';
import { Image, StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { Icon, radius, surface } from '@/components/UIComponent/foundation';
import { prefetchFiles } from '@/services/host/attachments';
import { getLocalImageSource } from '@/services/host/pictures';
import { useHostEvent } from '@/services/host/useHostEvent';

/** A person's picture, which the host fetches. A plain head stands in until it is there. */
export function Avatar({ attachment_url, size }: { attachment_url: Maybe<string>; size: number }) {
  const [downloads, countDownload] = useReducer((count: number) => count + 1, 0);
  useHostEvent('DownloadStatusChange', countDownload, { evenUnfocused: true });
  useEffect(() => prefetchFiles(attachment_url ? [{ attachment_url }] : []), [attachment_url]);
  return (
    <View aria-hidden style={[styles.circle, { width: size, height: size }]}>
      <Icon name="DefaultAvatar" size={0.7 * size} />
      {!!attachment_url && (
        <Image key={downloads} source={{ uri: getLocalImageSource(attachment_url) }} style={StyleSheet.absoluteFill} />
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  circle: {
    alignItems: 'center',
    justifyContent: 'center',
    overflow: 'hidden',
    borderRadius: radius.round,
    backgroundColor: surface.card,
  },
});
