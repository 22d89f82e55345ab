/*
 * Takes typed codes through one shared `Viewfinder` and gives them to one of two sheets. The bar
 * code sheet replies under the picker's key through `answer`; the invoice sheet parses the code
 * and sends a notification instead.
 */
import { useState } from 'react';
import { QrCode, ScanBarcode } from 'lucide-react-native';
import { emit } from '../native/events';
import { Facts, Failure, Field, Form, Row, Sheet } from '../ui/parts';
import { say } from '../ui/say';
import { readInvoiceCode, SAMPLE_INVOICE_CODE } from './invoiceCode';
import { answer, type PickerProps } from './picker';

/** There is no camera: the code is typed, or comes from a hand scanner that types. */
function Viewfinder({ onCode }: { onCode: (code: string) => void }) {
  const [code, setCode] = useState('');

  // The field is emptied before the code is passed on, so the next scan in a batch starts clean.
  // The button is disabled for blank text.
  function scan() {
    setCode('');
    onCode(code.trim());
  }

  return (
    <Form action={say('Scan', '扫描')} disabled={!code.trim()} onSubmit={scan}>
      <div className="viewfinder">
        <ScanBarcode size={64} strokeWidth={1} />
      </div>
      <Field label={say('Code', '条码内容')} value={code} onChange={setCode} />
    </Form>
  );
}

/**
 * The reply differs by mode: a single scan answers at once with the bare code, a batch answers on
 * Done with a JSON array. Repeats are dropped and first-seen order is kept, so A, B, A gives
 * `["A","B"]`.
 */
export function BarCodeScanner(picker: PickerProps) {
  const [codes, setCodes] = useState<string[]>([]);
  const isBatch = picker.params.batchEnableFlag === 'Y';
  return (
    <Sheet title={say('Scan a bar code', '扫描条码')} close={picker.close}>
      <Viewfinder onCode={(code) => (isBatch ? setCodes([...new Set([...codes, code])]) : answer(picker, code))} />
      {codes.length > 0 && (
        <Form action={say('Done', '完成')} onSubmit={() => answer(picker, JSON.stringify(codes))}>
          <Facts facts={codes.map((code) => [code])} />
        </Form>
      )}
    </Sheet>
  );
}

export function InvoiceScanner({ close }: PickerProps) {
  const [failure, setFailure] = useState<string>();

  // The sample row takes this path too, so it is parsed like a typed code: its amount is 283.02
  // and its `VCode` is 837465, the last six digits of the check code. An unreadable code leaves
  // the sheet open for another try.
  function read(code: string) {
    const invoice_input = readInvoiceCode(code);
    if (!invoice_input) return setFailure(say('This is not the code of an invoice.', '这不是发票二维码。'));
    close();
    emit('NativeNotification', { type: 'scan_qr_code', key: { invoice_input } });
  }

  return (
    <Sheet title={say('Scan an invoice', '扫描发票')} close={close}>
      <Viewfinder onCode={read} />
      <Failure text={failure} />
      <div className="rows">
        <Row
          icon={<QrCode size={20} />}
          title={say('Sample invoice', '示例发票')}
          detail={SAMPLE_INVOICE_CODE}
          onPress={() => read(SAMPLE_INVOICE_CODE)}
        />
      </div>
    </Sheet>
  );
}
