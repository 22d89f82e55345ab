/*
 * Exercises the upload rules by serialising claims and parsing the text back, so the expectations
 * show what is really sent. One test covers the general rules at every depth, the other the
 * special treatment of claim lines and their receipts.
 */
import { expect, test } from 'vitest';
import { claimStringify } from './upload';

const uploaded = (claim: object): unknown => JSON.parse(claimStringify(claim));

test('display records, engine fields, nulls and zero ids stay behind, at every depth', () => {
  // `header_id` goes, while `project_id` is among the ids sent as zero and `branch_id` is text.
  // The null in `workflow` survives because JSON writes an omitted list element as null.
  const claim = {
    header_id: 0,
    project_id: 0,
    branch_id: '0',
    total_amount: 0,
    project: { name: 'x' },
    '_DE:id': 'a',
    description: '\u3000 Trip \n',
    new_password: 'secret ',
    comments: null,
    attachments: [{ id: 1 }, null, ''],
    workflow: [{ user_id: 0, lov: [], note: ' ok' }, null],
  };
  const before = structuredClone(claim);
  expect(uploaded(claim)).toEqual({
    project_id: 0,
    branch_id: '0',
    total_amount: 0,
    description: 'Trip',
    new_password: 'secret ',
    attachments: [{ id: 1 }],
    workflow: [{ note: 'ok' }, null],
  });
  // Serialising must not alter the claim that the caller still holds.
  expect(claim).toEqual(before);
});

test('a line goes without its expense, and its receipts with only what the server needs', () => {
  const receipts = [{ receipt_id: 4, actual_amount: 0, deductible_tax_amount: null, seller: 'x' }, 'junk'];
  // The null tax amount is first copied by the cut and then dropped as the text is written.
  const cut = [{ receipt_id: 4, actual_amount: 0 }];
  const claim_line = [
    { claim_amount: 5, expenses: {}, invoice_detail: {}, receipts },
    { receipts: JSON.stringify(receipts) },
    { receipts: '[broken' },
    { receipts: '{}' },
    {},
  ];
  expect(uploaded({ claim_line })).toEqual({
    claim_line: [{ claim_amount: 5, receipts: cut }, { receipts: cut }, { receipts: [] }, {}, { receipts: [] }],
  });
  expect([uploaded({ claim_line: 'x' }), uploaded({ claim_line: null })]).toEqual([{ claim_line: [] }, {}]);
});
