/*
 * Builds the Hono application for one instance of the server. A request first passes the origin
 * rules and a reader that puts the language, the parsed body and the instance's state into the
 * context, where later handlers find them. The open routes come next; whatever they do not answer
 * must carry a valid session, is noted in the instance's list of received requests and may be
 * intercepted by its faults before a signed-in route handles it. Errors thrown on the way are
 * turned into answers at the end. The order of registration therefore decides what a route can
 * rely on.
 */
import type { MiddlewareHandler } from 'hono';
import { cors } from 'hono/cors';
import { findPerson } from './company/people';
import { endLocks } from './documents/submission';
import type { Env } from './http/call';
import { routes } from './http/call';
import { serverError, TRACE_HEADER } from './http/faults';
import { fieldsOf, parsed } from './http/input';
import { Refusal, signInExpired } from './http/refusal';
import type { Instance } from './instance';
import { languageOf, sayIn } from './language';
import { principalsOf } from './me/delegations';
import { accountRoutes } from './routes/accounts';
import { approvalRoutes } from './routes/approval';
import { approvalReportRoutes } from './routes/approvalReport';
import { assetRoutes } from './routes/assets';
import { assistantSettingRoutes, chatRoutes } from './routes/assistant';
import { bookingRoutes, platformPageRoutes } from './routes/booking';
import { budgetRoutes } from './routes/budgets';
import { claimSideRoutes } from './routes/claimSide';
import { credentialRoutes } from './routes/credentials';
import { demoRoutes, hostRoutes } from './routes/demo';
import { documentReportRoutes } from './routes/documentReports';
import { documentRoutes } from './routes/documents';
import { evidenceRoutes } from './routes/evidence';
import { expenseRoutes } from './routes/expenses';
import { homeRoutes } from './routes/home';
import { linkPickerRoutes } from './routes/linkPickers';
import { invoiceRoutes } from './routes/invoices';
import { ledgerRoutes } from './routes/ledgers';
import { linkRoutes } from './routes/links';
import { mapServiceRoutes } from './routes/mapService';
import { masterDataRoutes } from './routes/masterData';
import { meRoutes } from './routes/me';
import { pageRoutes } from './routes/pages';
import { preferenceRoutes } from './routes/preferences';
import { queryRoutes } from './routes/queries';
import { routeChangeRoutes } from './routes/routeChanges';
import { publicSiteRoutes } from './routes/publicSite';
import { serialRoutes } from './routes/serials';
import { receivingRoutes } from './routes/receiving';
import { tripRoutes } from './routes/trips';
import { typingServiceRoutes, typingSettingRoutes } from './routes/typingService';
import { unusedServiceRoutes } from './routes/unusedServices';

/**
 * Anchored at both ends: the host must be exactly one of the three loopback names, with any port
 * or none. A longer host name that merely begins with localhost does not match.
 */
const LOOPBACK_ORIGIN = /^https?:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?$/;
/**
 * Browsers may keep the answer to a preflight for this long, here an hour, though some cap it
 * lower.
 */
const PREFLIGHT_SECONDS = 3600;

/** Anybody may sign in here without a password, so only pages of this machine may call. */
const allowLocalPages = cors({
  // A matching origin is echoed back; null leaves the allowing header out, so the browser keeps
  // the answer from the page. The trace header must be exposed by name, or scripts on the page
  // could not read it.
  origin: (origin) => (LOOPBACK_ORIGIN.test(origin) ? origin : null),
  exposeHeaders: [TRACE_HEADER],
  maxAge: PREFLIGHT_SECONDS,
});

/**
 * Must run before every other handler, since the sign-in check, the request list and the error
 * handler read what it sets.
 */
const readRequest =
  (instance: Instance): MiddlewareHandler<Env> =>
  async (c, next) => {
    // The locale in the query wins over the header.
    const language = languageOf(c.req.query('locale') ?? c.req.header('Locale'));
    // Set before the body is read, so that a refusal thrown further down can already be worded in
    // the caller's language.
    c.set('language', language);
    c.set('say', sayIn[language]);
    // Only a JSON body is read here. For other content, such as an upload, json stays undefined
    // and the body is left for the route to read.
    const isJson = c.req.header('Content-Type')?.includes('json');
    const json = isJson ? parsed(await c.req.text()) : undefined;
    c.set('json', json);
    c.set('body', fieldsOf(json));
    c.set('state', instance.state);
    // Done on each request, ahead of the handlers, so they work on a state in which endLocks has
    // already run.
    endLocks(instance.state);
    await next();
  };

