/** Bank serials that the cashier has published to Alice. */
import type { TransSerialRecord } from '@contract/travel';
import { TYPE } from '../company/documentTypes';
import { COMPANY_CURRENCY, DEPARTMENT } from '../company/organisation';
import { USER } from '../company/people';
import { SAMPLE } from '../files';
import { inTurn, times } from '../lists';
import { handOver } from '../serials/serial';
import type { State, StoredSerial } from '../state';
import { daysAgo, HOUR } from '../values';
import type { Situations } from './situation';
import { as, line, putOnHomePage, submitted } from './stage';

const UNKNOWN_USER = 999;

const HEAD_OFFICE = {
  branch_id: DEPARTMENT.shanghai,
  delivery_branch_account_id: 1,
  company_bank_name: 'Harbour Bank',
  branch_account_name: 'Shanghai Head Office',
  branch_account_number: '310066001001',
};

const BRANCH = {
  branch_id: DEPARTMENT.beijing,
  delivery_branch_account_id: 2,
  branch_account_name: 'Beijing Branch',
  branch_account_number: '110066002002',
};

const PARTIES: TransSerialRecord[] = [
  { customer_account_name: 'Paper Crane Office Supply', supplier_id: 2001, rec_pay_id: '02', comments: 'Deposit' },
  { customer_account_name: 'Blue Peak Retail', customer_id: 751, rec_pay_id: '01', comments: 'Payment for samples' },
  { customer_account_name: 'Eastgate Foods', customer_id: 752, rec_pay_id: '01', comments: 'Share of the fair stand' },
];

/** Each is a day older than the one before. */
export function publish(
  state: State,
  receipt_amount: number,
  more: TransSerialRecord = {},
  holder: number = USER.alice,
): StoredSerial {
  const index = state.evidence.serials.length;
  const party = inTurn(PARTIES, index);
  const receipt_date = daysAgo(2 + index);
  const serial = {
    record: {
      ...HEAD_OFFICE,
      ...party,
      trans_serial_num: `${7_100_001 + index}0417`,
      trans_method_id: '01',
      business_type: 'Settlement',
      customer_bank_name: 'Riverbank Savings',
      customer_account_number: `62220000${2001 + (index % PARTIES.length)}`,
      payer: party.customer_id ? party.customer_account_name : HEAD_OFFICE.branch_account_name,
      receipt_amount,
      receipt_currency: COMPANY_CURRENCY,
      receipt_date,
      ...more,
      serial_id: state.newId('other'),
    },
    holders: [holder],
    log: [{ operation: 'manual_publish', operation_date: receipt_date + 10 * HOUR, operation_user: USER.carol }],
  };
  state.evidence.serials.push(serial);
  return serial;
}

function publishBillWithHistory(state: State): void {
  const bill = {
    trans_method_id: '03',
    receipt_num: 'B-20417',
    draft_date: daysAgo(30),
    end_date: daysAgo(-60),
    drawer: 'Eastgate Foods',
    acceptor: 'Riverbank Savings',
    tenor: '90',
    due_days: '60',
    remarks: 'Original is with the cashier',
    attachments: [
      { attachment_id: 1, attachment_url: SAMPLE.invoice, file_name: 'bill.pdf' },
      { attachment_id: 2, attachment_url: SAMPLE.receipt, file_name: 'bank-slip.png' },
    ],
  };
  const { record, log } = publish(state, 1234.5, bill, USER.david);
  const { serial_id } = record;
  log.unshift({ operation: 'auto_publish', operation_date: daysAgo(20), operation_user: UNKNOWN_USER });
  handOver(
    as(state, 'david'),
    [{ serial_id, comments: 'One of yours?', user_list: [USER.alice, USER.jack] }],
    'transfer',
  );
  handOver(as(state, 'jack'), [{ serial_id, comments: 'Not mine.' }], 'return');
}

export function publishSomeSerials(state: State): void {
  publish(state, 100);
  publish(state, 50.5);
  publishBillWithHistory(state);
}

const publishMany = (state: State, count: number) => times(count, (index) => publish(state, 200 + 12.5 * index));

export const serialSituations: Situations = {
  serials: {
    description: 'Twenty-one bank serials to claim, on two accounts and in two currencies; three are claimed',
    user: 'alice',
    arrange(state) {
      putOnHomePage(as(state, 'alice'), 'transSerial', `expHeaderType-${TYPE.bankClaim}`);
      publishSomeSerials(state);
      publish(state, 20, { receipt_currency: 'USD', trans_method_id: '02' });
      publish(state, 640, BRANCH);
      publish(state, 75, { branch_account_name: null });
      publishMany(state, 15);
      const claimed = [300, 410, 88].map((amount) =>
        line('bankItem', amount, { serial_id: publish(state, amount).record.serial_id }),
      );
      submitted(as(state, 'alice'), 'Bank items of last month', claimed, { header_type_id: TYPE.bankClaim });
    },
  },
  thousandsOfSerials: {
    description: 'Two thousand bank serials to claim',
    user: 'alice',
    arrange(state) {
      putOnHomePage(as(state, 'alice'), 'transSerial');
      publishMany(state, 2000);
    },
  },
};
