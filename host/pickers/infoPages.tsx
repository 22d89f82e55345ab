/*
 * Shows read-only content that the client passes in: lines of text, the fields of receipts, or a
 * web page in a frame. Text and receipts are both reduced to `Fact` arrays, a label with an
 * optional value, which `Facts` draws. Nothing here sends an answer back through `answer`.
 */
import type { UnknownRecord } from '@contract/base';
import { getAmountFormat } from '@/common/format';
import { asRecord, asRecords, asText } from '@/common/json';
import { Facts, Sheet, type Fact } from '../ui/parts';
import { say } from '../ui/say';
import type { PickerProps } from './picker';
import { ClaimSummary } from './summaries';

/**
 * The order of the keys is the order on screen. Amount and currency each have two possible field
 * names under one label, and a record that fills both shows both.
 */
const RECEIPT_FIELDS = {
  shop_name: say('Seller', '销售方'),
  buyer_name: say('Buyer', '购买方'),
  invoice_code: say('Invoice code', '发票代码'),
  invoice_num: say('Invoice number', '发票号码'),
  amount: say('Amount', '金额'),
  receipt_amount: say('Amount', '金额'),
  tax_amount: say('Tax', '税额'),
  currency: say('Currency', '币种'),
  receipt_currency: say('Currency', '币种'),
  comments: say('Comment', '备注'),
};

/**
 * Splits a line at its tabs: "Total", "12" and "30" become the label "Total" with the value "12
 * 30". A line without a tab is a label alone.
 */
function factOf(line: string): Fact {
  const [label = '', ...value] = line.split('\t');
  return value.length > 0 ? [label, value.join(' ')] : [label];
}

export function InfoPopup({ params, close }: PickerProps) {
  // Each line has a row of its own, so the blank ones that part paragraphs are not needed.
  const lines = (params.info ?? []).map(asText).filter((line) => line.trim());
  return (
    <Sheet title={params.title ?? ''} close={close}>
      <Facts facts={lines.map(factOf)} />
    </Sheet>
  );
}

/**
 * Fields whose text is empty are left out. The ending `amount` also catches `receipt_amount` and
 * `tax_amount`, so these are formatted as money too.
 */
function receiptFacts(record: UnknownRecord): Fact[] {
  return Object.entries(RECEIPT_FIELDS)
    .filter(([field]) => asText(record[field]))
    .map(([field, label]) => [
      label,
      field.endsWith('amount') ? getAmountFormat(record[field]) : asText(record[field]),
    ]);
}

export function ReceiptsDetail({ value, close }: PickerProps) {
  const expense = asRecord(asRecord(value)['expenses']);
  // An expense without receipts is shown as if it were the single receipt.
  const receipts = asRecords(expense['receipts']);
  return (
    <Sheet title={say('Receipts', '票据详情')} close={close} full>
      {(receipts.length > 0 ? receipts : [expense]).map((receipt, index) => (
        <Facts key={index} facts={receiptFacts(receipt)} />
      ))}
    </Sheet>
  );
}

export function HostedPage(picker: PickerProps) {
  if (picker.value === 'expense_summary') return <ClaimSummary {...picker} />;
  const title = say('Web page', '网页');
  return (
    <Sheet title={title} close={picker.close} full>
      <iframe title={title} src={picker.params.source} sandbox="allow-scripts allow-forms" />
    </Sheet>
  );
}
