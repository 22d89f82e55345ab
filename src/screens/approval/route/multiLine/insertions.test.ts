/*
 * Checks the insertions together with the request made from them, on one small route. Picks are
 * folded into insertions, the real outline is generated from the coded route, and the resulting
 * parts are boiled down to short strings that show who follows whom. The last case checks instead
 * which ids the picker must treat as taken.
 */
import { expect, it } from 'vitest';
import type { WorkflowPath } from '@contract/workflow';
import { generateWorkflowEditPrototype, type InsertionPlace } from '@/components/UIComponent/workflow/routeEditor';
import { entryOf } from '../entries';
import { codedNodes, getTakenIds, NO_INSERTIONS, withEntries, withoutEntry, type Insertions } from './insertions';
import { generateApproverList } from './readRequest';

/**
 * Step 2 has two lines: X is node 20 alone, and Y is node 21 followed by 22, so a tail of Y hangs
 * on 22. Node 30 has no code and gets a random one, so no expectation may mention it.
 */
const route: WorkflowPath[] = [
  { path_id: 20, sequence_num: 2, type: 'P', user_id: 50, external_path_code: 'X' },
  { path_id: 21, sequence_num: 2, type: 'P', external_path_code: 'Y' },
  { path_id: 22, sequence_num: 2, type: 'P', pre_path_id: 21 },
  { path_id: 30, sequence_num: 10, type: 'A' },
];

const head: InsertionPlace = { actionTarget: 'H', sequence_num: 2, linePathCodeKey: 'X' };
const tail: InsertionPlace = { actionTarget: 'T', sequence_num: 2, linePathCodeKey: 'Y' };
const copy: InsertionPlace = { actionTarget: 'C', sequence_num: 0 };
const after = (sequence_num: number): InsertionPlace => ({ actionTarget: 'A', sequence_num });

/**
 * Applies the picks in order, as a user would make them. Copies are told by identity, so the
 * constant `copy` itself must be passed and not an equal object. Codes are set by hand, u1 for id
 * 1, to be predictable.
 */
function picked(...picks: [InsertionPlace, number][]) {
  return picks.reduce((before, [place, id]) => {
    const entry = entryOf(place === copy ? 'copy' : 'user', id, '');
    return withEntries(before, place, [{ ...entry, external_path_code: `u${id}` }]);
  }, NO_INSERTIONS);
}

function sent(insertions: Insertions, nodes = route) {
  const outline = generateWorkflowEditPrototype(codedNodes(nodes), { users: {} });
  // Writes a link as its code, then "<" and what it follows: "u1<u2" follows the new entry u2, and
  // "u3<22" follows the existing node 22.
  const sketch = (link: WorkflowPath) =>
    [link.external_path_code, link.pre_external_path_code ?? link.pre_path_id].filter(Boolean).join('<');
  return generateApproverList(nodes, outline, insertions).map((part) => [
    part.sequence_num,
    part.path_id,
    part.sequence_target,
    part.sequence_array.map((group) => group.map(sketch).join(' ')),
  ]);
}

// Heads are picked 1 then 2, but each new head goes in front, which gives u2, u1, X. Tails grow
// behind in the order picked. The mixed order of the picks shows that steps are sorted by number.
it('chains the heads and then the tails, and orders the steps by number', () => {
  const insertions = picked(
    [after(10), 6],
    [tail, 3],
    [tail, 4],
    [head, 1],
    [head, 2],
    [after(2), 5],
    [copy, 7],
    [after(0), 8],
  );
  expect(sent(insertions)).toEqual([
    [0, undefined, 1, ['u8']],
    [2, 20, 0, ['u2 u1<u2 X<u1 u3<22 u4<u3']],
    [2, 20, 1, ['u5']],
    [10, 30, 1, ['u6', 'u7']],
  ]);
});

// The second pick of copies replaces the first, so u6 is gone. In an empty route the last number
// is 0, and the copy joins the part of u8.
it('sends the copies of the last pick after the last step, also of an empty route', () => {
  expect(sent(picked([copy, 6], [copy, 7]))).toEqual([[10, 30, 1, ['u7']]]);
  expect(sent(picked([copy, 7], [after(0), 8]), [])).toEqual([[0, undefined, 1, ['u8', 'u7']]]);
});

// The removal leaves an empty list under line X, which must not send X on its own.
it('leaves a line alone whose insertions were removed again', () => {
  expect(sent(withoutEntry(picked([head, 1]), { ...head, external_path_code: 'u1' }))).toEqual([]);
});

// 9 is the submitter and 50 the approver of node 20. Head 1 of line X is taken for a tail of Y
// too, but not after the step. Node 30 has no user, which leaves 9 alone.
it('keeps those in the lines of a step apart from those after it', () => {
  const insertions = picked([head, 1], [after(2), 5]);
  expect(getTakenIds(route, insertions, tail, 'user', 9)).toEqual([9, 1, 50]);
  expect(getTakenIds(route, insertions, after(2), 'user', 9)).toEqual([9, 5, 50]);
  expect(getTakenIds(route, insertions, after(10), 'user', 9)).toEqual([9]);
});
