/*
 * Serves an approver's work, from the lists of waiting and decided tasks through opening a
 * document to deciding, editing, taking back and giving feedback. Handlers turn a path id into a
 * task, or a header id into a visible document, and pass it to the approval functions, which work
 * on the shared state in `c.var`. A path id stands for one node of a document's workflow, a header
 * id for the document itself. A decision returns an objection or nothing: the single route hands
 * the objection back as data, the batch route turns it into a refusal.
 */
import type { ListCondition, WorkflowColumnDetail } from '@contract/api/approval';
import { addApprovers, ask, removeAddition } from '../approval/additions';
import { addFeedback, cancelFeedback, ownFeedback, saveAudit } from '../approval/audit';
import type { Objection } from '../approval/decisions';
import { decide, editableColumns, keepEdits, takeBack, waitingTask } from '../approval/decisions';
import { presentFindings } from '../approval/findings';
import {
  allWaitingTasks,
  decidedTasks,
  inboxSummary,
  isBatchable,
  presentDecided,
  presentWaiting,
  waitingTasks,
} from '../approval/inbox';
import type { Task } from '../documents/access';
import { byHeaderId, isNodeOf, nodesOf, ownTask, visible } from '../documents/access';
import { presentDocument } from '../documents/present';
import type { Call } from '../http/call';
import { DESK, done, MINI, paged, pageOf, PRODUCT, routes } from '../http/call';
import { fieldsOf } from '../http/input';
import { badRequest } from '../http/refusal';
import type { Say } from '../language';

const LISTS = `${PRODUCT}/document/v2/list`;
const FEEDBACK = `${PRODUCT}/valRuleResultFeedback`;

/**
 * Joins the lookup and the access check, so that a handler with a header id from the request can't
 * do one without the other.
 */
const visibleDocument = (c: Call, headerId: unknown) => visible(c.var, byHeaderId(c.var.state, headerId));

/**
 * The two lists differ only in the field that holds the creator: `created_by` for waiting tasks,
 * `submit_user` for the history. The caller passes that code in, and the other conditions are
 * shared.
 */
function filterColumns(say: Say, creatorCode: string): ListCondition[] {
  const columns = [
    ['header_type_id', say('Document Type', '单据类型'), 'header_type', 'in'],
    [creatorCode, say('Creator', '创建人'), 'user', 'in'],
    ['total_amount', say('Amount', '金额'), 'amount', 'scope'],
    ['submit_date', say('Submit Date', '提交日期'), 'date', 'scope'],
    ['charge_department', say('Department', '部门'), 'department', 'in'],
  ] as const;
  // The sequence starts at 1 and follows the order of the rows above, so moving a row there also
  // moves its condition.
  return columns.map(([code, name, type, condition_type], index) => ({
    code,
    name,
    type,
    condition_type,
    enabled_flag: 'Y',
    sequence_num: index + 1,
  }));
}

function columnRights(task: Task): WorkflowColumnDetail[] {
  // Only columns that may be edited are listed, each as writable, visible and optional. A column
  // that is missing from the answer is one that this task doesn't open for editing.
  const columns = editableColumns(task).map(
    (application_column_name) =>
      ({ application_column_name, read_only: 'N', hidden_flag: 'N', required_flag: 'N' }) as const,
  );
  // Without editable columns the answer is an empty list, not a header entry with no columns in
  // it.
  return columns.length > 0 ? [{ type: 'header', columns }] : [];
}

function presentObjection(c: Call, { document }: Task, objection: Objection | undefined) {
  // No objection becomes an empty record, and an objection without `findings` goes out unchanged.
  // Only findings need work, as their texts have to be put into the caller's language.
  if (!objection || !('findings' in objection)) return objection ?? {};
  return { val_rule_result: presentFindings(document, objection.findings, c.var.language) };
}

/** A batch has no way to confirm a warning, so whatever stands against a decision refuses it. */
function decideInBatch(c: Call) {
  // The task is fetched before the decision, because the refusals below need its document and
  // number.
  const task = waitingTask(c.var, c.var.body['path_id']);
  const number = task.document.document_num;
  // This check has to come before `decide`: a task that must be opened first is refused while
  // nothing has been decided yet.
  if (!isBatchable(task))
    throw badRequest(`${number} has to be opened for a decision.`, `${number} 需打开单据后审批。`);
  // No edits are passed here, unlike in the single decision, as a batch sends only the decision
  // itself.
  const objection = decide(c.var, c.var.body);
  if (!objection) return done(c);
  // An objection without findings is taken to be about the comment. If `decide` gets another kind
  // of objection, this line has to tell them apart.
  if (!('findings' in objection)) throw badRequest('The comment contains sensitive words.', '审批意见包含敏感词。');
  const reasons = presentFindings(task.document, objection.findings, c.var.language).map(
    (result) => result.exception_message,
  );
  // One text is enough here, because the messages are already in the caller's language. Two
  // findings on document 12 read as "12: first message second message".
  throw badRequest(`${number}: ${reasons.join(' ')}`);
}

