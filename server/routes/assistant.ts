/*
 * Serves the assistant's chat page with its documents, scripts and styles, a small finance page,
 * and the setting that tells the client where the chat is. The chat routes are built around the
 * session store, because the page and its documents identify the user by a token in the query. The
 * setting is an ordinary route that reads the state from `c.var`.
 */
import { readFile } from 'node:fs/promises';
import { chatPage, documentsOf } from '../assistant/chatPage';
import { done, PRODUCT, routes, serverRoot, type Call } from '../http/call';
import { signInExpired } from '../http/refusal';
import type { Sessions } from '../http/sessions';
import { page, table } from '../pages/layout';

/** The chat's address carries the token; its scripts hold nothing of anybody's. */
export function chatRoutes(sessions: Sessions) {
  function askerOf(c: Call) {
    // An unknown or missing token ends in the refusal for an expired sign-in. Otherwise the
    // session's fields and the state together form the asker that `documentsOf` works with.
    const session = sessions.find(c.req.query('authToken'));
    if (!session) throw signInExpired();
    return { ...session, state: c.var.state };
  }
  return routes()
    .get('/webfront/chat/share', (c) => {
      // Called only for its refusal: without a session, the page isn't sent at all.
      askerOf(c);
      return c.html(chatPage(c.var.language));
    })
    .get('/webfront/chat/documents', (c) => c.json(documentsOf(askerOf(c))))
    .get('/webfront/chat/:file{(?:chat|conversation|framed|alone)\\.js|chat\\.css}', async (c) => {
      // The route's pattern admits five names: `chat.js`, `conversation.js`, `framed.js`,
      // `alone.js` and `chat.css`. A new file of the page has to be added there, or no request for
      // it gets this far.
      const file = c.req.param('file');
      const content = await readFile(new URL(`../assistant/page/${file}`, import.meta.url), 'utf8');
      // Two content types are enough because the pattern lets only `.js` and `.css` through.
      return c.body(content, 200, { 'Content-Type': file.endsWith('.js') ? 'text/javascript' : 'text/css' });
    })
    .get('/webfront/finance-detail.html', (c) =>
      c.html(
        page(c.var.say('Finance Detail', '财务详情'), table([[c.var.say('Review', '审核'), c.req.query('apr-id')]])),
      ),
    );
}

/**
 * Only the setting `own` offers a helper; any other value gives an empty list.
 */
export const assistantSettingRoutes = routes().get(`${PRODUCT}/aiHelperConfig/user`, (c) =>
  done(c, c.var.state.settings.assistant === 'own' ? [{ ai_helper_url: `${serverRoot(c)}share?shareId=demo` }] : []),
);
