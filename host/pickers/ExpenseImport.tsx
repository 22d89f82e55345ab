/*
 * Turns receipt files or a scanned invoice code into expenses, choosing between the two by the
 * picker's `name`. Files are uploaded and captured one after another, and each new expense is
 * announced to the client by a refresh notification carrying its id as text.
 */
import { isYes } from '@/common/json';
import { callDemo } from '../demoServer';
import { emit } from '../native/events';
import { upload } from '../native/files';
import { currentToken } from '../phone/session';
import { Failure, Sheet } from '../ui/parts';
import { say } from '../ui/say';
import { useTask } from '../ui/useTask';
import { FileSources } from './FileSources';
import type { PickerProps } from './picker';
import { InvoiceScanner } from './scanners';

const WALLETS = ['wechat', 'alipay'];

function ReceiptCapture({ name: kind, params, close }: PickerProps) {
  const { busy, failure, run } = useTask();

  async function capture(files: File[]) {
    // The sheet closes only after the last file. If one fails, the files before it are already
    // captured and announced, and the sheet stays open with the message.
    for (const file of files) {
      const request = { kind, file: await upload(file), purchase_invoice: isYes(params.purchase_invoice) };
      const { expense_id } = await callDemo('POST demo/capture', request, { token: currentToken() });
      emit('NativeNotification', { type: 'refresh', key: { expense: { identification_id: String(expense_id) } } });
    }
    close();
  }

  const title = WALLETS.includes(kind)
    ? say('Import from a wallet', '从卡包导入')
    : say('Capture a receipt', '识别票据');
  return (
    <Sheet title={title} close={close}>
      <FileSources multiple disabled={busy} onFiles={(files) => run(() => files.then(capture))} />
      <Failure text={failure} />
    </Sheet>
  );
}

export function ExpenseImport(picker: PickerProps) {
  return picker.name === 'scan_qr_code' ? <InvoiceScanner {...picker} /> : <ReceiptCapture {...picker} />;
}
