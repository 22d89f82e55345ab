import type { Cells, Room } from '../../screen/types';
import { fetchPickedUsers, takeApproverList } from './actApprovers';
import { ExtraApproverCell } from './ExtraApproverCell';
import { AnswerCell, OwnQueryCell } from './QueryCells';
import { readWorkflowButtons } from './readButtons';
import { readWorkflowRows, type WorkflowRow } from './readRows';
import { CardCell, HistoryCell, ManagerCell, NodeCell, NoRouteCell, QueryCell } from './TimelineCells';

/** The approval route, and the queries on it. */
export const workflowRoom: Room = {
  sections: { workflow: { actions: readWorkflowButtons, rows: readWorkflowRows } },
  cells: {
    claim_approver: ExtraApproverCell,
    workflow: NodeCell,
    workflow_query: QueryCell,
    workflow_card: CardCell,
    workflow_no_data: NoRouteCell,
    workflow_history: HistoryCell,
    workflow_manager: ManagerCell,
    workflow_add_query: OwnQueryCell,
    workflow_answer_query: AnswerCell,
  } satisfies Cells<WorkflowRow>,
  answers: { approver_list: takeApproverList, answerer_add: fetchPickedUsers, approver_add: fetchPickedUsers },
};
