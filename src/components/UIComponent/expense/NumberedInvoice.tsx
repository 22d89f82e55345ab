/*
 * Stacks an invoice's number, right-aligned, above its expense card, passing the card's fields on
 * as single props so that the memoised content compares them one by one.
 */
import { StyleSheet, View } from 'react-native';
import type { OutputInvoiceRecord } from '@contract/expense';
import { ink, space, Text } from '../foundation';
import type { ExpenseCardProps } from './expenseCard';
import { ExpenseReceiptContent } from './ExpenseReceiptContent';
import { numberOf } from './outputInvoices';

/** An output invoice's card under its code and number. */
export function NumberedInvoice({ invoice, card }: { invoice: OutputInvoiceRecord; card: ExpenseCardProps }) {
  return (
    <View style={styles.box}>
      <Text size="tiny" color={ink.muted} align="right">
        {numberOf(invoice)}
      </Text>
      <View style={styles.row}>
        <ExpenseReceiptContent {...card} />
      </View>
    </View>
  );
}

/**
 * The content has `flex: 1`, which inside `row` claims the width rather than a share of the
 * height.
 */
const styles = StyleSheet.create({ box: { flex: 1, gap: space.xs }, row: { flexDirection: 'row' } });
