/*
 * Covers two ways of standing in for a colleague: a delegation, which puts the principal's
 * documents into a deputy's inbox, and acting as that person, which reopens the whole client under
 * the other name. Both are entered from the same personal menu. The first journey changes users
 * against one server, so what Bob saves or ends there decides what Ivy finds afterwards. Refusals
 * are provoked on purpose, and the recorded requests show what was really sent.
 */
import { TYPE } from '../server/company/documentTypes';
import { DEPARTMENT } from '../server/company/organisation';
import { USER } from '../server/company/people';
import type { App } from './support/App';
import { expect, test } from './support/fixture';
import { openInbox } from './support/inbox';

async function openEntry(app: App, entry: string) {
  await app.id('HOME.AboutMe').click();
  await app.id(entry).click();
}

async function pickIvy(app: App) {
  await app.id('COLUMN_user_agent_id').click();
  await app.id(`user_${USER.ivy}`).click();
}

/**
 * Leaves the app signed in as `user`, so a caller that goes on as somebody else has to switch back
 * first.
 */
async function expectWaiting(app: App, user: string, count: number) {
  await app.switchUser(user);
  await openInbox(app);
  await expect(app.text(/Principal: Bob Wang/)).toHaveCount(count);
}

test('a delegation puts documents into the deputy’s inbox until it is ended', async ({ app, server }) => {
  await app.open({ situation: 'threeWaiting', user: 'bob' });
  await openEntry(app, 'agent_setting');
  await expect(app.text('No delegations')).toBeVisible();
  await app.id('AGENT_addAgent').click();
  await app.button('Approve').click();
  await app.id('AGENT_save').click();
  // Saving without a deputy is stopped in the form: the list of requests checked further down has
  // no entry for this attempt.
  await app.answerAlert('Confirm', 'Please select a proxy user');
  await pickIvy(app);
  await app.id('COLUMN_branch_branch_id').click();
  await app.id(`branch-|-${DEPARTMENT.shanghai}`).click();
  await app.id('PickerBottomAction_confirm').click();
  await app.page.getByRole('checkbox').first().click();
  // The server carries out the save but its answer never arrives. The form therefore still holds
  // unsaved changes when it is left, while the list behind it already shows the new delegation.
  await server.fault({ kind: 'answerLost', path: 'agent/saveOrUpdate' });
  await app.id('AGENT_save').click();
  await app.answerAlert('Cancel', 'may have received');
  await app.back();
  await app.answerAlert('Confirm', 'unsaved changes');
  await expect(app.id(`AGENT_display_user_name_${USER.ivy}`)).toHaveText('Engineering/Ivy Wu');
  // An exact comparison with a single body, so the lost answer must not have led to a second save.
  // The start is only checked to be a number, because the clock is not set in this journey.
  expect(await server.bodies('agent/saveOrUpdate')).toEqual([
    {
      agent_id: USER.ivy,
      start_datetime: expect.any(Number),
      branch_id: [DEPARTMENT.shanghai],
      seft_todo: 'Y',
      approve_flag: 'Y',
    },
  ]);
  await app.id(`AGENT_detail_${USER.ivy}`).click();
  await expect(app.text(/Shanghai/)).toBeVisible();
  await expect(app.id('AGENT_save')).toBeHidden();

  await expectWaiting(app, 'ivy', 3);
  await app.switchUser('bob');
  await openEntry(app, 'agent_setting');
  await app.id(`AGENT_terminate_${USER.ivy}`).click();
  await expect(app.text('No delegations')).toBeVisible();
  await app.text('History').click();
  await expect(app.id(`AGENT_detail_${USER.ivy}`)).toBeVisible();
  await expectWaiting(app, 'ivy', 0);
});

test('a company can ask for whole days, an end and document types', async ({ app, server }) => {
  // Set before the app opens, so that it starts with this time. 04:00Z is noon at +08:00, and the
  // start, which nobody picks, is expected at midnight of that same day, 10 May.
  await app.page.clock.setSystemTime('2030-05-10T04:00Z');
  await app.open({ situation: 'strictDelegations' });
  await openEntry(app, 'agent_setting');
  await app.id('AGENT_addAgent').click();
  await pickIvy(app);
  await app.id('AGENT_save').click();
  await app.answerAlert('Confirm', 'Please select the end time');
  await app.id('AGENT_select_end_datetime').click();
  // The calendar reports itself busy at first; a day is clicked only once it has settled.
  await expect(app.page.getByRole('dialog')).toHaveAttribute('aria-busy', 'false');
  await app.id('Calendar_day_2030-05-12').click();
  await app.id('COLUMN_headerType_header_type_id').click();
  // Confirming the picker with nothing chosen is allowed, but the next save still asks for a
  // document type. The department picker below is also confirmed empty, and there the save goes
  // through.
  await app.id('PickerBottomAction_confirm').click();
  await app.id('AGENT_save').click();
  await app.answerAlert('Confirm', 'Please select the document type');
  await app.id('COLUMN_headerType_header_type_id').click();
  await app.text('Travel Claim').click();
  await app.id('PickerBottomAction_confirm').click();
  await app.id('COLUMN_department_charge_department_id').click();
  await app.id('PickerBottomAction_confirm').click();
  await app.id('AGENT_save').click();
  await app.id(`AGENT_detail_${USER.ivy}`).waitFor();
  // The picked end, 12 May, runs to the last minute of that day, 23:59 at +08:00, and not to its
  // midnight.
  expect((await server.requests('agent/saveOrUpdate'))[0]?.body).toMatchObject({
    start_datetime: Date.parse('2030-05-10T00:00+08:00'),
    end_datetime: Date.parse('2030-05-12T23:59+08:00'),
    header_type_id: [TYPE.travelClaim],
  });
});

test('acting for a colleague reopens the client as that person, who books nothing, and back', async ({
  app,
  server,
}) => {
  await app.open({ situation: 'delegatesDoNotBook' });
  await openEntry(app, 'act_as_delegate');
  await app.id(`Client_${USER.jack}`).click();
  await app.id('Done').click();
  await app.answerAlert('Confirm', 'Jack Lin');
  // Jack can be chosen and confirmed; the refusal comes only then. Its alert has to be closed
  // before David can be tried in the same list.
  await expect(app.alert).toContainText('not allowed');
  await app.alert.getByRole('button').click();

  await app.id(`Client_${USER.david}`).click();
  await app.id('Done').click();
  await app.answerAlert('Confirm', 'David Zhang');
  await expect(app.text('Alice Chen delegating David Zhang')).toBeVisible();
  await expect(app.text('Trans Serial')).toBeVisible();
  await expect(app.text('Travel Desk')).toBeHidden();
  await app.id('HOME_static_more').click();
  await app.text('Travel Desk').click();
  await app.answerAlert('Confirm', "can't book travel");
  // The booking is stopped in the client: no sign-on request for the travel site may have left it.
  expect(await server.requests('sso/common')).toEqual([]);
  await app.back();

  await openEntry(app, 'exit_delegation');
  await app.answerAlert('Confirm', 'Exit Delegation');
  await app.id('HOME_static_approve').waitFor();
  await app.id('HOME.AboutMe').click();
  await expect(app.id('Alice Chen')).toBeVisible();
  await expect(app.text(/David/)).toBeHidden();
});
