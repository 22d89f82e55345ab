/*
 * Checks the workflow helpers through their exported functions, with plain objects as nodes and no
 * mocks. One frozen route and a small user cache serve the first two tests; the others build their
 * own nodes. Expected labels go through `t`, so a reworded translation doesn't break them.
 * Timeline rows are compared with `toMatchObject`, which ignores fields not named but still
 * requires the exact number and order of rows.
 */
import { expect, test } from 'vitest';
import type { WorkflowPath } from '@contract/workflow';
import { t } from '@/i18n';
import { getWorkflowBodyContent, getWorkflowNoteInfo, getWorkflowRelatedUserIds } from './node';
import { getStatusTitle, getWorkflowStatusImage } from './status';
import { generateWorkflowContentArray, getCalimQueryAnswerArray } from './timeline';

/**
 * User 1 has a name but no picture, and user 12 a picture but no name.
 */
const users = { hash: { 1: { user_id: 1, full_name: 'Ann' }, 12: { user_id: 12, attachment_url: 'face.png' } } };

/**
 * The `path_id` doubles as the user's id, and each query hangs under node 2, asked by user 1.
 */
function query(path_id: number, question: string, open_date: number): WorkflowPath {
  return {
    path_id,
    user_id: path_id,
    created_by: 1,
    parent_id: 2,
    sequence_num: 1,
    type: 'Q',
    status: 'answering',
    question,
    open_date,
  };
}

/**
 * Frozen, so sorting it in place would throw. The nodes are deliberately out of order, and the
 * last has no `path_id` and must not yield a row.
 */
const route: readonly WorkflowPath[] = Object.freeze([
  { path_id: 4, sequence_num: 2, status: 'open' },
  { path_id: 3, sequence_num: 1, status: 'withdrawed' },
  query(11, 'Why?', 30),
  query(12, 'Why?', 40),
  query(13, 'When?', 20),
  { path_id: 2, sequence_num: 1, status: 'approving' },
  { sequence_num: 1, status: 'open' },
]);

test('the timeline goes by step and status, with each question once under its asker', () => {
  // Step 1 gives node 2 (order 2) before node 3 (999), then comes step 2. "When?" opened at 20 and
  // precedes "Why?", whose earliest node opened at 30.
  expect(generateWorkflowContentArray(route)).toMatchObject([
    { data: { path_id: 2 }, has_child: true, show_open_date: true, show_sequence_num: true },
    { type: 'Q', data: { question: 'When?' } },
    { type: 'Q', data: { question: 'Why?', answers: [{ path_id: 11 }, { path_id: 12 }] } },
    { data: { path_id: 3 }, has_child: false, show_open_date: false, show_sequence_num: false },
    { data: { path_id: 4 }, show_sequence_num: true },
  ]);
  // The answer (order 7) sorts ahead of its withdrawn asker (999), yet has to wait and appear
  // beneath it.
  const withdrawn = generateWorkflowContentArray([
    { ...query(11, 'Why?', 30), status: 'answered' },
    { path_id: 2, sequence_num: 1, status: 'withdrawed' },
  ]);
  expect(withdrawn.map(({ type }) => type)).toEqual(['P', 'Q']);
  expect(generateWorkflowContentArray([{ path_id: 1 }], true)).toMatchObject([
    { open_date_value: '----/--/-- --:--', show_open_date: false },
  ]);
});

test('somebody who is asked sees who asked, and who else was asked', () => {
  // User 11 was asked "Why?" together with 12, so both are listed, but "When?" went to 13 alone
  // and stays out.
  expect(getCalimQueryAnswerArray(route, 11, users)).toMatchObject([
    { path_id: 11, questioner_user_name: 'Ann', answerers: [{ user_id: 11 }, { attachment_url: 'face.png' }] },
  ]);
  expect(getCalimQueryAnswerArray(route, 99, users)).toBeUndefined();
});

test("a position's node names those who still hold it, and their agents", () => {
  // A `user_id` of 0 counts as nobody, which is what brings the holders' names into the note.
  const node = {
    user_id: 0,
    created_by: 5,
    note: 'Fine',
    position_user: [
      { user_id: 6, full_name: 'Gone', resignation_date: Date.now() - 1000 },
      { user_id: 7, full_name: 'Bo' },
    ],
    agent_info: [{ user_id: 8, full_name: 'Cy', employee_number: 'E8' }],
  };
  expect(getWorkflowNoteInfo(node)).toBe(`${t('workflow.positionUser')}: Bo\n${t('workflow.Agent')}: Cy (E8)\nFine`);
  // The applicant 9 comes first, then creator 5, agent 8 and holder 7. The 0 is dropped, 9 and 5
  // aren't repeated, and 6 has resigned.
  expect(getWorkflowRelatedUserIds([node, { user_id: 9, created_by: 5 }], 9)).toEqual([9, 5, 8, 7]);
});

test('an added approver shows who added them, even without a reason', () => {
  // The first block stays even without a reason, holding nothing but its flag.
  expect(getWorkflowBodyContent({ user_id: 2, created_by: 1 }, users)).toEqual([
    { richTextFlag: false },
    { richTextFlag: false, markFlag: true, description: t('Approver.withSuffix', { createdByName: 'Ann' }) },
  ]);
  // Whoever created their own node doesn't count as added.
  expect(getWorkflowBodyContent({ user_id: 1, created_by: 1 }, users)).toEqual([]);
});

test('statuses that the client does not know still get a title and a picture', () => {
  expect([undefined, 'escalated'].map(getStatusTitle)).toEqual([t('workflow.open'), 'escalated']);
  // 'escalated' is in no table and gets its tick from the "ed" ending alone.
  expect(['escalated', 'returned', 'copied', 'open'].map(getWorkflowStatusImage)).toEqual([
    'WorkflowPassed',
    'WorkflowRejected',
    'WorkflowPending',
    undefined,
  ]);
});

test('a withdrawn node gets no tick, and one without a status stands where an open one would', () => {
  expect(getWorkflowStatusImage('withdrawed')).toBeUndefined();
  // The node without a status counts as open (0) and so moves ahead of the approved one (3).
  const rows = generateWorkflowContentArray([
    { path_id: 1, sequence_num: 1, status: 'approved' },
    { path_id: 2, sequence_num: 1 },
  ]);
  expect(rows).toMatchObject([{ data: { path_id: 2 } }, { data: { path_id: 1 } }]);
});