const requireSignIn =
  (instance: Instance): MiddlewareHandler<Env> =>
  async (c, next) => {
    // The session is looked up anew for each request, so one that is gone from the instance is
    // refused from the next call on.
    const session = instance.sessions.find(c.req.header('Authorization'));
    if (!session) throw signInExpired();
    // A delegate's sign-in ends with the delegation.
    if (session.agentId && !principalsOf(instance.state, session.agentId).includes(session.userId))
      throw signInExpired();
    // Each signed-in request overwrites this, so the session holds the language of its latest one.
    session.language = c.var.language;
    // The user is the person in whose name the call acts. The agent is the delegate who makes it,
    // and is undefined in an ordinary sign-in.
    c.set('userId', session.userId);
    c.set('agentId', session.agentId);
    await next();
  };

/**
 * The replacer is called for each key at any depth, so a nested "new_password" becomes "***" too.
 * The result is a copy, and the route still gets the real values. A missing body is returned as it
 * is.
 */
const withoutPasswords = (json: unknown): unknown =>
  json && JSON.parse(JSON.stringify(json, (name, value: unknown) => (name.endsWith('password') ? '***' : value)));

/**
 * Notes the request before it is handled, so those that a route refuses or a fault intercepts are
 * listed as well. Calls without a valid session are not, because the sign-in check runs first.
 */
const noteRequest =
  (instance: Instance): MiddlewareHandler<Env> =>
  async (c, next) => {
    instance.received.push({
      method: c.req.method,
      path: c.req.path.slice(1),
      query: c.req.query(),
      body: withoutPasswords(c.var.json),
      user_name: findPerson(c.var.userId)?.user_name,
    });
    await next();
  };

/** The control routes, the pages and the outside services come first: everything after them needs a sign-in. */
export function createApp(instance: Instance) {
  // A route added above requireSignIn is open to callers without a session and does not appear
  // among the received requests; one added below it can count on userId being set.
  return routes()
    .use(allowLocalPages, readRequest(instance))
    .route('/', demoRoutes(instance))
    .route('/', pageRoutes(instance.sessions))
    .route('/', publicSiteRoutes)
    .route('/', chatRoutes(instance.sessions))
    .route('/', typingServiceRoutes)
    .route('/', platformPageRoutes)
    .route('/', mapServiceRoutes(instance.faults))
    .use(requireSignIn(instance), noteRequest(instance))
    .use((c, next) => instance.faults.intercept(c, next))
    .route('/', hostRoutes)
    .route('/', homeRoutes)
    .route('/', meRoutes)
    .route('/', receivingRoutes)
    .route('/', preferenceRoutes)
    .route('/', masterDataRoutes)
    .route('/', assetRoutes)
    .route('/', credentialRoutes)
    .route('/', queryRoutes)
    .route('/', accountRoutes)
    .route('/', documentRoutes)
    .route('/', linkRoutes)
    .route('/', linkPickerRoutes)
    .route('/', documentReportRoutes)
    .route('/', claimSideRoutes)
    .route('/', approvalRoutes)
    .route('/', routeChangeRoutes)
    .route('/', approvalReportRoutes)
    .route('/', expenseRoutes)
    .route('/', invoiceRoutes)
    .route('/', evidenceRoutes)
    .route('/', serialRoutes)
    .route('/', tripRoutes)
    .route('/', ledgerRoutes)
    .route('/', budgetRoutes)
    .route('/', bookingRoutes)
    .route('/', assistantSettingRoutes)
    .route('/', typingSettingRoutes)
    .route('/', unusedServiceRoutes)
    .notFound((c) => c.json({ detail: `No such route: ${c.req.method} ${c.req.path}` }, 404))
    .onError((error, c) => {
      // A Refusal is an expected answer with its own status and is not logged. Anything else is
      // logged and answered as a server error.
      if (error instanceof Refusal) return c.json(error.body(c.var.language), error.status);
      console.error(error);
      return serverError(c);
    });
}
