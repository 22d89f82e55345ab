/*
 * Checks the multi-line timeline, the card of an approver and the cells of the route editor
 * against small hand-built routes. `node` and `query` build the input, and `sketch` and
 * `sketchCell` reduce each resulting cell to a short string, so that an expected layout reads from
 * top to bottom like the screen. The users and the language are set once at the top and shared by
 * all the tests.
 */
import { describe, expect, it } from 'vitest';
import type { WorkflowPath } from '@contract/workflow';
import { translations } from '@/i18n';
import { getWorkflowBaseContentProps } from './approverCard';
import { generateMultiLineWorkflowContentArray, type WorkflowFrame } from './multiLineTimeline';
import {
  generateWorkflowEditContentProps,
  generateWorkflowEditPrototype,
  getLastWorkflowSequenceNum,
  type CodedEntry,
  type WorkflowEditCell,
} from './routeEditor';

// Expected texts such as 'Collapse Query Info' and 'Delegation: Bob' are the English ones, so the
// language must be fixed before a test builds its cells.
translations.setLanguage('en_US');

/**
 * Ann has a department and a picture and Bob has neither, so titles and avatars are tested on user
 * 1, while user 2 serves as agent or creator.
 */
const users = {
  hash: {
    1: { user_id: 1, full_name: 'Ann', department_id: 7, department_name: 'Sales', attachment_url: 'ann.png' },
    2: { user_id: 2, full_name: 'Bob' },
  },
};

/**
 * `more` is spread last and so overrides the defaults, which is how `query` replaces the type. The
 * code follows from the id: node 3 gets 'c3', which other nodes can name as their predecessor.
 */
function node(path_id: number, sequence_num: number, more?: WorkflowPath): WorkflowPath {
  return { path_id, sequence_num, type: 'P', external_path_code: `c${path_id}`, ...more };
}

/**
 * The question sits in step 1, whatever step its parent is in. Its opening date defaults to its
 * id, so higher ids count as asked later unless a test passes a date.
 */
function query(path_id: number, parent_id: number, question: string, open_date = path_id): WorkflowPath {
  return node(path_id, 1, { type: 'Q', parent_id, question, open_date, created_by: 1 });
}

/** "#2 name place _": the shown number, and "_" for a separator. */
function sketch(name: unknown, frame: WorkflowFrame): string {
  const number = frame.showSequenceNum ? `#${frame.sequenceNum} ` : '';
  return `${number}${String(name)} ${frame.borderMarginStyle}${frame.showSeparator ? ' _' : ''}`;
}

