import { StyleSheet, View } from 'react-native';
import type { ThirdPartyOrderRecord } from '@contract/orders';
import { getAmountFormat } from '@/common/format';
import { asList } from '@/common/json';
import { StatusChip } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { getOrderItemDisplayPropsNew, type OrderCardProps } from '@/components/UIComponent/expense/orderCard';
import type { OrderCardMode } from '@/components/UIComponent/expense/orderDetails';
import {
  flexible,
  ink,
  radius,
  space,
  surface,
  Text,
  Touchable,
  wrapsWhenLarge,
} from '@/components/UIComponent/foundation';
import { SystemStyle } from '@/components/UIComponent/kit/styles';
import { findText } from '@/i18n';
import { useAppSelector } from '@/store';
import { OrderIcon, orderStyles, SmallLines } from './OrderParts';

/** A card of the order lists. */
export function OrderCard({
  item,
  action,
  type,
}: {
  item: ThirdPartyOrderRecord;
  action: () => unknown;
  type: OrderCardMode;
}) {
  const logos = useAppSelector((state) => state.expenseReceiptConfigReducer.order_source_logo);
  return (
    <Touchable
      role="link"
      pressedOpacity={0.9}
      testID={`Show_order_detail_${item.order_id}`}
      onPress={action}
      style={[styles.card, SystemStyle.DefaultShadow]}
    >
      <OrderContentView {...getOrderItemDisplayPropsNew(item, logos, type)} />
    </Touchable>
  );
}

function OrderContentView(order: ThirdPartyOrderRecord & OrderCardProps) {
  const { mainInfoArray = [], descArray = [], orderStatus } = order;
  const passengers = asList<string>(order.passengers);
  const label = findText(`OrderMain.prefix.passagers.${order.source_type}`);
  return (
    <>
      <View style={orderStyles.row}>
        <OrderIcon {...order} />
        <View style={[orderStyles.row, orderStyles.wide, orderStyles.wrapping]}>
          <View style={flexible}>
            <Text size="title" weight="medium" numberOfLines={2}>
              {order.title}
            </Text>
            <SmallLines lines={[order.orderId ?? '']} />
          </View>
          <Text size="title" weight="bold" style={orderStyles.amount}>
            <Text size="caption">{`${order.currency || 'CNY'}  `}</Text>
            {getAmountFormat(order.amount)}
          </Text>
        </View>
      </View>
      {mainInfoArray.map(({ main, sub, second }, index) => (
        <View key={index}>
          <View style={[orderStyles.row, wrapsWhenLarge()]}>
            <Text size={main ? 'title' : undefined} weight="medium" numberOfLines={1} style={flexible}>
              {main || sub}
            </Text>
            {index === 0 && orderStatus && <StatusChip {...orderStatus} />}
          </View>
          {main && sub ? (
            <Text weight="medium" numberOfLines={1}>
              {sub}
            </Text>
          ) : null}
          <SmallLines lines={second} />
        </View>
      ))}
      {descArray.length > 0 && (
        <View>
          <SmallLines lines={descArray} />
        </View>
      )}
      {passengers.length > 0 && (
        <View style={[orderStyles.row, styles.passengers]}>
          {label ? (
            <Text size="caption" weight="medium" color={ink.normal} style={styles.label}>
              {label}
            </Text>
          ) : null}
          <Text size="caption" numberOfLines={1} style={styles.names}>
            {passengers.join(',')}
          </Text>
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  card: {
    gap: space.sm,
    marginHorizontal: space.md,
    marginTop: space.md,
    padding: space.md,
    borderRadius: radius.lg,
    backgroundColor: surface.card,
  },
  passengers: { padding: space.xs, borderRadius: radius.md, backgroundColor: surface.page },
  label: { paddingLeft: space.xs },
  names: {
    flex: 1,
    paddingHorizontal: space.sm,
    paddingVertical: space.xxs,
    borderRadius: radius.sm,
    backgroundColor: surface.card,
  },
});
