/*
 * Adds up expense amounts per currency and shows them on full sheets. The spending sheet asks for
 * the user's expenses twice, once for each status, while the claim sheet fetches one claim and the
 * list of line types and sorts the claim's lines under those types. Both hand plain records to
 * Totals, which does the arithmetic, and both show a failed request as text.
 */
import Big from 'big.js';
import type { UnknownRecord } from '@contract/base';
import { getAmountFormat } from '@/common/format';
import { asNumber, asRecord, asRecords, asText, sameId } from '@/common/json';
import { Facts, Failure, Sheet, type Fact } from '../ui/parts';
import { say } from '../ui/say';
import { useCompanyData } from './companyData';
import type { PickerProps } from './picker';

/**
 * Only page 1 is requested, so this is also the most records that one pool's count and sums are
 * asked to cover.
 */
const RECORDS_IN_SUMMARY = 1000;

/** How many expenses or lines there are, and what they come to in each currency. */
function Totals({ title, records }: { title: string; records: UnknownRecord[] }) {
  const totals = new Map<string, Big>();
  for (const { receipt_currency, receipt_amount } of records) {
    const currency = asText(receipt_currency);
    // Big adds in decimal, so 0.1 and 0.2 come to exactly 0.3. A record without a usable amount
    // adds 0, yet it still counts as a record and still gives its currency a row.
    totals.set(currency, new Big(asNumber(receipt_amount) ?? 0).plus(totals.get(currency) ?? 0));
  }
  // A Map keeps the order of insertion, so the currencies stand in the order in which the records
  // first name them.
  const amounts = [...totals].map(([currency, total]): Fact => [currency, getAmountFormat(total.toFixed(2))]);
  return (
    <>
      <h3>{title}</h3>
      <Facts facts={[[say('Records', '笔数'), String(records.length)], ...amounts]} />
    </>
  );
}

function PoolTotals({ title, status }: { title: string; status: string }) {
  const query = { status, giving: 'false', page_num: 1, page_size: RECORDS_IN_SUMMARY };
  const { data, failure } = useCompanyData('productapi/expExpense/find/user', query);
  // While the request runs there is neither data nor failure, and Failure then draws nothing.
  return data ? <Totals title={title} records={asRecords(asRecord(data)['page_info'])} /> : <Failure text={failure} />;
}

export function SpendingSummary({ close }: PickerProps) {
  return (
    <Sheet title={say('My spending', '我的消费')} close={close} full>
      <PoolTotals title={say('Not claimed yet', '未报销')} status="pending" />
      <PoolTotals title={say('In claims', '已报销')} status="used" />
    </Sheet>
  );
}

/** The claim that an approver has before them, by kind of expense. */
export function ClaimSummary({ params, close }: PickerProps) {
  // Encoded so that an id containing a slash stays one segment of the path.
  const pathId = encodeURIComponent(asText(params.path_id));
  const claim = useCompanyData(`iTallyCraftDesk/api/v1/claimheader/approve/request/pathid/${pathId}`);
  const types = useCompanyData('productapi/masterData/list', { type: 'line_type' });
  const lines = asRecords(asRecord(claim.data)['claim_line']);
  return (
    <Sheet title={say('Expense summary', '费用汇总')} close={close} full>
      <Failure text={claim.failure ?? types.failure} />
      {asRecords(types.data).map(({ type_id, type }) => {
        // The list of types sets the order of the groups, and a type without lines gets no
        // heading.
        const ofType = lines.filter((line) => sameId(line['type_id'], type_id));
        return ofType.length > 0 && <Totals key={asText(type_id)} title={asText(type)} records={ofType} />;
      })}
    </Sheet>
  );
}
