/*
 * Drives the app through reads that fail or come back in the wrong shape, and checks that it
 * offers a retry or carries on instead of showing an empty or broken page. Faults are set at
 * opening or later through the server fixture, just ahead of the step that meets them, and the app
 * is then worked through its test ids.
 */
import type { Fault } from '@contract/demo';
import { expect, test } from './support/fixture';
import { openInbox, sendComment } from './support/inbox';

/**
 * Used as the count of a fault that has to last. Without a count, the retries below succeed
 * although nothing has cleared the fault.
 */
const ALWAYS = -1;

test('a failed read passes neither for an empty one nor for a blank page', async ({ app, server }) => {
  await app.open({ faults: [{ kind: 'misshapen', path: 'claim/mylist', member: 'page_info' }] });
  await app.id('HOME_static_document').click();
  await app.answerAlert('Cancel', 'Server');
  // The tab still counts 3 documents while the list itself has failed, so the text for an empty
  // list would be a false statement here.
  await expect(app.tab(/Pending/)).toHaveText('Pending3');
  await expect(app.text('No pending document')).toBeHidden();
  await app.id('LIST_retry').click();

  // Shown without its lines, the draft would be saved without them.
  await server.fault({ kind: 'misshapen', path: 'claimheader/new', member: 'claim_line', value: 'unavailable' });
  await app.id('MyDocument_0').click();
  await expect(app.id('LIST_retry')).toBeVisible();
  await app.answerAlert('Cancel', 'Server');

  await server.fault({ kind: 'passwordExpired', path: 'claimheader/new' });
  await app.id('MyDocument_0').click();
  await app.answerAlert('Reset');
  await app.sheet.getByRole('button', { name: /Close|Cancel/ }).click();
  await app.id('LIST_retry').click();
  await expect(app.button('Submit')).toBeVisible();
});

test('a receipt waits for its types, and a notice that cannot be answered can be closed', async ({ app, server }) => {
  const faults: Fault[] = [
    { kind: 'bareStatus', path: 'invoiceTypeConfig', count: ALWAYS },
    { kind: 'bareStatus', path: 'notice', method: 'PUT' },
  ];
  await app.open({ situation: 'notice', faults });
  await app.button('Got It').click();
  await app.answerAlert('Cancel', '403');
  await app.button('Close').click();

  await app.id('HOME_static_expense').click();
  await app.id('EXPENSE_add_new').click();
  await app.id('EXPENSE.add_from_Manual').click();
  await app.answerAlert('Cancel', '403');
  await expect(app.id('Receipt_Save_and_Verify')).toBeHidden();
  // The fault on the types was set to last, so the retry would be refused as well if it were not
  // cleared first.
  await server.clearFaults();
  await app.id('LIST_retry').click();
  await expect(app.id('COLUMN_date_receipt_date')).toBeVisible();
});

test('an approver works on through lists that arrive as null, text or a record, or hold nulls', async ({
  app,
  server,
}) => {
  await openInbox(app, { situation: 'threeWaiting' });
  for (const [member, value] of [
    ['workflow', null],
    ['workflow', 'none'],
    ['val_rule_result', { count: 0 }],
  ] as const) {
    await server.fault({ kind: 'misshapen', path: 'approve/request', member, value });
    await app.id('Approval_0').click();
    await app.showSection('Details');
    await app.back();
  }

  // With neither path nor member, this fault is not tied to one request, and the restart makes the
  // app load under it.
  await server.fault({ kind: 'misshapen', count: ALWAYS });
  await app.restart();
  await openInbox(app);
  await app.id('Approval_0').click();
  await app.showSection('Approval Process');
  await app.id('APPROVAL_approve').click();
  await sendComment(app, 'Fine.');
  // Three were waiting and one is approved, so index 1 is the last one left.
  await expect(app.id('Approval_1')).toBeVisible();
  await expect(app.id('Approval_2')).toBeHidden();
});
