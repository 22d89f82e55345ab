import { runInNewContext } from 'node:vm';
import { beforeEach, expect, it, onTestFinished, vi } from 'vitest';
import type { ClaimHeader } from '@contract/claim';
import { isColumnShown } from '@/common/columns/definition';
import { findColumn } from '@/common/columns/findColumn';
import { editDocument } from '@/services/document/editing';
import { SlotLease, type DocumentOwner } from '@/services/document/SlotLease';
import { readSlot } from '@/services/document/slots';
import { testOwner } from '@/services/document/testOwner';
import { modifyClaim } from '@/services/engine';
import { column, sourceOf } from '@/services/engine/testCompany';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { testNavigator } from '@/services/navigation/testNavigator';
import { takeMessage } from '../direct/actMessages';
import { DirectSheet } from '../direct/DirectSheet';

/**
 * vi.mock is lifted above the imports, so the object that its factory hands out has to be hoisted
 * too. It is filled with the company before each test.
 */
const dataEngine = vi.hoisted(() => ({ clearDataData() {}, searchWebConfig: vi.fn(), getWebConfigByIds: () => [] }));
vi.mock('@engines/data', () => ({ dataEngine }));

const CHAT = 'https://web.test/webfront/chat/share';
/**
 * These ids serve twice: as line types of the company, and as the type_id of the records that a
 * search finds.
 */
const [MEAL, TAXI, GUESTS] = [11, 12, 13];

/**
 * Each row holds a column type, the field with the record's name and the field that is stored. The
 * last type would not compile as a regular expression, so it must be treated as plain text.
 */
const NAMED_KINDS = [
  ['absence_type', 'absence_name', 'id'],
  ['asset', 'asset_code', 'id'],
  ['product', 'product_name', 'id'],
  ['tax_code', 'tax_name', 'tax_code_id'],
  ['invoice_type', 'type_meaning', 'invoice_type'],
  ['lov:Grade (A*', 'value_meaning', 'value_code'],
] as const;

const company = sourceOf([
  {
    type_id: 1,
    internal_type: 'claim',
    columns: [
      column('description', 'text', { end_user_column_name: 'Reason', required_flag: 'Y' }),
      column('contract_num', 'text', { read_only: 'Y' }),
      column('project_id', 'project'),
      column('kind', 'lov:Kind'),
      column('asset_kind', 'lease_asset_type'),
      column('places', 'cities'),
      column('members', 'users'),
      ...NAMED_KINDS.map(([type]) => column(type, type)),
      column('due', 'date'),
      column('departure', 'datetime'),
      column('period', 'pair_date'),
    ],
    exp_type_assign: [
      {
        line_type_id: MEAL,
        columns: [
          column('receipts', 'receipt'),
          column('project_id', 'project'),
          column('receipt_date', 'date'),
          column('original_amount', 'amount'),
          column('tax_amount', 'amount'),
        ],
      },
      {
        line_type_id: TAXI,
        columns: [
          column('receipt_amount', 'amount'),
          column('receipt_currency', 'currency'),
          column('exchange_rate', 'exchange_rate', { hidden_when: '&receipt_currency == &claim_currency' }),
        ],
      },
    ],
    blocks: [{ name: 'custom_line', custom_type_id: GUESTS, columns: [column('guest', 'user')] }],
  },
]);
/**
 * Every search draws on this list, so a record carries the key fields of several types at once.
 * Their order matters: "Apollo 2" stands before the exact "Apollo", and the third record differs
 * from the second by its code.
 */
const RECORDS = [
  { name: 'Apollo 2', project_id: 1, city_id: 1, id: 1, user_id: 1, value_code: 'B', type_id: TAXI },
  { name: 'Apollo', project_id: 3, city_id: 4, id: 5, user_id: 7, value_code: 'A', type_id: MEAL },
  { name: 'Apollo', project_id: 8, code: 'P-8' },
];
const [, APOLLO] = RECORDS;

beforeEach(() => {
  Object.assign(dataEngine, company);
  // Set again for each test, since one of them puts a fixed answer in its place. It ignores the
  // type and the case of letters, and an empty text finds all three records.
  dataEngine.searchWebConfig.mockImplementation(async (_type, text) => {
    if (text === 'offline') throw new Error('No line');
    return { data: RECORDS.filter(({ name }) => name.toLowerCase().includes(text.toLowerCase())) };
  });
});

/**
 * Opens a claim in the slot "main" as a screen would, after one run of the engine without edits.
 * What is given as owner replaces the test owner's members, such as offers.
 */
