/*
 * Draws one added approver per row, as a slice of a frame that the rows form together.
 * readApprover looks up the name and picture in the store, and the row's place decides which edges
 * it draws and whether it carries the title. Removing one approver or all of them is offered while
 * the claim is editable, and goes to the actions with the screen, for a single one also with the
 * row's index.
 */
import { StyleSheet, View } from 'react-native';
import type { ApproverEntry } from '@contract/workflow';
import { getDisplayKey } from '@/common/columns/keys';
import { getFndUser, getFndUserFullName, getFndUserFullNameNumber } from '@/common/users';
import { hairline, radius, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { WorkflowApproverCell } from '@/components/UIComponent/workflow/WorkflowApproverCell';
import { findText, t } from '@/i18n';
import { formatAvatarText } from '@/services/engine';
import { showFailureOf } from '@/services/failures';
import { useTheme } from '@/store';
import { isClaimEditable } from '../../facts/rights';
import { useScreenValue } from '../../screen/hooks';
import type { ClaimView } from '../../screen/types';
import { removeAllClaimApprovers, removeClaimApprover } from './actApprovers';
import type { WorkflowCellProps } from './readRows';

/**
 * Answers the props that are spread into the approver cell, so the names of its fields must be
 * those of that cell.
 */
function readApprover({ store }: ClaimView, { submit_approver_type, position_id, user_id }: ApproverEntry) {
  // An entry of type 'P' whose position_id is not a number is shown by its user instead. A
  // position has no picture, so its result leaves the attachment out.
  if (submit_approver_type === 'P' && typeof position_id === 'number') {
    // A name that isn't in the store becomes empty text, since both the avatar and the title need
    // a string.
    const name = store.claimHeaderReducer.global_display_info[getDisplayKey('position', position_id)] ?? '';
    return { approver: formatAvatarText('position', name), approverTitle: name };
  }
  const users = store.baseDataReducer.fnd_user_list;
  return {
    approver: formatAvatarText('user', getFndUserFullName(users, user_id)),
    approverTitle: getFndUserFullNameNumber(users, user_id),
    approverAttachmentUrl: getFndUser(users, user_id)?.attachment_url,
  };
}

/** One of the approvers whom the submitter has added. Together their rows draw one frame. */
export function ExtraApproverCell({ row: { entry, index, isLast }, screen }: WorkflowCellProps<'claim_approver'>) {
  const theme = useTheme();
  // The selector closes over this row's entry, so it reads the approver of the entry that is being
  // drawn.
  const approver = useScreenValue(screen, () => readApprover(screen, entry));
  // One right governs both ways to remove: the button beside the title, which only the first row
  // has, and the handler of each approver.
  const editable = useScreenValue(screen, isClaimEditable);
  return (
    <View style={[styles.frame, index === 0 && styles.opening, isLast && styles.closing]}>
      {index === 0 && (
        <View style={styles.titleRow}>
          <Text weight="medium">{t('Approver.ExtraApprover')}</Text>
          {editable && (
            <Touchable
              testID="Claim_Extra_Approver_Remove_All"
              onPress={() => removeAllClaimApprovers(screen)}
              style={styles.removeAll}
            >
              <Text color={theme.action.negative.primary}>{t('button.removeAll')}</Text>
            </Touchable>
          )}
        </View>
      )}
      <WorkflowApproverCell
        {...approver}
        index={index}
        type={findText(`workflow.Type${entry.type}`)}
        reason={entry.reason}
        onPressRemoveHandler={editable ? () => showFailureOf(removeClaimApprover(screen, index)) : undefined}
      />
      {!isLast && <View style={styles.separator} />}
    </View>
  );
}

/**
 * The frame style draws just the sides; `opening` adds the top edge to index 0 and `closing` the
 * bottom edge to the last row. With three approvers the middle one has sides only, and a single
 * approver gets both edges and so a closed box. Margins sit on the outer edges alone, as a gap
 * between rows would break the frame.
 */
const styles = StyleSheet.create({
  frame: { marginHorizontal: space.lg, borderLeftWidth: 1, borderRightWidth: 1, borderColor: surface.border },
  opening: { marginTop: space.sm, borderTopWidth: 1, borderTopLeftRadius: radius.md, borderTopRightRadius: radius.md },
  closing: {
    marginBottom: space.sm,
    borderBottomWidth: 1,
    borderBottomLeftRadius: radius.md,
    borderBottomRightRadius: radius.md,
  },
  titleRow: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'space-between',
    paddingLeft: space.md,
  },
  removeAll: { minHeight: touchTarget, justifyContent: 'center', paddingHorizontal: space.md },
  separator: { height: hairline, marginHorizontal: space.md, backgroundColor: surface.border },
});
