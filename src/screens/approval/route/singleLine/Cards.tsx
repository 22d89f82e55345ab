/*
 * Draws the two sorts of card in a single-line route: steps that the route already has, and
 * entries that the submitter has added, which can be swiped and deleted. Both end in the same base
 * cell and show a number only if they are given an index. An added entry holds ids, not names, so
 * its card looks the names up in the workflow context and the store. Swipes and removals are
 * reported to the parent, which owns the list.
 */
import type { ApproverEntry } from '@contract/workflow';
import { getDisplayKey } from '@/common/columns/keys';
import { getFndUserFullName } from '@/common/users';
import { getWorkflowAbbreviation, getWorkflowApproverAttachmentUrl } from '@/common/workflow/node';
import { getStatusTitle } from '@/common/workflow/status';
import type { ApproverRow } from '@/common/workflow/timeline';
import { SwipeableContainerCell, type SwipeOpenHandler } from '@/components/UIComponent/cells/SwipeableContainerCell';
import { ink } from '@/components/UIComponent/foundation';
import { getWorkflowApprover } from '@/components/UIComponent/workflow/approverCard';
import { useWorkflowContext } from '@/components/UIComponent/workflow/hooks';
import { getWorkflowInfoCellProps } from '@/components/UIComponent/workflow/singleLineCell';
import { WorkflowBaseInfoCell } from '@/components/UIComponent/workflow/WorkflowBaseInfoCell';
import { t } from '@/i18n';
import { formatAvatarText } from '@/services/engine';
import { useAppSelector } from '@/store';

/**
 * The overrides must stay after the spread, or the values derived from the row would win over
 * them.
 */
export function ProposedCard({ row, index }: { row: ApproverRow; index?: number }) {
  return (
    <WorkflowBaseInfoCell
      {...getWorkflowInfoCellProps(row, useWorkflowContext())}
      bodyContentArray={undefined}
      richTextFlag={false}
      showOpenDate={false}
      sequenceNum={index}
      showSequenceNum={index !== undefined}
    />
  );
}

/**
 * `sequence` is the step that the entry follows, and `index` is the number drawn on the card. They
 * differ: a copy after step 2 can have sequence 2 and index 7.
 */
interface AddedCardProps {
  entry: ApproverEntry;
  sequence: number;
  index?: number;
  onSwipeOpen: SwipeOpenHandler;
  onRemove: () => void;
}

/** It goes by name even where the company hides its approvers. */
export function AddedCard({ entry, sequence, index, onSwipeOpen, onRemove }: AddedCardProps) {
  const { type, user_id, position_id } = entry;
  const { users } = useWorkflowContext();
  // Selects the text by key, so the card draws again once fetchPicked has brought the name in.
  // Until then, and for an entry without a position, there is no name.
  const position_name = useAppSelector((state) =>
    position_id ? state.claimHeaderReducer.global_display_info[getDisplayKey('position', position_id)] : undefined,
  );
  const node = { ...entry, user_name: getFndUserFullName(users, user_id), position_name };
  // Joins type, step and id: a copy to user 5 after step 2 gives C_2_5, hence the testIDs
  // WORKFLOW_C_2_5 and WORKFLOW_remove_C_2_5.
  const name = `${type}_${sequence}_${position_id ?? user_id}`;
  const remove = {
    actionText: t('button.delete'),
    actionTextColor: ink.inverse,
    actionBackgroundColor: ink.danger,
    testID: `WORKFLOW_remove_${name}`,
    onPress: onRemove,
  };
  return (
    <SwipeableContainerCell viewOnly={false} testID={`WORKFLOW_${name}`} actions={[remove]} onSwipeOpen={onSwipeOpen}>
      <WorkflowBaseInfoCell
        workflowItem={node}
        title={getWorkflowApprover(node, { users })}
        approver={getWorkflowAbbreviation(node, false, formatAvatarText)}
        approverAttachmentUrl={getWorkflowApproverAttachmentUrl(node, users)}
        type={t(`workflow.Type${type}`)}
        dateInfo={t('workflow.New')}
        descriptionInfo={entry.reason}
        statusTitle={getStatusTitle('open')}
        statusCode="open"
        sequenceNum={index}
        showSequenceNum={index !== undefined}
        hasDetailFlag={false}
      />
    </SwipeableContainerCell>
  );
}