async function openClaim(claim: ClaimHeader = {}, owner: Partial<DocumentOwner> = {}) {
  const lease = new SlotLease();
  lease.owner = { ...testOwner(), ...owner };
  lease.take();
  // Frees the slot for the next test, also when this one fails.
  onTestFinished(() => lease.release());
  lease.keep(await modifyClaim({ header_type_id: 1, ...claim }, []), ['main']);
}

/** A sheet whose page is at the chat until `place` is changed. */
function openChat() {
  const heard: { type: string; requestId?: number; result?: unknown }[] = [];
  const place = new URL(CHAT);
  // The sender's address is read from place at each message, so a test moves the page by setting
  // place.href.
  const say = (message: object) => takeMessage(sheet, { url: place.href, data: JSON.stringify(message) });
  const window = {
    dispatchEvent: ({ data }: MessageEvent) => void heard.push(typeof data === 'string' ? JSON.parse(data) : data),
  };
  const page = {
    // The script sees the same place object as its location, so it finds the address of the moment
    // in which it runs, not of the moment in which the call was made.
    injectJavaScript: (script: string) => runInNewContext(script, { window, location: place, MessageEvent }),
  };
  const navigation = { navigator: testNavigator(), focused: vi.fn(), shown: vi.fn(), subscribe: vi.fn() };
  const sheet = new DirectSheet(navigation, () => page);
  sheet.setUrl(CHAT);
  async function call(tool_name: string, tool_param?: unknown) {
    const requestId = Math.random();
    await say({ type: 'functionCall', value: JSON.stringify({ requestId, tool_name, tool_param }) });
    // Undefined if nothing with this id was heard, which is how a test sees that an answer was
    // held back.
    return heard.find((message) => message.requestId === requestId)?.result;
  }
  const byNames = (...edits: [path: string, value: unknown][]) =>
    call('run_document_engine_with_convert', { modifications: edits.map(([path, value]) => ({ path, value })) });
  return { sheet, place, heard, say, call, byNames };
}

/**
 * Reads the slot anew each time, so a claim held from an earlier call can be compared with the
 * present one.
 */
const claim = () => readSlot('main').claim ?? {};

// "Apo" is part of all three names and exactly none, so the first record wins with 1. "2" is part
// of "Apollo 2", yet stays "2", because digits are taken for an id. No name contains "Apollo
// (P-8)", so that case needs a search by another text than the one given.
it.each([
  // The record of that very name goes before the first one found.
  ['project_id', 'Apollo', 3],
  ['project_id', 'Apo', 1],
  ['project_id', 'Apollo (P-8)', 8],
  ['project_id', '2', '2'],
  ['project_id', 6, 6],
  ['project_id', '', null],
  // What names nobody, or can't be looked up, is left out.
  ['project_id', 'Nobody', 9],
  ['project_id', 'offline', 9],
  ['kind', 'apollo', 'A'],
  ['kind', 'C', 'C'],
  ['asset_kind', 'Apollo', 5],
  ['members', ['Apollo', 'Nobody', 8], [7, 8]],
  ['members', 'Apollo', [1]],
  ['places', ['Apollo', ''], [APOLLO]],
  ['due', '2025-06-02', Date.UTC(2025, 5, 2)],
  ['due', '2025-06-02T23:00', Date.UTC(2025, 5, 2)],
  ['due', '2025-06-02 23:00', Date.UTC(2025, 5, 2)],
  // Midnight of 2 June in China.
  ['due', '2025-06-01T16:00:00.000Z', Date.UTC(2025, 5, 1, 16)],
  ['departure', '2025-06-02T08:00', new Date(2025, 5, 2, 8).getTime()],
  ['departure', '2025-06-02 08:00', new Date(2025, 5, 2, 8).getTime()],
  ['due', '1700000000000', 1700000000000],
  ['due', 'soon', 1],
  ['period', '2025-06-02,2025-06-05', '1,2'],
  ['period', '3,4', '3,4'],
  ['due', '', null],
])('%s given as %j becomes %j', async (name, given, stored) => {
  // The starting values differ from what a conversion would give, so an edit that was left out
  // shows as the old value: 9, 1, [1] or "1,2".
  await openClaim({ project_id: 9, due: 1, members: [1], period: '1,2' });
  await openChat().byNames([name, given]);
  // A field that was emptied may be null or gone; both count as null here.
  expect(claim()[name] ?? null).toEqual(stored);
});

