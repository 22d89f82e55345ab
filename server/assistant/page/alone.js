/** As the top page of the app's web view, the chat sends the direct messages and calls the tools. */
import { ask, knowledge, say, takeAnswer, write } from './conversation.js';

/**
 * The web view's bridge takes strings only, hence the JSON. In an ordinary browser there is no
 * bridge, and the message is silently dropped.
 */
const tellApp = (message) => window.ReactNativeWebView?.postMessage(JSON.stringify(message));

// Android hands over a record, iOS its JSON text.
addEventListener('message', ({ data }) => {
  // Other message types are ignored. The requestId is the one that start() sent out, and it picks
  // the promise to resolve.
  const { type, requestId, result } = typeof data === 'string' ? JSON.parse(data) : data;
  if (type === 'functionCallResponse') takeAnswer(requestId, result);
});

/**
 * Calls a tool without waiting. Nobody waits under the default id 'unanswered', so takeAnswer
 * finds no entry for it and drops whatever the app replies.
 */
function start(tool_name, tool_param, requestId = 'unanswered') {
  tellApp({ type: 'functionCall', value: { requestId, messageId: `message-${requestId}`, tool_name, tool_param } });
}

/**
 * Calls a tool and resolves with the app's answer: ask() makes the id, start() sends it, and the
 * message listener hands the result back through takeAnswer.
 */
const call = (tool, param) => ask((requestId) => start(tool, param, requestId));

/** Calls a tool of the open claim, and goes on with its answer unless that is a refusal. */
async function withClaim(tool, param, goOn) {
  // The kind of answer decides: an object is the data to go on with, the string 'success' means
  // done without data, and any other string counts as a refusal.
  const answer = await call(tool, param);
  if (typeof answer === 'object') return goOn(answer);
  // The change is made, only its texts could not be read.
  if (answer === 'success') return write(say('Done.', '已完成。'));
  write(say('That didn’t work. Is a claim open, and may you change it?', '没有成功。是否已打开可编辑的单据？'));
}

/** The readable claim labels its fields "name(Display name)". */
const field = (record, name) => Object.entries(record).find(([label]) => label.split('(')[0] === name)?.[1];

/**
 * A claim without a total counts as 0, so the sentence and the copied text still hold a number.
 */
const totalOf = (claim) => field(claim, 'total_amount') ?? 0;
const sayTotal = (claim) => say(`The total is ${totalOf(claim)}.`, `总金额为 ${totalOf(claim)}。`);

/**
 * Picks the first record whose name occurs anywhere in the words, ignoring case: "a taxi ride"
 * finds a record named "Taxi". If one name contains another, the earlier record wins. Without a
 * match the user is told the known names.
 */
function withNamed(records, words, goOn) {
  const record = records.find(({ name }) => words.toLowerCase().includes(name.toLowerCase()));
  if (record) return goOn(record);
  const names = records.map(({ name }) => name).join(', ');
  write(say(`I know these: ${names}.`, `我知道这些：${names}。`));
}

/**
 * The pattern has three groups for English and three for Chinese, and chat.js drops the empty
 * ones, so both arrive here as words, amount and city. "Add a taxi ride of 45 in Beijing" gives "a
 * taxi ride", "45" and "Beijing".
 */
const addLine = (words, amount, city) =>
  withNamed(knowledge.lineTypes, words, async ({ id, name }) => {
    // Asks first which line types the open document takes. An answer without misc, such as a plain
    // string, skips this check and leaves the decision to the tool call below; misc without a type
    // list refuses the line.
    const data = await call('get_document_engine_claim_data');
    if (data.misc && !data.misc.validNormalType?.includes(id))
      return write(say(`This document takes no line of the type ${name}.`, `该单据不能添加${name}。`));
    // The order matters: the first entry adds the line through __NEXT__, and the others address
    // that same line through __LAST__. The city is left out when the sentence names none.
    const modifications = [
      { path: 'claim_line/__NEXT__/type_id', value: id },
      { path: 'claim_line/__LAST__/receipt_amount', value: Number(amount) },
      ...(city ? [{ path: 'claim_line/__LAST__/destination_city', value: city }] : []),
    ];
    // The answer is the changed claim, so the confirmation shows what was stored, read from its
    // last line, and not what the user typed.
    return withClaim('run_document_engine_with_convert', { modifications }, (claim) => {
      const line = claim.claim_line.at(-1);
      const facts = [name, field(line, 'receipt_amount'), field(line, 'destination_city')].filter(Boolean).join(', ');
      write(say(`Added: ${facts}. `, `已添加：${facts}。`), sayTotal(claim));
    });
  });

