/*
 * Offers the decisions that can be taken on several inbox rows at once. The kind of inbox selects
 * the buttons, and the selection supplies the items, the summary and the state of the two
 * select-all rows. A press passes the items to startBatch or offerReports; the bar keeps no state
 * of its own and changes the selection solely through its callbacks.
 */
import { StyleSheet, View } from 'react-native';
import type { ApprovalDecision, ApprovalReport, InboxKind } from '@contract/api/approval';
import type { WorkflowStatus } from '@contract/workflow';
import { ClaimActionButton, type ActionButtonItem } from '@/components/UIComponent/BottomActionBar';
import { hairline, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t, type TextKey } from '@/i18n';
import { useNavigator } from '@/services/navigation';
import { useTheme } from '@/store';
import { CheckRow } from '../comment/CheckRow';
import { startBatch } from './actRow';
import type { Selection } from './readSelection';
import { offerReports } from './reports';

/**
 * Commenting has an empty list because that kind has no batch decision; the entry is still needed,
 * since the record must cover every InboxKind.
 */
const BUTTONS: Record<InboxKind, { title: TextKey; decision: WorkflowStatus; testID: string }[]> = {
  approving: [
    { title: 'Approval.RejectAll', decision: 'rejected', testID: 'ApprovalList_batch_reject' },
    { title: 'Approval.ApproveAll', decision: 'approved', testID: 'ApprovalList_batch_approve' },
  ],
  copied: [{ title: 'Approval.ConfirmAll', decision: 'confirmed', testID: 'ApprovalList_batch_approve' }],
  commenting: [],
};

interface BatchBarProps {
  kind: InboxKind;
  selection: Selection;
  reports: readonly ApprovalReport[];
  /** A decision of the batch that broke off last. */
  brokenOff?: ApprovalDecision;
  onSelectPage: () => void;
  onSelectAll: () => void;
}

export function BatchBar({ kind, selection, reports, brokenOff, onSelectPage, onSelectAll }: BatchBarProps) {
  const navigator = useNavigator();
  const modal = useModal();
  const toggle = { checkedColor: useTheme().action.positive.primary, style: styles.toggle };
  const items = selection.selected.map(({ item }) => item);
  // Without a selected row the buttons stay visible but disabled, and the summary line is left
  // out.
  const disable = items.length === 0;

  const actions = BUTTONS[kind].map(({ title, decision, testID }): ActionButtonItem => ({
    title: t(title),
    positive: decision !== 'rejected',
    disable,
    testID,
    // A broken-off decision goes along just with the button of the same status. After a broken-off
    // "rejected", pressing approve passes undefined instead.
    onPress: () => startBatch(navigator, items, decision, brokenOff?.status === decision ? brokenOff : undefined),
  }));
  // Put in front of the decisions, but just for the approving kind and when at least one report
  // exists. It works on the same selected items as they do.
  const viewReport: ActionButtonItem = {
    title: t('button.viewReport'),
    look: 'secondary',
    disable,
    testID: 'ApprovalList_batch_view_report',
    onPress: () => offerReports(navigator, modal, reports, items),
  };

  return (
    <View style={styles.bar}>
      {!disable && (
        <Text role="status" size="caption" color={ink.soft} style={styles.summary}>
          {selection.summary}
        </Text>
      )}
      <View style={styles.toggles}>
        <CheckRow
          {...toggle}
          title={t('button.pagingSelectAll')}
          checked={selection.pageSelected}
          onPress={onSelectPage}
        />
        <CheckRow
          {...toggle}
          title={t('button.fullSelectAll')}
          checked={selection.fullySelected}
          onPress={onSelectAll}
        />
      </View>
      <ClaimActionButton actions={kind === 'approving' && reports.length > 0 ? [viewReport, ...actions] : actions} />
    </View>
  );
}

const styles = StyleSheet.create({
  bar: { borderTopWidth: hairline, borderTopColor: surface.line, backgroundColor: surface.card },
  summary: { paddingTop: space.sm, paddingHorizontal: space.lg },
  toggles: { flexDirection: 'row', gap: space.md, paddingHorizontal: space.lg },
  toggle: { flex: 1 },
});