it.each(NAMED_KINDS)('takes the %s whose %s is the very text', async (type, nameField, keyField) => {
  // "Paid Sick Leave" comes first with key 0 and contains the text as well, so only a comparison
  // of whole names leads to key 1.
  const data = ['Paid Sick Leave', 'Sick Leave'].map((name, index) => ({ [nameField]: name, [keyField]: index }));
  dataEngine.searchWebConfig.mockResolvedValue({ data });
  await openClaim();
  await openChat().byNames([type, 'Sick Leave']);
  expect(claim()[type]).toEqual(1);
});

it("sets back what was corrected by hand, and takes each line and field as it stands when the call's turn comes", async () => {
  await openClaim({ claim_line: [{ type_id: MEAL, original_amount: 10 }] });
  const { byNames, call } = openChat();
  const setAmount = (place: string, value: number) => ({ path: `claim_line/${place}/original_amount`, value });
  // The chat reads 10, the user then types 99, and the chat asks for 10 again. Its edit must count
  // although it equals what the chat has read.
  await call('get_human_readable_claim_data');
  await editDocument({ place: 'main', edits: [setAmount('0', 99)] });
  await call('run_document_engine', [setAmount('0', 10)]);
  expect(claim().claim_line).toMatchObject([{ original_amount: 10 }]);

  // This line is added by hand after the chat's last reading, and __LAST__ must still mean it.
  await editDocument({ place: 'main', edits: [{ path: 'claim_line/__NEXT__', value: { type_id: MEAL } }] });
  await byNames(['claim_line/__LAST__/original_amount', 5]);
  expect(claim().claim_line).toMatchObject([{ original_amount: 10 }, { original_amount: 5 }]);
});

it('starts a line with its type, which gives it the columns by which its other fields are named', async () => {
  await openClaim();
  const { byNames } = openChat();
  // The project stands before the type, but a line without a type has no project column to look it
  // up by. The type has to go in first: "Apollo" gives 11, and then the project 3.
  await byNames(['claim_line/__NEXT__', { project_id: 'Apollo', type_id: 'Apollo' }]);
  await byNames(['claim_line/__NEXT__/type_id', MEAL], ['claim_line/__LAST__/project_id', 'Nobody']);
  expect(claim().claim_line).toMatchObject([{ type_id: MEAL, project_id: 3 }, { type_id: MEAL }]);
  // toMatchObject overlooks additional fields, so the absence of a project needs a check of its
  // own.
  expect(claim().claim_line?.[1]?.['project_id'] ?? null).toBeNull();

  await byNames(['custom_line/__NEXT__', { guest: 'Apollo', type_id: GUESTS }]);
  expect(claim().custom_line).toMatchObject([{ type_id: GUESTS, guest: 7 }]);
});

it('enters what only others of its batch open, and leaves out of a copied line what nobody can enter', async () => {
  // Accepts a new line and its type at any time, and another field only while its column is shown
  // in the config of that moment.
  const offers: DocumentOwner['offers'] = ({ path }, { config = {} }) =>
    /\/(__NEXT__|type_id)$/.test(path) || isColumnShown(findColumn(config, path));
  await openClaim({ branch_id: 1 }, { offers });
  const { byNames } = openChat();
  const ride = { exchange_rate: 7.2, receipt_currency: 'USD', receipt_amount: 30 };
  // The rate comes first, though its column needs the type and stays hidden until the currency
  // differs from the claim's. The first __NEXT__ makes the line that each __LAST__ means; the
  // second one makes another line.
  await byNames(
    ['claim_line/__NEXT__/exchange_rate', 7.2],
    ['claim_line/__LAST__/receipt_currency', 'USD'],
    ['claim_line/__LAST__/type_id', TAXI],
    ['claim_line/__LAST__/receipt_amount', 30],
    ['claim_line/__NEXT__/type_id', TAXI],
  );
  // The copy brings along a claim_amount of 216, which nobody can enter. It is dropped and worked
  // out again from 30 × 7.2.
  await byNames(['claim_line/__NEXT__', claim().claim_line?.[0]]);
  const lines = [{ ...ride, claim_amount: 216 }, { exchange_rate: 1 }, { ...ride, claim_amount: 216 }];
  expect(claim().claim_line).toMatchObject(lines);

  // Asked for by its own path, the same field is an error and not passed over. So is a new line
  // whose type can't be found, and neither leaves a line behind.
  expect(await byNames(['claim_line/0/claim_amount', 5])).toBe('error');
  expect(await byNames(['claim_line/__NEXT__', { type_id: 'Nobody', receipt_amount: 5 }])).toBe('error');
  expect(claim().claim_line).toHaveLength(3);
});