describe('the timeline of a multi-line route', () => {
  it('shows both nodes that name one predecessor', () => {
    // Nodes 2 and 3 both name node 1. Node 2 stands first and continues that line, so 3 heads a
    // second line, which 4 continues: [1, 2] and [3, 4]. The approved head sorts before the
    // approving one.
    const forked: WorkflowPath[] = [
      { path_id: 1, sequence_num: 1, status: 'approved' },
      { path_id: 2, sequence_num: 1, pre_path_id: 1, status: 'approved' },
      { path_id: 3, sequence_num: 1, pre_path_id: 1, status: 'approving' },
      { path_id: 4, sequence_num: 1, pre_path_id: 3 },
    ];
    expect(generateMultiLineWorkflowContentArray(forked, { users }).map((item) => item.path_id)).toEqual([1, 2, 3, 4]);
  });

  const after = (pre_path_id: number) => ({ pre_path_id });
  // Nodes 1 and 2 form one chain. Questions 3 and 4 belong to node 1 and question 5 to node 2, so
  // unfolding has to slip them in between the links of the chain.
  const asked = [node(1, 1), node(2, 1, after(1)), query(3, 1, 'Why?'), query(4, 1, 'When?'), query(5, 2, 'Who?')];

  // Each row holds a title, the route, the ids of the unfolded nodes and the expected sketches. A
  // status outside the known order sorts after 'open', which puts the 'withdrawed' node last. In
  // the loop, links are made from the back: 2 is joined to 1 first, then the link from 1 to 2
  // would close the circle and is dropped, so 1 heads the line. Where an id and a code name the
  // same predecessor, the id wins and the other node stands alone.
  it.each<[string, WorkflowPath[], number[], string[]]>([
    ['nodes without a number or id, and lone queries', [{ path_id: 1 }, { sequence_num: 2 }, query(3, 9, '?')], [], []],
    ['steps by number', [node(1, 2), node(2, 10), node(3, 1)], [], ['#1 3 full', '#2 1 full', '#10 2 full']],
    [
      'lines by status, then id',
      [node(1, 1, { status: 'withdrawed' }), node(3, 1), node(2, 1), node(4, 1, { status: 'rejected' })],
      [],
      ['#1 4 full', '2 full', '3 full', '1 full'],
    ],
    [
      'a chain',
      [node(3, 1, after(2)), node(2, 1, after(1)), node(1, 1)],
      [],
      ['#1 1 header _', '2 body _', '3 footer'],
    ],
    ['a chain by code', [node(1, 1), node(2, 1, { pre_external_path_code: 'c1' })], [], ['#1 1 header _', '2 footer']],
    [
      'a node joined by code beside one joined by id',
      [node(1, 1), node(2, 1, { pre_external_path_code: 'c1' }), node(3, 1, after(1))],
      [],
      ['#1 1 header _', '3 footer', '2 full'],
    ],
    ['a link into the step before', [node(1, 1), node(2, 2, after(1))], [], ['#1 1 full', '#2 2 full']],
    [
      'loops',
      [node(1, 1, after(2)), node(2, 1, after(1)), node(3, 1, after(3))],
      [],
      ['#1 1 header _', '2 footer', '3 full'],
    ],
    ['folded queries', asked, [], ['#1 1 header _', '2 footer']],
    ['unfolded queries', asked, [1, 2], ['#1 1 header', '3 body', '4 body _', '2 body', '5 footer']],
    ['an empty question', [node(1, 1), query(2, 1, '')], [1], ['#1 1 full']],
  ])('lays out %s', (_, route, expanded, expected) => {
    const items = generateMultiLineWorkflowContentArray(route, { users, expanded: new Set(expanded) });
    expect(items.map((item) => sketch(item.path_id, item.containerProps))).toEqual(expected);
  });

  it('gathers the answerers of a question under its earliest node', () => {
    // Both questions have the same text and so share one item. Node 3 was opened at 10 and node 2
    // at 20, so 3 gives the item its key and comes first among the answers.
    const route = [node(1, 1), query(2, 1, 'Why?', 20), query(3, 1, 'Why?', 10)];
    expect(generateMultiLineWorkflowContentArray(route, { users, expanded: new Set([1]) })).toMatchObject([
      { contentProps: { queryInfo: { statusValue: 'Collapse Query Info' } } },
      { key: 'workflow_1_3', contentProps: { questionerUserName: 'Ann', answers: [{ path_id: 3 }, { path_id: 2 }] } },
    ]);
  });

  it('dates the first item only, and only when asked to', () => {
    const dates = (hideOpenDate: boolean) =>
      generateMultiLineWorkflowContentArray([node(1, 1), node(2, 2)], { users, hideOpenDate }).map(
        (item) => item.containerProps.openDateValue,
      );
    // Neither node has an opening date, so the first item shows the placeholder. The second gets
    // no value even though it starts a step of its own.
    expect(dates(false)).toEqual(['----/--/-- --:--', undefined]);
    expect(dates(true)).toEqual([undefined, undefined]);
  });
});

