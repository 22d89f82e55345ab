/*
 * Lays out a prepared approver card: the avatar with its badge on the left, and beside it a column
 * of title, former department, status, notes, problems and query toggle. The values come ready in
 * the props, and the rows are the shared ones from ApproverDetails. There is no state here, so
 * folding and removing are left to the parent's handlers.
 */
import { StyleSheet, View } from 'react-native';
import { t } from '@/i18n';
import { IconButton, space } from '../foundation';
import type { ApproverCard } from './approverCard';
import { AddedBy, ApproverTitle, FormerDepartment, Notes, Problems, StatusRow } from './ApproverDetails';
import { cardInk, getAvatarBadge, Toggle } from './parts';
import { WorkflowUserIcon } from './WorkflowUserIcon';

interface WorkflowBaseContentProps extends ApproverCard {
  /** Shown when the card has no notes. */
  descriptionInfo?: string;
  backgroundColor?: string;
  /**
   * Has no effect without onPressRemove: the button needs both.
   */
  removeFlag?: boolean;
  onPressRemove?: () => void;
  /** Folds the node's queries in or out. */
  onPress?: () => void;
  /**
   * Used for notes that bring no handler of their own, the fallback description included.
   */
  onPressRichText?: () => void;
}

/** The card of one approver in a multi-line route. */
export function WorkflowBaseContent(props: WorkflowBaseContentProps) {
  // The body items go to two places: Notes shows the unmarked ones and AddedBy the first marked
  // one, so no item appears twice. The error text is also used twice, for the avatar's badge and
  // for a chip. The onPress handler is reachable only when the node has related queries, since the
  // toggle is drawn only then.
  const { approverInfo, statusInfo, queryInfo, bodyItems, errorCodeMeaning, backgroundColor, onPressRemove } = props;
  return (
    <View style={[styles.card, { backgroundColor }]}>
      <WorkflowUserIcon
        name={approverInfo.name}
        attachmentUrl={approverInfo.avatarImageSource}
        radius={20}
        badge={getAvatarBadge(statusInfo.code, errorCodeMeaning)}
      />
      <View style={styles.column}>
        <ApproverTitle title={approverInfo.title} type={props.workflowType} />
        <FormerDepartment id={props.approval_department_id} />
        <View style={styles.row}>
          <View style={styles.column}>
            <StatusRow status={statusInfo.value} colors={statusInfo.colorTheme} date={props.dateInfo} />
            <Notes
              items={bodyItems}
              fallback={{ description: props.descriptionInfo }}
              onPressRichText={props.onPressRichText}
            />
            <Problems errorCodeMeaning={errorCodeMeaning} suspendFlag={props.suspend_flag} />
          </View>
          {props.removeFlag && onPressRemove && (
            <IconButton
              name="LineDelete"
              size={18}
              color={cardInk.secondary}
              label={t('button.delete')}
              testID={`APPROVAL_remove_approver_${approverInfo.name}`}
              onPress={onPressRemove}
              style={styles.remove}
            />
          )}
        </View>
        <AddedBy items={bodyItems} />
        {queryInfo.hasRelatedFlag && <Toggle {...queryInfo} onPress={props.onPress} />}
      </View>
    </View>
  );
}

/**
 * The negative right margin cancels the card's padding, which puts the delete button at the card's
 * edge; the negative vertical margins reduce the height it adds to its row.
 */
const styles = StyleSheet.create({
  card: { minHeight: 72, flexDirection: 'row', gap: space.md, padding: space.md },
  row: { flexDirection: 'row', alignItems: 'center' },
  column: { flex: 1, gap: 6 },
  remove: { marginRight: -space.md, marginVertical: -space.sm },
});
