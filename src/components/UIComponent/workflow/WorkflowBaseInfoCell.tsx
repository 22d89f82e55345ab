/*
 * Renders one node of a single-line route, with an optional date banner above and a rule below.
 * Most texts arrive as props, while the approver's name and former department are worked out from
 * the node and the users in the workflow context. If the node's user isn't in that context, the
 * cell requests it after rendering. Folding and removing are left to the parent.
 */
import { useEffect } from 'react';
import { StyleSheet, View } from 'react-native';
import { getFndUser } from '@/common/users';
import { t } from '@/i18n';
import { fetchUsers } from '@/services/document/lookups';
import { showFailureOf } from '@/services/failures';
import { Icon, radius, space, surface, Touchable } from '../foundation';
import {
  getFormerDepartmentId,
  getQueryToggleInfo,
  getWorkflowApprover,
  getWorkflowStatusColorTheme,
} from './approverCard';
import { AddedBy, ApproverTitle, FormerDepartment, Notes, Problems, StatusRow } from './ApproverDetails';
import { useDepartmentName, useWorkflowContext } from './hooks';
import { BottomRule, getAvatarBadge, OpenDateBanner, SequenceNumber, Toggle } from './parts';
import type { SingleLineCell } from './singleLineCell';
import { WorkflowUserIcon } from './WorkflowUserIcon';

interface WorkflowBaseInfoCellProps extends SingleLineCell {
  /** In place of the name that the node goes by. */
  title?: string;
  backgroundColor?: string;
  /** The node's queries are shown. */
  showDetailFlag?: boolean;
  /** The bottom rule runs across the page. */
  bottonSeperateFlag?: boolean;
  /** Leaves no room for the sequence number. */
  disableMargin?: boolean;
  /**
   * Counts only together with onPressRemove; with either one missing the avatar is a plain view.
   */
  removeFlag?: boolean;
  onPressRemove?: () => unknown;
  /** Folds the node's queries in or out. */
  onPress?: () => void;
}

/**
 * The whole avatar is the press target for removal, with the small icon merely marking it. Both
 * variants use the same style, so the avatar keeps its place when removal is switched on or off.
 */
function Avatar(props: WorkflowBaseInfoCellProps) {
  // The default keeps the word "undefined" out of the accessibility label and the test id.
  const { approver = '', onPressRemove } = props;
  const badge = getAvatarBadge(props.statusCode, props.errorCodeMeaning);
  const icon = (
    <WorkflowUserIcon name={approver} attachmentUrl={props.approverAttachmentUrl} radius={20} badge={badge} />
  );
  if (!props.removeFlag || !onPressRemove) return <View style={styles.avatar}>{icon}</View>;
  return (
    <Touchable
      accessibilityLabel={`${t('button.delete')} ${approver}`}
      testID={`APPROVAL_remove_approver_${approver}`}
      onPress={onPressRemove}
      style={styles.avatar}
    >
      {icon}
      <Icon name="WorkflowRemove" size={16} style={styles.remove} />
    </Touchable>
  );
}

/** One node of a single-line route. `getWorkflowInfoCellProps` works out what it says. */
export function WorkflowBaseInfoCell(props: WorkflowBaseInfoCellProps) {
  const { workflowItem: node, bodyContentArray, onPress, backgroundColor = surface.card } = props;
  const context = useWorkflowContext();
  const user = getFndUser(context.users, node.user_id);
  // Serves as both the condition and the dependency of the effect. With user 42 unknown it is 42
  // and one request goes out; once the user is known it becomes undefined and the effect does
  // nothing. Further renders with the same missing id don't ask again.
  const missingUserId = user ? undefined : node.user_id;
  // The request belongs in an effect because rendering must stay free of side effects. A failure
  // is passed to showFailureOf, so the promise isn't left unhandled here.
  useEffect(() => {
    if (missingUserId) showFailureOf(fetchUsers([missingUserId]));
  }, [missingUserId]);
  // The results of these two calls aren't read here. As hooks they must run on every render, which
  // is why they stand outside any condition and accept a missing user.
  useDepartmentName(user?.department_id);
  useDepartmentName(node.approval_department_id);

  // Stands in when the body has no unmarked item. It carries no handler, so a press on it goes to
  // the cell's own onPressRichText.
  const description = { description: props.descriptionInfo, richTextFlag: props.richTextFlag };
  // The title is chosen with ||, so an empty string falls through as well: with title '' and no
  // approver name, a position name of 'Finance' is shown. The sequence column is kept even when
  // the number is hidden, so that avatars of neighbouring nodes line up; only disableMargin
  // removes it.
  return (
    <View style={{ backgroundColor }}>
      {props.showOpenDate && <OpenDateBanner value={props.openDateValue} />}
      <View style={styles.row}>
        {!props.disableMargin && (
          <View style={styles.sequence}>{props.showSequenceNum && <SequenceNumber value={props.sequenceNum} />}</View>
        )}
        <Avatar {...props} />
        <View style={styles.column}>
          <ApproverTitle
            title={props.title || getWorkflowApprover(node, context) || node.position_name || ''}
            type={props.type}
          />
          <FormerDepartment id={getFormerDepartmentId(node, context.users)} />
          <StatusRow
            status={props.statusTitle}
            colors={getWorkflowStatusColorTheme(props.statusCode)}
            date={props.dateInfo}
          />
          <Problems errorCodeMeaning={props.errorCodeMeaning} suspendFlag={node.suspend_flag} />
          <Notes ruled items={bodyContentArray} fallback={description} onPressRichText={props.onPressRichText} />
          <AddedBy items={bodyContentArray} />
          {props.hasDetailFlag && <Toggle {...getQueryToggleInfo(Boolean(props.showDetailFlag))} onPress={onPress} />}
        </View>
      </View>
      <BottomRule isFull={props.bottonSeperateFlag} />
    </View>
  );
}

/**
 * The sequence column takes 14 + 18 = 32 units in front of the avatar, and that is the room
 * disableMargin frees.
 */
const styles = StyleSheet.create({
  row: { minHeight: 72, flexDirection: 'row', alignItems: 'flex-start', paddingRight: space.lg },
  sequence: { width: 18, marginLeft: 14, marginTop: 23 },
  avatar: { padding: space.md },
  remove: {
    position: 'absolute',
    top: space.sm,
    right: space.sm,
    borderRadius: radius.round,
    backgroundColor: surface.card,
  },
  column: { flex: 1, gap: 6, paddingVertical: space.md },
});
