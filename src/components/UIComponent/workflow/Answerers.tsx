/** The people to whom a question was put. */
import { useState, type ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import { formatDatetimeLocal } from '@/common/dates';
import { joinTexts } from '@/common/format';
import type { QueryGroup } from '@/common/workflow/timeline';
import { t } from '@/i18n';
import { formatAvatarText } from '@/services/engine';
import { useTheme } from '@/store';
import { hairline, Icon, space, surface, Text, Touchable } from '../foundation';
import { cardInk, Toggle } from './parts';
import { WorkflowUserIcon } from './WorkflowUserIcon';

/**
 * Derived from the query group's own element type, so it follows when that type changes.
 */
export type Answerer = QueryGroup['answerers'][number];

/** A name with the time at which the question was put. */
export function Byline({ name, openDate }: { name?: string | null; openDate?: number | null }) {
  return (
    <Text size="caption" color={cardInk.secondary} style={styles.byline}>
      {joinTexts([name, formatDatetimeLocal(openDate)], '  ')}
    </Text>
  );
}

/** An answerer's avatar, with `children` beside it. */
export function AnswererFrame({ answerer, children }: { answerer?: Answerer; children: ReactNode }) {
  // The answerer may be missing, as when the current user isn't among those asked. The name then
  // falls back to an empty string, and the children are still laid out beside the avatar.
  return (
    <View style={styles.row}>
      <WorkflowUserIcon
        name={formatAvatarText('user', answerer?.user_name ?? '')}
        attachmentUrl={answerer?.attachment_url}
        radius={20}
        fontSize={12}
        badge="WorkflowAnswererBadge"
      />
      <View style={styles.texts}>{children}</View>
    </View>
  );
}

type RemoveHandler = (pathId: number) => void;

/**
 * The row is built once and returned either bare or inside a pressable, so removable and fixed
 * rows look the same apart from the icon.
 */
function AnswererRow({ answerer, onRemove }: { answerer: Answerer; onRemove?: RemoveHandler }) {
  const { path_id: pathId } = answerer;
  // Every status other than 'answering' counts as answered and shows the note, in the stronger
  // ink.
  const isWaiting = answerer.status === 'answering';
  const row = (
    <AnswererFrame answerer={answerer}>
      <Byline name={answerer.user_name} openDate={answerer.open_date} />
      <Text color={isWaiting ? cardInk.secondary : cardInk.primary}>
        {isWaiting ? t('Approval.AnswerState.Unanswered') : answerer.note}
      </Text>
    </AnswererFrame>
  );
  // Removal needs three things: an answer still pending, a handler from the parent and an id to
  // give it. The id is compared with undefined, so 0 would pass as a real one.
  if (!isWaiting || !onRemove || pathId === undefined) return row;
  // The whole row is the press target; the icon is only drawn over its lower right corner and has
  // no handler of its own.
  return (
    <Touchable accessibilityHint={t('button.delete')} onPress={() => onRemove(pathId)}>
      {row}
      <Icon name="LineDelete" size={18} color={cardInk.secondary} style={styles.remove} />
    </Touchable>
  );
}

interface AnswerersProps {
  /**
   * The path ids serve as row keys, so they have to differ within one list.
   */
  answerers: readonly Answerer[];
  /** How many are shown until the list is expanded. */
  collapsedLength: number;
  /** Offered for those who haven't answered. */
  onRemove?: RemoveHandler;
}

/**
 * Shows the first collapsedLength rows and offers the toggle only if there are more. With 3
 * answerers and a length of 1, one row is visible and the label ends in (3), the total and not the
 * number hidden; with 1 answerer there is no toggle.
 */
export function Answerers({ answerers, collapsedLength, onRemove }: AnswerersProps) {
  const { theme } = useTheme();
  // Kept for as long as the component stays mounted, so a changed list of answerers doesn't fold
  // it again.
  const [expanded, setExpanded] = useState(false);
  return (
    <>
      {(expanded ? answerers : answerers.slice(0, collapsedLength)).map((answerer) => (
        <AnswererRow key={`workflow_answer_${answerer.path_id}`} answerer={answerer} onRemove={onRemove} />
      ))}
      {answerers.length > collapsedLength && (
        <Toggle
          centred
          color={theme.primary}
          statusValue={expanded ? t('Approval.AnswerCollapse') : `${t('Approval.AnswerExpand')} (${answerers.length})`}
          statusImageSource={expanded ? 'WorkflowCollapse' : 'WorkflowExpand'}
          onPress={() => setExpanded(!expanded)}
        />
      )}
    </>
  );
}

/**
 * The icon is positioned absolutely, so it takes no width from the texts beside the avatar.
 */
const styles = StyleSheet.create({
  byline: { flexShrink: 1 },
  row: {
    flexDirection: 'row',
    gap: space.md,
    padding: space.md,
    borderTopWidth: hairline,
    borderTopColor: surface.line,
  },
  texts: { flex: 1, gap: space.xs },
  remove: { position: 'absolute', right: space.md, bottom: space.md },
});