const describe = (value) =>
  withClaim('run_document_engine', [{ path: 'description', value }], (claim) =>
    write(say('The description is now: ', '事由已改为：'), field(claim, 'description')),
  );

/**
 * Shows the first page of five projects at most, since the search text is empty and no further
 * page is asked for.
 */
const listProjects = () =>
  withClaim('search_column_data', { path: 'project_id', search_text: '', page_size: 5, page_num: 1 }, (found) =>
    write(found.search_result.data.map(({ project_name }) => project_name).join('\n')),
  );

const copyTotal = () =>
  withClaim('get_human_readable_claim_data', undefined, (claim) => start('copy_text', String(totalOf(claim))));

/**
 * chat.js runs the first rule whose pattern matches, so order counts where patterns overlap. A
 * click on an example is heard like a typed sentence, so each example has to match its own pattern
 * and no earlier one.
 */
export const rules = [
  {
    example: say('Start an expense claim', '新建日常报销单'),
    pattern: /^(?:start |新建)(.+)/i,
    act: (words) =>
      withNamed(knowledge.documentTypes, words, ({ id }) => start('create_claim', { header_type_id: id })),
  },
  {
    example: say('Add a taxi ride of 45 in Beijing', '添加出租车 45 元，在北京'),
    pattern: /^add (.+) of (\d+(?:\.\d+)?)(?: in (.+))?$|^添加(.+?) ?(\d+(?:\.\d+)?) ?元(?:[，,]? ?在(.+))?$/i,
    act: addLine,
  },
  {
    example: say('What is the total?', '总金额是多少？'),
    pattern: /^what is the total|^总金额/i,
    act: () => withClaim('get_human_readable_claim_data', undefined, (claim) => write(sayTotal(claim))),
  },
  {
    example: say('Describe it as Client visit', '事由写客户拜访'),
    pattern: /^(?:describe it as |事由写)(.+)/i,
    act: describe,
  },
  {
    example: say('Which projects are there?', '有哪些项目？'),
    pattern: /^which projects|哪些项目/i,
    act: listProjects,
  },
  { example: say('Copy the total', '复制总金额'), pattern: /^copy the total|^复制总金额/i, act: copyTotal },
  {
    example: say('Open my approvals', '打开我的审批'),
    pattern: /approvals|审批/i,
    act: () => tellApp({ type: 'shareChatOpenUrl', data: { kind: 'approve' } }),
  },
  {
    example: say('Open the purchase invoices', '打开采购发票'),
    pattern: /purchase invoices|采购发票/i,
    act: () => call('open_url', 'purchaseInvoice'),
  },
  {
    example: say('List my travel claims', '列出差旅报销单'),
    pattern: /^(?:list |列出)(.+)/i,
    // Sends a message to the app directly instead of calling a tool, so no answer is awaited and
    // nothing is written to the chat.
    act: (words) =>
      withNamed(knowledge.documentTypes, words, ({ id }) =>
        tellApp({ type: 'shareChatQuickCommandSelect', data: { target: 'claim_list', item: { typeId: id } } }),
      ),
  },
  {
    example: say('Snap a receipt', '拍照识别发票'),
    pattern: /^snap|^拍照/i,
    act: () => tellApp({ type: 'shareChatAttachMenuAction', data: { kind: 'receipt' } }),
  },
];

// Comes after the message listener is registered, so a reply to it can already be heard.
tellApp({ type: 'shareChatReady' });
