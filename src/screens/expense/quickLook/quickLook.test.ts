/*
 * Runs the reading and the deletion of quick look cards against the real store and a test engine,
 * with only the confirmation replaced. Each test writes the same five-line claim to the main
 * document first, then checks the cards or what a deletion leaves behind.
 */
import { expect, it, vi } from 'vitest';
import { translations } from '@/i18n';
import { writeMain } from '@/services/document/writers';
import { create, edit, LINE, line } from '@/services/engine/testCompany';
import { ReactActionHandler } from '@/services/host/nativeModules';
import { store } from '@/store';
import { deleteLine } from './actLine';
import { readCards } from './readCards';

// Every question is answered with yes at once, so deleteLine goes straight on to the edit.
vi.mock('@/services/alerts', () => ({ confirm: async () => true }));

translations.setLanguage('en_US');

/**
 * Appends a line for record 100 and sets the amount on that same line.
 */
const share = (receipt_amount: number) => [
  ['claim_line/__NEXT__/expense_id', 100] as [string, unknown],
  ['claim_line/__LAST__/receipt_amount', receipt_amount] as [string, unknown],
];
const imported = () =>
  edit(create(), ...share(10), line(LINE.meal), ...share(20), ['claim_line/__NEXT__/expense_id', 101], ...share(30));
const shown = (ids: number[]) => readCards(store.getState(), ids);

it('groups the lines of the imported records, and shows no others', async () => {
  writeMain(await imported());
  // The header's total is 10 + 20 + 30 = 60, and the indexes 0, 2 and 4 are still those of the
  // whole claim.
  expect(shown([100]).map(({ index, frame, header }) => [index, frame.borderMarginStyle, header?.lineTotal])).toEqual([
    [0, 'header', 60],
    [2, 'body', undefined],
    [4, 'footer', undefined],
  ]);
  expect(shown([101])).toMatchObject([
    { frame: { borderMarginStyle: 'full' }, content: { orderStatus: { statusValue: 'Type Not Determined' } } },
  ]);
});

it('deletes one line on a double tap, and leaves a message of the engine standing', async () => {
  const { engine, ...document } = await imported();
  const info = [{ level: 3, data: 'No rate' }];
  writeMain({
    ...document,
    engine: { ...engine, modifyClaim: async (edits) => ({ ...(await engine.modifyClaim(edits)), info }) },
  });
  // Both calls read the same id before either edit. Deleting by position would take two lines and
  // leave three.
  await Promise.all([deleteLine(0), deleteLine(0)]);
  expect(store.getState().claimHeaderReducer.claim_header.claim_line).toHaveLength(4);
  // The second, empty deletion must not cover the message that came with the first.
  expect(ReactActionHandler.handleHUD).toHaveBeenLastCalledWith('error', 'No rate', -1);
});
