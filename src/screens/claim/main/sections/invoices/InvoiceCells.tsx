/*
 * Draws the invoice rows of a claim and passes taps and swipes on to the actions. InvoiceCell
 * combines shared master data with line types and the right to change, both read from the screen,
 * while RedLetterCell needs only the master data and chooses its card by the row's kind. Neither
 * cell changes the claim itself: deletion and the opening of red letters go through the actions,
 * which get the screen and the row or its data.
 */
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { SwipeableContainerCell, singleOpenRow } from '@/components/UIComponent/cells/SwipeableContainerCell';
import { ExpenseReceiptContent } from '@/components/UIComponent/expense/ExpenseReceiptContent';
import { NumberedInvoice } from '@/components/UIComponent/expense/NumberedInvoice';
import { getOutputInvoiceProps, showOutputInvoice } from '@/components/UIComponent/expense/outputInvoices';
import { ink } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { isClaimChangable } from '../../facts/rights';
import { useScreenValue } from '../../screen/hooks';
import type { CellProps } from '../../screen/types';
import { deleteRequestInvoice, openRedLetter } from './actInvoices';
import { getRedConfirmProps, getRedInvoiceProps, type InvoiceRow, type RedRow } from './readInvoices';

export function InvoiceCell({ row: { kind, data, index }, screen }: CellProps<InvoiceRow>) {
  const master = useCardMasterData();
  const { lineTypes, changeable } = useScreenValue(screen, (view) => ({
    lineTypes: view.store.claimHeaderReducer.claim_header_line_types,
    changeable: isClaimChangable(view),
  }));
  const card = getOutputInvoiceProps(data, { ...master, lineTypes });
  // Built for each row but offered only on a request_invoice row of a changeable claim; the other
  // kinds get an empty action list.
  const deletion = {
    actionText: t('button.delete'),
    actionTextColor: ink.inverse,
    actionBackgroundColor: ink.danger,
    onPress: () => deleteRequestInvoice(screen, data),
  };
  // The rows ask the screen for the value remembered under one name, openInvoiceRow, so they share
  // it. A blue invoice shows its card bare, while the other kinds go through NumberedInvoice.
  return (
    <SwipeableContainerCell
      viewOnly={false}
      withBorderFlag
      testID={`${kind}_${index}`}
      actions={kind === 'request_invoice' && changeable ? [deletion] : []}
      onSwipeOpen={screen.remember('openInvoiceRow', [], singleOpenRow)}
      onPress={() => showOutputInvoice(screen.navigator, data)}
    >
      {kind === 'blue_invoice' ? <ExpenseReceiptContent {...card} /> : <NumberedInvoice invoice={data} card={card} />}
    </SwipeableContainerCell>
  );
}

export function RedLetterCell({ row, screen }: CellProps<RedRow>) {
  const { kind, data, index } = row;
  const master = useCardMasterData();
  return (
    <SwipeableContainerCell
      viewOnly={false}
      withBorderFlag
      testID={`${kind}_${index}`}
      onPress={() => openRedLetter(screen, row)}
    >
      <ExpenseReceiptContent
        {...(kind === 'red_confirm' ? getRedConfirmProps(data) : getRedInvoiceProps(data, master))}
      />
    </SwipeableContainerCell>
  );
}
