/** The sections that are not printed on the invoice. */
import { StyleSheet, View } from 'react-native';
import type { ReceiptAttachment } from '@contract/expense';
import { SystemTheme } from '@/common/theme';
import {
  Button,
  font,
  Icon,
  ink,
  Input,
  radius,
  space,
  surface,
  Text,
  Touchable,
} from '@/components/UIComponent/foundation';
import { SystemStyle } from '@/components/UIComponent/kit/styles';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { openAttachment, saveComments, shownComments, showTrips, type InvoiceScreen } from './actInvoice';
import type { Trips } from './readTravel';

/**
 * Applies to typing only, as the read-only branch shows the stored text without this limit.
 */
const MAX_COMMENT_LENGTH = 255;

/**
 * Shows the stored text, cut to three lines, when ViewOnlyFlag is truthy, and an editable field
 * otherwise. An undefined flag therefore leads to the field as well.
 */
export function Comments({ screen, stored }: { screen: InvoiceScreen; stored: string }) {
  if (screen.params.ViewOnlyFlag) {
    return (
      <Text color={ink.soft} numberOfLines={3}>
        {stored}
      </Text>
    );
  }
  // The field is controlled: typing calls typeComments, the screen renders again, and
  // shownComments hands back the typed text or else the receipt's own. Save needs nothing but the
  // screen, because saveComments reads the same value that is on display.
  return (
    <View style={styles.comments}>
      <Input
        multiline
        accessibilityLabel={t('VatReceiptDetail.receipt.Comments')}
        maxLength={MAX_COMMENT_LENGTH}
        value={shownComments(screen)}
        onChangeText={screen.typeComments}
        style={styles.input}
      />
      <Button title={t('button.save')} onPress={() => saveComments(screen)} />
    </View>
  );
}

/**
 * The count stands between two translated halves, so a language can put words on both sides of the
 * number. The whole card takes the press, not only the coloured link text.
 */
export function TripsCard({ screen, count, period }: Trips & { screen: InvoiceScreen }) {
  const color = useTheme().action.positive.primary;
  return (
    <Touchable onPress={() => showTrips(screen)} style={styles.card}>
      <View style={styles.fill}>
        <Text>{`${t('VatReceiptDetail.trips.content_1')}${count}${t('VatReceiptDetail.trips.content_2')}`}</Text>
        <Text size="caption" color={ink.muted}>
          {period}
        </Text>
      </View>
      <Text color={color}>{t('VatReceiptDetail.trips.detail')}</Text>
    </Touchable>
  );
}

/**
 * The list is returned without a wrapper, so each card is a direct child of the section and gets
 * its spacing from the section's gap. An empty file name falls back to the address just as an
 * absent one does.
 */
export function AttachmentCards({ attachments }: { attachments: ReceiptAttachment[] }) {
  return attachments.map((attachment, index) => (
    <Touchable key={index} onPress={() => openAttachment(attachment)} style={styles.card}>
      <Icon name="FileAttachment" size={28} />
      <Text color={ink.muted} numberOfLines={2} style={styles.fill}>
        {attachment.file_name || attachment.attachment_url}
      </Text>
    </Touchable>
  ));
}

/**
 * Spread first in both styles below. The input sets its own borderColor after the spread and must
 * keep that order for its colour to win.
 */
const border = { borderWidth: 1, borderColor: SystemTheme.m_claim_content.border, borderRadius: radius.md };

const styles = StyleSheet.create({
  fill: { flex: 1 },
  comments: { flexDirection: 'row', alignItems: 'flex-end', gap: space.sm },
  input: {
    ...border,
    ...font.body,
    borderColor: surface.border,
    flex: 1,
    minWidth: 0,
    height: 86,
    padding: space.sm,
    color: ink.strong,
    textAlignVertical: 'top',
  },
  card: {
    ...border,
    ...SystemStyle.DefaultShadow,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.md,
    padding: space.md,
    backgroundColor: surface.card,
  },
});
