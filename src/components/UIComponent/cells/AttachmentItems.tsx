/*
 * Draws attachments as picture tiles or as file rows that can be swiped, with a tile for adding
 * and a notice for an empty list. The parent owns the attachments and passes in whether one is
 * being categorised; taps, removal and swipes go back to it through callbacks. The one state kept
 * here is which drawing of a local thumbnail failed to load.
 */
import { useState } from 'react';
import { Image, Platform, StyleSheet, View } from 'react-native';
import type { Attachment } from '@contract/claim';
import { formatShortDatetimeLocal } from '@/common/dates';
import { joinTexts } from '@/common/format';
import type { IconName } from '@/common/icons';
import { asText } from '@/common/json';
import { Colors } from '@/common/theme';
import { t } from '@/i18n';
import { getLocalImageSource } from '@/services/host/pictures';
import { BAR_TEXT_SCALE, flexible, Icon, ink, radius, space, Spinner, surface, Text, Touchable } from '../foundation';
import { CacheImage } from './CacheImage';
import { CellSeparator } from './CellParts';
import { SwipeableContainerCell, type SwipeOpenHandler } from './SwipeableContainerCell';

/**
 * Also the side of the square thumbnail, which therefore fills the tile's width.
 */
const TILE_WIDTH = 70;
/**
 * A least height: the picture takes 70 of the 100 and leaves 30 for the texts or the spinner, and
 * taller content can stretch the tile.
 */
const TILE_HEIGHT = 100;

/**
 * Shares the base tile style with the pictures, so it lines up with them. The caption's scaling is
 * capped because the tile's width is fixed.
 */
export function AddTile({ caption, onPress }: { caption: string; onPress: () => unknown }) {
  return (
    <Touchable onPress={onPress} style={[styles.tile, styles.addTile]}>
      <Icon name="SectionActionAdd" size={24} color={Colors.DarkGray} />
      <Text maxFontSizeMultiplier={BAR_TEXT_SCALE} size="tiny" align="center" color={Colors.DarkGray}>
        {caption}
      </Text>
    </Touchable>
  );
}

export function NoAttachments({ icon, text }: { icon: IconName; text: string }) {
  return (
    <View style={styles.empty}>
      <Icon name={icon} size={32} />
      <Text color={Colors.DarkGray} style={styles.shrinking}>
        {text}
      </Text>
    </View>
  );
}

/**
 * While beingCategorised is set, a spinner replaces the two texts of a tile or the file icon of a
 * row; the item can still be pressed.
 */
interface ItemProps {
  attachment: Attachment;
  beingCategorised: boolean;
  onPress: () => unknown;
}

export function ImageTile({ attachment, beingCategorised, onPress }: ItemProps) {
  const url = attachment.attachment_url ?? '';
  const uploader = asText(attachment.full_name);
  // An attachment without a type name, or with an empty one, shows its creation date instead, so
  // that the second text still tells pictures apart.
  const kind = attachment.attachment_type_name || formatShortDatetimeLocal(attachment.creation_date);
  // The spoken label keeps uploader and kind even while the spinner hides them. Only iOS has the
  // host's thumbnail view; elsewhere the local file is loaded, with the attachment object itself
  // as the `drawing` that decides about retries.
  return (
    <Touchable
      onPress={onPress}
      accessibilityLabel={joinTexts([attachment.file_name || t('component.image'), uploader, kind], ', ')}
      style={styles.tile}
    >
      {Platform.OS === 'ios' ? (
        <CacheImage attachment_url={url} style={styles.thumbnail} />
      ) : (
        <LocalThumbnail url={url} drawing={attachment} />
      )}
      {beingCategorised ? (
        <Spinner color={Colors.DarkGray} style={styles.rest} />
      ) : (
        <View style={styles.rest}>
          <Text
            maxFontSizeMultiplier={BAR_TEXT_SCALE}
            size="tiny"
            align="center"
            numberOfLines={1}
            adjustsFontSizeToFit
          >
            {uploader}
          </Text>
          <Text
            maxFontSizeMultiplier={BAR_TEXT_SCALE}
            size="tiny"
            align="center"
            numberOfLines={1}
            adjustsFontSizeToFit
            color={ink.soft}
          >
            {kind}
          </Text>
        </View>
      )}
    </Touchable>
  );
}

/** The file may still be downloading, so a failed load is tried again with each new `drawing`. */
export function LocalThumbnail({ url, drawing, size = TILE_WIDTH }: { url: string; drawing: object; size?: number }) {
  // The later entry wins, so `size` overrides the default sides of 70 and keeps the picture
  // square.
  const style = [styles.thumbnail, { width: size, height: size }];
  // Holds the object that failed, not a flag, so nothing has to be reset: a new `drawing` simply
  // no longer matches.
  const [failedIn, setFailedIn] = useState<object>();
  // Compared by identity. An equal copy counts as new and loads again, while an object changed in
  // place keeps showing the failure icon.
  if (failedIn !== drawing) {
    return <Image source={{ uri: getLocalImageSource(url) }} onError={() => setFailedIn(drawing)} style={style} />;
  }
  // The icon's box takes the same style as the picture, so a failed load doesn't shift the layout.
  return (
    <View style={[style, styles.centred]}>
      <Icon name="AttachmentFailedDownload" size={28} />
    </View>
  );
}

interface FileRowProps extends ItemProps {
  /** Missing for a file that can't be removed. */
  onRemove?: () => unknown;
  onSwipeOpen: SwipeOpenHandler;
}

export function FileRow({ attachment, beingCategorised, onPress, onRemove, onSwipeOpen }: FileRowProps) {
  // Stays undefined without onRemove, which in turn makes the row view-only below. The URL in the
  // testID tells the delete buttons of several rows apart.
  const actions = onRemove && [
    {
      actionText: t('button.delete'),
      actionTextColor: Colors.DefaultSystemBackground,
      actionBackgroundColor: ink.danger,
      onPress: onRemove,
      testID: `${attachment.attachment_url}_remove`,
    },
  ];
  return (
    <SwipeableContainerCell viewOnly={!actions} {...{ actions, onPress, onSwipeOpen }}>
      <View style={styles.file}>
        {beingCategorised ? <Spinner color={Colors.DarkGray} /> : <Icon name="FileAttachment" size={24} />}
        <View style={styles.rest}>
          <Text numberOfLines={2}>{attachment.file_name}</Text>
          <Text size="caption" numberOfLines={1} color={ink.soft}>
            {joinTexts([asText(attachment.full_name), attachment.attachment_type_name], ' | ')}
          </Text>
        </View>
      </View>
      <CellSeparator />
    </SwipeableContainerCell>
  );
}

/**
 * React Native doesn't shrink items by default, so `shrinking` is what lets a long notice wrap
 * beside its icon instead of running out of the row.
 */
const styles = StyleSheet.create({
  tile: { width: TILE_WIDTH, minHeight: TILE_HEIGHT },
  addTile: {
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.sm,
    padding: space.xs,
    borderWidth: 1,
    borderStyle: 'dashed',
    borderColor: Colors.LightGray,
    borderRadius: radius.sm,
    backgroundColor: surface.inset,
  },
  thumbnail: { width: TILE_WIDTH, height: TILE_WIDTH, borderRadius: radius.sm, backgroundColor: surface.inset },
  centred: { alignItems: 'center', justifyContent: 'center' },
  rest: { ...flexible, justifyContent: 'center' },
  empty: { flex: 1, flexDirection: 'row', alignItems: 'center', justifyContent: 'center', gap: space.md },
  shrinking: { flexShrink: 1 },
  file: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', gap: space.sm, paddingVertical: space.sm },
});
