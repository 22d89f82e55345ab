/*
 * Lists workflow nodes for one of two purposes, told apart by application_column_name. For a
 * fallback, a tap chooses the node and leaves the screen at once, handing the choice to the screen
 * named by Root if there is one. For a reminder, a tap only marks a node, and the button below
 * sends the reminder after a confirmation. The screen then stays open and loads the list again.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { WorkflowPath } from '@contract/workflow';
import { asNumber } from '@/common/json';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { Icon, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { NoDataBackgroundView } from '@/components/UIComponent/kit/NoDataBackgroundView';
import { Loaded } from '@/components/UIComponent/Loaded';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { _HandleError_, notice } from '@/services/alerts';
import { getWorkflowFallBackList, getWorkflowReminderList, workflowReminder } from '@/services/api/workflow';
import { fetchDisplayTexts, fetchUsers } from '@/services/document/lookups';
import { useLoad } from '@/services/loading/useLoad';
import { useNavigator, type ScreenParams, type ScreenProps } from '@/services/navigation';
import { send } from '@/services/sending';
import { useAppSelector } from '@/store';
import { NodeRow } from './NodeRow';
import { canRemind, codedValuesOfNodes } from './readNode';

/**
 * Missing ids are sent as 0. Only the fallback list depends on the path, as the reminder list is
 * asked for by document alone.
 */
function fetchNodes(params: ScreenParams<'WorkflowNodePicker'>): Promise<WorkflowPath[]> {
  const document = [params.header_id ?? 0, params.header_type_id ?? 0] as const;
  if (params.application_column_name === 'reminder') return getWorkflowReminderList(...document);
  return getWorkflowFallBackList(params.path_id ?? 0, ...document);
}

/** Picks the node to which a document goes back, or one whose approver is reminded from here. */
export function WorkflowNodePickerScreen({ params }: ScreenProps<'WorkflowNodePicker'>) {
  const navigator = useNavigator();
  const isReminder = params.application_column_name === 'reminder';
  // The least number of hours between reminders. It is 0 for a fallback and when the parameter
  // gives no number; then the tip is hidden.
  const hours = isReminder ? (asNumber(params.reminder_time) ?? 0) : 0;
  const positions = useAppSelector((state) => state.baseDataReducer.fnd_position.hash);
  // A fallback starts from the choice made earlier, a reminder from none, so its button is
  // disabled until a tap.
  const [selected, setSelected] = useState(isReminder ? undefined : params.selected);
  const [nodes, setNodes] = useState<readonly WorkflowPath[]>([]);

  const load = useLoad({
    load: () => fetchNodes(params),
    onLoaded(offered) {
      // An empty answer is reported in words that fit the purpose, and no names are looked up.
      if (offered.length === 0) {
        return _HandleError_(t(isReminder ? 'MSG.WorkflowNoReminderList' : 'MSG.WorkflowNoFallbackList'));
      }
      setNodes(offered);
      // Neither lookup is awaited, so the list does not wait for names.
      fetchDisplayTexts(codedValuesOfNodes(offered));
      fetchUsers(offered.map((node) => node.user_id));
    },
  });

  function select({ path_id }: WorkflowPath, selected_display: string) {
    // A second tap on the marked node clears it. Returning here keeps a reminder from ever leaving
    // the screen on a tap.
    if (isReminder) return setSelected(selected === path_id ? undefined : path_id);
    setSelected(path_id);
    // Without a Root there is no screen to hand the choice to, so this just goes back.
    if (!params.Root) return navigator.goBack();
    navigator.handBack(params.Root, {
      selected_path_id: path_id,
      selected_display,
      application_column_name: 'fallback',
    });
  }

  async function remind() {
    // Also narrows the type, so that the request below gets a number.
    if (selected === undefined) return;
    const { done } = await send(navigator, {
      ask: { title: t('HUD.ConfirmToRemind'), message: t('HUD.ConfirmToRemind.message'), destructive: true },
      busy: t('HUD.Sending'),
      request: () => workflowReminder([selected]),
    });
    // When it was not done, the mark stays and the user can try again without choosing anew.
    if (!done) return;
    // Cleared before the notice and the reload, so the button is disabled meanwhile and the same
    // node is not reminded twice by a further press.
    setSelected(undefined);
    await notice({ title: t('MSG.ReminderSuccess') });
    // canRemind reads last_reminder_time from the nodes, so only a fresh list can show the
    // reminded node as not yet due.
    await load.reload();
  }

  return (
    <ScreenFrame title={isReminder ? t('Approver.pickReminderNode') : undefined} style={styles.page}>
      <ScrollView contentContainerStyle={styles.list}>
        {hours !== 0 && (
          <View style={styles.tips}>
            <Icon name="RuleResultWarnIcon" size={14} style={styles.tipsIcon} />
            <Text color={ink.warning} style={styles.tipsText}>
              {hours > 0 && t('Tips.workflow.reminder', { reminder_time: hours })}
            </Text>
          </View>
        )}
        <Loaded load={load}>
          {nodes.length === 0 && (
            <NoDataBackgroundView description={t('MSG.NoAvailableData')} backgroundColor={surface.page} />
          )}
          {nodes.map((node) => (
            <NodeRow
              key={node.path_id}
              node={node}
              selected={node.path_id === selected}
              disabled={isReminder && !canRemind(node, hours, positions)}
              onSelect={(display) => select(node, display)}
            />
          ))}
        </Loaded>
      </ScrollView>
      {isReminder && nodes.length > 0 && (
        <ClaimActionButton
          actions={[
            {
              title: t('button.confirm'),
              disable: selected === undefined,
              testID: 'approver_reminder',
              onPress: remind,
            },
          ]}
        />
      )}
    </ScreenFrame>
  );
}

/**
 * The list grows to the full height even when short, which leaves room for the empty view.
 */
const styles = StyleSheet.create({
  page: { backgroundColor: surface.page },
  list: { flexGrow: 1, gap: space.sm, paddingVertical: space.sm },
  tips: { flexDirection: 'row', gap: space.sm, paddingHorizontal: space.lg, paddingVertical: space.sm },
  tipsIcon: { marginTop: 3 },
  tipsText: { flex: 1 },
});
