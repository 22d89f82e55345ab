/*
 * Draws the two sides of a workflow question: the one the approver asks, with its answerers, and
 * the one that waits for the user's answer. Both take the question from the row's group and hand
 * input to the actions together with the screen. The text of an answer is held in the screen's
 * state under the path id, not in the cell.
 */
import { getFndUserFullName } from '@/common/users';
import { WorkflowAnswerQueryCell } from '@/components/UIComponent/workflow/WorkflowAnswerQueryCell';
import { WorkflowQueryEditCell } from '@/components/UIComponent/workflow/WorkflowQueryEditCell';
import { showFailureOf } from '@/services/failures';
import { getUserId } from '../../facts/document';
import { useScreenValue } from '../../screen/hooks';
import { changeAnswer, submitWorkflowAnswer, switchSuccessiveFlag } from './actAnswer';
import { addAnswerers, removeAddedNode } from './actApprovers';
import { getSuccessiveActiveFlag } from './readRoute';
import type { WorkflowCellProps } from './readRows';

/** A question that the approver has asked. */
export function OwnQueryCell({ row: { group }, screen }: WorkflowCellProps<'workflow_add_query'>) {
  // The user list is asked first, and the user's own full_name steps in when it yields an empty
  // name.
  const { user_data, fnd_user_list } = screen.store.baseDataReducer;
  return (
    <WorkflowQueryEditCell
      question={group.question}
      questioner_user_name={getFndUserFullName(fnd_user_list, getUserId(screen)) || user_data.full_name}
      answerers={group.answerers}
      onAddPress={() => addAnswerers(screen, group)}
      onRemovePress={(id) => showFailureOf(removeAddedNode(screen, id, 'answerer'))}
    />
  );
}

/** A question that waits for the user's answer. */
export function AnswerCell({ row: { group }, screen }: WorkflowCellProps<'workflow_answer_query'>) {
  // This id finds the text typed so far and goes along with each change and with the submission,
  // so all three must use the same value; a missing one counts as 0.
  const { path_id: pathId = 0 } = group;
  const current = useScreenValue(screen, ({ state }) => ({
    successiveActiveFlag: getSuccessiveActiveFlag(screen),
    sensitiveMatchedWords: state.sensitive_matched_words,
    sensitiveDecision: state.sensitive_decision,
  }));
  // With the path id as its key, React mounts a new cell for another question, so nothing held
  // inside the old one carries over.
  return (
    <WorkflowAnswerQueryCell
      {...current}
      key={pathId}
      pathId={pathId}
      currentUserId={group.user_id}
      questioner={group.questioner_user_name}
      question={group.question}
      answerers={group.answerers}
      answer={screen.state.answer_note_hash[pathId] ?? ''}
      ApproveFlag={screen.state.ApproveFlag}
      onChangeAnswer={(text) => changeAnswer(screen, text, pathId)}
      onChangeSuccessiveFlag={() => switchSuccessiveFlag(screen)}
      submitAnswerHandler={() => showFailureOf(submitWorkflowAnswer(screen, pathId))}
    />
  );
}
