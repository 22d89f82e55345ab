/*
 * Sends requests as signed-in people and checks which are refused, by the text of the error. The
 * first test follows one password through its changes, so the order of its calls matters.
 */
import { expect, it } from 'vitest';
import { DESK, openCompany } from '../testing/company';

it('changes a password only for whoever knows the current one', async () => {
  const { alice } = await openCompany();
  const change = (old_password: string, new_password: string) =>
    alice.body('POST', 'productapi/users/changePassword', { old_password, new_password });
  // All four kinds of character are there, so only the length, 7 where 10 is the least, makes it
  // fail.
  await expect(change('any', 'Short-1')).rejects.toThrow('policy');
  await change('any', 'Tide-lamp-48');
  // The change before has stored a password, so from here on "any" no longer passes.
  await expect(change('any', 'Tide-lamp-49')).rejects.toThrow('wrong');
  await change('Tide-lamp-48', 'Tide-lamp-49');
});

it('lets nobody consent for another, and nobody outside finance at the paper', async () => {
  const { bob, carol } = await openCompany('paperDeliveries');
  const DELIVERY = 'productapi/document/v2/delivery';
  const paper = { delivery_num: 'D1001' };
  // Carol's query must succeed, as its header_id completes the history path below.
  const [found] = await carol.data<{ header_id: number }[]>('POST', `${DELIVERY}/deliverquery`, paper);
  for (const [method, path, body] of [
    ['POST', 'productapi/users/privacyPolicyAgree', { agree_flag: 'N', user_name: 'carol' }],
    ['POST', `${DELIVERY}/deliverquery`, paper],
    ['POST', `${DELIVERY}/update/received`, { deliveries: [paper], delivery_status: 'received' }],
    ['GET', `${DESK}/deliverqueryhistory/${found?.header_id}`],
  ] as const) {
    await expect(bob.body(method, path, body)).rejects.toThrow('403');
  }
});
