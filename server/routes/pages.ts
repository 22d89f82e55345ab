/** The pages that the client opens in its web view. It sends no headers there, so a token comes in the address or the form. */
import { articles } from '../company/home';
import type { Asker } from '../documents/access';
import { byHeaderId, findTask, hasReached, ownTask, visible } from '../documents/access';
import { ownDocuments } from '../documents/cards';
import { amountOf, isEditable, typeOf } from '../documents/document';
import type { Call } from '../http/call';
import { MINI, PRODUCT, routes } from '../http/call';
import { textOf } from '../http/input';
import { forbidden, notFound, signInExpired } from '../http/refusal';
import type { Session, Sessions } from '../http/sessions';
import { sayIn } from '../language';
import { distinct } from '../lists';
import { hashRouted, loadingPage, page, paragraphs, table } from '../pages/layout';
import { frontPage } from '../pages/booking';
import { orderPage } from '../pages/order';
import { addressPage, routePage } from '../pages/places';
import { budgetLoader, budgetReport, complianceReport, supplierReport } from '../pages/reports';
import { ridesPage } from '../pages/rides';
import { placeSearchPage, tripPage } from '../pages/trips';
import { formatAmount, sum } from '../values';

/**
 * Sums up the asker's own claims that can no longer be edited, one row for each document type and
 * a total below. Language falls back to English when the session has none.
 */
function spendingReport(asker: Asker & Session) {
  const { language = 'en' } = asker;
  const say = sayIn[language];
  const claims = ownDocuments(asker, {}).filter(
    (document) => !isEditable(document.status) && typeOf(document).internal_type === 'claim',
  );
  // Rows come from the types that occur among the claims, so a type without claims has no row.
  // Claims of 100 and 50 in one type and 30 in another give rows of 150 and 30.
  const rows = distinct(claims.map((document) => typeOf(document, language))).map(({ type_id, type }) => {
    const amounts = claims.filter(({ header_type_id }) => header_type_id === type_id).map(amountOf);
    return [type, formatAmount(sum(amounts))] as const;
  });
  // The total is summed from the claims themselves, not from the formatted rows: 180 in the
  // example above. Without claims it is the only row.
  const total = [say('Total', '合计'), formatAmount(sum(claims.map(amountOf)))] as const;
  return page(say('My Spending', '我的支出'), table([...rows, total]));
}

/**
 * Takes the sessions as an argument because these handlers must find the user by a token
 * themselves. Where a page needs both, the asker from the token decides what may be seen, while
 * `c.var` supplies wording and presentation.
 */
export function pageRoutes(sessions: Sessions) {
  // Turns a token into somebody on whose behalf documents can be looked up, by joining the session
  // with the request's state. The token may be missing or be something other than text, hence
  // `unknown` and `textOf`. One that matches no session ends the request before a page is built.
  function askerWith(c: Call, token: unknown): Asker & Session {
    const session = sessions.find(textOf(token));
    if (!session) throw signInExpired();
    return { ...session, state: c.var.state };
  }

  return routes()
    .get('/pages/:name', (c) => {
      // Articles are searched in the caller's language, so a name that exists in another language
      // alone is not found.
      const article = articles[c.var.language].find(({ name }) => name === c.req.param('name'));
      if (!article) throw notFound();
      return c.html(page(article.title, paragraphs(article.paragraphs)));
    })
    .post('/pages/travel-desk', async (c) => c.html(frontPage(c.var.say, await c.req.parseBody())))
    .get('/pages/compliance/:key', (c) =>
      c.html(complianceReport(c.var, byHeaderId(c.var.state, c.var.state.reportKeys.get(c.req.param('key'))))),
    )
    .post('/pages/budget', async (c) => {
      // The token is a form field, so the body has to be read before the asker is known. The task
      // must then be the asker's own and its document visible to them before the report is made.
      const { token, path_id } = await c.req.parseBody();
      const asker = askerWith(c, token);
      return c.html(budgetReport(c.var, visible(asker, ownTask(asker, path_id).document)));
    })
    .post(`${PRODUCT}/document/config/bi/approve/findPreviewUrl`, async (c) => {
      const { access_token, header_id } = await c.req.parseBody();
      const asker = askerWith(c, access_token);
      const document = byHeaderId(asker.state, header_id);
      // The report is given only to an asker whom the document has reached; the check stands
      // before the page is drawn.
      if (!hasReached(asker, document)) throw forbidden();
      return c.html(supplierReport(c.var, document));
    })
    .get('/webpages/', async (c, next) => {
      const { receipt_id, token } = c.req.query();
      // Two handlers share this path. This one must be registered first and takes only requests
      // that name a receipt; the rest pass through `next` to the route pages below, which need no
      // token.
      if (!receipt_id) return next();
      return c.html(
        hashRouted({ 'universal/trip-detail/didi': ridesPage(askerWith(c, token), c.var.say, receipt_id) }),
      );
    })
    .get('/webpages/', (c) =>
      c.html(
        hashRouted({
          'route/route': routePage(sayIn.en),
          'route/route.zh': routePage(sayIn.zh),
          'route/route-trip-record': tripPage,
        }),
      ),
    )
    .get('/webpages/place-search', (c) => c.html(placeSearchPage(c.var.say)))
    .get('/webpages/index.html', (c) =>
      c.html(
        hashRouted({
          'budget-situation/index': budgetLoader(c.var.say),
          'travel-order-detail/travel-order-detail': loadingPage('', '/pages/order'),
        }),
      ),
    )
    .post('/pages/order', async (c) => {
      // The whole form goes on to the page, token included, after the token has been exchanged for
      // an asker.
      const query = await c.req.parseBody();
      return c.html(orderPage(c.var, askerWith(c, query['token']), query));
    })
    .get('/webfront/address-tencent.html', (c) => c.html(addressPage(c.var.say)))
    .get(`${MINI}/quill/converter`, (c) => {
      const asker = askerWith(c, c.req.query('token'));
      const { document, node } = findTask(asker.state, c.req.query('pathId'));
      // The result is not used: the call is there to refuse. `findTask` searches by path id in the
      // whole state, so without this line a comment would be shown whoever asks.
      visible(asker, document);
      // Rich text is preferred, then the plain note as a single paragraph. A task with neither
      // gives a page with one empty paragraph.
      return c.html(page(c.var.say('Comment', '审批意见'), paragraphs(node.rich_text ?? [node.note ?? ''])));
    })
    .post(`${PRODUCT}/smartbi/resource`, async (c) =>
      c.html(spendingReport(askerWith(c, (await c.req.parseBody())['access_token']))),
    );
}
