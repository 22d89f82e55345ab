/*
 * Draws the rows of a workflow's timeline: nodes and queries of a single-line route, cards of a
 * multi-line one, the text for no route, and the links to the history and the route's management.
 * A press passes the screen, and for a node, query or card also its path id, to an action. What is
 * unfolded is held in the screen's state, so the cells keep no state of their own.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { flexible, Icon, ink, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { useWorkflowContext } from '@/components/UIComponent/workflow/hooks';
import { BottomRule } from '@/components/UIComponent/workflow/parts';
import { getWorkflowInfoCellProps } from '@/components/UIComponent/workflow/singleLineCell';
import { WorkflowBaseInfoCell } from '@/components/UIComponent/workflow/WorkflowBaseInfoCell';
import { WorkflowQueryInfoCell } from '@/components/UIComponent/workflow/WorkflowQueryContent';
import { WorkflowTimelineCard } from '@/components/UIComponent/workflow/WorkflowTimelineCard';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { useTheme } from '@/store';
import type { ScreenPartProps } from '../../screen/types';
import { manageRoute, removeAddedNode } from './actApprovers';
import { showWorkflowHistory, showWorkflowRichText, switchWorkflowStatus } from './actTimeline';
import { isRemovable } from './readRoute';
import type { WorkflowCellProps } from './readRows';

/** A node of a single-line route. Its row is new whenever a node is folded or the approver's node changes. */
export function NodeCell({ row: { node }, screen }: WorkflowCellProps<'workflow'>) {
  const context = useWorkflowContext();
  // The handlers and the unfolded check need a number, so a missing id counts as 0 there. The
  // background compares the raw path_id.
  const { path_id: pathId = 0 } = node.data;
  // The approver's node and the unfolded ids are read straight from the state, without a
  // subscription. That works because the row is new when either changes; a row kept the same would
  // go on showing the old state.
  return (
    <WorkflowBaseInfoCell
      {...getWorkflowInfoCellProps(node, context, () => showFailureOf(showWorkflowRichText(screen, pathId)))}
      backgroundColor={node.data.path_id === screen.state.pathId ? Colors.DefaultActionBackground : surface.card}
      showDetailFlag={screen.state.showWorkflowDetail.includes(pathId)}
      removeFlag={isRemovable(screen, node.data)}
      onPressRemove={() => showFailureOf(removeAddedNode(screen, pathId, 'step'))}
      onPress={() => switchWorkflowStatus(screen, pathId)}
    />
  );
}

/**
 * A query's rich text opens by the id that the cell passes back, not by one taken from the row.
 */
export function QueryCell({ row, screen }: WorkflowCellProps<'workflow_query'>) {
  return (
    <WorkflowQueryInfoCell item={row.query} onPressRichText={(id) => showFailureOf(showWorkflowRichText(screen, id))} />
  );
}

/** A node or a query of a multi-line route. */
export function CardCell({ row: { item }, screen }: WorkflowCellProps<'workflow_card'>) {
  // The card learns from the handler itself whether it can be removed, so it is undefined when
  // isRemovable says no. NodeCell passes a flag beside its handler instead. Both remove as 'step',
  // while an answerer is removed under a kind of its own.
  return (
    <WorkflowTimelineCard
      item={item}
      onToggleQueries={(id) => switchWorkflowStatus(screen, id)}
      onPressRichText={(id) => showFailureOf(showWorkflowRichText(screen, id))}
      onPressRemove={isRemovable(screen, item) ? (id) => showFailureOf(removeAddedNode(screen, id, 'step')) : undefined}
    />
  );
}

/**
 * It needs nothing from the row or the screen, so it takes no props.
 */
export function NoRouteCell() {
  return (
    <View>
      <Text color={ink.soft} style={styles.empty}>
        {t('workflow.NoCurrentWorkflow')}
      </Text>
      <BottomRule isFull />
    </View>
  );
}

/**
 * Shared by the two links below, so that they look and respond alike. The title takes the free
 * width and is aligned right, which keeps it next to the arrow.
 */
function LinkRow({ title, onPress }: { title: string; onPress: () => void }) {
  const color = useTheme().action.positive.primary;
  return (
    <Touchable role="link" onPress={onPress} style={styles.link}>
      <Text weight="bold" align="right" color={color} style={flexible}>
        {title}
      </Text>
      <Icon name="ArrowRight" size={16} color={color} />
    </Touchable>
  );
}

export function HistoryCell({ screen }: ScreenPartProps) {
  return <LinkRow title={t('workflow.ViewHistoryWorkflow')} onPress={() => showWorkflowHistory(screen)} />;
}

/**
 * Like the history link it checks no right itself: wherever its row is present, the link can be
 * pressed.
 */
export function ManagerCell({ screen }: ScreenPartProps) {
  return <LinkRow title={t('Approver.EditWorkflow')} onPress={() => manageRoute(screen)} />;
}

/**
 * The link has a minimum height and not a fixed one: a short title still leaves enough to touch,
 * and one that wraps makes the row grow.
 */
const styles = StyleSheet.create({
  empty: { paddingHorizontal: space.lg, paddingVertical: space.md },
  link: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'flex-end',
    gap: space.xs,
    paddingHorizontal: space.lg,
  },
});
