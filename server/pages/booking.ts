/** The pages of a travel platform. */
import type { ClaimLine } from '@contract/claim';
import { html } from 'hono/html';
import { linesOf, platformName } from '../booking/platforms';
import type { Visit } from '../booking/stored';
import { lineTypes } from '../company/lineTypes';
import { nameOf } from '../company/people';
import { byHeaderId } from '../documents/access';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import type { Say } from '../language';
import { formatAmount } from '../values';
import { page, paragraphs, table } from './layout';

/**
 * The parts of a caller that the pages need, so that they can be drawn without a full one.
 */
type Reader = Pick<Caller, 'state' | 'language' | 'say'>;

/**
 * The line's type in the reader's language and its amount, where a missing amount counts as 0.
 */
function describe({ language }: Reader, { type_id, claim_amount }: ClaimLine): string {
  return `${lineTypes[language].find((type) => type.type_id === type_id)?.type} ${formatAmount(claim_amount ?? 0)}`;
}

/**
 * One row for each line that `linesOf` finds in the visit's document: with the order's number if
 * the line is booked, otherwise with a button to book it.
 */
function bookingRows(reader: Reader, key: string, visit: Visit) {
  return linesOf(visit, byHeaderId(reader.state, visit.header_id)).map((line) => {
    // The form has no action, so the browser posts it to the page's own address. The hidden fields
    // tell which visit and which line are meant.
    const book = html`<form method="post">
      <input type="hidden" name="visit" value="${key}" />
      <input type="hidden" name="line_id" value="${line.line_id}" />
      <button>${reader.say('Book', '预订')}</button>
    </form>`;
    // Orders are stored by the id of their line. Once there is one, its number takes the place of
    // the button, so the page offers no second booking.
    return [describe(reader, line), reader.state.booking.orders.get(line.line_id ?? 0)?.order_num ?? book] as const;
  });
}

/**
 * The visitor's orders on this platform, across all their documents.
 */
function orderRows(reader: Reader, visit: Visit) {
  return [...reader.state.booking.orders].flatMap(([lineId, { userId, platform, header_id, order_num }]) => {
    const isShown = userId === visit.userId && platform === visit.platform && lineId === (visit.line_id ?? lineId);
    // The order doesn't hold the type and amount, so the line is looked up in its document. An
    // order whose document or line is gone is left out.
    const line = reader.state.documents.get(header_id)?.content.claim_line?.find(({ line_id }) => line_id === lineId);
    return isShown && line ? [[describe(reader, line), order_num] as const] : [];
  });
}

export function frontPage(say: Say, { traveller, destination }: Fields) {
  // "home" names no particular destination, so the row for it is dropped.
  const wanted = destination === 'home' ? [] : [[say('Looking for', '预订'), destination] as const];
  const advice = say(
    'To book, open a travel request with a flight, a train or a hotel.',
    '如需预订，请打开含机票、火车或住宿的出差申请单。',
  );
  const visitor = table([[say('Traveller', '出行人'), traveller], ...wanted]);
  return page(say('Travel Desk', '商旅预订'), html`${visitor} ${paragraphs([advice])}`);
}

/** The lines of a document to book for, or the orders that were placed. */
export function platformPage(reader: Reader, key: string, visit: Visit) {
  // A `header_id` in the visit decides between booking and looking up, both for the rows and for
  // the text that stands in when there are none.
  const { say, language } = reader;
  const rows = visit.header_id ? bookingRows(reader, key, visit) : orderRows(reader, visit);
  const nothing = visit.header_id
    ? say('Add a flight, a train or a hotel first.', '请先添加机票、火车或住宿。')
    : say('No orders yet.', '暂无订单。');
  // The button leaves the page by a message to the React Native app around it, so it works only
  // inside the app's web view.
  return page(
    platformName(say, visit.platform),
    html`${paragraphs([`${say('Traveller', '出行人')}: ${nameOf(visit.userId, language)}`])}
      ${rows.length > 0 ? table(rows) : paragraphs([nothing])}
      <p>
        <button onclick="window.ReactNativeWebView.postMessage(JSON.stringify({ type: 'quit_refresh' }))">
          ${say('Back to the Document', '返回单据')}
        </button>
      </p>`,
  );
}
