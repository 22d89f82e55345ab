/** Reading more of the route. */
import { groupBy } from '@/common/lists';
import { generateWorkflowContentArray } from '@/common/workflow/timeline';
import { openNotePage } from '@/services/approval/notePage';
import type { ClaimScreen } from '../../screen/types';
import { isMultiLineRoute } from './readRoute';

/** Folds the queries of a node out, or in again. */
export function switchWorkflowStatus(screen: ClaimScreen, pathId: number): void {
  const open = screen.state.showWorkflowDetail;
  screen.setState({
    showWorkflowDetail: open.includes(pathId) ? open.filter((id) => id !== pathId) : [...open, pathId],
  });
}

export function showWorkflowRichText(screen: ClaimScreen, pathId: number): Promise<void> {
  return openNotePage(screen.navigator, pathId);
}

/** Each earlier submission had a route of its own, whose nodes share a `source_id`. */
export function showWorkflowHistory(screen: ClaimScreen): void {
  const nodes = (screen.claim.workflow_history ?? []).filter(({ source_id }) => source_id);
  const routes = groupBy(nodes, ({ source_id }) => Number(source_id));
  const drawn = [...routes].map(([id, route]) => [
    id,
    isMultiLineRoute(screen) ? route : generateWorkflowContentArray(route),
  ]);
  screen.navigator.push('WorkflowHistory', {
    workflowHash: Object.fromEntries(drawn),
    sourceIds: [...routes.keys()].sort((one, other) => one - other),
  });
}
