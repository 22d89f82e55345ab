/*
 * Changes many lines of a claim at once and fills them from pickers, receipts and photographed
 * documents, then compares the saved claim with what was entered. The tests share a pattern: open
 * or start a document, work through a batch screen or a picker, return to the form and save.
 * Choices are often made and then left or undone on the way, so that the upload shows whether only
 * confirmed values were written. The helpers keep the steps to a ready line short, and `save`
 * hands back the claim as the server got it.
 */
import type { ClaimHeader } from '../contract/claim';
import { HANDOVER_BLOCK } from '../server/company/assets';
import { TYPE } from '../server/company/documentTypes';
import { LINE } from '../server/company/lineTypes';
import { DEPARTMENT } from '../server/company/organisation';
import type { App } from './support/App';
import { amount, description, openFirstDocument, startClaim, startLine, submitClaim, uploads } from './support/claim';
import { expect, test } from './support/fixture';
import { pickRecord } from './support/pool';
import type { Server } from './support/Server';

/** Saves the open claim, and answers what was sent. */
async function save(app: App, server: Server): Promise<ClaimHeader> {
  await app.id('CLAIM_save').click();
  // Counts all uploads of the test, so this works for the first save only; a second would never
  // come back to a count of one.
  await expect.poll(() => uploads(server)).toHaveLength(1);
  return (await uploads(server))[0]?.body as ClaimHeader;
}

async function startHandover(app: App) {
  await app.open();
  await app.id('HOME.New').click();
  await app.id('SearchBarInput').fill('Asset');
  await app.id(`HEADER_TYPE_${TYPE.assetHandover}`).click();
  await description(app).fill('For the fair');
}

/**
 * The amount is filled while the line is open, and done returns to the claim, so calls can follow
 * each other.
 */
async function addLine(app: App, typeId: number, value: string) {
  await app.showSection('Details');
  await startLine(app, typeId);
  await amount(app).fill(value);
  await app.id('LINE_DETAIL_done').click();
}

test('500 lines get a typed and a picked value, and all but two are deleted', async ({ app, server }) => {
  await openFirstDocument(app, { situation: 'claimOf500Lines' });
  await app.showSection('Details');
  await app.id('ClaimLineBatchEdit').click();
  await app.id('claim_line_cell_1_select').click();
  // One pressed row is not enough for Edit here. It opens up after the whole list is selected.
  await expect(app.button('Edit')).toBeDisabled();
  await app.id('BatchSelectAll').click();
  await app.button('Edit').click();
  await expect(app.text(/^Taxi \* 125, Meal \* 125/)).toBeVisible();

  await app.id('COLUMN_textarea_comments').click();
  await app.page.getByRole('textbox').fill('Trade fair');
  await app.id('BatchEditDone').click();
  await app.answerAlert('Confirm', 'Confirm to update');
  await expect(app.id('COLUMN_textarea_comments_value')).toHaveText('Trade fair');

  const department = app.id('COLUMN_department_charge_department_value');
  // The first press only picks the column to edit, and the second opens its picker. Waiting for
  // the done button between them keeps the second from coming too early.
  await department.click();
  await expect(app.id('BatchEditDone')).toBeVisible();
  await department.click();
  await app.id('SearchBarInput').fill('Finance');
  await app.id(`department_${DEPARTMENT.finance}_select`).click();
  await expect(department).toContainText('Finance');
  await department.click();
  await expect(app.id('SearchBarInput')).toBeVisible();
  // Opening the picker once more and leaving it must not clear the department, which is applied
  // only after this.
  await app.back();
  await app.id('BatchEditDone').click();
  await app.answerAlert('Confirm');
  await expect(app.text('Pick Edit Column')).toBeVisible();
  await expect(department).toContainText('Finance');

  await app.back();
  // All 500 rows are still selected, so these two presses take rows out: 500 - 2 = 498 are left to
  // delete.
  await app.id('claim_line_cell_0_select').click();
  await app.id('claim_line_cell_2_select').click();
  await expect(app.text('Selected: 498')).toBeVisible();
  await app.button('Delete').click();
  await app.answerAlert('Delete', 'Confirm to delete');
  await expect(app.text('Selected: 0')).toBeVisible();
  await app.id('BatchSelectAll').click();
  await app.button('Edit').click();
  await expect(app.text('Taxi * 1, Office Supplies * 1')).toBeVisible();
  await app.id('GLOBAL_BACK').click();

  // The same pair is expected on both remaining lines, and the list must have just these two,
  // whose amounts add up to 22.
  const edited = { comments: 'Trade fair', charge_department: DEPARTMENT.finance };
  expect(await save(app, server)).toMatchObject({ total_amount: 22, claim_line: [edited, edited] });
});

