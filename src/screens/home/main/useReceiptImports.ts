import { asRecord } from '@/common/json';
import { showExpenses } from '@/services/applications/openApplication';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useHandBack, useNavigator } from '@/services/navigation';

type Launcher = 'HomeMain' | 'MoreApplication';

/** Follows up on the applications that have the host scan or photograph a receipt. Both end in the expense pool. */
export function useReceiptImports(Root: Launcher): void {
  const navigator = useNavigator();

  useHandBack<Launcher>(({ ExpenseRefreshFlag }) => ExpenseRefreshFlag && showExpenses(navigator));

  useHostEvent('NativeNotification', (event) => {
    if (event.type === 'scan_qr_code') {
      navigator.push('ReceiptDetail', { Root, receipt: { invoice_input: event.key.invoice_input }, QRCodeFlag: true });
    } else if (event.type === 'refresh' && 'expense' in asRecord(event.key)) {
      showExpenses(navigator);
    }
  });
}
