/*
 * Turns flat timeline rows into cells: nodes of the workflow path, and the queries asked about
 * them. Which nodes are open is the caller's state, passed in as `expanded`. A press on a node
 * reports its id through `onToggle`, and the new set then shows or hides that node's queries.
 */
import type { ComponentProps } from 'react';
import type { WorkflowPath } from '@contract/workflow';
import { getFndUserFullName } from '@/common/users';
import type { TimelineRow } from '@/common/workflow/timeline';
import { useWorkflowContext } from '@/components/UIComponent/workflow/hooks';
import { getWorkflowInfoCellProps } from '@/components/UIComponent/workflow/singleLineCell';
import { WorkflowBaseInfoCell } from '@/components/UIComponent/workflow/WorkflowBaseInfoCell';
import { WorkflowQueryInfoCell } from '@/components/UIComponent/workflow/WorkflowQueryContent';

type PathId = WorkflowPath['path_id'];

export interface TimelineControls {
  /** The nodes whose queries are shown. */
  expanded: ReadonlySet<PathId>;
  onToggle: (pathId: PathId) => void;
  onOpenNote: (pathId: PathId) => void;
}

interface SingleLineTimelineProps extends TimelineControls {
  rows: readonly TimelineRow[];
  /** What this screen shows differently of a node. */
  cellOf?: (node: WorkflowPath) => Partial<ComponentProps<typeof WorkflowBaseInfoCell>>;
}

export function SingleLineTimeline({ rows, cellOf, expanded, onToggle, onOpenNote }: SingleLineTimelineProps) {
  const context = useWorkflowContext();
  return rows.map((row) => {
    if (row.type === 'Q') {
      // A query hangs on its node: without a parent id, or while the parent isn't in `expanded`,
      // it renders nothing.
      const { parent_id, question, created_by } = row.data;
      if (!parent_id || !expanded.has(parent_id)) return null;
      const item = { ...row.data, questioner_user_name: getFndUserFullName(context.users, created_by) };
      return <WorkflowQueryInfoCell key={`${parent_id}_${question}`} item={item} onPressRichText={onOpenNote} />;
    }
    const { path_id } = row.data;
    // Spread order decides: `cellOf` overrides the shared props, but expansion and the press come
    // last, so no screen can replace them.
    return (
      <WorkflowBaseInfoCell
        key={path_id}
        {...getWorkflowInfoCellProps(row, context, () => onOpenNote(path_id))}
        {...cellOf?.(row.data)}
        showDetailFlag={expanded.has(path_id)}
        onPress={() => onToggle(path_id)}
      />
    );
  });
}
