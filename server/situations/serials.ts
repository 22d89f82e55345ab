/** Bank serials that the cashier has published to Alice. */
import type { TransSerialRecord } from '@contract/travel';
import { TYPE } from '../company/documentTypes';
import { COMPANY_CURRENCY, DEPARTMENT } from '../company/organisation';
import { USER } from '../company/people';
import { SAMPLE } from '../files';
import type { Say } from '../language';
import { bilingual } from '../language';
import { inTurn, times } from '../lists';
import { handOver } from '../serials/serial';
import type { State, StoredSerial } from '../state';
import { daysAgo, HOUR } from '../values';
import type { Situations } from './situation';
import { as, line, putOnHomePage, submitted } from './stage';

const UNKNOWN_USER = 999;

const headOffice = (say: Say) => ({
  branch_id: DEPARTMENT.shanghai,
  delivery_branch_account_id: 1,
  company_bank_name: say('Harbour Bank', '港湾银行'),
  branch_account_name: say('Shanghai Head Office', '上海总部'),
  branch_account_number: '310066001001',
});

/**
 * Has no bank name of its own. Spread over the head office fields, it replaces branch, account
 * name and number, while the company bank name stays.
 */
const branch = (say: Say) => ({
  branch_id: DEPARTMENT.beijing,
  delivery_branch_account_id: 2,
  branch_account_name: say('Beijing Branch', '北京分公司'),
  branch_account_number: '110066002002',
});

/**
 * An entry has either a supplier_id or a customer_id, and publish relies on that: a customer is
 * the payer, while for a supplier our own branch account is.
 */
const parties = (say: Say): TransSerialRecord[] => [
  {
    customer_account_name: say('Paper Crane Office Supply', '纸鹤办公用品'),
    supplier_id: 2001,
    rec_pay_id: '02',
    comments: say('Deposit', '押金'),
  },
  {
    customer_account_name: say('Blue Peak Retail', '蓝峰零售'),
    customer_id: 751,
    rec_pay_id: '01',
    comments: say('Payment for samples', '样品货款'),
  },
  {
    customer_account_name: say('Eastgate Foods', '东门食品'),
    customer_id: 752,
    rec_pay_id: '01',
    comments: say('Share of the fair stand', '展位分摊费用'),
  },
];

/** Each is a day older than the one before. */
export function publish(
  state: State,
  receipt_amount: number,
  more: (say: Say) => TransSerialRecord = () => ({}),
  holder: number = USER.alice,
): StoredSerial {
  // The count of stored serials sets the age, the party and the serial number. The first is two
  // days old, belongs to the supplier and is numbered 71000010417.
  const index = state.evidence.serials.length;
  const receipt_date = daysAgo(2 + index);
  // Taken outside the bilingual callback, so the texts in both languages carry one id.
  const serial_id = state.newId('other');
  // The extra fields come after the defaults and can replace them, but serial_id comes last and
  // cannot be replaced. The payer is worked out beforehand, so a new branch_account_name in the
  // extra fields does not change it.
  const record = bilingual((say): TransSerialRecord => {
    const company = headOffice(say);
    const party = inTurn(parties(say), index);
    return {
      ...company,
      ...party,
      trans_serial_num: `${7_100_001 + index}0417`,
      trans_method_id: '01',
      business_type: say('Settlement', '结算'),
      customer_bank_name: say('Riverbank Savings', '河岸储蓄银行'),
      customer_account_number: `62220000${party.supplier_id ?? party.customer_id}`,
      payer: party.customer_id ? party.customer_account_name : company.branch_account_name,
      receipt_amount,
      receipt_currency: COMPANY_CURRENCY,
      receipt_date,
      ...more(say),
      serial_id,
    };
  });
  const serial = {
    serial_id,
    record,
    holders: [holder],
    log: [{ operation: 'manual_publish', operation_date: receipt_date + 10 * HOUR, operation_user: USER.carol }],
  };
  state.evidence.serials.push(serial);
  return serial;
}

function publishBillWithHistory(state: State): void {
  // The dates agree with the terms: drafted 30 days ago and ending 60 days from now, the bill runs
  // for 90 days and has 60 left.
  const bill = (say: Say) => ({
    trans_method_id: '03',
    receipt_num: 'B-20417',
    draft_date: daysAgo(30),
    end_date: daysAgo(-60),
    drawer: say('Eastgate Foods', '东门食品'),
    acceptor: say('Riverbank Savings', '河岸储蓄银行'),
    tenor: '90',
    due_days: '60',
    remarks: say('Original is with the cashier', '原件在出纳处'),
    attachments: [
      { attachment_id: 1, attachment_url: SAMPLE.invoice, file_name: 'bill.pdf' },
      { attachment_id: 2, attachment_url: SAMPLE.receipt, file_name: 'bank-slip.png' },
    ],
  });
  // David is the holder, not Alice, because he is the one who hands it on below.
  const { serial_id, log } = publish(state, 1234.5, bill, USER.david);
  // Placed at the front because it is the older entry: 20 days ago, before the manual publishing
  // that publish has already logged.
  log.unshift({ operation: 'auto_publish', operation_date: daysAgo(20), operation_user: UNKNOWN_USER });
  handOver(
    as(state, 'david'),
    [{ serial_id, comments: 'One of yours?', user_list: [USER.alice, USER.jack] }],
    'transfer',
  );
  // Jack can return the serial only after David's transfer has reached him, so the two steps
  // cannot be swapped.
  handOver(as(state, 'jack'), [{ serial_id, comments: 'Not mine.' }], 'return');
}

export function publishSomeSerials(state: State): void {
  publish(state, 100);
  publish(state, 50.5);
  publishBillWithHistory(state);
}

/**
 * Amounts climb by 12.5 from 200, so fifteen serials end at 375.
 */
const publishMany = (state: State, count: number) => times(count, (index) => publish(state, 200 + 12.5 * index));

export const serialSituations: Situations = {
  serials: {
    description: 'Twenty-one bank serials to claim, on two accounts and in two currencies; three are claimed',
    user: 'alice',
    // Three serials from publishSomeSerials, three variants and fifteen plain ones make the
    // twenty-one left to claim; the three published last are claimed at once.
    arrange(state) {
      putOnHomePage(as(state, 'alice'), 'transSerial', `expHeaderType-${TYPE.bankClaim}`);
      publishSomeSerials(state);
      publish(state, 20, () => ({ receipt_currency: 'USD', trans_method_id: '02' }));
      publish(state, 640, branch);
      publish(state, 75, () => ({ branch_account_name: null }));
      publishMany(state, 15);
      // Each serial is published with the amount of its claim line, so 300, 410 and 88 are claimed
      // in full.
      const claimed = [300, 410, 88].map((amount) =>
        line('bankItem', amount, { serial_id: publish(state, amount).serial_id }),
      );
      submitted(as(state, 'alice'), 'Bank items of last month', claimed, { header_type_id: TYPE.bankClaim });
    },
  },
};
