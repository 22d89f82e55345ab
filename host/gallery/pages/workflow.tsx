/*
 * Shows the approval workflow components on one invented route with approvers, queries and a
 * copied person. Importing the module already fills the store with users and a company setting,
 * and then takes a snapshot of the users for the card helpers, so the order of those statements
 * matters. The same route is drawn both as a multi-line and as a single-line timeline, which share
 * one expanded state. The route editor and the answer form are built from the same node helper and
 * names, with the answer form going through the real sending service against a local word check.
 */
import { useState } from 'react';
import { View } from 'react-native';
import type { SensitiveWordCheck } from '@contract/api/approval';
import type { WorkflowPath } from '@contract/workflow';
import { generateWorkflowContentArray } from '@/common/workflow/timeline';
import { Button, space, surface } from '@/components/UIComponent/foundation';
import type { WorkflowContext } from '@/components/UIComponent/workflow/approverCard';
import { generateMultiLineWorkflowContentArray } from '@/components/UIComponent/workflow/multiLineTimeline';
import {
  generateWorkflowEditContentProps,
  generateWorkflowEditPrototype,
  type CodedEntry,
  type WorkflowEditCell,
} from '@/components/UIComponent/workflow/routeEditor';
import { getWorkflowInfoCellProps } from '@/components/UIComponent/workflow/singleLineCell';
import { WorkflowAnswerQueryCell } from '@/components/UIComponent/workflow/WorkflowAnswerQueryCell';
import { WorkflowApproverCell } from '@/components/UIComponent/workflow/WorkflowApproverCell';
import { WorkflowBaseContent } from '@/components/UIComponent/workflow/WorkflowBaseContent';
import { WorkflowBaseInfoCell } from '@/components/UIComponent/workflow/WorkflowBaseInfoCell';
import { WorkflowContainer } from '@/components/UIComponent/workflow/WorkflowContainer';
import { WorkflowQueryInfoCell } from '@/components/UIComponent/workflow/WorkflowQueryContent';
import { WorkflowQueryEditCell } from '@/components/UIComponent/workflow/WorkflowQueryEditCell';
import { WorkflowTimelineCard } from '@/components/UIComponent/workflow/WorkflowTimelineCard';
import { WorkflowUserIcon } from '@/components/UIComponent/workflow/WorkflowUserIcon';
import { _HandleError_ } from '@/services/alerts';
import { send, type SensitiveFinding } from '@/services/sending';
import { fetchUsers } from '@/services/document/lookups';
import { store } from '@/store';
import { updateFndUserListDataAction, updateProfileCodeAction } from '@/store/actions';
import { Specimen } from '../Specimen';

/**
 * A person's user_id is the position here plus one, so Maria Keller is 1 and Lena Fischer is 5.
 * Reordering the names changes who acts in every path below.
 */
const NAMES = ['Maria Keller', '王小明', 'Tom Okafor', 'Yuki Sato', 'Lena Fischer'];
const QUESTION = 'Why was the hotel booked outside the travel desk?';
const LONG = 'The fair had filled every contracted hotel in town, so the client booked this one for the whole team.';
const open_date = Date.UTC(2026, 4, 31, 1);

/**
 * All the users belong to SALES. FINANCE appears only as the approval department of the first
 * path, so that path was approved for a department other than the approver's own.
 */
const [SALES, FINANCE] = [202, 205];
const PORTRAIT = 'sample-receipt.png';

/**
 * One person has a picture and the rest have none, so the avatars are seen in both forms.
 */
const users = NAMES.map((full_name, index) => ({
  user_id: index + 1,
  full_name,
  department_id: SALES,
  department_name: 'Sales',
  attachment_url: full_name === 'Lena Fischer' ? PORTRAIT : undefined,
}));

// The cards read users and the company's settings from the store.
store.dispatch(updateFndUserListDataAction(users));
// The promise is not awaited, and void marks that as intended; the module goes on loading
// meanwhile.
void fetchUsers(users.map(({ user_id }) => user_id));
// The setting is stored as a JSON string inside value, not as an object.
store.dispatch(
  updateProfileCodeAction([
    { profile_code: 'company_interface', value: JSON.stringify({ save_department_when_approving: 'Y' }) },
  ]),
);

/**
 * The user list is read once, here, so the dispatch of the users must come before it. Later
 * changes in the store do not replace this snapshot. The code E1 is the one carried by path 4 of
 * the route.
 */
const context: WorkflowContext = {
  users: store.getState().baseDataReducer.fnd_user_list,
  errorCodes: [{ value_code: 'E1', value_meaning: 'Nobody holds this position' }],
};

/**
 * Builds a path with open approver defaults, then lets more override any of them, which is how a
 * query changes type and status. The name comes from user_id minus one, so user_id 0 finds no
 * name; path 4 uses that to show a position without a person. The code is derived from the id:
 * path 1 gets line1.
 */
