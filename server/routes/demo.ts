/*
 * Gives the demo its controls: who can sign in, which situation is loaded, which faults are armed
 * and which requests came in. demoRoutes closes over one instance and changes it directly, while
 * hostRoutes works on the caller found in c.var. Signing in goes through personCalled, so only
 * people with a role can sign in or be acted for. An overview or a reset reads the situation from
 * the instance's state at the time of the request.
 */
import type { DemoOverview, Fault, SignInAnswer } from '@contract/demo';
import { ROUTE } from '../company/landmarks';
import { COMPANY_ID } from '../company/organisation';
import { findPerson, people } from '../company/people';
import type { Person } from '../company/people';
import { capture } from '../expenses/capture';
import { contentTypeOf, findFile, storeFile } from '../files';
import type { Call } from '../http/call';
import { routes, serverRoot } from '../http/call';
import { FAULT_KINDS, pathMatches } from '../http/faults';
import type { Fields } from '../http/input';
import { numberOf, textOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import type { Instance } from '../instance';
import { principalsOf } from '../me/delegations';
import { listSituations } from '../situations';

/**
 * People without a role can neither sign in nor appear in the overview. The English list is used
 * whatever the caller's language.
 */
const staff = people.en.filter((person) => person.role);

function personCalled(nameOrId: unknown): Person {
  const wanted = textOf(nameOrId);
  // The id is compared as text, so a person with id 7 is found by "7" as well as by user name.
  const person = staff.find(({ user_name, user_id }) => [user_name, `${user_id}`].includes(wanted));
  if (!person) throw badRequest(`Nobody called "${wanted}" works here.`);
  return person;
}

function overview(instance: Instance): DemoOverview {
  return {
    people: staff.map(({ user_name, user_id, full_name, role = '' }) => ({
      user_name,
      user_id,
      full_name,
      role,
      acts_for: principalsOf(instance.state, user_id).map((id) => findPerson(id)?.user_name ?? ''),
    })),
    stops: ROUTE.map(({ name, longitude, latitude }) => ({ name, longitude, latitude })),
    situations: listSituations(),
    situation: instance.state.situation,
  };
}

/**
 * Opens a session for the signer, or for the person the signer acts for. If 7 signs in acting for
 * 9, the session has userId 9 and agentId 7, agent_flag is 'Y', and the user fields of the answer
 * describe 9.
 */
function signIn(c: Call, instance: Instance): SignInAnswer {
  const { user_name, acting_for } = c.var.body;
  const signer = personCalled(user_name);
  const user = acting_for ? personCalled(acting_for) : signer;
  // Both people come from staff, so naming oneself in acting_for yields the same object and an
  // ordinary session without an agent.
  const agentId = user === signer ? undefined : signer.user_id;
  // Has to come before the session is opened: the person acted for must be among the signer's
  // principals.
  if (agentId && !principalsOf(instance.state, agentId).includes(user.user_id)) throw forbidden();
  return {
    token: instance.sessions.open({ userId: user.user_id, agentId }),
    api_server: serverRoot(c),
    web_root: serverRoot(c),
    user_id: user.user_id,
    full_name: user.full_name,
    company_id: COMPANY_ID,
    agent_flag: agentId ? 'Y' : 'N',
    agent_id: agentId,
  };
}

/**
 * Only the kind is validated. Empty texts become undefined, so a field left blank reads as not
 * given, and value passes through untouched, whatever its type.
 */
function readFault(body: Fields): Fault {
  const kind = FAULT_KINDS.find((known) => known === body['kind']);
  if (!kind) throw badRequest(`A fault is one of: ${FAULT_KINDS.join(', ')}.`);
  return {
    kind,
    path: textOf(body['path']) || undefined,
    method: textOf(body['method']) || undefined,
    count: numberOf(body['count']),
    delay_ms: numberOf(body['delay_ms']),
    status: numberOf(body['status']),
    message: textOf(body['message']) || undefined,
    member: textOf(body['member']) || undefined,
    value: body['value'],
  };
}

/** The control routes that need no sign-in. */
export const demoRoutes = (instance: Instance) =>
  routes()
    .get('/demo/overview', (c) => c.json(overview(instance)))
    .post('/demo/signIn', (c) => c.json(signIn(c, instance)))
    .post('/demo/reset', (c) => {
      // An empty or missing name reaches reset as undefined.
      instance.reset(textOf(c.var.body['situation']) || undefined);
      // The name is read back from the state after the reset, so the answer describes the
      // situation that was loaded even when the body named none.
      return c.json(listSituations().find(({ name }) => name === instance.state.situation));
    })
    .post('/demo/faults', (c) => {
      const fault = readFault(c.var.body);
      instance.faults.arm(fault);
      return c.json(fault);
    })
    .delete('/demo/faults', (c) => {
      instance.faults.clear();
      return c.json({});
    })
    .get('/demo/files/:name', async (c) => {
      const name = c.req.param('name');
      const file = await findFile(c.var.state, name);
      if (!file) throw notFound();
      // The nosniff header keeps browsers from guessing another type than the one derived from the
      // name.
      return c.body(file, 200, { 'Content-Type': contentTypeOf(name), 'X-Content-Type-Options': 'nosniff' });
    })
    .get('/demo/requests', (c) => {
      const { path, method } = c.req.query();
      // Without a method, requests of any method pass. A given one is put in upper case first, so
      // "post" finds POST.
      return c.json(
        instance.received.filter(
          (request) => pathMatches(request.path, path) && (!method || request.method === method.toUpperCase()),
        ),
      );
    });

/** What a host sends in the signed-in person's name. */
export const hostRoutes = routes()
  .post('/demo/files', async (c) => {
    const { file } = await c.req.parseBody();
    // A text field of this name arrives as a string and a missing one as undefined; both are
    // refused.
    if (!(file instanceof File)) throw badRequest('The form has no file called "file".');
    return c.json(await storeFile(c.var.state, file, serverRoot(c)));
  })
  .post('/demo/capture', (c) => c.json({ expense_id: capture(c.var, c.var.body).expense_id }));
