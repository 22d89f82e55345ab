/** The assistant's chat page. It has no language model: its scripts know a few sentences by plain rules. */
import { html } from 'hono/html';
import { allWaitingTasks } from '../approval/inbox';
import { documentTypes, isCreatable } from '../company/documentTypes';
import { lineTypes } from '../company/lineTypes';
import type { Asker } from '../documents/access';
import { ownDocuments } from '../documents/cards';
import type { Language } from '../language';
import { sayIn } from '../language';

/** What a real assistant would look up on its own server whenever it is asked for a document. */
export function documentsOf(asker: Asker) {
  // Takes the first of the asker's own documents as the latest, so the result rests on the order
  // in which ownDocuments returns them. Without any document both fields can be undefined, and
  // JSON then leaves them out.
  const [latest] = ownDocuments(asker, {});
  return {
    latestDocument: latest && { type: latest.header_type_id, id: latest.document_id },
    nextApproval: allWaitingTasks(asker)[0]?.node.path_id,
  };
}

/**
 * Goes into the page's data-knowledge attribute, where conversation.js parses it. The names are in
 * the page's language because the scripts look for them in the sentences that the user types.
 */
function knowledgeOf(language: Language) {
  const named = ({ type_id, type }: { type_id: number; type?: string }) => ({ id: type_id, name: type });
  return {
    language,
    documentTypes: documentTypes[language].filter(isCreatable).map(named),
    lineTypes: lineTypes[language].map(named),
  };
}

/**
 * The scripts find these elements by tag or id: main takes the bubbles, nav the example buttons,
 * form the sentences. The header starts hidden, and framed.js shows it once the host has answered.
 */
export function chatPage(language: Language) {
  const say = sayIn[language];
  // The html tag escapes inserted values, so the double quotes of the JSON don't end the attribute
  // early.
  return html`<!doctype html>
    <html lang="${language}">
      <meta charset="utf-8" />
      <meta name="viewport" content="width=device-width, initial-scale=1" />
      <title>${say('Assistant', '助手')}</title>
      <link rel="stylesheet" href="chat.css" />
      <body data-knowledge="${JSON.stringify(knowledgeOf(language))}">
        <header hidden>
          <h1>${say('Assistant', '助手')}</h1>
          <button id="close">${say('Close', '关闭')}</button>
        </header>
        <main role="log">
          <p>
            ${say(
              'This demo has no language model. I understand sentences like those below, and answer with what the app tells me.',
              '本演示没有语言模型。我只懂下面这类句子，回答来自应用的真实反馈。',
            )}
          </p>
        </main>
        <nav aria-label="${say('Examples', '示例')}"></nav>
        <form>
          <input aria-label="${say('Message', '消息')}" placeholder="${say('Message', '消息')}" autocomplete="off" />
          <button>${say('Send', '发送')}</button>
        </form>
        <script type="module" src="chat.js"></script>
      </body>
    </html>`;
}
