/*
 * Opens the host's scanner and text popups for receiving deliveries; a popup's text goes to the
 * callback it was set up with, a scan's answer doesn't.
 */
import { t } from '@/i18n';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import { useTextPrompt } from '@/services/host/useTextPrompt';
import { useTheme } from '@/store';

/**
 * Comes back as the key of the scanner's answer, by which useReceiving tells it from other
 * pickers.
 */
export const SCANNER = 'finance_delivery_scan';

/**
 * Title, required flag and placeholder, in the order usePopup unpacks them.
 */
const POPUPS = {
  manual: ['Delivery.AddManual', 'Y', 'Delivary.DeliveryNumIsRequired'],
  received: ['Delivery.Receive', 'N', 'ApprovalNote.placeholder'],
  rejected: ['Delivery.Reject', 'N', 'ApprovalNote.placeholder'],
} as const;

export const scanNumbers = () => _ShowNativePicker_(null, SCANNER, 'scan_bar_code', { batchEnableFlag: 'Y' });

export function usePopup(popup: keyof typeof POPUPS, take: (text: string) => Promise<boolean>): () => void {
  const [title, required_flag, placeholder] = POPUPS[popup];
  const button_color = useTheme().theme.primary;
  const ask = useTextPrompt(`finance_delivery_${popup}`, take);
  return () =>
    ask({ title: t(title), required_flag, placeholder: t(placeholder), button_title: t('button.done'), button_color });
}