test('a time and a month for two lines are picked in the host', async ({ app, server }) => {
  await app.open();
  await startClaim(app, TYPE.purchaseRequest);
  await description(app).fill('Chairs');
  for (const price of ['10', '20']) {
    await app.showSection('Details');
    await startLine(app, LINE.goods);
    await app.id('COLUMN_text_article').fill('Chair');
    await app.id('COLUMN_amount_price').fill(price);
    await app.id('LINE_DETAIL_done').click();
  }
  await app.id('ClaimLineBatchEdit').click();
  await app.id('BatchSelectAll').click();
  await app.button('Edit').click();
  // Each column is applied and confirmed by itself, and the next can be chosen only after the list
  // of columns is back.
  for (const [id, entered] of [
    ['COLUMN_datetime_needed_at', '2031-03-04T09:30'],
    ['COLUMN_month_string_budget_month', '2031-03'],
  ] as const) {
    await app.id(id).click();
    await expect(app.id('BatchEditDone')).toBeVisible();
    // Once the column is picked its id can occur more than once, and the last one opens the host's
    // input.
    await app.id(id).last().click();
    await app.sheet.locator('input').fill(entered);
    await app.sheet.locator('input').press('Enter');
    // The input wants a T between date and time while the form shows a space: 2031-03-04T09:30
    // becomes 2031-03-04 09:30. The month has no T and stays as it is.
    await expect(app.id(`${id}_value`)).toHaveText(entered.replace('T', ' '));
    await app.id('BatchEditDone').click();
    await app.answerAlert('Confirm');
    await expect(app.text('Pick Edit Column')).toBeVisible();
  }
  await app.id('GLOBAL_BACK').click();
  const edited = { needed_at: expect.any(Number), budget_month: '2031-03' };
  expect((await save(app, server)).claim_line).toMatchObject([edited, edited]);
});

test('two lines get one receipt, keep their amounts and share its tax', async ({ app, server }) => {
  await app.open({ situation: 'hotelBill' });
  await startClaim(app, TYPE.travelClaim);
  await description(app).fill('Fair');
  // The two amounts make up the receipt exactly: 900 + 266 = 1,166.
  await addLine(app, LINE.hotel, '900');
  await addLine(app, LINE.meal, '266');
  await app.id('ClaimLineBindingExpense').click();
  await app.id('BatchSelectAll').click();
  await app.button('Next').click();
  await expect(app.id('EXPENSE.line_import')).toBeVisible();
  await pickRecord(app, '1,166');
  await app.id('EXPENSE.line_import').click();

  await app.id('ClaimLineBatchEdit').click();
  await app.id('line_itemize_0_select').click();
  // One press selects both lines, since the shared receipt has made them a group.
  await expect(app.text('Selected: 2')).toBeVisible();
  await app.back();
  const { claim_line = [] } = await save(app, server);
  // Both lines must carry the id found on the first. If it is missing, the text put in its place
  // matches neither, so two lines without a receipt cannot pass as equal.
  const bound = { expense_id: claim_line[0]?.expense_id ?? 'an id' };
  // The tax adds up to 50.94 + 15.06 = 66.00 and is split by amount: 66 × 900 / 1,166 is 50.94 and
  // 66 × 266 / 1,166 is 15.06, rounded to cents.
  expect(claim_line).toMatchObject([
    { ...bound, receipt_amount: 900, tax_amount: 50.94 },
    { ...bound, receipt_amount: 266, tax_amount: 15.06 },
  ]);
});

