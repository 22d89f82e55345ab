/*
 * Draws one section of a share list: a title with its edit control, the first few rows, and an
 * expander for the rest. The rows and the handlers come from the caller, and the only state kept
 * here is whether the section is expanded. A press on a row's checkbox or delete button hands the
 * row's id to the caller, and the change becomes visible once new data is passed in.
 */
import { useState } from 'react';
import { StyleSheet, View } from 'react-native';
import type { EpochMs, Maybe } from '@contract/base';
import { formatDatetimeLocal } from '@/common/dates';
import {
  hairline,
  Icon,
  IconButton,
  ink,
  readable,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { Checkbox } from '@/components/UIComponent/kit/Checkbox';
import { ClaimStyle } from '@/components/UIComponent/workflow/claimStyle';
import { WorkflowUserIcon } from '@/components/UIComponent/workflow/WorkflowUserIcon';
import { t } from '@/i18n';
import { useTheme } from '@/store';

export interface ShareRow {
  id: number;
  name: string;
  /** The avatar's letters. */
  nameAbbr: string;
  date?: Maybe<EpochMs>;
  description?: string;
  /**
   * If false, the name is muted and the checkbox cannot be pressed.
   */
  editable: boolean;
  /**
   * Without it the row has no checkbox. A row that is not editable shows the label only when
   * checked, as a plain statement without the box.
   */
  checkInfo?: { checked: boolean; checkLable: string; onPressItem: (id: number) => void };
}

interface ShareItemsCellProps {
  /** The test id of the edit control, with which those of the rows begin. */
  cellKey: string;
  title: string;
  buttonName?: string;
  subTitle?: string;
  data: readonly ShareRow[];
  onAddPress: () => unknown;
  enableDelete?: boolean;
  onDelete?: (id: number) => unknown;
}

/**
 * Up to this many rows there is no expander. With 4 entries all are shown; with 5 the first 4
 * appear, and the control below gives the full count, (5).
 */
const COLLAPSED_ROWS = 4;

/** The users, departments or positions of one section of the share manager. */
export function ShareItemsCell(props: ShareItemsCellProps) {
  const { cellKey, title, buttonName = t('button.edit'), subTitle, data } = props;
  const color = readable(useTheme().theme.primary);
  const [expanded, setExpanded] = useState(false);
  // Dropping the handler here means that Row has to test onDelete alone to know whether it draws a
  // delete button.
  const onDelete = props.enableDelete ? props.onDelete : undefined;
  // The row key joins id and editable because the same user or department can occur twice in the
  // data, once as an entry of the user's own and once as a locked one. The id alone would then
  // give two rows the same key.
  return (
    <View style={[ClaimStyle.BackgroundBorder, styles.box]}>
      <View style={styles.titleLine}>
        <Text size="title" style={styles.shrinking}>
          {title}
        </Text>
        <Touchable
          testID={cellKey}
          accessibilityHint={title}
          onPress={props.onAddPress}
          style={[styles.control, styles.edit]}
        >
          {!!subTitle && (
            <Text size="tiny" color={ink.soft}>
              {subTitle}
            </Text>
          )}
          <Icon name="ShortcutsEdit" size={16} color={color} />
          <Text color={color}>{buttonName}</Text>
        </Touchable>
      </View>
      {(expanded ? data : data.slice(0, COLLAPSED_ROWS)).map((row) => (
        <Row key={`${row.id}_${row.editable}`} {...{ row, cellKey, color, onDelete }} />
      ))}
      {data.length > COLLAPSED_ROWS && (
        <Touchable
          aria-expanded={expanded}
          onPress={() => setExpanded(!expanded)}
          style={[styles.control, styles.expander]}
        >
          <Text color={color}>
            {expanded ? t('Approval.AnswerCollapse') : `${t('Approval.AnswerExpand')} (${data.length})`}
          </Text>
          <Icon name={expanded ? 'WorkflowCollapse' : 'WorkflowExpand'} size={16} color={color} />
        </Touchable>
      )}
    </View>
  );
}

type RowProps = Pick<ShareItemsCellProps, 'cellKey' | 'onDelete'> & { row: ShareRow; color: string };

/**
 * The test ids are made of cellKey and the row's id, so they stay apart between sections that list
 * the same id.
 */
function Row({ row, cellKey, color, onDelete }: RowProps) {
  const { id, name, date, description, editable, checkInfo } = row;
  // The `!!` before date and description matters: a bare 0 or empty string would otherwise be
  // rendered as text outside a Text element, which React Native does not allow. A date of 0
  // therefore shows nothing, like a missing one.
  return (
    <View style={styles.row}>
      <WorkflowUserIcon name={row.nameAbbr} radius={16} fontSize={12} />
      <View style={styles.texts}>
        <View style={styles.nameLine}>
          <Text weight="medium" color={editable ? ink.strong : ink.muted} style={styles.shrinking}>
            {name}
          </Text>
          {!!date && (
            <Text size="caption" color={ink.soft}>
              {formatDatetimeLocal(date)}
            </Text>
          )}
        </View>
        {!!description && (
          <Text size="caption" color={ink.soft}>
            {description}
          </Text>
        )}
        {checkInfo && (editable || checkInfo.checked) && (
          <Touchable
            role="checkbox"
            aria-checked={checkInfo.checked}
            disabled={!editable}
            testID={`${cellKey}_item_press_${id}`}
            onPress={() => checkInfo.onPressItem(id)}
            style={[styles.control, styles.check]}
          >
            <Text size="caption" color={editable ? color : ink.muted}>
              {checkInfo.checkLable}
            </Text>
            {editable && <Checkbox checked={checkInfo.checked} />}
          </Touchable>
        )}
      </View>
      {onDelete && (
        <IconButton
          name="LineDelete"
          label={`${t('button.delete')} ${name}`}
          testID={`${cellKey}_item_delete_${id}`}
          onPress={() => onDelete(id)}
        />
      )}
    </View>
  );
}

/**
 * `shrinking` lets a long title or name give way to what stands beside it. `check` takes back the
 * row's lower padding with a negative margin of the same space.sm, since its touchTarget height
 * already brings room of its own.
 */
const styles = StyleSheet.create({
  box: { paddingHorizontal: space.lg, paddingVertical: space.xs },
  titleLine: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  shrinking: { flexShrink: 1 },
  control: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  edit: { flexGrow: 1, justifyContent: 'flex-end' },
  expander: { justifyContent: 'center' },
  check: { alignSelf: 'flex-end', marginBottom: -space.sm },
  row: {
    flexDirection: 'row',
    gap: space.md,
    paddingVertical: space.sm,
    borderTopWidth: hairline,
    borderTopColor: surface.line,
  },
  texts: { flex: 1, justifyContent: 'center' },
  nameLine: { flexDirection: 'row', flexWrap: 'wrap', alignItems: 'baseline', columnGap: space.md },
});
