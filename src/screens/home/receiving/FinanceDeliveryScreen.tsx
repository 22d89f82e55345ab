/*
 * Lays out the receiving of paper documents: an empty state with a scan button, or else the list
 * of cards with a floating scan button and a bar for the selection. The list, the selection and
 * the actions all come from one call of useReceiving, and the parts below get them as props.
 * Scanning merely opens the host's scanner; the numbers come back through an event that
 * useReceiving listens to, and the list then renders anew.
 */
import { FlatList, StyleSheet, View } from 'react-native';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { Button, Icon, ink, radius, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { BarItem } from '@/components/UIComponent/kit/BarItem';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { DeliveryCard } from './DeliveryCard';
import { scanNumbers } from './hostPickers';
import { useReceiving } from './useReceiving';

/**
 * The least width and height of the floating button. The list adds it to its bottom padding, so
 * the last card can be scrolled clear of the button.
 */
const SCAN_BUTTON = 64;

/** Finance scans the paper documents that have come in, and receives or rejects them. */
export function FinanceDeliveryScreen() {
  const { primary } = useTheme().theme;
  // Call this once per screen. Each call holds a list of its own, so a part that called it again
  // would work on another list than the cards show.
  const receiving = useReceiving();
  // Removing compares the records themselves, not their numbers, so the cards have to pass on the
  // very objects from `items`.
  const { items, selection, remove } = receiving;
  return (
    <ScreenFrame
      headerRight={
        <HeaderButton icon="DeliveryManual" captioned title={t('Delivery.Add.Manual')} onPress={receiving.typeNumber} />
      }
    >
      {items.length === 0 ? (
        <NothingScanned />
      ) : (
        <>
          <View style={styles.grow}>
            <FlatList
              data={items}
              keyExtractor={({ delivery_num }) => delivery_num}
              contentContainerStyle={styles.list}
              renderItem={({ item, index }) => (
                <DeliveryCard
                  item={item}
                  position={index}
                  selected={selection.has(item.delivery_num)}
                  onSelect={() => selection.toggle(item.delivery_num)}
                  onRemove={() => remove([item])}
                />
              )}
            />
            <Touchable onPress={scanNumbers} style={[styles.scan, { backgroundColor: primary }]}>
              <Icon name="DeliveryFloatScan" size={24} color={ink.inverse} />
              <Text size="tiny" color={ink.inverse} align="center">
                {t('Delivery.ScanCode')}
              </Text>
            </Touchable>
          </View>
          <BottomBar {...receiving} />
        </>
      )}
    </ScreenFrame>
  );
}

/**
 * The header belongs to the frame around this, so typing a number by hand is possible while the
 * list is empty too.
 */
function NothingScanned() {
  return (
    <View style={styles.empty}>
      <Icon name="DeliveryNoData" size={90} color={useTheme().action.positive.primary} />
      <Text size="title" align="center" color={ink.soft}>
        {t('Delivery.Nodata')}
      </Text>
      <Button icon="DeliveryScan" title={t('Delivery.ScanCode')} onPress={scanNumbers} style={styles.wide} />
    </View>
  );
}

/**
 * The first item both selects and clears. With 2 of 5 cards selected it shows the count 2, and a
 * press selects all five; once all are selected, a press clears them. Removing takes the cards off
 * the list without telling the server, whereas the two buttons below ask for a note and then send.
 */
function BottomBar({ selection, remove, receive, reject }: ReturnType<typeof useReceiving>) {
  // At 0 the remove item is hidden and both buttons are disabled, so neither decision can start
  // from here without a delivery. Mind the test ids: the one ending in `.remove` rejects, and
  // `.remove_all` takes cards off the list.
  const count = selection.records.length;
  return (
    <View style={styles.bar}>
      <View style={styles.selectionRow}>
        <BarItem
          icon={selection.all ? 'ItemSelected' : 'AllDeselected'}
          title={count > 0 ? `${t('button.selected')} (${count})` : t('button.selectAll')}
          checked={selection.all}
          testID="FinanceDelivery.select_all"
          onPress={selection.all ? selection.clear : selection.selectAll}
        />
        {count > 0 && (
          <BarItem
            icon="DeliverRemove"
            title={t('button.remove')}
            testID="FinanceDelivery.remove_all"
            onPress={() => remove(selection.records)}
          />
        )}
      </View>
      <ClaimActionButton
        actions={[
          {
            title: t('Delivery.Reject'),
            testID: 'FinanceDelivery.remove',
            look: 'secondary',
            positive: false,
            disable: count === 0,
            onPress: reject,
          },
          {
            title: t('Delivery.Receive'),
            testID: 'FinanceDelivery.import',
            disable: count === 0,
            onPress: receive,
          },
        ]}
      />
    </View>
  );
}

/**
 * The scan button is placed inside the growing view around the list, so its bottom offset counts
 * from the upper edge of the bar and the two don't overlap.
 */
const styles = StyleSheet.create({
  grow: { flex: 1 },
  list: { paddingTop: space.sm, paddingBottom: SCAN_BUTTON + space.xl },
  scan: {
    position: 'absolute',
    right: space.lg,
    bottom: space.lg,
    minWidth: SCAN_BUTTON,
    minHeight: SCAN_BUTTON,
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xxs,
    padding: space.xs,
    borderRadius: radius.lg,
  },
  empty: { flex: 1, alignItems: 'center', justifyContent: 'center', gap: space.xl, backgroundColor: surface.card },
  wide: { width: '60%' },
  bar: { backgroundColor: surface.card },
  selectionRow: { flexDirection: 'row', justifyContent: 'space-between', paddingHorizontal: space.lg },
});
