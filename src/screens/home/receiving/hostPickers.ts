import { t } from '@/i18n';
import { _ShowNativePicker_ } from '@/services/host/pickers';

export const PICKER = {
  scan: 'finance_delivery_scan',
  manual: 'finance_delivery_manual',
  received: 'finance_delivery_received',
  rejected: 'finance_delivery_rejected',
} as const;

const POPUPS = {
  manual: ['Delivery.AddManual', 'Y', 'Delivary.DeliveryNumIsRequired'],
  received: ['Delivery.Receive', 'N', 'ApprovalNote.placeholder'],
  rejected: ['Delivery.Reject', 'N', 'ApprovalNote.placeholder'],
} as const;

export const scanNumbers = () => _ShowNativePicker_(null, PICKER.scan, 'scan_bar_code', { batchEnableFlag: 'Y' });

export function askForText(popup: keyof typeof POPUPS, button_color: string): void {
  const [title, required_flag, placeholder] = POPUPS[popup];
  _ShowNativePicker_(null, PICKER[popup], 'pop_text_input', {
    title: t(title),
    required_flag,
    placeholder: t(placeholder),
    button_title: t('button.done'),
    button_color,
  });
}