function node(path_id: number, sequence_num: number, user_id: number, more?: WorkflowPath): WorkflowPath {
  const names = { user_name: NAMES[user_id - 1], external_path_code: `line${path_id}` };
  return { path_id, sequence_num, user_id, type: 'P', status: 'open', ...names, ...more };
}

/**
 * Shared fields of a query put to someone by user 1 under path 1. Spread it before more specific
 * fields, since its status would otherwise overwrite them.
 */
const asked: WorkflowPath = {
  type: 'Q',
  status: 'answering',
  parent_id: 1,
  created_by: 1,
  question: QUESTION,
  open_date,
};
/**
 * Two are answered, one with a long rich-text note and one with a short plain one. Query 22, for
 * user 3, keeps the answering status and is the one the answer form below refers to.
 */
const queries = [
  node(21, 1, 2, { ...asked, status: 'answered', note: LONG, rich_text_flag: 'Y' }),
  node(22, 1, 3, asked),
  node(23, 1, 4, { ...asked, status: 'answered', note: '已与客户确认。' }),
];
/**
 * Paths 1, 2 and 3 share sequence number 1, so they belong to the same step, and path 2 names path
 * 1 as its predecessor. Paths 4 and 5 are steps of their own. The queries stand right after path
 * 1, their parent.
 */
const route = [
  node(1, 1, 1, {
    status: 'approved',
    open_date,
    approval_department_id: FINANCE,
    note: 'Fine, within the budget of the fair.',
  }),
  ...queries,
  node(2, 1, 2, { status: 'approving', open_date, pre_path_id: 1, created_by: 1, reason: '项目负责人' }),
  node(3, 1, 3, { status: 'rejected', open_date, note: LONG, rich_text_flag: 'Y', agent_id: 4 }),
  node(4, 2, 0, {
    type: 'A',
    position_name: 'Head of Accounts Payable, Asia Pacific',
    error_code: 'E1',
    suspend_flag: 'Y',
  }),
  node(5, 3, 5, { type: 'C', status: 'copied', agent_info: [{ full_name: 'Yuki Sato', employee_number: 'E204' }] }),
];

/**
 * Builds a handler that reports what was pressed and, if given, the id: tell('Remove') called with
 * 2 shows "Remove 2". The id is optional so the same handler fits callbacks that pass none.
 */
const tell = (what: string) => (id?: number) => _HandleError_(`${what} ${id ?? ''}`);

function Timelines() {
  // Path 1 starts open because all the queries hang below it. Both timelines read this set, so
  // opening a path in one opens it in the other.
  const [expanded, setExpanded] = useState<ReadonlySet<number | undefined>>(new Set([1]));
  // The set never holds more than one id. From {1}, toggling 3 gives {3}, and toggling 1 gives an
  // empty set. A new Set is made each time, since React would not notice a change inside the old
  // one.
  const toggle = (id?: number) => setExpanded(new Set(expanded.has(id) ? [] : [id]));
  // In the single-line version, rows that are not approvers show only while path 1 is expanded,
  // which is enough as each query in the route has path 1 as parent.
  return (
    <>
      <Specimen title="Multi-line route">
        {generateMultiLineWorkflowContentArray(route, { ...context, expanded }).map((item) => (
          <WorkflowTimelineCard
            key={item.key}
            item={item}
            onToggleQueries={toggle}
            onPressRichText={tell('Note')}
            onPressRemove={item.path_id === 2 ? tell('Remove') : undefined}
          />
        ))}
      </Specimen>
      <Specimen title="Single-line route">
        {generateWorkflowContentArray(route).map((row, index) =>
          row.type === 'P' ? (
            <WorkflowBaseInfoCell
              key={index}
              {...getWorkflowInfoCellProps(row, context, tell('Note'))}
              showDetailFlag={expanded.has(row.data.path_id)}
              removeFlag={row.data.path_id === 2}
              onPressRemove={tell('Remove')}
              onPress={() => toggle(row.data.path_id)}
            />
          ) : (
            expanded.has(1) && (
              <WorkflowQueryInfoCell
                key={index}
                item={{ ...row.data, questioner_user_name: NAMES[0] }}
                onPressRichText={tell('Note')}
              />
            )
          ),
        )}
      </Specimen>
    </>
  );
}

/** The editor screen draws the places to insert itself; here they are plain buttons. */
function EditorCell({ cell }: { cell: WorkflowEditCell }) {
  // Checking the type first narrows the cell, so workflowItemProps can be read here. The remove
  // button appears only if the cell came with removeProps.
  if (cell.type === 'Workflow') {
    const { containerProps, contentProps, removeProps } = cell.workflowItemProps;
    return (
      <WorkflowContainer {...containerProps}>
        <WorkflowBaseContent {...contentProps} removeFlag={Boolean(removeProps)} onPressRemove={tell('Remove')} />
      </WorkflowContainer>
    );
  }
  // Both remaining outcomes use this button, labelled with the cell type and disabled because
  // nothing can be inserted here.
  const place = <Button title={cell.type} look="card" compact disabled style={{ alignSelf: 'center' }} />;
  // A line_action sits on the connecting lines of the route and needs the container around it;
  // other places stand alone.
  if (cell.type !== 'line_action') return place;
  return <WorkflowContainer {...cell.lineActionProps.containerProps}>{place}</WorkflowContainer>;
}

