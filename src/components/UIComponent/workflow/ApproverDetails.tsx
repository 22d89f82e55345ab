/** The rows beside an approver's avatar, the same in both layouts. */
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import { withLabel } from '@/common/format';
import { isYes } from '@/common/json';
import { SystemTheme, type StatusColors } from '@/common/theme';
import { t } from '@/i18n';
import { flexible, hairline, isTextLarge, space, surface, Text, wrapsWhenLarge } from '../foundation';
import type { WorkflowBodyItem } from './approverCard';
import { useCompanySwitch, useDepartmentName } from './hooks';
import { cardInk, Chip, Note } from './parts';

const invalid = SystemTheme.m_claim_content_invalid;
/**
 * One pair for both problem chips, so that an error and a suspension look alike.
 */
const PROBLEM_COLORS = { primary: invalid.border, background: invalid.shadow };

/**
 * The title takes the free width. At normal text size the type is capped at 45% so that a long one
 * can't squeeze the title out; with large text that cap falls away and the type may use the full
 * width.
 */
export function ApproverTitle({ title, type }: { title?: string; type?: string }) {
  return (
    <View style={[styles.row, wrapsWhenLarge()]}>
      <Text weight="medium" color={cardInk.primary} style={flexible}>
        {title}
      </Text>
      <Text
        size="caption"
        align="right"
        color={cardInk.secondary}
        style={[styles.type, !isTextLarge() && styles.beside]}
      >
        {type}
      </Text>
    </View>
  );
}

export function FormerDepartment({ id }: { id: Maybe<number> }) {
  // Both hooks run before the early return, because React needs the same hooks in the same order
  // on every render.
  const name = useDepartmentName(id);
  const isKept = useCompanySwitch('save_department_when_approving');
  // An empty or not yet known name hides the row, so the label never stands alone.
  if (!isKept || !name) return null;
  return (
    <Text size="caption" color={cardInk.secondary}>
      {withLabel(t('workflow.approvalDepartment'), name)}
    </Text>
  );
}

/**
 * An empty status drops the chip but keeps the date, which then starts the row.
 */
export function StatusRow({ status, colors, date }: { status: string; colors: StatusColors; date?: string }) {
  return (
    <View style={[styles.row, styles.wrapping]}>
      {status ? <Chip colors={colors}>{status}</Chip> : null}
      <Text size="caption" color={cardInk.secondary}>
        {date}
      </Text>
    </View>
  );
}

/**
 * The two chips are independent and can appear together. The flag is typed as unknown because
 * isYes does the interpreting.
 */
export function Problems({ errorCodeMeaning, suspendFlag }: { errorCodeMeaning?: string; suspendFlag: unknown }) {
  return (
    <>
      {errorCodeMeaning ? <Chip colors={PROBLEM_COLORS}>{errorCodeMeaning}</Chip> : null}
      {isYes(suspendFlag) && <Chip colors={PROBLEM_COLORS}>{t('workflow.suspend')}</Chip>}
    </>
  );
}

interface NotesProps {
  items?: readonly WorkflowBodyItem[];
  /** Shown when no item is a note. */
  fallback: WorkflowBodyItem;
  /**
   * Draws a line above each note except the first visible one.
   */
  ruled?: boolean;
  /** For the items that bring no handler of their own. */
  onPressRichText?: () => void;
}

/**
 * Takes the items without markFlag; AddedBy deals with the marked ones. The fallback steps in only
 * when no unmarked item exists, and that is decided before blank items are dropped: a list with
 * one marked item shows the fallback, while a list with one blank note shows nothing.
 */
export function Notes({ items = [], fallback, ruled, onPressRichText }: NotesProps) {
  const notes = items.filter((item) => !item.markFlag);
  // The index is counted after the second filter, so a dropped blank item can't leave a rule above
  // the first note on screen. An item's own rich text handler wins over the shared one.
  return (notes.length > 0 ? notes : [fallback])
    .filter((item) => item.title || item.description || item.richTextFlag)
    .map((item, index) => (
      <View key={index} style={[styles.note, ruled && index > 0 && styles.ruled]}>
        {item.title ? <Chip colors={{ background: item.titleHintColor }}>{item.title}</Chip> : null}
        <Note text={item.description} isRich={item.richTextFlag} onPress={item.onPressRichText ?? onPressRichText} />
      </View>
    ));
}

export function AddedBy({ items }: { items?: readonly WorkflowBodyItem[] }) {
  // Takes the first marked item that has a description; later ones aren't shown.
  const mark = items?.find((item) => item.markFlag && item.description);
  if (!mark) return null;
  return (
    <Text size="caption" align="right" color={cardInk.secondary}>
      {mark.description}
    </Text>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row', alignItems: 'baseline', columnGap: space.sm },
  wrapping: { flexWrap: 'wrap', alignItems: 'center' },
  type: { flexShrink: 0, maxWidth: '100%', marginLeft: 'auto' },
  beside: { maxWidth: '45%' },
  note: { gap: space.xs },
  ruled: { paddingTop: 6, borderTopWidth: hairline, borderTopColor: surface.line },
});
