/*
 * Shows an expense and, below it, a section for each kind of record bound to it, where records can
 * be added, matched and removed. `useBound` holds the state of each kind, and the cards, section
 * heads and bind button all read from it. Picked records come back through `useHandBack` and join
 * that state; nothing here is sent until the bind button passes the available kinds to `bind`. Two
 * flags limit the screen: one governs adding, both together govern removing and binding.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import type { Id } from '@contract/base';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import {
  getClaimLineDefaultContontainProps,
  type LineContainerProps,
  type LineContentProps,
} from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { ClaimLineInfoContent } from '@/components/UIComponent/cards/ClaimLineInfoContent';
import { ClaimSectionHeader } from '@/components/UIComponent/cells/ClaimSectionHeader';
import { getOrderItemDisplayProps } from '@/components/UIComponent/expense/orderCard';
import { ink, space, surface } from '@/components/UIComponent/foundation';
import { FailedRow } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { useHandBack, useEntryGuard, type ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import { OrderDetailContent } from '../orders/OrderDetailContent';
import { openOrderPage } from '../orders/orderPage';
import { useOrderLogos } from '../orders/platforms';
import { FlowCard } from '../transactions/FlowCard';
import { bind } from './actBind';
import { FLOWS, ORDERS } from './kinds';
import { TabbedSections, type Section } from './TabbedSections';
import { useBound, type Bound } from './useBound';

/**
 * Goes along to both pickers and names this screen as their opener.
 */
const PICKING = { Root: 'ExpenseBindingManager', ExpenseImportFlag: true } as const;

/** An expense with the card transactions and the orders that back it. */
export function ExpenseBindingManagerScreen({ params }: ScreenProps<'ExpenseBindingManager'>) {
  const { ExpenseProps, AmountInfo, ViewOnlyFlag, PendingInvoiceFlag } = params;
  const { negative } = useTheme().action;
  const logos = useOrderLogos();
  const flows = useBound(FLOWS, params);
  const orders = useBound(ORDERS, params);

  // One handler serves both pickers, so each kind is given its own list from the answer, also when
  // the other picker was open.
  useHandBack<'ExpenseBindingManager'>((picked) => {
    flows.add(picked.selected_transaction_flow_list);
    orders.add(picked.selected_order_list);
  });

  // Without Bind, a card that was removed would only seem to be.
  const mayBind = !ViewOnlyFlag || Boolean(PendingInvoiceFlag);
  // Kinds that this expense is not offered count neither for the guard, nor for the bind button,
  // nor for what is sent.
  const available = [flows, orders].filter(({ isAvailable }) => isAvailable);
  // Changes matter to the guard only if they can still be bound.
  const { navigator, finish } = useEntryGuard(mayBind && available.some(({ hasChanged }) => hasChanged));

  // `extraActions` follows the spread, so it replaces any default actions. A view-only expense
  // with a pending invoice still gets the delete action, although its section heads offer no
  // adding.
  const removable = (id: Id | undefined, onPress: () => void): LineContainerProps => ({
    ...getClaimLineDefaultContontainProps(),
    extraActions: mayBind
      ? [{ name: t('button.delete'), theme: negative, testID: `TransationFlow_delete_${id}`, onPress }]
      : [],
  });

  const flowCards = flows.items.map((flow) => (
    <FlowCard
      key={flow.id_val}
      {...removable(flow.id_val, () => flows.remove(flow))}
      flow={flow}
      testID={`TransationFlowDetail_${flow.id_val}`}
    />
  ));
  const orderCards = orders.items.map((order) => (
    <ClaimLineContainer
      key={order.order_id}
      {...removable(order.order_id, () => orders.remove(order))}
      testID={`Order_${order.order_id}`}
      onPress={() => openOrderPage(navigator, order)}
    >
      <OrderDetailContent {...getOrderItemDisplayProps(order, logos)} />
    </ClaimLineContainer>
  ));

  // Returns a list so that the caller can spread it: a kind that is not shown adds no section and
  // so no tab.
  function sectionOf(bound: Bound, cards: ReactNode, onAdd: () => void): Section[] {
    const content = (
      <>
        <SectionHead bound={bound} isViewOnly={ViewOnlyFlag} onAdd={onAdd} />
        {cards}
      </>
    );
    return bound.isShown ? [{ key: bound.type, title: bound.title, content }] : [];
  }

  // Without `ExpenseProps` there is no card, yet its section stays and keeps its title.
  const expenseCard = ExpenseProps && (
    <View style={styles.expense}>
      <ClaimLineContainer {...(ExpenseProps.container as LineContainerProps)}>
        <ClaimLineInfoContent {...(ExpenseProps.content as LineContentProps)} />
      </ClaimLineContainer>
    </View>
  );
  // The expense comes first, then transactions, then orders. With both kinds shown that makes
  // three sections, enough for `TabbedSections` to draw tabs. The pickers are told the ids bound
  // so far.
  const sections = [
    { key: 'expense_detail', title: t('claim.ExpenseRecord'), content: expenseCard },
    ...sectionOf(flows, flowCards, () =>
      navigator.push('TransactionFlowManager', {
        ...PICKING,
        BindingFlowIds: flows.ids,
        expenseCurrency: AmountInfo?.receipt_currency,
      }),
    ),
    ...sectionOf(orders, orderCards, () =>
      navigator.push('OrderListManager', { ...PICKING, BindingOrderIds: orders.ids }),
    ),
  ];

  // Disabled while none of the available kinds is ready; one ready kind out of two is enough. The
  // length is checked because `every` is true for an empty list, which would disable the button
  // for an expense that is offered no kind, where `bind` simply goes back.
  const bindButton = {
    title: t('button.bind'),
    testID: 'TRANSACTION.bind',
    disable: available.length > 0 && available.every(({ load }) => load.status !== 'ready'),
    onPress: () => finish(() => bind(navigator, params, available)),
  };
  return (
    <ScreenFrame style={styles.page}>
      <TabbedSections sections={sections} />
      {mayBind && <ClaimActionButton actions={[bindButton]} />}
    </ScreenFrame>
  );
}

/** Until the bound records are known, it tells no sums and lets nothing be added: a binding would wipe them out. */
function SectionHead({ bound, isViewOnly, onAdd }: { bound: Bound; isViewOnly: boolean; onAdd: () => void }) {
  const { load, controls } = bound;
  // A failed load counts as unknown too: the buttons stay disabled and a retry row appears below
  // them.
  const isKnown = load.status === 'ready';
  const button = { look: 'card', disable: !isKnown } as const;
  // An open balance is shown in the danger colour only where the user can still add records; in
  // view-only mode it is soft.
  const sums = {
    description: bound.summary,
    extraInfo: { info: bound.balance, color: isViewOnly ? ink.soft : ink.danger },
  };
  return (
    <>
      <ClaimSectionHeader title={bound.title} {...(isKnown && sums)} />
      {!isViewOnly && (
        <ClaimActionButton
          inline
          actions={[
            { ...button, title: t('button.add'), testID: `${controls}.add`, onPress: onAdd },
            { ...button, title: t('button.autoMatch'), testID: `${controls}.auto`, onPress: bound.autoMatch },
          ]}
        />
      )}
      {load.status === 'failed' && (
        <View style={styles.failed}>
          <FailedRow onRetry={load.reload} />
        </View>
      )}
    </>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  expense: { paddingTop: space.md },
  failed: { paddingHorizontal: space.lg, paddingBottom: space.md },
});