/**
 * Most answers are wrapped by `done`, but the history list, the waiting path ids and the opened
 * documents go out as bare JSON, so changing one to the other changes what the client receives.
 * The history is cut to its page before it is presented, which spares the work for the tasks
 * outside it. In `approve/add/v2` the type `Q` asks a question, and any other type adds approvers.
 */
export const approvalRoutes = routes()
  .post(`${MINI}/claim/approvelist`, (c) =>
    done(
      c,
      paged(waitingTasks(c.var, c.var.body), c.var.body, (task) => presentWaiting(c.var, task)),
    ),
  )
  .post(`${MINI}/approve/history/list`, (c) =>
    c.json(pageOf(decidedTasks(c.var, c.var.body), c.var.body).map((task) => presentDecided(c.var, task))),
  )
  .get(`${MINI}/approve/list`, (c) =>
    c.json({ approve: allWaitingTasks(c.var).map(({ node }) => ({ path_id: node.path_id })) }),
  )
  .get(`${LISTS}/approval_list/summary`, (c) => done(c, inboxSummary(c.var)))
  .get(`${LISTS}/config/condition/enabled/approveList`, (c) => done(c, filterColumns(c.var.say, 'created_by')))
  .get(`${LISTS}/config/condition/enabled/approvalHistory`, (c) => done(c, filterColumns(c.var.say, 'submit_user')))
  .get(`${DESK}/claimheader/approve/request/pathid/:id`, (c) => {
    // Two checks apply: the task has to be the caller's own, and its document has to be visible to
    // them. The node goes along so that the document is presented for this very task.
    const { document, node } = ownTask(c.var, c.req.param('id'));
    return c.json(presentDocument(c.var, visible(c.var, document), node));
  })
  .get(`${DESK}/claimheader/approve/request/history/:id`, (c) => {
    const document = visibleDocument(c, c.req.param('id'));
    // The id in this address is a document's, so the caller's node has to be searched for: the
    // first finished one that is theirs. If there is none, the document is still shown, without a
    // node. If they had several, the earliest in the order of `nodesOf` counts.
    const node = nodesOf(document).find((known) => known.end_date && isNodeOf(c.var, { document, node: known }));
    return c.json(presentDocument(c.var, document, node));
  })
  .get(`${PRODUCT}/document/v2/fnd_workflow_column_detail`, (c) =>
    done(c, columnRights(ownTask(c.var, c.req.query('pathId')))),
  )
  .put(`${PRODUCT}/document/v2/one/approve`, (c) => {
    // The decision is nested under `workflow`, while the body around it carries the approver's
    // edits. That is why `decide` gets both.
    const decision = fieldsOf(c.var.body['workflow']);
    const task = waitingTask(c.var, decision['path_id']);
    // An objection is a normal answer here, so that the approver can read the findings and decide
    // again.
    return done(c, presentObjection(c, task, decide(c.var, decision, c.var.body)));
  })
  .put(`${PRODUCT}/document/v2/one/approve/save`, (c) => {
    // Keeps the edits without deciding. The task still has to be waiting for the caller, just as
    // for a decision.
    keepEdits(c.var, waitingTask(c.var, fieldsOf(c.var.body['workflow'])['path_id']), c.var.body);
    return done(c);
  })
  .post(`${LISTS}/batchApprove`, decideInBatch)
  .post(`${PRODUCT}/workflow/withdraw`, (c) => {
    takeBack(c.var, c.var.body['path_id']);
    return done(c);
  })
  .delete(`${PRODUCT}/workflow/richText/:id`, (c) => {
    // The node belongs to the shared state, so clearing the field on it is the whole change. Going
    // through `waitingTask` limits this to a task that still waits for the caller.
    waitingTask(c.var, c.req.param('id')).node.rich_text = undefined;
    return done(c);
  })
  .post(`${DESK}/approve/add/v2`, (c) =>
    done(c, null, (c.var.body['type'] === 'Q' ? ask : addApprovers)(c.var, c.var.body)),
  )
  .post(`${DESK}/approve/delete`, (c) => {
    removeAddition(c.var, c.var.body['path_id']);
    return done(c);
  })
  .post(`${PRODUCT}/valRule/intelligent_auditing/find`, (c) => {
    // Shows the findings stored with the document and doesn't work them out again, so they stay
    // the ones that feedback and audits refer to.
    const document = visibleDocument(c, c.var.body['headerId']);
    return done(c, presentFindings(document, document.findings, c.var.language));
  })
  .post(`${PRODUCT}/valRule/intelligent_auditing/save`, (c) => {
    saveAudit(c.var, c.var.body);
    return done(c);
  })
  .get(`${FEEDBACK}/list`, (c) => done(c, ownFeedback(c.var, visibleDocument(c, c.req.query('header_id')))))
  .post(`${FEEDBACK}/add`, (c) => {
    addFeedback(c.var, c.var.body);
    return done(c);
  })
  .get(`${FEEDBACK}/cancel`, (c) => {
    cancelFeedback(c.var, c.req.query('id'));
    return done(c);
  });
