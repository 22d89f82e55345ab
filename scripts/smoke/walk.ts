/**
 * One walk through the Android bundle, to show that what ships starts and draws. It is no second suite of journeys, and
 * says nothing of Hermes (this is V8), layout, gestures or animations.
 */
import assert from 'node:assert/strict';
import { callDemo } from '../../host/demoServer';
import { startServer } from '../../server';
import { LINE } from '../../server/company/lineTypes';
import { Phone } from './Phone';

/**
 * Goes back at the end and waits until the button has gone, since seeSwipeRow starts from the same
 * home screen.
 */
async function readReport(phone: Phone) {
  await phone.press('HOME_smartbi-spending');
  const page = await phone.view('RNCWebView');
  assert.match(JSON.stringify(page.props['newSource']), /smartbi\/resource/);
  await phone.press('GLOBAL_BACK');
  await phone.gone('GLOBAL_BACK');
}

/**
 * Only the itemize view is closed at the end. The document stays open, because addLine types into
 * it straight away.
 */
async function seeSwipeRow(phone: Phone) {
  await phone.press('HOME_static_document');
  await phone.press('MyDocument_0');
  await phone.press('line_itemize_0');
  await phone.find('Itemize_line_0');
  await phone.view('RNGestureHandlerDetector');
  await phone.press('GLOBAL_BACK');
  await phone.gone('Itemize_line_0');
}

async function addLine(phone: Phone) {
  await phone.type('COLUMN_textarea_description', 'Visit to the harbour');
  await phone.press('CLAIM_ACTION_add_line');
  await phone.press(`LINE_TYPE_${LINE.taxi}`);
  await phone.press('COLUMN_date_receipt_date');
  // The pattern leaves year and month open, so the step does not depend on the day on which the
  // walk runs.
  await phone.pressUntilGone('Calendar_day_.*-01');
  await phone.type('COLUMN_amount_receipt_amount', '45.1');
  await phone.press('LINE_DETAIL_done');
  await phone.gone('LINE_DETAIL_done');
  await phone.see('Taxi');
}

/**
 * The steps share one phone and build on each other, so their order matters. The server is left
 * running; the caller ends the process.
 */
export async function walk(bundle: string): Promise<void> {
  const server = await startServer({ situation: 'hotelBill' });
  const demo = { origin: new URL(server.url).origin };
  const { token, api_server, web_root } = await callDemo('POST demo/signIn', { user_name: 'alice' }, demo);
  const phone = new Phone();
  // Listening begins before the bundle opens, so errors thrown while it loads, or later in timers
  // and promises, reach the phone too.
  process.on('uncaughtException', phone.fail).on('unhandledRejection', phone.fail);
  phone.open(bundle, { token, api_server, base_url: web_root, lang: 'en_US' });

  await readReport(phone);
  await seeSwipeRow(phone);
  await addLine(phone);
  await phone.press('CLAIM_save');
  // The upload is looked up only after the success HUD, when the client has finished saving.
  await phone.until('word of success', () => phone.hud === 'success');
  const [upload] = await callDemo('GET demo/requests', undefined, {
    ...demo,
    query: { path: 'v1/claimheader', method: 'PUT' },
  });
  // With no such request upload is undefined, and so is its JSON; assert.match then throws, so a
  // missing upload fails the walk as well.
  assert.match(JSON.stringify(upload?.body), /Visit to the harbour/);
  // The amount typed as the text 45.1 must arrive as a number: there is no quote before it, and a
  // further digit, as in 45.15, would not match.
  assert.match(JSON.stringify(upload?.body), /"receipt_amount":45.1\b/);
}
