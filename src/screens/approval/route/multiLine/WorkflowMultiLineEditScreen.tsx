/*
 * Lets a submitter insert approvers and copies into a route of parallel lines before sending it.
 * The route is coded once and made into an outline, while everything inserted lives apart in one
 * immutable state value. A press on an action cell opens the picker for a place, and its answer is
 * folded into that state. Each render derives both the drawn cells and the approver list for the
 * submission from the same outline and insertions, so the two agree.
 */
import { useMemo, useState } from 'react';
import type { ApproverEntry } from '@contract/workflow';
import { getDisplayKey } from '@/common/columns/keys';
import { uuid } from '@/common/uuid';
import { useWorkflowContext } from '@/components/UIComponent/workflow/hooks';
import {
  EditCellType,
  generateWorkflowEditContentProps,
  generateWorkflowEditPrototype,
  type CodedEntry,
  type InsertionPlace,
  type WorkflowEditCell,
} from '@/components/UIComponent/workflow/routeEditor';
import { WorkflowBaseContent } from '@/components/UIComponent/workflow/WorkflowBaseContent';
import { WorkflowContainer } from '@/components/UIComponent/workflow/WorkflowContainer';
import { t } from '@/i18n';
import { openNotePage } from '@/services/approval/notePage';
import { showFailureOf } from '@/services/failures';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { store, useAppSelector, useUserId } from '@/store';
import { idsOf, type ApproverKind, type EntryKind } from '../entries';
import { addAsApproverTitle, mayOwnerAddPositions } from '../pickers';
import { SubmissionFrame } from '../submission/SubmissionFrame';
import { usePicking } from '../submission/usePicking';
import { CopyAction, LineAction, SequenceAction } from './ActionCells';
import { codedNodes, getTakenIds, NO_INSERTIONS, withEntries, withoutEntry } from './insertions';
import { generateApproverList } from './readRequest';

/**
 * Makes a picked entry ready to insert. The fresh code is what a later removal finds it by, and
 * what the next link of a chain refers to, so it must differ for each insertion. The store is read
 * directly because this runs in a picker's callback, where hooks cannot be used.
 */
function coded(entry: ApproverEntry, created_by: number | undefined): CodedEntry {
  const texts = store.getState().claimHeaderReducer.global_display_info;
  const position_name = entry.position_id ? texts[getDisplayKey('position', entry.position_id)] : undefined;
  return { ...entry, position_name, created_by, external_path_code: uuid() };
}

/** The last step of a submission where routes run in parallel lines. */
export function WorkflowMultiLineEditScreen({ name, params }: ScreenProps<'WorkflowMultiLineEdit'>) {
  const { workflow: route } = params;
  const navigator = useNavigator();
  const context = useWorkflowContext();
  const userId = useUserId();
  const kinds: ApproverKind[] = useAppSelector(mayOwnerAddPositions) ? ['user', 'position'] : ['user'];
  const pick = usePicking(name);
  // Done once, in the state initialiser: nodes without a code get a random one here, and
  // insertions are filed under these codes. Coding anew on each render would cut the insertions
  // off from their lines.
  const [nodes] = useState(() => codedNodes(route));
  const outline = useMemo(() => generateWorkflowEditPrototype(nodes, context), [nodes, context]);
  const [insertions, setInsertions] = useState(NO_INSERTIONS);
  const { sequenceNumApproverHash, submitCopyList } = insertions;

  // Approvers are added to those already there, so these are passed as taken. Copies are picked as
  // a whole list, so the present ones are passed as selected and the answer replaces them.
  function add(place: InsertionPlace, kind: EntryKind) {
    pick({
      kind,
      title: kind === 'copy' ? t('Approver.PickerType.copy') : addAsApproverTitle(kind),
      taken: getTakenIds(route, insertions, place, kind, userId),
      selected: kind === 'copy' ? idsOf(kind, submitCopyList) : [],
      onPicked(picked) {
        const entries = picked.map((entry) => coded(entry, userId));
        // Built on the state at the time of the answer, not on the one this render closed over.
        setInsertions((before) => withEntries(before, place, entries));
      },
    });
  }

  function draw(cell: WorkflowEditCell) {
    switch (cell.type) {
      case EditCellType.Workflow: {
        // Without removeProps the handler stays undefined. With them, they carry the place and the
        // code by which withoutEntry finds the entry.
        const { key, path_id, containerProps, contentProps, removeProps } = cell.workflowItemProps;
        return (
          <WorkflowContainer key={key} {...containerProps}>
            <WorkflowBaseContent
              {...contentProps}
              removeFlag
              onPressRemove={removeProps && (() => setInsertions((before) => withoutEntry(before, removeProps)))}
              onPressRichText={() => showFailureOf(openNotePage(navigator, path_id))}
            />
          </WorkflowContainer>
        );
      }
      case EditCellType.SequenceAction: {
        // The place is "after this step"; number 0 stands before the first step.
        const { sequence_num } = cell.sequenceActionProps;
        const id = `WORKFLOW_A_${sequence_num}`;
        const onPress = (kind: ApproverKind) => add({ actionTarget: 'A', sequence_num }, kind);
        return <SequenceAction key={id} testID={id} kinds={kinds} onPress={onPress} />;
      }
      case EditCellType.LineAction: {
        // What remains beside the container's props is the place itself, line code included. Lines
        // of one step share the action and the number, as in WORKFLOW_H_2, so the React key also
        // needs the line code to stay unique.
        const { containerProps, ...place } = cell.lineActionProps;
        const id = `WORKFLOW_${place.actionTarget}_${place.sequence_num}`;
        return (
          <WorkflowContainer key={`${id}_${place.linePathCodeKey}`} {...containerProps}>
            <LineAction
              isHead={place.actionTarget === 'H'}
              testID={id}
              kinds={kinds}
              onPress={(kind) => add(place, kind)}
            />
          </WorkflowContainer>
        );
      }
      // The number 0 is only a filler: for the target C the insertions are changed, and the taken
      // ids found, without reading it.
      case EditCellType.CopyAction:
        return <CopyAction key={cell.type} onPress={() => add({ actionTarget: 'C', sequence_num: 0 }, 'copy')} />;
    }
  }

  return (
    <SubmissionFrame params={params} insertions={generateApproverList(route, outline, insertions)}>
      {generateWorkflowEditContentProps(outline, sequenceNumApproverHash, submitCopyList, context).map(draw)}
    </SubmissionFrame>
  );
}
