/*
 * Chooses the card for one timeline item by its cellType and draws it inside the frame that
 * containerProps describes. A query item gets the question card, any other the approver card,
 * whose handlers are bound to the item's path id beforehand.
 */
import { ClaimHeaderCellTypeEnum } from '@/common/enums';
import type { WorkflowTimelineItem } from './multiLineTimeline';
import { WorkflowBaseContent } from './WorkflowBaseContent';
import { WorkflowContainer } from './WorkflowContainer';
import { WorkflowQueryContent } from './WorkflowQueryContent';

type NodeHandler = (pathId: number) => void;

interface WorkflowTimelineCardProps {
  item: WorkflowTimelineItem;
  onToggleQueries: NodeHandler;
  onPressRichText: NodeHandler;
  /** Given for an approver whom the viewer may remove. */
  onPressRemove?: NodeHandler;
}

/** One item of `generateMultiLineWorkflowContentArray`: the right card in its frame. */
export function WorkflowTimelineCard({
  item,
  onToggleQueries,
  onPressRichText,
  onPressRemove,
}: WorkflowTimelineCardProps) {
  const { path_id: pathId } = item;
  // Gives undefined when the handler or the path id is missing, so the card gets no handler
  // instead of one without an id. A path id of 0 still counts.
  const forNode = (handler?: NodeHandler) => (handler && pathId !== undefined ? () => handler(pathId) : undefined);
  // The question card takes onPressRichText unbound, because one question can hold several
  // answers, each with its own path id.
  return (
    <WorkflowContainer {...item.containerProps}>
      {item.cellType === ClaimHeaderCellTypeEnum.WorkflowQuery ? (
        <WorkflowQueryContent {...item.contentProps} onPressRichText={onPressRichText} />
      ) : (
        <WorkflowBaseContent
          {...item.contentProps}
          removeFlag
          onPressRemove={forNode(onPressRemove)}
          onPress={forNode(onToggleQueries)}
          onPressRichText={forNode(onPressRichText)}
        />
      )}
    </WorkflowContainer>
  );
}
