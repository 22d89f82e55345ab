/*
 * Draws one invoicing title as a heading that expands into labelled rows with a button that copies
 * them as text. Whether it is open is decided by the parent, which learns of presses on the
 * heading through the callback. The rows and the copied text are read from the same title with the
 * same bank setting, so both take their accounts from the same source.
 */
import { StyleSheet, View } from 'react-native';
import type { InvoicingTitle } from '@contract/api/expenses';
import { isYes } from '@/common/json';
import {
  Button,
  flexible,
  hairline,
  Icon,
  ink,
  isTextLarge,
  space,
  surface,
  Text,
  Touchable,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { copyText } from '@/services/clipboard';
import { useAppSelector, useTheme } from '@/store';
import { headingOf, readCopyText, readTitleRows } from './readTitles';

interface TitleSectionProps {
  title: InvoicingTitle;
  isOpen: boolean;
  onPress: () => void;
}

/**
 * The details are mounted only while open, so a closed section neither builds its rows nor
 * subscribes to the profile.
 */
export function TitleSection({ title, isOpen, onPress }: TitleSectionProps) {
  const { primary } = useTheme().theme;
  return (
    <View style={styles.section}>
      <Touchable aria-expanded={isOpen} onPress={onPress} style={styles.header}>
        <Text size="title" weight="bold" style={styles.grow}>
          {headingOf(title)}
        </Text>
        <Icon name={isOpen ? 'HeaderDismiss' : 'HeaderShow'} color={primary} />
      </Touchable>
      {isOpen && <Details title={title} />}
    </View>
  );
}

/**
 * A fixed width lines the values up in a column. With large text the label takes the full width
 * instead, and the wrapping row puts the value below it.
 */
const LABEL_WIDTH = 112;

/**
 * The company's setting chooses between the title's own bank and its list of payment accounts. It
 * must go to both readers, or the copied text would name other accounts than the screen.
 */
function Details({ title }: Pick<TitleSectionProps, 'title'>) {
  const usePaymentBanks = useAppSelector((state) =>
    isYes(state.baseDataReducer.profile.company_interface?.use_payment_banks_as_tax_banks),
  );
  // The index serves as key because labels are no use for it: further bank rows have an empty one.
  // Values are selectable, so that a single one can be copied by a long press, as the footer says.
  return (
    <View style={styles.details}>
      {readTitleRows(title, usePaymentBanks).map(({ label, value }, index) => (
        <View key={index} style={[styles.row, wrapsWhenLarge()]}>
          <Text color={ink.soft} style={{ width: isTextLarge() ? '100%' : LABEL_WIDTH }}>
            {label}
          </Text>
          <Text selectable style={styles.grow}>
            {value}
          </Text>
        </View>
      ))}
      <View style={[styles.row, styles.footer, wrapsWhenLarge()]}>
        <Text size="caption" color={ink.muted} style={styles.grow}>
          {t('InvoiceInfo.LongPressToCopy')}
        </Text>
        <Button
          compact
          look="card"
          icon="CopyClaim"
          title={t('InvoiceInfo.CopyInvoiceInfo')}
          onPress={() => copyText(readCopyText(title, usePaymentBanks), t('InvoiceInfo.InfoIsCopied'))}
        />
      </View>
    </View>
  );
}

/**
 * The details draw the line above themselves, so it disappears with them when the section closes.
 */
const styles = StyleSheet.create({
  section: { marginTop: space.md, paddingHorizontal: space.lg, backgroundColor: surface.card },
  header: { flexDirection: 'row', alignItems: 'center', gap: space.md, paddingVertical: space.md },
  grow: flexible,
  details: { gap: space.sm, paddingTop: space.md, borderTopWidth: hairline, borderColor: surface.line },
  row: { flexDirection: 'row', gap: space.sm },
  footer: { alignItems: 'center', paddingBottom: space.xs },
});
