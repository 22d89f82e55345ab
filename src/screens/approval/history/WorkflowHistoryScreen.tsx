/*
 * Shows one timeline for each source id, in the order of sourceIds, with its entries looked up in
 * workflowHash. A company flag picks between the multi-line and the single-line layout for the
 * whole page. Both take the same props and filter the mixed entries down to the kind they can
 * draw, while the screen owns the set of expanded nodes and opens the notes.
 */
import { ScrollView, StyleSheet } from 'react-native';
import type { WorkflowPath } from '@contract/workflow';
import { isRecord, isYes } from '@/common/json';
import type { TimelineRow } from '@/common/workflow/timeline';
import { space, surface } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { useWorkflowContext } from '@/components/UIComponent/workflow/hooks';
import { generateMultiLineWorkflowContentArray } from '@/components/UIComponent/workflow/multiLineTimeline';
import { WorkflowTimelineCard } from '@/components/UIComponent/workflow/WorkflowTimelineCard';
import { openNotePage } from '@/services/approval/notePage';
import { showFailureOf } from '@/services/failures';
import { useNavigator, type ScreenProps } from '@/services/navigation';
import { useAppSelector } from '@/store';
import { SingleLineTimeline, type TimelineControls } from '../SingleLineTimeline';
import { useToggledSet } from '../useToggledSet';

type Entry = WorkflowPath | TimelineRow;
type PathId = WorkflowPath['path_id'];

interface TimelineProps extends TimelineControls {
  entries: readonly Entry[];
}

/**
 * An entry whose data is a record counts as a timeline row, and the next guard takes all others as
 * nodes, so no entry is both or neither.
 */
const isRow = (entry: Entry): entry is TimelineRow => isRecord(entry.data);
const isNode = (entry: Entry): entry is WorkflowPath => !isRow(entry);

/** The earlier rounds of a document's approval, one timeline under the other. */
export function WorkflowHistoryScreen({ params }: ScreenProps<'WorkflowHistory'>) {
  // With no ids the page stays blank; an id that workflowHash lacks gets an empty timeline.
  const { sourceIds = [], workflowHash = {} } = params;
  const navigator = useNavigator();
  const companyFlags = useAppSelector((state) => state.baseDataReducer.user_data.company?.company_flag);
  // One set serves all rounds and is keyed by path id, not by round.
  const [expanded, toggle] = useToggledSet<PathId>();
  // Both candidates are module-level components, so the type stays the same between renders and
  // React keeps what is mounted below it.
  const Timeline = isYes(companyFlags?.workflow_multi_line_flag) ? MultiLineTimeline : SingleLineRound;
  return (
    <ScreenFrame style={styles.page}>
      <ScrollView contentContainerStyle={styles.content}>
        {sourceIds.map((id) => (
          <Timeline
            key={id}
            entries={workflowHash[id] ?? []}
            expanded={expanded}
            onToggle={toggle}
            onOpenNote={(pathId) => showFailureOf(openNotePage(navigator, pathId))}
          />
        ))}
      </ScrollView>
    </ScreenFrame>
  );
}

/**
 * Rows are dropped before the cards are built. expanded comes after the context in the spread, so
 * the page's own set wins.
 */
function MultiLineTimeline({ entries, expanded, onToggle, onOpenNote }: TimelineProps) {
  const context = useWorkflowContext();
  return generateMultiLineWorkflowContentArray(entries.filter(isNode), { ...context, expanded }).map((item) => (
    <WorkflowTimelineCard key={item.key} item={item} onToggleQueries={onToggle} onPressRichText={onOpenNote} />
  ));
}

function SingleLineRound({ entries, ...timeline }: TimelineProps) {
  return <SingleLineTimeline rows={entries.filter(isRow)} {...timeline} />;
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card }, content: { paddingBottom: space.xl } });
