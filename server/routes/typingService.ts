/** Stands in for the outside service that tells the kind of an attachment. It goes by the file's name. */
import { attachmentTypes, TYPING_SERVICE } from '../company/accounting';
import type { Call } from '../http/call';
import { PRODUCT, routes, serverRoot } from '../http/call';
import { fieldsOf, recordsOf, textOf } from '../http/input';
import { forbidden } from '../http/refusal';
import { contains } from '../http/search';

const PATH = 'services/typing';

function typeFile(c: Call) {
  const { state, body } = c.var;
  if (c.req.header('Authorization') !== `Bearer ${state.typingToken}`) throw forbidden();
  const part = recordsOf(recordsOf(body['messages'])[0]?.['content']).at(-1) ?? {};
  const address = textOf(part['url'] ?? fieldsOf(part['image_url'])['url']);
  const fileName = URL.canParse(address) ? new URL(address).searchParams.get('name') : '';
  const offered = recordsOf(fieldsOf(body['variables'])['types']).map(({ id }) => id);
  const type = [...attachmentTypes.en, ...attachmentTypes.zh].find(
    ({ id, type_name }) => offered.includes(id) && contains(fileName, type_name),
  );
  return c.json({ choices: [{ message: { content: JSON.stringify({ _type_id: type?.id ?? '' }) } }] });
}

/** The service has a token of its own, and knows nothing of sign-ins. */
export const typingServiceRoutes = routes().post(`/${PATH}`, typeFile);

export const typingSettingRoutes = routes().get(`${PRODUCT}/ai/list`, (c) =>
  c.json([{ id: TYPING_SERVICE, url: serverRoot(c) + PATH, token: c.var.state.typingToken }]),
);
