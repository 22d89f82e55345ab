/*
 * Draws one selectable node of the node picker as a card with its approver, status and times.
 * Everything shown is derived from the node together with the cached users, the workflow steps and
 * the display texts. The row decides nothing itself: whether it is selected or disabled comes from
 * the screen, to which a press returns the text composed here.
 */
import { StyleSheet, View } from 'react-native';
import type { WorkflowPath } from '@contract/workflow';
import { formatDatetimeLocal } from '@/common/dates';
import { withLabel } from '@/common/format';
import { getWorkflowApproverAttachmentUrl, getWorkflowType, positionUserNames } from '@/common/workflow/node';
import { getStatusTitle, getWorkflowStatusImage } from '@/common/workflow/status';
import {
  flexible,
  ink,
  space,
  surface,
  Text,
  wrapsWhenLarge,
  type TextProps,
} from '@/components/UIComponent/foundation';
import { SelectableContainerCell } from '@/components/UIComponent/kit/SelectableContainerCell';
import { getFormerDepartmentId, getWorkflowStatusColorTheme } from '@/components/UIComponent/workflow/approverCard';
import { ApproverTitle, FormerDepartment } from '@/components/UIComponent/workflow/ApproverDetails';
import { useWorkflowContext } from '@/components/UIComponent/workflow/hooks';
import { Chip } from '@/components/UIComponent/workflow/parts';
import { WorkflowUserIcon } from '@/components/UIComponent/workflow/WorkflowUserIcon';
import { t } from '@/i18n';
import { formatAvatarText } from '@/services/engine';
import { useAppSelector } from '@/store';
import { getApproverTitle } from './readNode';

interface NodeRowProps {
  node: WorkflowPath;
  selected: boolean;
  disabled: boolean;
  /** Is given the text by which the node is known elsewhere. */
  onSelect: (display: string) => unknown;
}

/**
 * Renders nothing for empty children, so callers can pass a text that may be missing and no blank
 * line or gap appears. The props are spread last and can override size and colour.
 */
function Remark(props: TextProps) {
  return props.children ? <Text size="caption" color={ink.soft} {...props} /> : null;
}

export function NodeRow({ node, selected, disabled, onSelect }: NodeRowProps) {
  const { users, steps } = useWorkflowContext();
  // Read through a selector, so the row draws again when the texts in the store change.
  const texts = useAppSelector((state) => state.claimHeaderReducer.global_display_info);
  // May be an empty string, when neither a user nor a position name is known.
  const title = getApproverTitle(node, users, texts);
  // The empty string keeps the word "undefined" out of the display text, which then starts with
  // the underscore.
  const type = getWorkflowType(node, steps) ?? '';
  const holders = positionUserNames(node);
  // Formatted ahead of the markup so that the label can be left out along with a missing time.
  const reminded = formatDatetimeLocal(node.last_reminder_time);
  // The title serves three ends: the label, the second half of the display text and the avatar.
  // The avatar uses what follows the last slash, so "Sales/Carol" gives "Carol"; with no slash,
  // lastIndexOf is -1 and the slice from 0 keeps the whole title.
  return (
    <SelectableContainerCell
      withBorderFlag
      selected={selected}
      disable={disabled}
      label={title}
      backgroundColor={surface.page}
      contentBackgroundColor={surface.card}
      testID={`WORKFLOW_node_${node.path_id}`}
      onPressSelect={() => onSelect(`${type}_${title}`)}
    >
      <View style={styles.card}>
        <WorkflowUserIcon
          radius={20}
          name={formatAvatarText('user', title.slice(title.lastIndexOf('/') + 1))}
          attachmentUrl={getWorkflowApproverAttachmentUrl(node, users)}
          badge={getWorkflowStatusImage(node.status)}
        />
        <View style={styles.texts}>
          <ApproverTitle title={title} type={type} />
          <FormerDepartment id={getFormerDepartmentId(node, users)} />
          <Remark>{formatDatetimeLocal(node.open_date)}</Remark>
          <View style={[styles.status, wrapsWhenLarge()]}>
            <Chip colors={getWorkflowStatusColorTheme(node.status)}>{getStatusTitle(node.status)}</Chip>
            <Remark align="right" style={flexible}>
              {node.function_name}
            </Remark>
          </View>
          <Remark>{holders && withLabel(t('workflow.positionUser'), holders)}</Remark>
          <Remark align="right">{reminded && withLabel(t('Approver.LastRemindTime'), reminded)}</Remark>
        </View>
      </View>
    </SelectableContainerCell>
  );
}

/**
 * Both the card and its texts take the free width, so long titles wrap beside the icon and do not
 * push past the edge.
 */
const styles = StyleSheet.create({
  card: { flex: 1, flexDirection: 'row', gap: space.md },
  texts: { flex: 1, gap: space.xs },
  status: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
});
