/*
 * Checks the list of a claim's sections at two levels. The table of cases builds a screen from a
 * stored document and route parameters and compares the keys of its sections, so it covers the
 * choice of sections as well as their order. The last test writes documents to the store and reads
 * the list again, to see which row objects survive. The cases share the store, where the column
 * rights of one approval node are put before any of them runs.
 */
import { expect, it } from 'vitest';
import type { ConfiguredBlock } from '@contract/engine';
import { writeMain } from '@/services/document/writers';
import { store, type StoredDocument } from '@/store';
import { updateWorkflowColumnDetailAction } from '@/store/actions';
import type { ClaimRouteParams } from '../screen/state';
import { testScreen } from '../screen/testScreen';
import type { Room } from '../screen/types';
import { getActionsList } from './catalogue';
import { emptyList, readList } from './readRows';

/**
 * Every block made here is enabled. One without a sequence number is expected behind those that
 * have one.
 */
const block = (name: string, sequence_num?: number, custom_type_id?: number): ConfiguredBlock => ({
  name,
  sequence_num,
  custom_type_id,
  enabled_flag: 'Y',
});
/**
 * The order of the blocks differs from that of their numbers on purpose: only sorting gives 52,
 * claim lines, 51.
 */
const config = { blocks: [block('claim_line', 2), block('custom_line', undefined, 51), block('custom_line', 1, 52)] };
const misc = { validNormalType: [1], validAdvanceType: [2], validCustomType: [51, 52] };
/**
 * Type 51 occurs twice, yet its section is expected once.
 */
const withCustomLines = {
  status: 'submitted' as const,
  custom_line: [{ type_id: 51 }, { type_id: 52 }, { type_id: 51 }],
};
// The rights are stored under path 7, which only the case of the hiding node opens, and they name
// type 52, so 51 remains there.
store.dispatch(
  updateWorkflowColumnDetailAction({ path_id: 7, data: [{ type: 'custom_line', type_id: 52, hidden_flag: 'Y' }] }),
);

it.each<[string, StoredDocument, ClaimRouteParams, string]>([
  [
    'a draft offers what may be added, in block order',
    { config, misc },
    {},
    'claim_header custom_line_52 claim_line custom_line_51 workflow',
  ],
  [
    'a request offers advances',
    { claim: { internal_type: 'request' }, misc: { validAdvanceType: [2] } },
    {},
    'claim_header advance_line workflow',
  ],
  [
    'a submitted claim without lines shows none',
    { claim: { status: 'submitted' }, config, misc },
    {},
    'claim_header workflow',
  ],
  [
    'a repayment shows the advance that it links',
    {
      claim: {
        status: 'approved',
        internal_type: 'claim',
        claim_line: [{ internal_type: 'advance', link_header_id: 3 }],
      },
    },
    {},
    'link_advance claim_header repayment workflow',
  ],
  [
    'a node hides a custom block',
    { claim: withCustomLines, config },
    { ApproveFlag: true, pathId: 7 },
    'claim_header custom_line_51 workflow',
  ],
  [
    'a closed breakdown block stands in',
    { config: { blocks: [block('budget_line', 9), block('budget_adjustment_breakdown_closed', 1)] } },
    {},
    'claim_header budget_breakdown_line budget_line workflow',
  ],
])('sections: %s', (_name, document, params, keys) => {
  // Joining the keys makes one comparison fail on a missing, an extra or a misplaced section.
  expect(
    getActionsList(testScreen(document, params))
      .map(({ key }) => key)
      .join(' '),
  ).toBe(keys);
});

it('keeps the identity of every row that an edit leaves alone', () => {
  const lines: Room = {
    sections: {
      claim_line: {
        heading: ({ claim }) => ({ count: claim.claim_line?.length }),
        // The row holds the line object itself, so a shallow comparison finds a row unchanged only
        // while its line is the same object.
        rows: ({ claim }) =>
          (claim.claim_line ?? []).map((line, index) => ({ kind: 'line', key: `line_${index}`, line })),
      },
    },
  };
  // The same array is written again below, which keeps the identity of both lines.
  const claim_line = [{ comments: 'first' }, { comments: 'second' }];
  const screen = testScreen({ claim: { claim_line }, config, misc }, {}, [lines]);
  const before = readList(screen, emptyList);
  expect(before.rows).toContainEqual(
    expect.objectContaining({ key: 'section_claim_line', title: expect.stringContaining('(2)') }),
  );

  // The document changes, but neither a line nor their count does, so the very same list object
  // has to come back.
  writeMain({ claim: { claim_line, description: 'Trip' }, config, misc });
  expect(readList(screen, before)).toBe(before);

  // Array.with copies the array and replaces index 1 only. The first line stays the same object,
  // and the count in the heading stays 2.
  writeMain({ claim: { claim_line: claim_line.with(1, { comments: 'changed' }) }, config, misc });
  // Comparing by identity leaves the rows that would be drawn again.
  const redrawn = readList(screen, before).rows.filter((row) => !before.rows.includes(row));
  expect(redrawn.map(({ key }) => key)).toEqual(['line_1']);
});
