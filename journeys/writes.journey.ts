/** Every kind of write under every fault: the user is told why, loses nothing, and can try again. */
import type { Fault } from '@contract/demo';
import { USER } from '../server/company/people';
import { description, openFirstDocument } from './support/claim';
import { expect, test, type App } from './support/fixture';
import { commentBox, openInbox, openRoute, sendComment } from './support/inbox';
import { openPool, pickRecord } from './support/pool';

/**
 * Each fault with a piece of the text the user must be shown. A 413 is a clear no, while after a
 * 502 or a broken connection the write may have gone through, and the message has to say so.
 */
const FAULTS: [fault: Fault, told: string][] = [
  [{ kind: 'signInPage' }, "The server's answer couldn't be read"],
  [{ kind: 'bareStatus', status: 413 }, "The server didn't accept this (413)"],
  [{ kind: 'bareStatus', status: 502 }, 'may have received it'],
  [{ kind: 'refused', message: 'Not just now.' }, 'Not just now.'],
  [{ kind: 'serverError' }, 'Trace ID'],
  [{ kind: 'disconnected' }, 'may have received it'],
];

/**
 * One row of the table below. `prepare` runs once per test and `press` seven times, so `press`
 * must not enter the text again.
 */
interface Write {
  path: string;
  method?: string;
  prepare(app: App): Promise<unknown>;
  /** Works only while the screen, its input and its selection are as `prepare` left them. */
  press(app: App): Promise<unknown>;
  /** What was entered, as it must still go up at the last try. */
  entered?: string;
  /** Dismisses what is said before the reason. */
  preface?(app: App): Promise<unknown>;
}

/**
 * Serves both to confirm a question and to close a message, as the last button does either.
 */
const agree = (app: App) => app.alert.getByRole('button').last().click();

const pressAndAgree = (id: string) => async (app: App) => {
  await app.id(id).click();
  await agree(app);
};

async function typeIntoDraft(app: App) {
  await openFirstDocument(app, { situation: 'claimOf5Lines' });
  await description(app).fill('Typed on a train');
}

async function openRouteIn(app: App, situation: string) {
  await openInbox(app, { situation });
  await openRoute(app);
}

async function pickTaxiRide(app: App) {
  await openPool(app);
  await pickRecord(app, '86.5');
}

async function openRequests(app: App) {
  await app.open({ situation: 'requestsToClose' });
  await app.text('Travel Request').click();
}

/**
 * Saving and submitting share this request, so it is the one spoiled for both. The method narrows
 * the fault and the count to PUT on that path.
 */
const draft = { path: 'v1/claimheader', method: 'PUT', prepare: typeIntoDraft, entered: 'Typed on a train' };

/**
 * The keys become test names, and one is looked up again by the last test.
 */