it('runs each batch and each call on the result of the one before, with what is typed meanwhile', async () => {
  await openClaim();
  const { byNames, call } = openChat();
  const addLine = () => byNames(['claim_line/__NEXT__/type_id', MEAL], ['claim_line/__LAST__/project_id', 'Apollo']);
  // All five start before any has ended. If two worked on the same claim, one of the lines or the
  // typed text would be lost.
  const [, , , , readable] = await Promise.all([
    addLine(),
    editDocument({ place: 'main', edits: [{ path: 'description', value: 'Typed' }] }),
    addLine(),
    byNames(['claim_line/__LAST__/tax_amount', 3]),
    call('get_human_readable_claim_data'),
  ]);
  // The tax amount lands in the second line, since its __LAST__ is settled after both lines have
  // been added.
  expect(claim().claim_line).toMatchObject([{ project_id: 3 }, { project_id: 3, tax_amount: 3 }]);
  expect(readable).toMatchObject({ 'description(Reason)': 'Typed', claim_line: [{}, {}] });
});

it('tells the server which of the lines that it has stored are gone', async () => {
  await openClaim({ custom_line: [{ id: 1 }, { id: 2 }, { id: 3 }], custom_line_delete: [9] });
  // Once the first line is gone, 2 and 3 are left, so __LAST__ means 3. The ids join the 9 that
  // was already waiting, in the order of removal.
  await openChat().byNames(['custom_line/0', null], ['custom_line/__LAST__', null]);
  expect(claim()).toMatchObject({ custom_line: [{ id: 2 }], custom_line_delete: [9, 1, 3] });
});

it('shows what the engine says of any batch', async () => {
  await openClaim({ claim_line: [{ type_id: MEAL }] });
  const { byNames } = openChat();
  // The currency is what the engine complains of, and the edits after it must not make that
  // message disappear.
  await byNames(
    ['claim_line/0/receipt_currency', 'XTS'],
    ['claim_line/__NEXT__/type_id', MEAL],
    ['description', 'Trip'],
  );
  // The default keeps a missing call from throwing here, so the expectation below reports it.
  const [[, text] = []] = vi.mocked(ReactActionHandler.handleHUD).mock.calls;
  expect(text).toContain('XTS');
});

it('changes nothing when a later batch fails, or the user could not make one of the edits', async () => {
  const { byNames, call } = openChat();
  await openClaim();
  const before = claim();
  expect(await byNames(['claim_line/__NEXT__/type_id', MEAL], ['no/such/path/at/all', 1])).toBe('error');
  // Compared by identity: even an equal copy would mean that something had been stored.
  expect(claim()).toBe(before);

  // Only the columns of a line that is there by now can tell.
  const offers: DocumentOwner['offers'] = ({ path }, { config }) => !path.includes('project') || !config?.claim_line;
  await openClaim({ description: 'Mine' }, { offers });
  const edits = [
    { path: 'claim_line/__NEXT__/type_id', value: MEAL },
    { path: 'claim_line/__LAST__/project_id', value: 3 },
  ];
  // Both tools also take the bare list, without an object around it.
  const tools = ['run_document_engine', 'run_document_engine_with_convert'];
  expect(await Promise.all(tools.map((tool) => call(tool, edits)))).toEqual(['error', 'error']);
  // A call without edits changes nothing and still answers the claim, which shows that the refused
  // line has left no trace.
  expect(await byNames()).toEqual({ 'description(Reason)': 'Mine', 'header_type_id(单据类型)': 1 });
});

it('answers what it cannot do in the words that the chat knows', async () => {
  const { call, heard } = openChat();
  await call('get_document_engine_claim_data');
  // A name that every plain object knows must not pass for a tool. It gets no answer, so the error
  // heard below belongs to the call before it.
  await call('constructor');
  expect(heard).toMatchObject([{ type: 'functionCallResponse', result: 'error' }]);

  await openClaim({ description: null });
  expect(await call('run_document_engine', '[')).toBe('Error parsing modifications');
  // The acknowledgement goes out before the parameter is looked at, so even an unreadable one is
  // acknowledged, and then answered.
  expect(heard.at(-2)?.type).toBe('functionCallAck');
  expect(await call('run_document_engine', [{ value: 1 }])).toBe('error');
  expect(await call('create_claim', '{')).toBe('Error parsing query');
  expect(await call('search_column_data', { path: 'claim_line/0/project_id' })).toBe('error');
  expect(await call('search_column_data', { path: 'description' })).toMatch(/no need to search/);
  // The parameter may be JSON text as well as an object. The letter A is in all three names, so
  // the whole list comes back.
  expect(await call('search_column_data', '{"path":"kind","search_text":"A"}')).toEqual({
    search_result: { data: RECORDS },
    value_key: 'value_code',
  });
  const data = await call('get_document_engine_claim_data');
  expect(data).toMatchObject({ config: { columns: { description: 'Reason, text, rw, required' } } });
  expect(data).not.toHaveProperty('claim.description');
});

