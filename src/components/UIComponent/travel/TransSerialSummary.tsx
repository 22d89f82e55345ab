/*
 * Draws a serial whose fields are already display texts, so the only text it composes is the
 * currency with the amount. The upper row holds the title, the number and the card line. The lower
 * row, with account, comments and amount, appears only when at least one of them has text.
 */
import { StyleSheet, View } from 'react-native';
import { joinTexts } from '@/common/format';
import { flexible, Icon, ink, space, Text, wrapsWhenLarge } from '../foundation';
import type { TransSerialDisplay } from './transSerial';

/** The body of a bank transaction serial's card. */
export function TransSerialSummary(serial: TransSerialDisplay) {
  // Both are tested for truth below, so an empty string drops its line just as undefined does.
  const { account_info, comments } = serial;
  // `CNY` and `1,500` become `CNY 1,500`.
  const amount = joinTexts([serial.receipt_currency, serial.receipt_amount], ' ');
  // `Boolean` around the lower row's condition keeps an empty string from becoming a bare child of
  // a `View`, since React Native wants text inside `Text`.
  return (
    <View style={styles.card}>
      <View style={styles.row}>
        <Icon name="TransSerial" size={28} />
        <View style={styles.wide}>
          <View style={[styles.row, wrapsWhenLarge()]}>
            <Text numberOfLines={1} weight="medium" style={flexible}>
              {serial.title}
            </Text>
            <Text size="caption" color={ink.soft}>
              {serial.trans_serial_num}
            </Text>
          </View>
          <Text size="caption" color={ink.soft}>
            {serial.card_info}
          </Text>
        </View>
      </View>
      {Boolean(account_info || comments || amount) && (
        <View style={[styles.row, wrapsWhenLarge()]}>
          <View style={flexible}>
            {account_info ? (
              <Text size="caption" color={ink.normal}>
                {account_info}
              </Text>
            ) : null}
            {comments ? (
              <Text size="caption" numberOfLines={3} color={ink.soft}>
                {comments}
              </Text>
            ) : null}
          </View>
          <Text weight="bold">{amount}</Text>
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  card: { flex: 1, gap: space.sm },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  wide: { flex: 1 },
});
