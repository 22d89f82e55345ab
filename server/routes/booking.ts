/*
 * Leads a user to a booking platform and back to orders already placed. Signing on for a document,
 * or opening a line's order, starts a visit in `state.booking`, and its key travels to the
 * platform page in a form or in the address. That page finds the visit by its key, places an order
 * if a line was posted, and renders the result. The visit is the only link between the two sides,
 * so the page works only after one has been started.
 */
import { order, platformData, platformItems, platformName, requireBookable, startVisit } from '../booking/platforms';
import { nameOf } from '../company/people';
import { byHeaderId, owned, visible } from '../documents/access';
import type { Call } from '../http/call';
import { done, routes, serverRoot, THIRD } from '../http/call';
import { numberOf, textOf } from '../http/input';
import { signInExpired } from '../http/refusal';
import { requireInPerson } from '../me/profile';
import { platformPage } from '../pages/booking';

/**
 * Has no leading slash because it is appended to the server's root; the route at the end adds its
 * own.
 */
const PAGE = 'pages/platform/visit';

/**
 * The extra values come after the locale, so a `locale` among them would replace it.
 * `URLSearchParams` takes care of the encoding.
 */
const addressOf = (c: Call, path: string, query = {}) =>
  `${serverRoot(c)}${path}?${new URLSearchParams({ locale: c.var.language, ...query })}`;

/** Only a document's ways to a platform say which client they come from; the others lead to its front page. */
function signOn(c: Call) {
  const { state, userId, language, body } = c.var;
  const { destination, client, header_id } = body;
  // Where the company forbids booking on behalf of others, this has to come before either way out
  // below.
  if (state.settings.companyInterface['disable_agent_document_booking'] === 'Y') requireInPerson(c.var);
  // Without a client there is no document to book for, so no visit is started and the front page
  // gets just the traveller and the destination.
  if (!client) {
    const data = { traveller: nameOf(userId, language), destination };
    return done(c, { sso_type: 'form', url: addressOf(c, 'pages/travel-desk'), data });
  }
  // The document has to be the caller's own and open to booking. The check comes before
  // `startVisit`, so a refused document leaves no visit behind.
  if (header_id) requireBookable(owned(c.var, byHeaderId(state, header_id)));
  const platform = textOf(body['platform']);
  const visit = startVisit(state, {
    platform,
    userId,
    header_id: numberOf(header_id),
    line_id: numberOf(body['line_id']),
  });
  // The travel desk gets the visit's key as form data, the other platforms in the address. The
  // platform page accepts both.
  if (platform === 'travel_desk') return done(c, { sso_type: 'form', url: addressOf(c, PAGE), data: { visit } });
  return done(c, { sso_type: 'url', url: addressOf(c, PAGE, { visit }) });
}

function orderOfLine(c: Call) {
  const { state, say, body } = c.var;
  const line_id = numberOf(body['line_id']);
  const placed = state.booking.orders.get(line_id ?? 0);
  // Status 0 tells the client that the line has no order yet. It is an answer, not an error.
  if (!placed) return done(c, { status: 0 });
  // An order may be seen by those who can see its document. The call serves as that check, and its
  // result isn't used.
  visible(c.var, byHeaderId(state, placed.header_id));
  // The visit is started for the person who placed the order, who may be someone other than the
  // caller, for instance an approver.
  const visit = startVisit(state, { platform: placed.platform, userId: placed.userId, line_id });
  return done(c, { status: 1, source: platformName(say, placed.platform), url: addressOf(c, PAGE, { visit }) });
}

export const bookingRoutes = routes()
  .get(`${THIRD}/button/auth/approval`, (c) => done(c, platformData))
  .post(`${THIRD}/button/auth/approval/book`, (c) => done(c, platformItems(c.var.say, 'book')))
  .post(`${THIRD}/button/auth/approval/query`, (c) => done(c, platformItems(c.var.say, 'query')))
  .post(`${THIRD}/sso/common`, signOn)
  .post(`${THIRD}/sso/linkOrder`, orderOfLine);

/** The platform knows its visitors by their sign-on alone. */
export const platformPageRoutes = routes().on(['GET', 'POST'], `/${PAGE}`, async (c) => {
  const { state } = c.var;
  const form = await c.req.parseBody();
  // A posted key comes before one in the address, as the page is reached both ways.
  const key = textOf(form['visit'] ?? c.req.query('visit'));
  const visit = state.booking.visits.get(key);
  if (!visit) throw signInExpired();
  // Opening the page orders nothing; only a posted `line_id` does. The order is placed before the
  // page is rendered, so that the page can already show it.
  if (form['line_id']) order(state, visit, byHeaderId(state, visit.header_id), numberOf(form['line_id']));
  return c.html(platformPage(c.var, key, visit));
});
