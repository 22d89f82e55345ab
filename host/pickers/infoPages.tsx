import Big from 'big.js';
import type { UnknownRecord } from '@contract/base';
import { asNumber, asRecord, asRecords, asText } from '@/common/json';
import { currentToken, settings } from '../phone/session';
import { Facts, Failure, Sheet, type Fact } from '../ui/parts';
import { say } from '../ui/say';
import { useCompanyData } from './companyData';
import type { PickerProps } from './picker';

const RECEIPT_FIELDS = {
  seller_name: say('Seller', '销售方'),
  buyer_name: say('Buyer', '购买方'),
  invoice_code: say('Invoice code', '发票代码'),
  invoice_num: say('Invoice number', '发票号码'),
  receipt_amount: say('Amount', '金额'),
  tax_amount: say('Tax', '税额'),
  receipt_currency: say('Currency', '币种'),
  comments: say('Comment', '备注'),
};

const RECORDS_IN_SUMMARY = 1000;

function factOf(line: string): Fact {
  const [label = '', ...value] = line.split('\t');
  return value.length > 0 ? [label, value.join(' ')] : [label];
}

export function InfoPopup({ params, close }: PickerProps) {
  return (
    <Sheet title={params.title ?? ''} close={close}>
      <Facts facts={(params.info ?? []).map((line) => factOf(asText(line)))} />
    </Sheet>
  );
}

function receiptFacts(record: UnknownRecord): Fact[] {
  return Object.entries(RECEIPT_FIELDS)
    .map(([field, label]): Fact => [label, asText(record[field])])
    .filter(([, value]) => value);
}

export function ReceiptsDetail({ value, close }: PickerProps) {
  const expense = asRecord(asRecord(value).expenses);
  const receipts = asRecords(expense.receipts);
  return (
    <Sheet title={say('Receipts', '票据详情')} close={close} full>
      {(receipts.length > 0 ? receipts : [expense]).map((receipt, index) => (
        <Facts key={index} facts={receiptFacts(receipt)} />
      ))}
    </Sheet>
  );
}

function Totals({ title, status }: { title: string; status: string }) {
  const query = { status, giving: 'false', page_num: 1, page_size: RECORDS_IN_SUMMARY };
  const { data, failure } = useCompanyData('expExpense/find/user', query);
  const records = asRecords(asRecord(data).page_info);
  const totals = new Map<string, Big>();
  for (const { receipt_currency, receipt_amount } of records) {
    const currency = asText(receipt_currency);
    totals.set(currency, new Big(asNumber(receipt_amount) ?? 0).plus(totals.get(currency) ?? 0));
  }
  const amounts = [...totals].map(([currency, total]): Fact => [currency, total.toFixed(2)]);
  return (
    <>
      <h3>{title}</h3>
      <Failure text={failure} />
      {data !== undefined && <Facts facts={[[say('Records', '笔数'), String(records.length)], ...amounts]} />}
    </>
  );
}

export function SpendingSummary({ close }: PickerProps) {
  return (
    <Sheet title={say('My spending', '我的消费')} close={close} full>
      <Totals title={say('Not claimed yet', '未报销')} status="pending" />
      <Totals title={say('In claims', '已报销')} status="used" />
    </Sheet>
  );
}

function budgetPage(pathId: unknown): string {
  const query = { language: settings.lang, path_id: asText(pathId), source: 'PHONE', token: currentToken() ?? '' };
  return `/webpages/index.html#/pages/budget-situation/index?${new URLSearchParams(query)}`;
}

export function HostedPage({ value, params, close }: PickerProps) {
  const isSummary = value === 'expense_summary';
  const title = isSummary ? say('Expense summary', '费用汇总') : say('Web page', '网页');
  const address = isSummary ? budgetPage(params.path_id) : params.source;
  return (
    <Sheet title={title} close={close} full>
      <iframe title={title} src={address} sandbox={isSummary ? undefined : 'allow-scripts allow-forms'} />
    </Sheet>
  );
}
