/*
 * Lets the submitter build up insertions in a proposed route and submit them with the claim. The
 * insertions are the one piece of state that is edited here; both the cells on screen and the list
 * to send are derived from them and the route at each render, so the two can't drift apart. A
 * press on an add cell opens a picker, and the choice comes back later through the callback that
 * was given with it. The frame around the cells does the submitting.
 */
import { useState } from 'react';
import { useSingleOpenRow } from '@/components/UIComponent/cells/SwipeableContainerCell';
import { t } from '@/i18n';
import type { ScreenProps } from '@/services/navigation';
import { useAppSelector, useUserId } from '@/store';
import { kindOf, type EntryKind } from '../entries';
import { mayOwnerAddPositions } from '../pickers';
import { SubmissionFrame } from '../submission/SubmissionFrame';
import { usePicking } from '../submission/usePicking';
import { AddApproverCell, WorkflowAddActionCell } from './AddCells';
import { AddedCard, ProposedCard } from './Cards';
import {
  generateApproverList,
  generateEditArray,
  getTakenIds,
  NO_INSERTIONS,
  withEntries,
  withoutEntry,
  type EditCell,
} from './insertions';

/**
 * A row with nothing to close, so that add can report an opened row to onSwipeOpen when no card
 * was swiped.
 */
const NO_ROW = { close() {} };

/** The last step of a submission: the submitter inserts approvers and copies into the proposed route. */
export function WorkflowEditScreen({ name, params }: ScreenProps<'WorkflowEdit'>) {
  const [insertions, setInsertions] = useState(NO_INSERTIONS);
  const withPositions = useAppSelector(mayOwnerAddPositions);
  const userId = useUserId();
  const pick = usePicking(name);
  const onSwipeOpen = useSingleOpenRow();

  function add(sequence: number, kind: EntryKind) {
    onSwipeOpen(NO_ROW);
    // The ids to exclude are taken from the insertions as they are at the press. The choice
    // arrives after other screens have been open, so onPicked updates from the latest state rather
    // than from this render's copy.
    pick({
      kind,
      title: t(kind === 'position' ? 'Approver.PickerType.approve.position' : 'Approval.AddApprover'),
      taken: getTakenIds(insertions, sequence, kind, userId),
      onPicked: (entries) => setInsertions((before) => withEntries(before, sequence, entries)),
    });
  }

  function draw(cell: EditCell) {
    const { sequence_num: sequence } = cell;
    switch (cell.internal_type) {
      case 'add': {
        const id = `WORKFLOW_P_${sequence}`;
        return (
          <AddApproverCell key={id} testID={id} withPositions={withPositions} onPress={(kind) => add(sequence, kind)} />
        );
      }
      case 'copy': {
        const id = `WORKFLOW_C_${sequence}`;
        return (
          <WorkflowAddActionCell
            key={id}
            testID={id}
            typeTitle={t('workflow.TypeC')}
            onPress={() => add(sequence, 'copy')}
          />
        );
      }
      case 'workflow':
        return <ProposedCard key={cell.content.data.path_id} row={cell.content} index={cell.index} />;
      // Copies arrive as this type too. The same user may stand after several steps, or be both
      // approver and copy, so the key joins kind, step and id.
      case 'approver': {
        const { content: entry, index } = cell;
        // The entry must be passed on as the same object, because withoutEntry finds it by
        // identity; a clone would remove nothing.
        return (
          <AddedCard
            key={`${kindOf(entry)}_${sequence}_${entry.position_id ?? entry.user_id}`}
            {...{ entry, sequence, index, onSwipeOpen }}
            onRemove={() => setInsertions((before) => withoutEntry(before, entry))}
          />
        );
      }
    }
  }

  return (
    <SubmissionFrame params={params} insertions={generateApproverList(params.workflow, insertions)}>
      {generateEditArray(params.workflow, insertions).map(draw)}
    </SubmissionFrame>
  );
}
