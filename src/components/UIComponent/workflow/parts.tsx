/** The small things that approval cards of both layouts are made of. */
import { StyleSheet, View } from 'react-native';
import type { Maybe } from '@contract/base';
import type { IconName } from '@/common/icons';
import { SystemTheme, type StatusColors } from '@/common/theme';
import { getWorkflowStatusImage } from '@/common/workflow/status';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { hairline, Icon, radius, readable, space, surface, Text, Touchable, touchTarget } from '../foundation';
import type { QueryToggleInfo } from './approverCard';

/**
 * Shared with other cells, such as WorkflowQueryEditCell, so that their text colours match those
 * of these parts.
 */
export const cardInk = SystemTheme.m_claim_content.text;

/**
 * An error outranks the status: with an error text, the status isn't looked at.
 */
export function getAvatarBadge(status: Maybe<string>, errorCodeMeaning?: string): IconName | undefined {
  return errorCodeMeaning ? 'WorkflowErrorCode' : getWorkflowStatusImage(status);
}

/**
 * The text colour is passed through readable together with the background it will stand on.
 * Without a primary colour that step is skipped.
 */
export function Chip({ children, colors }: { children: string; colors: Partial<StatusColors> }) {
  return (
    <View style={[styles.chip, { backgroundColor: colors.background }]}>
      <Text size="caption" color={colors.primary && readable(colors.primary, colors.background)}>
        {children}
      </Text>
    </View>
  );
}

/**
 * Draws its pill even without a value, so the caller decides whether there is a date to show.
 */
export function OpenDateBanner({ value }: { value?: string }) {
  return (
    <View style={styles.banner}>
      <Text size="caption" color={cardInk.secondary}>
        {value}
      </Text>
    </View>
  );
}

export function SequenceNumber({ value }: { value?: number }) {
  // The box has minimum sizes instead of fixed ones, so it can grow with a longer number.
  return (
    <View style={styles.number}>
      <Text size="tiny" weight="medium" color={cardInk.secondary}>
        {value}
      </Text>
    </View>
  );
}

/** Closes a cell of a single-line route: across the page, or starting under the text. */
export function BottomRule({ isFull }: { isFull?: boolean }) {
  // Placed absolutely on the bottom edge, so it adds no height to the cell. The full rule leaves
  // 28 free on both sides; the indented one starts at 86 and runs to the right edge.
  return <View style={[styles.rule, isFull ? styles.fullRule : styles.indentedRule]} />;
}

interface NoteProps {
  text?: Maybe<string>;
  /** There is rich text behind the note: it is cut short, and a link leads to the whole. */
  isRich?: boolean;
  /**
   * Counts for a plain note; a rich one is cut at two lines whatever is given here.
   */
  numberOfLines?: number;
}

export function NoteText({ text, isRich, numberOfLines }: NoteProps) {
  const { action } = useTheme();
  // Text and link line are independent: an empty text leaves no blank line, and rich text without
  // a note still shows the link line. Nothing here handles a press; Note wraps it for that.
  return (
    <>
      {text ? (
        <Text numberOfLines={isRich ? 2 : numberOfLines} color={cardInk.primary}>
          {text}
        </Text>
      ) : null}
      {isRich && (
        <Text size="caption" color={action.positive.primary}>
          {t('workflow.ShowFullContent')}
        </Text>
      )}
    </>
  );
}

export function Note({ onPress, ...note }: NoteProps & { onPress?: () => void }) {
  // A plain note has nothing more to open, so it is drawn without a touchable and its onPress is
  // dropped.
  if (!note.isRich) return <NoteText {...note} />;
  return (
    <Touchable role="link" onPress={onPress} style={styles.richNote}>
      <NoteText {...note} />
    </Touchable>
  );
}

/**
 * Takes in QueryToggleInfo, so the result of getQueryToggleInfo can be spread straight into the
 * props.
 */
interface ToggleProps extends QueryToggleInfo {
  onPress?: () => void;
  centred?: boolean;
  color?: string;
}

/** Folds something in or out. */
export function Toggle({ statusValue, statusImageSource, onPress, centred, color = cardInk.secondary }: ToggleProps) {
  // The expanded state isn't a prop but is read from the icon name. With any icon other than
  // WorkflowCollapse, assistive technology is told that the content is folded.
  return (
    <Touchable
      aria-expanded={statusImageSource === 'WorkflowCollapse'}
      onPress={onPress}
      style={[styles.toggle, centred ? styles.centred : styles.atEnd]}
    >
      <Text size="caption" color={color} style={styles.toggleTitle}>
        {statusValue}
      </Text>
      <Icon name={statusImageSource} size={14} color={color} />
    </Touchable>
  );
}

/**
 * The toggle's title may shrink, which keeps room for the icon beside a long text. The negative
 * bottom margin of atEnd lets what follows move up into the toggle's tall touch area.
 */
const styles = StyleSheet.create({
  chip: {
    alignSelf: 'flex-start',
    maxWidth: '100%',
    paddingHorizontal: 6,
    paddingVertical: 1,
    borderRadius: radius.sm,
  },
  banner: {
    alignSelf: 'center',
    marginVertical: space.sm,
    paddingHorizontal: space.md,
    paddingVertical: space.xxs,
    borderRadius: radius.round,
    backgroundColor: surface.line,
  },
  number: {
    minWidth: 18,
    minHeight: 18,
    alignItems: 'center',
    justifyContent: 'center',
    borderWidth: 1,
    borderColor: cardInk.tint,
    borderRadius: radius.sm,
  },
  rule: { position: 'absolute', bottom: 0, height: hairline, backgroundColor: surface.line },
  fullRule: { left: 28, right: 28 },
  indentedRule: { left: 86, right: 0 },
  richNote: { minHeight: touchTarget, justifyContent: 'center' },
  toggle: { minHeight: touchTarget, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  toggleTitle: { flexShrink: 1 },
  centred: { justifyContent: 'center' },
  atEnd: {
    alignSelf: 'flex-end',
    maxWidth: '100%',
    minWidth: '50%',
    justifyContent: 'flex-end',
    marginBottom: -space.md,
  },
});
