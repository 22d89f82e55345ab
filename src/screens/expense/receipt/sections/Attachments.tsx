/*
 * Draws a receipt's attachment in three forms: a zoomable picture, a row that opens a file, and a
 * box for picking one while editing. The picture and the file row take an attachment directly,
 * whereas the picker reads the draft, including whether the last check marked the attachment. The
 * box shows a thumbnail of what was picked, and the thumbnail falls back to a file icon when the
 * URL is not that of an image. Nothing here changes the draft; a press on the box is handed to the
 * caller.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { ReceiptAttachment } from '@contract/expense';
import { isImageAttachment } from '@/common/attachments';
import { asText } from '@/common/json';
import { Colors } from '@/common/theme';
import { LocalThumbnail } from '@/components/UIComponent/cells/AttachmentItems';
import { Icon, ink, radius, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { ZoomableImage } from '@/components/UIComponent/kit/ZoomableImage';
import { t } from '@/i18n';
import { ReactActionHandler } from '@/services/host/nativeModules';
import type { ReceiptView } from '../editor/editor';
import { isAttachmentRequired } from '../editor/readType';
import { ATTACHMENTS } from '../form/readColumns';
import { Section } from './Section';

/**
 * Used by the style and by the height calculation, which have to agree for the picture to keep its
 * proportions.
 */
const PICTURE_MARGIN = space.lg;
const PICTURE_RATIO = 0.618;

/**
 * A numeric direction passes unchanged, so 0 survives; any other value is read as text, and an
 * empty text becomes undefined.
 */
export function ReceiptPicture({ attachment: { attachment_url, direction } }: { attachment: ReceiptAttachment }) {
  // The height follows the window: at a width of 400 and a margin of 16, for example, it is (400 -
  // 32) * 0.618, about 227. The hook draws the picture again when the device is turned.
  const height = (useWindowDimensions().width - 2 * PICTURE_MARGIN) * PICTURE_RATIO;
  return (
    <View style={[styles.dashed, styles.picture, { height }]}>
      <ZoomableImage
        attachment_url={attachment_url}
        direction={typeof direction === 'number' ? direction : asText(direction) || undefined}
        style={styles.fill}
      />
    </View>
  );
}

/**
 * A file without a name shows its URL instead, but the host still gets the empty name.
 */
export function ReceiptFile({ attachment: { attachment_url, file_name = '' } }: { attachment: ReceiptAttachment }) {
  return (
    <Section caption={t('VatReceiptDetail.receipt.Attachments')}>
      <Touchable
        onPress={() => ReactActionHandler.pressFileAttachment(attachment_url, file_name, 'N')}
        style={styles.file}
      >
        <Icon name="FileAttachment" size={24} />
        <Text numberOfLines={2} style={styles.fill}>
          {file_name || attachment_url}
        </Text>
      </Touchable>
    </Section>
  );
}

/** For a receipt that came without an attachment. */
export function AttachmentPicker({ view, onPress }: { view: ReceiptView; onPress: () => void }) {
  const { invoice_attachments, invalidColumnNames } = view.draft;
  // Just the first attachment is shown. An empty list leaves this undefined, which brings up the
  // camera icon.
  const [picked] = invoice_attachments;
  const caption = t('ReceiptDetail.Attachment');
  return (
    <Section
      caption={caption}
      color={invalidColumnNames.includes(ATTACHMENTS) ? ink.danger : undefined}
      required={isAttachmentRequired(view)}
    >
      <Touchable
        accessibilityLabel={caption}
        testID="Receipt_edit_attachment"
        onPress={onPress}
        style={[styles.dashed, styles.box]}
      >
        {picked ? (
          <Thumbnail attachment={picked} size={90} />
        ) : (
          <Icon name="Camera" size={40} color={Colors.LightGray} />
        )}
      </Touchable>
    </Section>
  );
}

/**
 * A missing or null URL is treated as empty text, so the image test gets a string in either case.
 */
export function Thumbnail({ attachment, size }: { attachment: { attachment_url?: string | null }; size: number }) {
  const url = attachment.attachment_url ?? '';
  if (!isImageAttachment(url)) return <Icon name="FileAttachment" size={size} />;
  return <LocalThumbnail url={url} drawing={attachment} size={size} />;
}

/**
 * The box is 100 wide with a border of 1 on each side, which leaves 98 for the thumbnail of 90.
 */
const styles = StyleSheet.create({
  fill: { flex: 1 },
  dashed: { borderWidth: 1, borderStyle: 'dashed', borderColor: Colors.LightGray, borderRadius: radius.sm },
  picture: { marginHorizontal: PICTURE_MARGIN, marginVertical: space.md, overflow: 'hidden' },
  box: { width: 100, height: 100, alignItems: 'center', justifyContent: 'center' },
  file: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    padding: space.sm,
    borderWidth: 1,
    borderColor: surface.border,
    borderRadius: radius.sm,
  },
});
