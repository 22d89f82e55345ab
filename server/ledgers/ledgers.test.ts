/*
 * Plays payments, contract changes and budget documents through the requests of a test company and
 * checks what the ledgers and budgets report afterwards. The two ledger tests start from
 * `catalogue`, which opens the company, picks Alice's ledger and hands out small builders for
 * claims against its lines. Submitting a claim already reserves or blocks amounts, and approval by
 * Bob and then Carol makes them final, so the assertions depend on the order of the steps. Later
 * figures in a test build on the documents submitted earlier in it.
 */
import type { LedgerHistoryRecord, LedgerLine, LedgerRecord } from '@contract/api/ledgers';
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { Page } from '@contract/server';
import { expect, it } from 'vitest';
import { TYPE } from '../company/documentTypes';
import { LEDGER } from '../company/ledgers';
import { LEDGER_TYPE } from '../company/ledgerTypes';
import { LINE } from '../company/lineTypes';
import { DEPARTMENT } from '../company/organisation';
import { USER } from '../company/people';
import type { Client } from '../testing/company';
import { claimOf, DESK, openCompany } from '../testing/company';

const ledger_config_id = LEDGER.payment;

/**
 * The query is spread last, so a test can add to or replace the defaults. Only incomplete ledgers
 * come back unless it asks for another status.
 */
async function listed(client: Client, query = {}) {
  const body = { ledger_config_id, type: 'header', status: 'incomplete', ...query };
  const page = await client.data<Page<LedgerRecord>>('POST', 'productapi/document/v2/list/paymentLedgerForUser', body);
  return page.page_info;
}

/**
 * The destructuring relies on the order of the ledger's lines: the first is `proofs`, the second
 * `printing`.
 */
async function catalogue() {
  const company = await openCompany('ledgers');
  const [ledger] = await listed(company.alice);
  const [proofs, printing] = (ledger?.['payment_ledger_lines'] ?? []) as LedgerLine[];
  // Without a line there is no link at all, which in a contract change stands for a line to be
  // added. With one, the flag tells what happens to it: the tests pay with the default 'U', set a
  // new amount with 'C' and drop the line with 'D'.
  const instalment = (receipt_amount: number, line?: LedgerLine, change_flag = 'U'): ClaimLine => ({
    type_id: LINE.instalment,
    receipt_amount,
    receipt_currency: 'CNY',
    link_ledger_lines: line && [{ ledger_config_id, ledger_line_id: line.id, change_flag }],
  });
  const link_ledger_id = { ledger_config_id, ledger_header_id: ledger?.id, change_flag: 'C' };
  return {
    ...company,
    id: ledger?.id,
    proofs,
    printing,
    instalment,
    payment: (...lines: ClaimLine[]) => claimOf(lines, { header_type_id: TYPE.contractPayment, supplier_id: 2001 }),
    change: (...lines: ClaimLine[]) => claimOf(lines, { header_type_id: LEDGER_TYPE.contractChange, link_ledger_id }),
    // The approvers decide one after the other, and each inbox is read only when its turn comes,
    // because Carol's task is looked up after Bob has decided. Matching by `header_id` keeps other
    // waiting documents out of it.
    async approve({ header_id }: ClaimHeader) {
      for (const approver of [company.bob, company.carol]) {
        const task = (await approver.inbox()).find((known) => known.header_id === header_id);
        await approver.decide('approved', { path_id: task?.path_id, ignore_warning: 'Y' });
      }
    },
  };
}

