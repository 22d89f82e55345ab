import { StyleSheet, View } from 'react-native';
import { getAmountFormat } from '@/common/format';
import { StatusChip } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import type { OrderCardProps } from '@/components/UIComponent/expense/orderCard';
import { flexible, ink, space, Text, wrapsWhenLarge } from '@/components/UIComponent/foundation';
import { useTheme } from '@/store';
import { OrderIcon, orderStyles, SmallLines } from './OrderParts';

/** The body of an order's brief card, where it is picked or bound. */
export function OrderDetailContent(order: OrderCardProps) {
  const { primary } = useTheme().action.positive;
  const { currency, orderDate, orderId, orderStatus, description, descArray = [] } = order;
  const lines = description?.trim() ? [description] : descArray;
  return (
    <View style={styles.body}>
      <View style={orderStyles.row}>
        <OrderIcon {...order} />
        <View style={[orderStyles.row, orderStyles.wide, orderStyles.wrapping]}>
          <Text size="title" numberOfLines={2} style={flexible}>
            {order.title}
          </Text>
          <Text size="title" color={primary} style={orderStyles.amount}>
            {currency ? <Text size="tiny" color={ink.muted}>{`${currency} `}</Text> : null}
            {getAmountFormat(order.amount)}
          </Text>
        </View>
      </View>
      {Boolean(orderDate || orderId) && (
        <View style={orderStyles.row}>
          <Text size="caption" color={ink.normal}>
            {orderDate}
          </Text>
          <Text size="caption" align="right" color={ink.normal} style={orderStyles.wide}>
            {orderId}
          </Text>
        </View>
      )}
      {(lines.length > 0 || orderStatus) && (
        <View style={[orderStyles.row, wrapsWhenLarge()]}>
          <View style={flexible}>
            <SmallLines lines={lines} />
          </View>
          {orderStatus && <StatusChip {...orderStatus} />}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({ body: { flexGrow: 1, flexShrink: 1, gap: space.xs, padding: space.md } });
