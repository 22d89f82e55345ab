/*
 * Shows a photo, or an icon in its place, inside a dashed frame with the proportions of a card.
 * The head row and the empty area both call `onUpload`, and both are disabled when the box isn't
 * editable. Once there is a photo, the zoomable image replaces the empty area, which leaves the
 * head row as the only way to upload here.
 */
import type { ReactNode } from 'react';
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { t } from '@/i18n';
import { CellArrow } from '../cells/CellParts';
import { Icon, ink, radius, space, surface, Text, Touchable, touchTarget } from '../foundation';
import { ZoomableImage } from './ZoomableImage';

/** A bank card's or an identity card's height to its width. */
const CARD_RATIO = 0.618;
/**
 * Serves as the cell's side padding and in the height calculation, so the two can't drift apart.
 */
const MARGIN = 18;

interface PhotoBoxProps {
  title?: ReactNode;
  /**
   * An empty string counts as no photo, for the label as well as for the picture.
   */
  photo: Maybe<string>;
  editable: boolean;
  testID?: string;
  onUpload: () => unknown;
}

/** The picture of a card or a certificate, under a row that asks for a new one. */
export function PhotoBox({ title, photo, editable, testID, onUpload }: PhotoBoxProps) {
  // A window 390 wide leaves 390 - 36 = 354 for the box, which makes it about 219 high. The head
  // row takes its part of that height, and the photo or the empty area fills the rest.
  const height = CARD_RATIO * (useWindowDimensions().width - 2 * MARGIN);
  // The image is keyed by its address, so another photo mounts a new viewer instead of keeping the
  // state of the last one.
  return (
    <View style={styles.cell}>
      <View style={[styles.box, { height }]}>
        {(editable || !!title) && (
          <Touchable disabled={!editable} onPress={onUpload} testID={testID} style={styles.head}>
            <Text color={editable ? ink.normal : ink.muted} style={styles.grow}>
              {title}
            </Text>
            {editable && (
              <>
                <Text color={ink.soft}>{t(photo ? 'CredentialDetail.reupload' : 'CredentialDetail.upload')}</Text>
                <CellArrow />
              </>
            )}
          </Touchable>
        )}
        {photo ? (
          <ZoomableImage key={photo} attachment_url={photo} style={styles.photo} />
        ) : (
          // Does what the row above it does, which is enough for screen readers.
          <Touchable aria-hidden tabIndex={-1} disabled={!editable} onPress={onUpload} style={styles.empty}>
            <Icon name={editable ? 'Camera' : 'NoImageAttachment'} size={40} color={ink.faint} />
          </Touchable>
        )}
      </View>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: { paddingHorizontal: MARGIN, paddingVertical: space.md, backgroundColor: surface.card },
  box: { borderWidth: 1, borderStyle: 'dashed', borderRadius: radius.md, borderColor: ink.faint, overflow: 'hidden' },
  head: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingHorizontal: space.md,
  },
  grow: { flex: 1 },
  photo: { flex: 1, marginBottom: space.sm },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', paddingBottom: space.lg },
});
