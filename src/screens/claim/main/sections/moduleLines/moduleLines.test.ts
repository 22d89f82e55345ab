/*
 * Checks what the cards and section buttons of module lines offer: whether the budget can be
 * opened, whether a line may be deleted, and which buttons a custom section gets. Each case builds
 * a test screen from a block, a claim and a line, and reads the result through the same functions
 * that the screen uses, without drawing anything.
 */
import { expect, it, vi } from 'vitest';
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import type { ConfiguredBlock } from '@contract/engine';
import { column, columnHash } from '@/common/testSupport';
import { translations } from '@/i18n';
import { store } from '@/store';
import { updateUserDataAction } from '@/store/actions';
import { testScreen } from '../../screen/testScreen';
import { readCardSources, readDimensionCard } from './readCards';
import type { ModulePath } from './readRows';
import { readButtons, readExtraActions, readHeading } from './readSection';

translations.setLanguage('en_US');
// The user must be the one in the workflow of `sentBack`, or that claim would not count as
// returned to them.
store.dispatch(updateUserDataAction({ user_id: 1 }));

const dimension = (column_group: string) => column(column_group, 'text', { column_group, required_flag: 'Y' });
/**
 * One required column for each dimension group. The same columns serve all paths, and each card
 * picks its own groups from them.
 */
const hash = columnHash(dimension('dimension'), dimension('dimension_out'), dimension('dimension_in'));

/**
 * The columns are stored under the path of the line, where `readCardSources` looks them up.
 */
function sourcesOf(path: ModulePath, block: ConfiguredBlock, claim: ClaimHeader = {}, line: DocumentLine = {}) {
  const config = { blocks: [block], [path]: [{ columns: { list: Object.keys(hash), hash } }] };
  return readCardSources(testScreen({ claim, config }), { kind: path, key: '', line, index: 0 });
}

const submitted: ClaimHeader = { status: 'submitted' };
/**
 * Submitted, but with the current user at a modifying step, so the `modify_flag` of a block comes
 * into play.
 */
const sentBack: ClaimHeader = { ...submitted, workflow: [{ user_id: 1, status: 'modifying' }] };

// `offered` has one entry for each side of the card, so transfers have two: out, then in.
it.each<[ModulePath, ConfiguredBlock, ClaimHeader, offered: boolean[]]>([
  ['budget_adjustment_line', { name: 'budget_adjustment' }, {}, [true]],
  ['budget_adjustment_line', { name: 'budget_adjustment' }, submitted, [false]],
  ['budget_breakdown_line', { name: 'budget_adjustment_breakdown' }, {}, [false]],
  ['budget_transfer_line', { name: 'budget_adjustment_transfer', view_block: ['view_transfer_in'] }, {}, [false, true]],
  ['budget_transfer_line', { name: 'budget_adjustment_transfer' }, submitted, [true, false]],
])('offers the budget on a %s of %o in %o', (path, block, claim, offered) => {
  // Only `dimension_out` is filled. On a submitted transfer the out side therefore offers the
  // budget and the in side does not, and a submitted adjustment has no value in its own dimension.
  const card = readDimensionCard(sourcesOf(path, { ...block, view_flag: 'Y' }, claim, { dimension_out: 'A' }), vi.fn());
  expect(card.dimensionInfo?.map((side) => Boolean(side.onPressShowBudget))).toEqual(offered);
});

// A read-only block stops the deletion of a budget line but not of an adjustment, which depends on
// the claim alone. Time lines cannot be deleted even in an open claim.
it.each<[ModulePath, ConfiguredBlock, ClaimHeader, deletable: boolean]>([
  ['time_line', { name: 'time_line' }, {}, false],
  ['budget_line', { name: 'budget_line', read_only: 'Y' }, {}, false],
  ['budget_adjustment_line', { name: 'budget_adjustment', read_only: 'Y' }, {}, true],
  ['custom_line', { name: 'custom_line', custom_type_id: 5 }, sentBack, false],
  ['custom_line', { name: 'custom_line', custom_type_id: 5, modify_flag: 'Y' }, sentBack, true],
])('lets a %s of %o be deleted, or not', (path, block, claim, deletable) => {
  expect(sourcesOf(path, block, claim, { type_id: 5 }).deletable).toBe(deletable);
});

it('gives a custom section the lines of its type, a batch button and three linkage buttons at most', () => {
  // Button 1 is disabled and drops out; of the remaining four only the first three are kept, so B5
  // is missing below.
  const buttons = [1, 2, 3, 4, 5].map((id) => ({ id, button_name: `B${id}`, enabled_flag: id === 1 ? 'N' : 'Y' }));
  const columns = { list: ['guest'], hash: columnHash(column('guest', 'user', { batch_create_flag: 'Y' })) };
  // Two custom lines of different types, of which only the one of type 5 may be counted.
  const screen = testScreen({
    claim: { custom_line: [{ type_id: 5 }, { type_id: 6 }] },
    config: { blocks: [{ name: 'custom_line', custom_type_id: 5, required_flag: 'Y', buttons, columns }] },
  });
  const entry = { type: 'custom_line', key: 'custom_line_5', title: 'Guests', custom_type_id: 5 } as const;
  const actions = [...readButtons(screen, 'custom_line', entry), ...readExtraActions(screen, 'custom_line', entry)];
  expect(readHeading(screen, 'custom_line', entry)).toEqual({ count: 1, required: true });
  // The order matters: the section's own buttons first, then the extra ones.
  expect(actions.map(({ title }) => title)).toEqual(['Add Guests', 'Batch Add Guests', 'B2', 'B3', 'B4']);
});