function Editor() {
  // An entry as if the user had just inserted Yuki Sato. Its code differs from line1 and line2,
  // the codes of the two existing paths, so the three can be told apart.
  const added: CodedEntry = {
    type: 'P',
    user_id: 4,
    created_by: 1,
    external_path_code: 'new',
    submit_approver_type: 'U',
  };
  // Two approvers in the same step, users 2 and 3, give the editor parallel lines to draw.
  const outline = generateWorkflowEditPrototype([node(1, 1, 2), node(2, 1, 3)], context);
  // The key line1 must equal the external_path_code that node gives path 1, as the insertion is
  // attached through that code.
  const insertions = { 1: { concurrentHeaderTail: { tails: { line1: [added] } } } };
  return (
    <Specimen title="Route editor">
      {generateWorkflowEditContentProps(outline, insertions, [], context).map((cell, index) => (
        <EditorCell key={index} cell={cell} />
      ))}
    </Specimen>
  );
}

/**
 * Blocking is tested first, so an answer with both words is blocked even with a token. "A gift"
 * gives a warning and the token "once"; the same answer sent with that token gives an empty result
 * and passes. The match is case-sensitive, so "Gift" passes straight away.
 */
function check(answer: string, token?: string): SensitiveWordCheck {
  if (answer.includes('bribe')) return { approval_sensitive_result: { decision: 'BLOCKED', matched_words: ['bribe'] } };
  if (!answer.includes('gift') || token) return {};
  return { approval_sensitive_result: { decision: 'WARNING', matched_words: ['gift'] }, confirmation_token: 'once' };
}

/**
 * Always reports focus, so the sending service treats this page as the one in front.
 */
const GALLERY = { isFocused: () => true };

function Answering() {
  const [answer, setAnswer] = useState('');
  const [finding, setFinding] = useState<SensitiveFinding>();
  const [opensNext, setOpensNext] = useState(false);
  async function submit() {
    const sent = await send(GALLERY, {
      busy: false,
      // Passes on the token that send supplies, so a repeat after a warning reaches check with it
      // and is let through. The result is wrapped in data because send expects a response, not a
      // bare body.
      request: async (token) => ({ data: check(answer, token) }),
      // The body is already in the shape of a word check, so it is returned unchanged.
      sensitive: (body) => body,
    });
    // Set after every attempt, also when there is no finding, so the marked words of an earlier
    // warning disappear once an answer passes.
    setFinding(sent.finding);
    if (sent.done) _HandleError_('Sent');
  }
  // Path 22 and user 3 must match the query still being answered in queries. Those same three
  // queries supply the list of answerers.
  return (
    <Specimen title='Answering: "gift" warns, "bribe" blocks'>
      <WorkflowAnswerQueryCell
        pathId={22}
        currentUserId={3}
        questioner={NAMES[0]}
        question={QUESTION}
        answerers={queries}
        onChangeAnswer={setAnswer}
        submitAnswerHandler={submit}
        sensitiveMatchedWords={finding?.matchedWords}
        sensitiveDecision={finding?.decision}
        ApproveFlag
        successiveActiveFlag={opensNext}
        onChangeSuccessiveFlag={() => setOpensNext(!opensNext)}
      />
    </Specimen>
  );
}

/**
 * The last query sample adds two open queries to the shared three, which makes five answerers. The
 * fifth is user 1, who is also the one asking.
 */
export default function Workflow() {
  return (
    <View style={{ backgroundColor: surface.card }}>
      <Timelines />
      <Editor />
      <Specimen title="Extra approvers; a highlighted avatar">
        <WorkflowApproverCell index={0} approver="YS" approverTitle="Sales/Yuki Sato" type="Approval" reason={LONG} />
        <WorkflowApproverCell index={1} approver="小明" approverTitle="王小明" type="CC" />
        <View style={{ padding: space.md }}>
          <WorkflowUserIcon name="MK" radius={24} highlighted />
        </View>
      </Specimen>
      <Specimen title="A question with five answerers">
        <WorkflowQueryEditCell
          question={QUESTION}
          questioner_user_name={NAMES[0]}
          answerers={[...queries, node(24, 1, 5, asked), node(25, 1, 1, asked)]}
          onAddPress={tell('Add')}
          onRemovePress={tell('Remove')}
        />
      </Specimen>
      <Answering />
    </View>
  );
}
