/*
 * Draws the short notices about a receipt: why it failed, where it came from, and that its seller
 * is blacklisted. Each one decides from its own data whether there is something to say and renders
 * nothing otherwise, so a screen can place them without conditions. They share no state; the
 * origin line also reads display texts from the store, and the chip opens a screen with the
 * reason.
 */
import { StyleSheet, View, type ViewStyle } from 'react-native';
import type { ReceiptRecord } from '@contract/expense';
import { asRecords, asText, isYes } from '@/common/json';
import { Colors } from '@/common/theme';
import { generateReceiptInfo } from '@/components/UIComponent/expense/receipts';
import { Icon, ink, radius, readable, space, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { useAppSelector } from '@/store';
import type { ReceiptView } from '../editor/editor';
import { formattedTypes } from '../editor/readType';

/**
 * Serves as the chip's background and as the colour its icon is adjusted against, so both change
 * together.
 */
const CHIP_COLOR = '#ffdc89';

/** Why recognition, verification or a rule failed the receipt. */
export function ErrorBanner({ receipt }: { receipt: ReceiptRecord }) {
  // The receipt's own message goes before the rules. Of several rule results the first alone is
  // read, so when it has no message there is no banner, even if a later one has.
  const message = receipt.invoice_message || asText(asRecords(receipt.val_rule_result)[0]?.['exception_message']);
  if (!message) return null;
  return (
    <View role="status" style={styles.banner}>
      <Icon name="RuleResultExpIcon" size={18} />
      <Text numberOfLines={2} color={Colors.RuleResultException} style={styles.message}>
        {message}
      </Text>
    </View>
  );
}

export function OriginLine({ view }: { view: ReceiptView }) {
  const texts = useAppSelector((state) => state.claimHeaderReducer.global_display_info);
  // A view without a receipt passes an empty record, and an empty line then draws nothing, not
  // even its padding.
  const line = generateReceiptInfo(view.params.receipt ?? {}, texts, view.config.expense_source, formattedTypes(view));
  if (!line) return null;
  return (
    <Text size="caption" color={ink.soft} style={styles.origin}>
      {line}
    </Text>
  );
}

export function SellerChip({ receipt, style }: { receipt: ReceiptRecord; style?: ViewStyle }) {
  const { blacklist_flag, blacklist_reason } = receipt;
  // This hook has to stay above the early return: the flag can change between renders, and React
  // needs the same hooks in the same order each time.
  const navigator = useNavigator();
  if (!isYes(blacklist_flag)) return null;
  return (
    <Touchable
      onPress={() => navigator.push('BlackListReason', { blacklist_reason })}
      style={[styles.chipTarget, style]}
    >
      <View style={styles.chip}>
        <Icon name="BlackList" size={14} color={readable(Colors.RuleResultWarning, CHIP_COLOR)} />
        <Text size="caption">{t('VatReceiptDetail.blacklistReason')}</Text>
      </View>
    </Touchable>
  );
}

/**
 * The chip is drawn small inside chipTarget, whose minimum height keeps the area to press large
 * enough.
 */
const styles = StyleSheet.create({
  banner: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.md,
  },
  message: { flex: 1 },
  origin: { paddingHorizontal: space.lg, paddingVertical: space.md },
  chipTarget: { alignSelf: 'flex-end', minHeight: touchTarget, justifyContent: 'center', marginRight: space.lg },
  chip: {
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.xs,
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderRadius: radius.round,
    backgroundColor: CHIP_COLOR,
  },
});
