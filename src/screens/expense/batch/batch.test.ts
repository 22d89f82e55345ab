/** The batch screens' rules, and their acts on the real document engine. */
import { beforeEach, expect, it, vi } from 'vitest';
import type { ColumnDefinition } from '@contract/columns';
import { translations } from '@/i18n';
import { editDocument } from '@/services/document/editing';
import { readSlot } from '@/services/document/slots';
import { writeMain, writeWorking } from '@/services/document/writers';
import { engineModifyClaim } from '@/services/engine';
import { create, edit, LINE, TYPE } from '@/services/engine/testCompany';
import { _NetworkError_ } from '@/services/failures';
import { testNavigator } from '@/services/navigation/testNavigator';
import { store } from '@/store';
import { deleteLines, writeColumn } from './actBatch';
import { linesOf } from './lines';
import { getBatchModificationValue, getColumnBatchValue, getEditColumns } from './readColumns';
import { canEditTogether, getSelectableLines, withGroupToggled } from './readPicker';

vi.mock('@/services/alerts', () => ({ confirm: async () => true }));
vi.mock('@/services/failures', () => ({ _NetworkError_: vi.fn(), showFailureOf: vi.fn() }));
vi.mock('@/services/engine', async (original) => {
  const engine = await original<typeof import('@/services/engine')>();
  return { ...engine, engineModifyClaim: vi.fn(engine.engineModifyClaim) };
});

translations.setLanguage('en_US');
beforeEach(() => void vi.clearAllMocks());

const column = (name: string, column_type = 'text', more: Partial<ColumnDefinition> = {}): ColumnDefinition => ({
  application_column_name: name,
  column_type,
  enabled_flag: 'Y',
  ...more,
});

/** Opens a claim whose line n has the amount n, and picks these lines, or all. */
async function pick(count: number, indexes?: number[]) {
  const added = Array.from({ length: count }, (_, receipt_amount): [string, unknown] => [
    'claim_line/__NEXT__',
    { type_id: LINE.meal, receipt_amount },
  ]);
  const document = await edit(create(TYPE.claim), ...added);
  writeMain(document);
  writeWorking(document);
  const lines = linesOf(document.claim);
  return indexes?.flatMap((index) => lines[index] ?? []) ?? lines;
}

const valuesOf = (name: string) => linesOf(readSlot('main').claim).map(({ line }) => line[name]);
const pathsRun = () => vi.mocked(engineModifyClaim).mock.lastCall?.[1].map(({ path }) => path);

/** How often subscribers get to draw: React does so once for all that the store tells it in one go. */
async function countRedraws(work: () => Promise<void>): Promise<number> {
  let redraws = 0;
  let due = false;
  const stop = store.subscribe(() => {
    if (!due) redraws += 1;
    due = true;
    queueMicrotask(() => (due = false));
  });
  await work();
  stop();
  return redraws;
}

it('edits 500 lines, and deletes them, in one engine run and one redraw each', async () => {
  const lines = await pick(500);
  const navigator = testNavigator();
  expect(await countRedraws(() => writeColumn(navigator, lines, column('comments'), 'Fair'))).toBe(1);
  expect(engineModifyClaim).toHaveBeenCalledTimes(1);
  expect(valuesOf('comments')).toEqual(lines.map(() => 'Fair'));

  expect(await countRedraws(() => deleteLines(navigator, lines))).toBe(1);
  expect(engineModifyClaim).toHaveBeenCalledTimes(2);
  expect([valuesOf('comments'), readSlot('working').claim]).toEqual([[], readSlot('main').claim]);
  expect(navigator.goBack).toHaveBeenCalledTimes(2);
});

it('writes in the order of picking, and deletes from the end the very lines that were picked', async () => {
  const lines = await pick(8, [7, 2, 5]);
  await writeColumn(testNavigator(), lines, column('comments'), 'x');
  expect(pathsRun()).toEqual([7, 2, 5].map((index) => `claim_line/${index}/comments`));

  await editDocument({ place: 'working', edits: [{ path: 'claim_line/0', value: null }] });
  const navigator = testNavigator();
  await deleteLines(navigator, lines);
  expect(pathsRun()).toEqual(['claim_line/6', 'claim_line/4', 'claim_line/1']);
  expect(valuesOf('receipt_amount')).toEqual([1, 3, 4, 6]);
  expect(navigator.goBack).not.toHaveBeenCalled();
});

