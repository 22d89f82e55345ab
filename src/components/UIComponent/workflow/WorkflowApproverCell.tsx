/*
 * Draws a row for a chosen extra approver: an avatar, the title with its type, an optional reason
 * and a delete button. It holds no state; a press on the button hands the row's index to the
 * parent, which has to change the list itself.
 */
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { t } from '@/i18n';
import { IconButton, space, Text } from '../foundation';
import { ApproverTitle } from './ApproverDetails';
import { cardInk } from './parts';
import { WorkflowUserIcon } from './WorkflowUserIcon';

interface WorkflowApproverCellProps {
  /**
   * Handed back on removal and built into the test id, so it must be the position in the list as
   * currently rendered.
   */
  index: number;
  /** The avatar's text. */
  approver?: string;
  approverTitle?: string;
  approverAttachmentUrl?: Maybe<string>;
  type?: string;
  /**
   * Null, an empty string or spaces alone leave the line out; any other reason is shown untrimmed.
   */
  reason?: Maybe<string>;
  /**
   * The delete button is drawn even without this handler, and a press then does nothing.
   */
  onPressRemoveHandler?: (index: number) => void;
}

/** An extra approver whom the submitter has chosen before submitting. */
export function WorkflowApproverCell(props: WorkflowApproverCellProps) {
  const { index, reason } = props;
  return (
    <View style={styles.row}>
      <WorkflowUserIcon name={props.approver} attachmentUrl={props.approverAttachmentUrl} radius={16} fontSize={12} />
      <View style={styles.texts}>
        <ApproverTitle title={props.approverTitle} type={props.type} />
        {reason?.trim() ? (
          <Text size="caption" color={cardInk.secondary}>
            {reason}
          </Text>
        ) : null}
      </View>
      <IconButton
        name="LineDelete"
        size={18}
        color={cardInk.secondary}
        label={t('button.delete')}
        testID={`Claim_Extra_Approver_Remove_${index}`}
        onPress={() => props.onPressRemoveHandler?.(index)}
      />
    </View>
  );
}

const styles = StyleSheet.create({
  row: { minHeight: 48, flexDirection: 'row', alignItems: 'center', paddingLeft: space.md },
  texts: { flex: 1, marginLeft: space.md, paddingVertical: space.sm },
});
