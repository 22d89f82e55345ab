/*
 * Checks the pure functions behind the approver editor: who is kept from being picked, which order
 * types are offered, when the button is enabled and what the request body holds. Nothing is
 * rendered or sent. The cases share one route and one set of params and vary them by spreading, so
 * a change to a shared node can shift the expectations of several tests.
 */
import { describe, expect, it } from 'vitest';
import type { WorkflowPath } from '@contract/workflow';
import { emptyForm, getExcludedIds, getOrderTypes, isComplete, type ApproverForm, type Params } from './readForm';
import { generateApproverBody } from './readRequests';
import { readRows } from './readRows';

const ME = 1;
/**
 * Step 1 holds two approvers at work, a copied user and a question that hangs on node 10; step 2
 * holds one open approver. The parent_id of 10 is what lets the closing box appear for the node
 * under test.
 */
const workflow: WorkflowPath[] = [
  { path_id: 10, sequence_num: 1, type: 'P', user_id: ME, status: 'approving' },
  { path_id: 11, sequence_num: 1, type: 'P', user_id: 2, status: 'approving' },
  { path_id: 12, sequence_num: 1, type: 'C', user_id: 3, status: 'copied' },
  { path_id: 13, sequence_num: 1, type: 'Q', user_id: 4, status: 'answering', parent_id: 10 },
  { path_id: 14, sequence_num: 2, type: 'P', user_id: 5, status: 'open' },
];
const adding: Params = { EditType: 'approval_approver', path_id: 10, user_id: ME, workflow };
/**
 * Starting from emptyForm gives each case the order type of its edit type unless the case
 * overrides it.
 */
const formOf = (params: Params, entered: Partial<ApproverForm>) => ({ ...emptyForm(params), ...entered });

it('keeps those who are there already from being picked', () => {
  const excluded = (params: Params) =>
    (['user', 'position', 'copy'] as const).map((kind) => getExcludedIds(params, kind, ME));
  const sequence_array = [
    [{ type: 'P', user_id: 7 }],
    [
      { type: 'P', position_id: 8 },
      { type: 'C', user_id: 9 },
    ],
  ];
  // User 4 stays free because type Q is neither P nor C, and user 5 because step 2 is not the
  // current one. ME is listed once although both picker and approver, and is not an id that
  // positions could exclude.
  expect(excluded(adding)).toEqual([[ME, 2], [], [ME, 3]]);
  // A forward ignores the step, so user 2 beside ME may take the node over.
  expect(excluded({ ...adding, EditType: 'forward' })[0]).toEqual([ME]);
  expect(excluded({ EditType: 'claim_approver', claim: { sequence_array } })).toEqual([[ME, 7], [8], [ME, 9]]);
});

it('offers "before" beside other approvers only in parallel lines', () => {
  expect(getOrderTypes(adding, false)).toEqual(['concurrent', 'after']);
  expect(getOrderTypes(adding, true)).toContain('before');
  // Node 14 stands alone in its step, so there can't be two blocking nodes and a single line is
  // enough.
  expect(getOrderTypes({ ...adding, path_id: 14 }, false)).toContain('before');
});

/**
 * These params demand both a chosen fallback type and a reason, so the cases below leave out one
 * at a time.
 */
const sendingBack: Params = { EditType: 'fallback', fallback_type: '3', require_reason: 'Y' };
// In the third case a position and a copy are not enough: "before" hands the node on and needs a
// user in approve_list. The last case asks for neither type nor reason, so the node alone
// completes it.
it.each<[Params, Partial<ApproverForm>, boolean]>([
  [adding, {}, false],
  [adding, { copy_list: [7] }, true],
  [adding, { order_type: 'before', position_list: [8], copy_list: [7] }, false],
  [sendingBack, { selected_path_id: 9, reason: 'Why' }, false],
  [sendingBack, { selected_path_id: 9, selected_fallback_type: '1' }, false],
  [sendingBack, { selected_path_id: 9, selected_fallback_type: '1', reason: 'Why' }, true],
  [{ EditType: 'fallback', fallback_type: '1' }, { selected_path_id: 9 }, true],
])('enables the button only for a complete form (%#)', (params, entered, complete) => {
  expect(isComplete(params, formOf(params, entered))).toBe(complete);
});

describe('the request that adds approvers', () => {
  // The spaces around the reason show that it is sent as typed, untrimmed.
  const form = formOf(adding, { approve_list: [6, 7], position_list: [8], copy_list: [9], reason: ' Why ' });

  it('chains users, positions and copies in parallel lines', () => {
    const { sequence_array, ...head } = generateApproverBody({ ...adding, user_id: 20 }, form, true);
    const [entries = []] = sequence_array;
    const codes = entries.map((entry) => entry.external_path_code);
    expect(head).toEqual({ path_id: 10, type: 'P', client_id: ME, sequence_target: 0, workflow_multi_line_flag: 'Y' });
    expect(entries.map((entry) => `${entry.type}${entry.user_id ?? entry.position_id}`)).toEqual([
      'P6',
      'P7',
      'P8',
      'C9',
    ]);
    expect(new Set(codes).size).toBe(4);
    // Each entry points to the code before it: for codes a, b, c, d the expected list is null, a,
    // b, c.
    expect(entries.map((entry) => entry.pre_external_path_code)).toEqual([null, ...codes.slice(0, -1)]);
  });

  it('gives only positions a code in a single line', () => {
    expect(generateApproverBody(adding, form, false).sequence_array[0]?.slice(1)).toEqual([
      { user_id: 7, type: 'P', reason: ' Why ', submit_approver_type: 'U' },
      { position_id: 8, type: 'P', reason: ' Why ', submit_approver_type: 'P', external_path_code: expect.any(String) },
      { user_id: 9, type: 'C', reason: ' Why ', submit_approver_type: 'U' },
    ]);
  });

  it.each([
    ['before', 'Y'],
    ['after', undefined],
  ] as const)('closes open questions only while the box is offered: %s', (order_type, sent) => {
    // The tick stays set in both cases; only the order type decides whether the box is shown and
    // the flag is sent, so both are checked together.
    const ticked = { ...form, order_type, close_child: true };
    expect(generateApproverBody(adding, ticked, false).close_child).toBe(sent);
    expect(readRows(adding, ticked, true).some((row) => row.type === 'check_box')).toBe(Boolean(sent));
  });
});