it('counts payments and changes to the cent, and tells the history of each line', async () => {
  const { alice, proofs, printing, instalment, payment, change, approve } = await catalogue();
  const lines = async () => (await listed(alice))[0]?.['payment_ledger_lines'];
  // One cent decides: 600.08 is refused while 600.07 goes through and leaves exactly 0. The amount
  // counts as pending from submission, before anybody approves.
  await expect(alice.submit(payment(instalment(600.08, proofs)))).rejects.toThrow('left of the contract');
  const paying = await alice.submit(payment(instalment(600.07, proofs)));
  expect(await lines()).toMatchObject([{ pending_amount: 600.07, remaining_amount: 0, status: 'incomplete' }, {}]);
  await approve(paying);

  // With 300.03 paid earlier and 600.07 now, 900.10 has been paid, so lowering the line to 900.09
  // is one cent too low. Dropping the line is refused for the same reason.
  await expect(alice.submit(change(instalment(900.09, proofs, 'C')))).rejects.toThrow('less than has been paid');
  await expect(alice.submit(change(instalment(1, proofs, 'D')))).rejects.toThrow('less than has been paid');
  // One document drops `printing` and adds a line of 50. The drop blocks new payments on that line
  // at once, although the change is not yet approved.
  const changing = await alice.submit(change(instalment(1, printing, 'D'), instalment(50)));
  await expect(alice.submit(payment(instalment(1, printing)))).rejects.toThrow('left of the contract');
  await approve(changing);
  expect(await lines()).toMatchObject([{ paid_amount: 900.1, status: 'complete' }, { remaining_amount: 50 }]);

  const history = async (line?: LedgerLine) => {
    const path = `productapi/ledgerUpdateHistory/findHistory/payment_ledger_line/${line?.id}`;
    return (await alice.data<Page<LedgerHistoryRecord>>('GET', path)).page_info.map(({ change_type }) => change_type);
  };
  // Newest first: the payment that used up the line is followed by an automatic completion. The
  // refused requests above leave no entry.
  expect(await history(proofs)).toEqual(['AUTO_COMPLETE', 'U', 'U', 'N']);
  expect(await history(printing)).toEqual(['DELETED', 'N']);
});

it('lets others read and pay a ledger only while it is shared with them, and never change it', async () => {
  const { alice, david, id, proofs, instalment, payment, change } = await catalogue();
  const own = { charge_user: USER.david };
  // A function rather than a single call, since the same request has to fail both before the share
  // and after it has been withdrawn.
  const setComplete = () =>
    david.data('POST', 'productapi/paymentLedger/updateStatus', {
      ledger_type: 'header',
      status: 'complete',
      ids: [id],
    });
  const share = [{ share_id: USER.david, share_type: 'U', ledger_config_id, ledger_header_id: id }];
  const contract = (await alice.documents()).find(({ document_num }) => document_num?.startsWith('CPY')) ?? {};
  await expect(setComplete()).rejects.toThrow('403');
  await expect(david.data('POST', 'productapi/ledgerShare/batchInsert', share)).rejects.toThrow('403');
  await expect(david.submit({ ...payment(instalment(1, proofs)), ...own })).rejects.toThrow('400');

  await alice.data('POST', 'productapi/ledgerShare/batchInsert', share);
  expect(await listed(david, { ledger_share: 'Y' })).toMatchObject([{ id }]);
  await david.submit({ ...payment(instalment(1, proofs)), ...own });
  await expect(david.submit({ ...change(instalment(999, proofs, 'C')), ...own })).rejects.toThrow('403');
  const path = `productapi/ledgerUpdateHistory/findHistory/payment_ledger_header/${id}`;
  // Skips the newest entry; the one before it carries the signature of the contract, through which
  // David can open that document as well.
  const [, earlier] = (await david.data<Page<LedgerHistoryRecord>>('GET', path)).page_info;
  const signature = earlier?.header_id_signature;
  expect(await david.body('POST', `${DESK}/claimheader/link`, { signature })).toMatchObject({
    header_id: contract.header_id,
  });

  // The share's own id is needed to withdraw it, and the insertion above did not keep one.
  const [record] = await alice.data<{ id: number }[]>('POST', 'productapi/ledgerShare/findByLedger', {
    ledger_header_id: id,
  });
  await alice.data('DELETE', `productapi/ledgerShare/${record?.id}`);
  expect(await listed(david, { ledger_share: 'Y' })).toEqual([]);
  await expect(setComplete()).rejects.toThrow('403');
});

it('freezes what a budget document would take away, and moves it once that is approved', async () => {
  const { alice, bob, carol } = await openCompany('budgets');
  const budget = (department: number) => alice.body('POST', 'productapi/glBudgetClaim/detail', { department });
  const [draft = {}] = await alice.documents('todo');
  await alice.submit(await alice.open(draft));
  // Submitting is enough to freeze the amount: 1,500 is frozen and 198,500 left, together 200,000.
  expect(await budget(DEPARTMENT.salesNorth)).toMatchObject({ frozen_amount: 1500, balance_amount: 198_500 });
  for (const approver of [bob, carol]) await approver.decide('approved');
  expect(await budget(DEPARTMENT.salesEast)).toMatchObject({ budget_amount: 211_500, balance_amount: 211_079.45 });
  expect(await budget(DEPARTMENT.sales)).toMatchObject({ budget_amount: 208_000, balance_amount: 198_000 });
});
