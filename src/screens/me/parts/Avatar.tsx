/*
 * Draws a round avatar and asks the host for its file whenever the URL changes. The default icon
 * is drawn first, at 0.7 of the size (61.6 for 88), and the picture lies over it, so no loading
 * state is kept here.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { DownloadedPicture, Icon, radius, surface } from '@/components/UIComponent/foundation';
import { prefetchFiles } from '@/services/host/attachments';

/** A person's picture, which the host fetches. A plain head stands in until it is there. */
export function Avatar({ attachment_url, size }: { attachment_url: Maybe<string>; size: number }) {
  // A hook can't be skipped, so without a URL it runs with an empty list.
  useEffect(() => prefetchFiles(attachment_url ? [{ attachment_url }] : []), [attachment_url]);
  return (
    <View aria-hidden style={[styles.circle, { width: size, height: size }]}>
      <Icon name="DefaultAvatar" size={0.7 * size} />
      {!!attachment_url && <DownloadedPicture name={attachment_url} style={StyleSheet.absoluteFill} />}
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