describe('the card of an approver', () => {
  // The second person has a resignation date and must be missing from the text, which names only
  // Cy.
  const position_user = [{ full_name: 'Cy' }, { full_name: 'Gone', resignation_date: 1 }];
  // Each argument stands for one body item. With no argument the expected list is empty, and
  // `toMatchObject` compares the lengths of arrays, so `said()` demands a card without body items.
  const said = (...descriptions: (string | undefined)[]) => ({
    bodyItems: descriptions.map((description) => ({ description })),
  });

  // Each row holds the node's values, whether approvers are hidden, and the part of the card to
  // check. Ann's own department is 7, so approval for 7 is expected as null, while approval for 8
  // stays.
  it.each<[WorkflowPath, boolean, object]>([
    [
      { user_id: 1, position_user, approval_department_id: 7 },
      false,
      { approverInfo: { title: 'Sales/Ann', avatarImageSource: 'ann.png' }, approval_department_id: null, ...said() },
    ],
    [
      { user_id: 1, function_name: 'Audit', position_user },
      true,
      { approverInfo: { title: 'Audit', avatarImageSource: undefined }, ...said('Position user(s): Cy') },
    ],
    [{ user_id: 0, position_name: 'CFO' }, false, { approverInfo: { title: 'CFO' }, statusInfo: { value: 'Open' } }],
    [{ user_id: 1, approval_department_id: 8 }, false, { approval_department_id: 8 }],
    [{ workflow_step: 'S', error_code: 'unknown' }, false, { workflowType: '', errorCodeMeaning: undefined }],
    [{ user_id: 1, agent_id: 2 }, false, said('Delegation: Bob')],
    [
      { agent_info: [{ full_name: 'Di', employee_number: '4' }, { employee_number: '5' }], note: 'Fine' },
      false,
      said('Delegation: Di (4)\nFine'),
    ],
    [{ user_id: 1, created_by: 2, reason: 'Budget' }, false, said('Reason: Budget', 'added by Bob')],
    [{ user_id: 1, created_by: 2, parent_id: 9 }, false, said()],
  ])('tells %j (hidden: %s)', (values, hideApprover, expected) => {
    const context = { users, hideApprover, steps: [{ value_code: 'S', value_meaning: '' }] };
    // The last row names this node as its parent, and its card must then lack the 'added by Bob'
    // that the row before it expects.
    const route = [node(9, 1, { status: 'returned' })];
    expect(getWorkflowBaseContentProps(node(1, 2, values), context, route)).toMatchObject(expected);
  });
});

describe('the cells of the route editor', () => {
  const outline = generateWorkflowEditPrototype([node(1, 2), node(2, 10), node(3, 10), node(4, 10, { type: 'A' })], {
    users,
  });
  // The code is the only thing that differs between entries, so it identifies them in the
  // sketches.
  const entry = (code: string): CodedEntry => ({
    type: 'P',
    external_path_code: code,
    submit_approver_type: 'U',
    user_id: 2,
  });

  function sketchCell(cell: WorkflowEditCell): string {
    if (cell.type === 'copy_action') return 'copy';
    if (cell.type === 'sequence_action') return `after ${cell.sequenceActionProps.sequence_num}`;
    if (cell.type === 'line_action') {
      const { actionTarget, linePathCodeKey, containerProps } = cell.lineActionProps;
      return sketch(`${actionTarget}:${linePathCodeKey}`, containerProps);
    }
    // Inserted approvers can be removed and show as target, step and code, like 'H10:head'. Nodes
    // of the route have no `removeProps` and show their id.
    const { path_id, removeProps: remove, containerProps } = cell.workflowItemProps;
    return sketch(
      remove ? `${remove.actionTarget}${remove.sequence_num}:${remove.external_path_code}` : path_id,
      containerProps,
    );
  }

  it('numbers the steps with the inserted ones, and frames the lines that can grow', () => {
    // The keys are the route's own step numbers, with 0 for the place before the first step.
    // Headers and tails are keyed by the code of the line's node.
    const insertions = {
      0: { afterSequenceApprovers: [entry('first')] },
      10: {
        concurrentHeaderTail: { headers: { c2: [entry('head')] }, tails: { c3: [entry('tail')] } },
        afterSequenceApprovers: [entry('last')],
      },
    };
    // Shown numbers count the inserted steps, while actions keep the route's own: the first
    // insertion becomes #1, step 2 stays #2, step 10 becomes #3, and the two later insertions are
    // #4 and #5. Only nodes 2 and 3 get head and tail actions. Node 1, alone in its step, and node
    // 4, of type 'A', stay plain.
    expect(generateWorkflowEditContentProps(outline, insertions, [entry('cc')], { users }).map(sketchCell)).toEqual([
      'after 0',
      '#1 A0:first full',
      '#2 1 full',
      'after 2',
      ...['H:c2 header', '#3 H10:head body _', '2 body', 'T:c2 footer'],
      ...['H:c3 header', '3 body _', 'T10:tail body', 'T:c3 footer'],
      '4 full',
      '#4 A10:last full',
      'after 10',
      '#5 C0:cc full',
      'copy',
    ]);
  });

  it('knows the last step', () => {
    // The result is the step's own number, 10, and not the count of steps, 2. An empty outline
    // gives 0, the key for insertions before the first step.
    expect([getLastWorkflowSequenceNum(outline), getLastWorkflowSequenceNum([])]).toEqual([10, 0]);
  });
});