test('filtered assets and a new person become lines, and a batch that is left adds none', async ({ app, server }) => {
  const asset = (id: number) => app.id(`asset-|-${id}`);
  const addBatch = async (tab: string, block: number) => {
    await app.showSection(tab);
    await app.id(`CLAIM_ACTION_batch_add_custom_line_${block}`).click();
  };
  await startHandover(app);

  await addBatch('Assets', HANDOVER_BLOCK.assets);
  await expect(asset(801)).toContainText('Description: With its charger,Asset Type: Electronics,Asset Status: In Use');
  await expect(app.id('PickerBottomAction_confirm')).toBeDisabled();
  await asset(802).click();
  await app.id('CustomBatchPicker_edit').click();
  await app.page.getByRole('textbox', { name: 'Comments' }).fill('Never mind');
  await app.back();
  // Leaving with a changed batch has to ask first. Asset 802 must then be absent from the saved
  // lines.
  await app.answerAlert('Confirm', 'unsaved changes');

  await addBatch('Assets', HANDOVER_BLOCK.assets);
  await asset(801).click();
  await app.text('Asset Type').click();
  // This 802 is the id of an asset type, not the asset picked in the batch that was left.
  await app.id('asset_type-|-802').click();
  await app.id('PickerBottomAction_confirm').last().click();
  // The picked asset is filtered out of sight but stays picked, as the saved lines show.
  await expect(asset(801)).toBeHidden();
  await app.id('FILTER_search').fill('A-6');
  await expect(asset(805)).toBeHidden();
  // The typed code joins the chosen type in one request, so the second filter does not replace the
  // first.
  expect(await server.lastBody('findAssetByPage')).toEqual({
    code: 'A-6',
    type_ids: [802],
    enabled_flag: 'Y',
  });
  await asset(806).click();
  await app.id('PickerBottomAction_confirm').click();

  await addBatch('Recipients', HANDOVER_BLOCK.recipients);
  await app.id('external_person-|-781').click();
  await app.id('create_external_person').click();
  await app.id('COLUMN_text_full_name').fill('Sam Rivers');
  await app.button('Save').click();
  // The new person is ticked without a further press, beside the one picked before.
  await expect(app.page.getByRole('checkbox').filter({ hasText: 'Sam Rivers' })).toBeChecked();
  await app.id('CustomBatchPicker_edit').click();
  await app.page.getByRole('textbox', { name: 'Comments' }).fill('At the stand');
  await app.id('LINE_DETAIL_done').click();

  const recipient = { type_id: HANDOVER_BLOCK.recipients, comments: 'At the stand' };
  // Within each block the later pick comes first: 806 before 801, and the new person before 781.
  // The comment typed once is on both recipients.
  expect((await save(app, server)).custom_line).toMatchObject([
    { type_id: HANDOVER_BLOCK.assets, asset_id: 806 },
    { type_id: HANDOVER_BLOCK.assets, asset_id: 801 },
    { ...recipient, external_person: expect.any(Number) },
    { ...recipient, external_person: 781 },
  ]);
});

test('a licence and both sides of an identity card are read, and only saving writes them', async ({ app, server }) => {
  const licence = app.id('COLUMN_business_license_business_license');
  const photograph = () => app.button('Taxi receipt').click();
  await startHandover(app);
  await licence.click();
  await photograph();
  await expect(app.text('Swift Heron Freight')).toBeVisible();
  await app.back();
  // Cancel stays on the screen with what was read, which is then saved and, after reopening,
  // deleted.
  await app.answerAlert('Cancel', 'Confirm to return');
  await app.id('CredentialDetail_save').click();
  await licence.click();
  await app.id('CredentialDetail_delete').click();
  await app.answerAlert('Delete', 'Confirm to delete');

  await app.showSection('Details');
  await startLine(app, LINE.other);
  await amount(app).fill('180');
  await app.id('COLUMN_id_card_user_id_card').click();
  await photograph();
  await app.button('Back of ID card (national emblem)').last().click();
  // The refusal hits the first photograph of the back. The second attempt has to succeed and keep
  // the name already on the screen.
  await server.fault({ kind: 'refused', path: 'credentialsOcr/ocr' });
  await app.id('CredentialDetail_ID_card_back').click();
  await photograph();
  await app.answerAlert('Cancel');
  await app.id('CredentialDetail_ID_card_back').click();
  await photograph();
  await expect(app.text('Harbour District Police')).toBeVisible();
  await expect(app.text('Quentin Marsh')).toBeVisible();
  await app.id('CredentialDetail_save').click();
  await app.id('LINE_DETAIL_done').click();

  const sent = await save(app, server);
  // A deleted licence may be sent as null or left out, and both count as none.
  expect(sent['business_license'] ?? null).toBeNull();
  // The back is read into the same record as the front: its request already names the id that the
  // saved line refers to.
  expect(await server.lastBody('credentialsOcr/ocr')).toEqual({
    type: 'ID_card_back',
    attachment_url: expect.any(String),
    id: sent.claim_line?.[0]?.['user_id_card'] ?? 'an id',
  });
});

test('a licence that is read during a revision changes the revision alone', async ({ app, server }) => {
  await app.open({ situation: 'handoverApproved' });
  await app.id('HOME_static_document').click();
  await app.tab(/All/).click();
  await app.text('Desks for the fair').click();
  await app.id('CLAIM_revision').click();
  await app.id('COLUMN_business_license_business_license').last().click();
  await app.button('Taxi receipt').click();
  await app.id('CredentialDetail_save').click();
  await submitClaim(app, 'Submit');
  await app.idle();
  const [sent] = await server.requests('v1/claimheader', 'PUT');
  // The revision sends old and new values side by side. The licence must appear in the new ones
  // alone, or it would look as if the approved document had held it before.
  expect(sent?.body).toMatchObject({ new_value: { business_license: expect.any(Number) } });
  expect(sent?.body).not.toMatchObject({ old_value: { business_license: expect.any(Number) } });
});