const WRITES: Record<string, Write> = {
  'saving a claim': { ...draft, press: (app) => app.id('CLAIM_save').click() },
  'submitting a claim': { ...draft, press: pressAndAgree('CLAIM_submit') },
  'withdrawing a claim': {
    path: 'claimheader/withdraw',
    async prepare(app) {
      await app.open({ situation: 'approvalWarning', user: 'alice' });
      await app.id('HOME_static_document').click();
      await app.id('Segment_item_Approving').click();
      await app.text(/urgent/i).click();
    },
    press: pressAndAgree('CLAIM_withdraw'),
  },
  'closing from a list': { path: 'one/close', prepare: openRequests, press: pressAndAgree('ClaimHeaderList_action_0') },
  approving: {
    path: 'one/approve',
    async prepare(app) {
      await openInbox(app, { situation: 'threeWaiting' });
      await app.id('0_approve').click();
      await commentBox(app).fill('Typed on a train');
    },
    press: (app) => app.id('ApprovalNote_submit').click(),
    entered: 'Typed on a train',
  },
  'approving a batch': {
    path: 'batchApprove',
    async prepare(app) {
      await openInbox(app, { situation: 'threeWaiting' });
      await app.button('Batch').click();
      await app.text('Select Current Page').click();
      await app.id('ApprovalList_batch_approve').click();
      await commentBox(app).fill('Typed on a train');
    },
    async press(app) {
      // After a failed try the note may have closed, so it is opened again, but the comment isn't
      // typed again: it must have been kept. isHidden answers at once without waiting, which
      // relies on the app being idle by then.
      if (await app.id('ApprovalNote_submit').isHidden()) await app.id('ApprovalList_batch_approve').click();
      await app.id('ApprovalNote_submit').click();
    },
    // The batch first tells how many documents went through, also when it succeeds, so this runs
    // before the reason and again at the last try.
    preface: (app) => app.answerAlert('Close', 'documents have been successfully operated'),
    entered: 'Typed on a train',
  },
  'asking a colleague': {
    path: 'approve/add/v2',
    async prepare(app) {
      await openRouteIn(app, 'threeWaiting');
      await app.id('CLAIM_APPROVE_ACTION_add_query').click();
      await app.id('Input_add_answerer').fill('Typed on a train');
      await app.id('UserPicker_add_answerer').click();
      await app.id(`user_${USER.david}`).click();
      await app.id('PickerBottomAction_confirm').click();
    },
    press: pressAndAgree('APPROVER_submit_query'),
    entered: 'Typed on a train',
  },
  'answering a query': {
    path: 'one/approve',
    async prepare(app) {
      await openRouteIn(app, 'openQuestion');
      await app.id('APPROVAL_edit_answer').fill('Typed on a train');
    },
    press: pressAndAgree('APPROVAL_submit_answer'),
    entered: 'Typed on a train',
  },
  'deleting expenses': { path: 'expense/delete', prepare: pickTaxiRide, press: pressAndAgree('EXPENSE.remove') },
  'forwarding expenses': {
    path: 'receiptgiving',
    // Stops at the list of colleagues. Choosing one already raises the question, so that belongs
    // to `press`.
    async prepare(app) {
      await pickTaxiRide(app);
      await app.id('EXPENSE.forward').click();
    },
    async press(app) {
      await app.id(`user_${USER.bob}`).first().click();
      await agree(app);
    },
  },
  'saving a receipt': {
    path: 'receipt/update',
    async prepare(app) {
      await openPool(app);
      await app.text(/86\.5/).click();
      // Replaces 86.5, so finding 77.31 in the last request shows that the edit survived.
      await app.id('COLUMN_amount_amount').fill('77.31');
    },
    press: (app) => app.id('Receipt_Save_and_Verify').click(),
    entered: '77.31',
  },
};

for (const [name, { path, method, prepare, press, preface, entered = '' }] of Object.entries(WRITES)) {
  test(`${name} fails aloud, and goes through at the next try`, async ({ app, server }) => {
    await prepare(app);
    // A fault is set anew for each try on the same screen, so every further try also shows that
    // the one before lost nothing.
    for (const [fault, told] of FAULTS) {
      await server.fault({ ...fault, path, method });
      await press(app);
      await preface?.(app);
      await expect(app.alert).toContainText(told);
      await agree(app);
      await app.idle();
    }
    // One request per press, six in all: a write isn't repeated behind the user's back.
    expect(await server.requests(path, method)).toHaveLength(FAULTS.length);

    await press(app);
    await preface?.(app);
    await app.idle();
    await expect(app.alert).toBeHidden();
    // Index 6 is the seventh request, the first without a fault.
    expect(JSON.stringify((await server.requests(path, method))[FAULTS.length])).toContain(entered);
  });
}

test('a batch that meets an expired sign-in leads to the sign-in', async ({ app, server }) => {
  await WRITES['approving a batch']?.prepare(app);
  await server.fault({ kind: 'signInExpired', path: 'batchApprove' });
  await sendComment(app, 'Fine');
  // None went through, which is said before the app sends the user to sign in.
  await app.answerAlert('Close', '0 documents');
  await agree(app);
  await expect(app.text('You are signed out')).toBeVisible();
});