it.each([
  ['fails', () => Promise.reject(new Error('no line'))],
  ['answers half a result', () => Promise.resolve({ claim: {} } as never)],
])('tells when the engine %s, and keeps the claim and the screen', async (_how, answer) => {
  const lines = await pick(2);
  const before = readSlot('working');
  const navigator = testNavigator();
  vi.mocked(engineModifyClaim).mockImplementationOnce(answer);
  await deleteLines(navigator, lines);
  expect(_NetworkError_).toHaveBeenCalledOnce();
  expect([readSlot('working').claim, readSlot('main').claim]).toEqual([before.claim, before.claim]);
  expect(navigator.goBack).not.toHaveBeenCalled();
});

it('leaves advances and untyped lines out of "all", and for a binding also other types and bound lines', () => {
  const claim = {
    claim_line: [
      { type_id: 1 },
      { type_id: 1, expense_id: 9 },
      { type_id: 2 },
      {},
      { type_id: 1, internal_type: 'advance' },
    ],
  };
  const selectable = (mode: object) => getSelectableLines(claim, { Root: 'ClaimMain', ...mode }).map(({ id }) => id);
  expect(selectable({})).toEqual([0, 1, 2]);
  expect(selectable({ ExpenseBindingFlag: true, validTypeWithExpense: [1] })).toEqual([0]);

  const lines = linesOf(claim);
  expect([1, 3, 4].map((count) => canEditTogether(lines.slice(0, count)))).toEqual([false, true, false]);
  expect([...withGroupToggled(lines.slice(1, 3), lines.slice(0, 2))]).toEqual([1, 2, 0]);
  expect([...withGroupToggled(lines.slice(0, 3), lines.slice(0, 2))]).toEqual([2]);
});

it('offers the columns that every line can take with the same values, none of them required', () => {
  const lineWith = (...own: ColumnDefinition[]) => {
    const all = [
      ...own,
      column('department', 'department', { required_flag: 'Y', scope: { enabled_flag: 'Y' } }),
      column('start', 'datetime'),
      column('quantity', 'integer'),
      column('tax', 'amount'),
      column('locked', 'text', { read_only: 'Y' }),
      column('unseen', 'text', { hidden_flag: 'Y' }),
      column('fetched', 'text', { button_enabled: 'Y' }),
    ];
    const hash = Object.fromEntries(all.map((known) => [known.application_column_name, known]));
    return { columns: { list: Object.keys(hash), hash } };
  };
  const first = lineWith(column('centre', 'cost_center', { scope: { type_id: 1 } }), column('extra'), column('own'));
  const second = lineWith(column('centre', 'cost_center', { scope: { type_id: 2 } }), column('extra', 'city'));
  expect(getEditColumns([first, second])).toMatchObject([
    { application_column_name: 'department', required_flag: 'N' },
    { application_column_name: 'start' },
  ]);
  expect(getEditColumns([first, { columns: undefined }])).toEqual([]);
});

it.each<[unknown[], unknown]>([
  [[5, 5, null, '', 0], 5],
  [[5, 6], undefined],
  [
    [
      [3, 4],
      [3, 4],
    ],
    [3, 4],
  ],
  [
    [
      [3, 4],
      [4, 3],
    ],
    undefined,
  ],
  [[[3], []], undefined],
])('lines with %j share %j', (values, shared) => {
  const lines = values.map((own) => ({ line: { own } }));
  expect(getColumnBatchValue(lines, column('own'))).toEqual(shared);
});

it.each([
  ['text', '  ', null],
  ['text', ' a ', ' a '],
  ['integer', 0, 0],
  ['city', undefined, null],
  ['users', '12,x,15', [12, 15]],
  ['users', undefined, []],
])('a %s column given %j gets %j', (type, entered, written) => {
  expect(getBatchModificationValue(type, entered)).toEqual(written);
});
