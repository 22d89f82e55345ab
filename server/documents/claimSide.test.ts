/*
 * Plays out what happens around a claim besides its approval: sharing it, sending its paper
 * receipts, and settling an advance with it. Each test opens a company, signs people in as clients
 * and goes through the server's endpoints, so refusals appear as rejected calls that carry a
 * status or a message. Later steps build on the entries and documents left by earlier ones, so
 * their order within a test matters.
 */
import type { ClaimHeader } from '@contract/claim';
import type { OpenAdvance } from '@contract/api/documents';
import type { Page } from '@contract/server';
import { expect, it } from 'vitest';
import { TYPE } from '../company/documentTypes';
import { LINE } from '../company/lineTypes';
import { DEPARTMENT } from '../company/organisation';
import { USER } from '../company/people';
import type { Client } from '../testing/company';
import { claimOf, DESK, meal, openCompany } from '../testing/company';

/**
 * `more` is spread last, so a test can replace the supplier, and a `claim_line` in it replaces the
 * default line of 500.
 */
const payment = (more: ClaimHeader) =>
  claimOf([meal(500, { type_id: LINE.other })], { header_type_id: TYPE.supplierPayment, supplier_id: 2001, ...more });

it('lets those read, print and pass on a document with whom it is shared, and nobody else', async () => {
  const { alice, david, signIn } = await openCompany('approvedPayment');
  const [emma, jack] = await Promise.all([signIn('emma'), signIn('jack')]);
  const [document = {}] = await alice.documents();
  const { header_id } = document;
  const share = (who: Client, ...entries: object[]) =>
    who.body('POST', `${DESK}/claimheader/update/share`, { header_id, share: entries });
  const print = (who: Client) => who.send('POST', `${DESK}/report`, { header_id });

  // Before anything is shared, David can neither pass the document on nor print it. This is the
  // baseline for the steps below.
  await expect(share(david, { share_type: 'U', share_id: USER.david })).rejects.toThrow('403');
  expect((await print(david)).status).toBe(403);

  const branch = { share_type: 'D', share_id: DEPARTMENT.shanghai };
  await share(alice, branch);
  // The branch entry alone does not reach David; the same entry with `child_include` does.
  await expect(david.open(document)).rejects.toThrow('403');
  await share(alice, { ...branch, child_include: 'Y' }, { share_type: 'UE', share_id: USER.emma });
  // The report answers with a full address as text, while `send` takes a path, so the server's own
  // address is cut off the front.
  const file = await david.send('GET', (await (await print(david)).text()).slice(david.url.length));
  expect(file.headers.get('Content-Type')).toBe('application/pdf');

  // He can add to the owner's entries, and cannot lift her exclusion.
  await share(david, { share_type: 'U', share_id: USER.jack }, { share_type: 'U', share_id: USER.emma });
  // The four are the two entries of Alice's second call and the two David added. Her first, plain
  // branch entry does not count beside them.
  expect((await jack.open(document)).share).toHaveLength(4);
  // Emma is named by a 'U' entry as well as by the 'UE' one, and the exclusion wins.
  await expect(emma.open(document)).rejects.toThrow('403');
  await expect(share(david, { share_type: 'AU', share_id: 0 })).rejects.toThrow('403');
});

it("takes neither shares nor a delivery's progress from an upload, and deliveries from the owner alone", async () => {
  const { alice, bob } = await openCompany();
  const deliveries = [{ delivery_num: 'SF1001', delivery_status: 'received' as const }];
  const sent = await alice.submit(payment({ deliveries, share: [{ share_type: 'AU', share_id: 0 }] }));
  // The upload claimed "received", yet the number starts out as pending.
  expect([sent.share, sent.deliveries?.[0]?.delivery_status]).toEqual([undefined, 'pending']);

  const add = (who: Client, delivery_num: string) =>
    who.body('POST', `${DESK}/update/userdeliver`, { deliveries: [{ header_id: sent.header_id, delivery_num }] });
  await expect(add(bob, 'SF1002')).rejects.toThrow('403');
  // SF1001 is on the document since the upload, so even the owner cannot add it a second time.
  await expect(add(alice, 'SF1001')).rejects.toThrow('already');
});

it("repays a supplier's advance only in a payment to that supplier, and only once", async () => {
  const { alice } = await openCompany('openAdvances');
  const query = { current_header_type_id: TYPE.supplierPayment, current_supplier_id: [2001] };
  const list = async () =>
    (await alice.data<Page<OpenAdvance>>('POST', 'productapi/document/v2/list/request_supplier', query)).page_info;
  const [advance] = await list();
  // The link to the header and line of the advance is what makes this line a repayment of it.
  const repayment = meal(300, {
    type_id: LINE.advance,
    link_header_id: advance?.header_id,
    link_line_id: advance?.line_id,
  });
  const claim_line = [meal(500, { type_id: LINE.other }), repayment];

  await expect(alice.submit(payment({ claim_line, supplier_id: 2002 }))).rejects.toThrow('another supplier');
  // The repayment is set off against the expense: 500 - 300 = 200 left to pay.
  expect((await alice.submit(payment({ claim_line }))).total_pay_amount).toBe(200);
  // Submitting is enough to use the advance up; nobody has approved the payment yet.
  expect(await list()).toEqual([]);
});
