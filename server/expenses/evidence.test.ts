/*
 * Checks over HTTP who may act on the evidence behind an expense: card transactions, orders, group
 * tags and trip serials. Both tests open a company in a named scenario and first let david try to
 * use what is alice's, expecting 403. Then alice acts on her own records, until binding or
 * claiming closes them to her as well. The steps build on one another, since a successful binding
 * or transfer changes what the later expectations meet.
 */
import type { ThirdPartyOrderRecord } from '@contract/orders';
import type { TransactionFlowRecord } from '@contract/transactions';
import type { Page } from '@contract/server';
import type { TransSerialRecord } from '@contract/travel';
import { expect, it } from 'vitest';
import { USER } from '../company/people';
import type { Client } from '../testing/company';
import { openCompany } from '../testing/company';

const FLOWS = 'productapi/consumptionFlow/transactionFlow';

const rows = async <Row>(client: Client, path: string, query: object) =>
  (await client.data<Page<Row>>('POST', path, query)).page_info;

const flowsOf = (client: Client, tab: string) =>
  rows<TransactionFlowRecord>(client, `${FLOWS}/query`, { tab_name: `transaction-flow-${tab}` });

it('card transactions, orders and tags are their holder’s alone, and back one expense only', async () => {
  const { alice, david, nobody } = await openCompany('cardTransactions');
  // Two expenses are needed: the first receives the transaction, the second shows that it cannot
  // be bound again.
  const [first, second] = await alice.pool();
  const [flow] = await flowsOf(alice, 'unused');
  const ids = [flow?.id_val];
  const binding = (expense_id: unknown) => ({ expense_id, transaction_flow_id_list: ids });
  const giving = { business_card_transaction_flow_id: ids, goal_created_by: USER.david };
  // All of these requests come from david but name alice's records. In the giving body he is even
  // the intended receiver, which gives him no right to start or cancel the handover. The path is
  // passed to expect as well, so that a failure tells which route let him through.
  for (const [path, body] of [
    [`${FLOWS}/giving`, giving],
    [`${FLOWS}/givingcancel`, giving],
    [`${FLOWS}/invalid`, { flow_id_list: ids, status: 2 }],
    [`${FLOWS}/binding`, binding(first?.expense_id)],
    [`third/orderRelation/bindByExpenseId?expense_id=${first?.expense_id}`, []],
    ['productapi/expenseGroup/updateExpenseByGroup', [{ expense_id: first?.expense_id, group_id: [] }]],
  ] as const) {
    await expect(david.body('POST', path, body), path).rejects.toThrow('403');
  }
  await expect(david.body('GET', `third/order/findByExpenseId?expense_id=${first?.expense_id}`)).rejects.toThrow('403');

  const [order] = await rows<ThirdPartyOrderRecord>(alice, 'third/order/myOrder', {});
  // This page takes its token from the posted form, so the request bypasses the client helper and
  // pairs alice's order with david's token.
  const body = new URLSearchParams({ orderId: `${order?.order_id}`, source: `${order?.source}`, token: david.token });
  expect((await fetch(`${nobody.url}pages/order`, { method: 'POST', body })).status).toBe(403);

  // Must succeed first, as both refusals below depend on the transaction being bound. For the
  // second expense it is then neither bound there nor free, so it is no candidate for rebind;
  // giving it away is refused although alice still holds it.
  await alice.body('POST', `${FLOWS}/binding`, binding(first?.expense_id));
  await expect(alice.body('POST', `${FLOWS}/binding`, binding(second?.expense_id))).rejects.toThrow('used elsewhere');
  await expect(alice.body('POST', `${FLOWS}/giving`, giving)).rejects.toThrow('403');
});

it('a serial is handed over only by its holder, and only until it is claimed', async () => {
  const { alice, david } = await openCompany('serials');
  const serialsOf = (client: Client, type: string) =>
    rows<TransSerialRecord>(client, 'productapi/transSerial/byUser/v1', { type });
  const transfer = (client: Client, serial: TransSerialRecord | undefined) =>
    client.body('PUT', 'productapi/transSerial/transfer', [{ serial_id: serial?.serial_id, user_list: [USER.david] }]);
  const [open] = await serialsOf(alice, 'delivering');
  await expect(transfer(david, open)).rejects.toThrow('403');
  await expect(david.body('GET', `productapi/transSerial/log?serial_id=${open?.serial_id}`)).rejects.toThrow('403');
  // Here the holder herself is refused, because the serial comes from the delivered ones.
  await expect(transfer(alice, (await serialsOf(alice, 'delivered'))[0])).rejects.toThrow('claimed already');
  await transfer(alice, open);
  // An array in toMatchObject must also match in length, so the transferred serial is the single
  // one that david has open.
  expect(await serialsOf(david, 'delivering')).toMatchObject([{ serial_id: open?.serial_id }]);
});
