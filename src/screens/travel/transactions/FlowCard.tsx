/*
 * Builds the card of one transaction: getFlowItemProps turns the record into texts,
 * TransacionFlowContent lays them out, and ClaimLineContainer takes the frame settings from the
 * list.
 */
import type { TransactionFlowRecord } from '@contract/transactions';
import { getTransactionFlowColumnArray } from '@/common/columns/staticSets';
import type { LineContainerProps } from '@/components/UIComponent/cards/cardProps';
import { ClaimLineContainer } from '@/components/UIComponent/cards/ClaimLineContainer';
import { useNavigator } from '@/services/navigation';
import { getFlowItemProps } from './readFlows';
import { TransacionFlowContent } from './TransacionFlowContent';

/** A press opens all columns of the transaction. */
export function FlowCard({ flow, ...frame }: LineContainerProps & { flow: TransactionFlowRecord }) {
  const navigator = useNavigator();
  // The columns are worked out at the press, from this very record.
  const openDetail = () =>
    navigator.push('CustomColumnInfo', { DataSource: flow, ColumnArray: getTransactionFlowColumnArray(flow) });
  // onPress follows the spread frame, so it wins over a press handler passed in by the caller.
  return (
    <ClaimLineContainer {...frame} onPress={openDetail}>
      <TransacionFlowContent {...getFlowItemProps(flow)} />
    </ClaimLineContainer>
  );
}