it('starts one claim for two taps, but another one when asked again, also if the chat answers late', async () => {
  const { sheet, call, say } = openChat();
  const { navigator } = sheet.navigation;
  const tap = () => call('create_claim', { header_type_id: 1 });
  sheet.open();
  // Both taps are under way together, and the second must not push another screen.
  await Promise.all([tap(), tap()]);
  expect(navigator.push).toHaveBeenCalledOnce();
  // Opening the sheet again makes the same request a new one, however soon it comes.
  sheet.open();
  await tap();
  expect(navigator.push).toHaveBeenCalledTimes(2);
  // Three seconds later the request counts as new too, without the sheet having been opened in
  // between.
  vi.spyOn(Date, 'now').mockReturnValue(Date.now() + 3000);
  await tap();
  expect(navigator.push).toHaveBeenCalledTimes(3);

  // Whoever closes the chat has gone on to something else, unless that was the chat itself.
  await say({ type: 'shareChatClosePage' });
  await call('create_claim', { header_type_id: 2 });
  expect(navigator.push).toHaveBeenCalledTimes(4);
  sheet.open();
  // The user's own close, unlike the chat's, forbids the chat to open anything. Opening the sheet
  // first makes sure that this close is what counts.
  sheet.close();
  await say({ type: 'shareChatOpenUrl', data: { kind: 'approve' } });
  expect([await tap(), await call('open_url', 'approve')]).toEqual(['error', 'error']);
  expect(navigator.push).toHaveBeenCalledTimes(4);
});

it('shows the chat again at the next opening once a link has led to another site, and else keeps the page', async () => {
  const { sheet, place, say } = openChat();
  async function follow(url: string, greets = false) {
    sheet.startLoad();
    place.href = url;
    if (greets) await say({ type: 'shareChatReady' });
    sheet.endLoad(url);
    // Read before the sheet is closed and opened, because a fresh start would reset it.
    const { isSilent } = sheet;
    sheet.close();
    sheet.open();
    return [isSilent, sheet.views];
  }
  expect(await follow(CHAT, true)).toEqual([false, 0]);
  // Another path of the same site that greets is still the chat.
  expect(await follow('https://web.test/talk/5', true)).toEqual([false, 0]);
  // A page of the same site that says nothing is silent, but it isn't loaded anew: the count stays
  // 0.
  expect(await follow('https://web.test/policy')).toEqual([true, 0]);
  expect(await follow('https://elsewhere.test/')).toEqual([true, 1]);

  sheet.endLoad(CHAT);
  const preventDefault = vi.fn();
  sheet.startLoad();
  // The page has already come, so the failure of a later load is kept from the web view and
  // neither marks the sheet as failed nor replaces the page.
  sheet.failLoad({ preventDefault });
  expect([preventDefault.mock.calls.length, sheet.failed, sheet.views]).toEqual([1, false, 1]);
});

it('hears no other site, and tells it neither the token nor an answer that was under way', async () => {
  await openClaim();
  const { place, say, call, heard } = openChat();
  const answer = call('get_human_readable_claim_data');
  // The acknowledgement is the first thing heard, and shows that the call is under way before the
  // page moves.
  await vi.waitFor(() => expect(heard).toHaveLength(1));
  // This address begins with the chat's whole origin, so comparing only the beginnings would take
  // it for the chat.
  place.href = 'https://web.test.evil.test/';
  expect(await answer).toBeUndefined();
  await say({ type: 'shareChatReady' });
  place.href = CHAT;
  await say({ type: 'shareChatReady' });
  // The full list shows that the other site got nothing: the token is sent for the second greeting
  // alone, and the late answer doesn't follow once the chat is back.
  expect(heard.map(({ type }) => type)).toEqual(['functionCallAck', 'thisIsToken']);
});
