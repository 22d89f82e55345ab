/*
 * Draws a document as a compact card: amount and number on the first line, then type, title and
 * status, then smaller details. Lines without content are left out, so the height of a card
 * depends on its data. With `previewFlag` grey bars take the place of the text, and the card can
 * be neither selected nor pressed. Actions form a footer, where those that don't fit are handed to
 * a modal behind a "more" button.
 */
import { StyleSheet, View } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import {
  flexible,
  Icon,
  ink,
  radius,
  readable,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
  wrapsWhenLarge,
} from '../foundation';
import { useModal } from '../sheets/ModalProvider';
import { presentAmount, WARNING_LEVEL, type CardAction, type ClaimHeaderContainerProps } from './documentCard';
import { DocumentCardFrame, DocumentTypeIcon } from './DocumentCardFrame';
import { splitActions } from './splitActions';
import { SystemStyle } from './styles';

/**
 * Worked out once when the module loads, not for each card.
 */
const AMOUNT_COLOR = readable(SystemTheme.m_claim_content_invalid.text.tint);

/** The compact document card of long lists. Actions that don't fit go into the more-actions sheet. */
export function PureClaimHeaderContainer(props: ClaimHeaderContainerProps) {
  const { actions = [], hideActionArea, previewFlag } = props;
  // Decides both the footer and the bottom padding: without an action row below it, the content
  // needs `lastContent` to keep off the card's edge.
  const hasActions = actions.length > 0 && !hideActionArea;
  // The overrides come after the spread, or the caller's `selectable` and `onPress` would win in a
  // preview. The footer doesn't depend on `previewFlag`, so a preview with actions still shows
  // them.
  return (
    <DocumentCardFrame
      card={previewFlag ? { ...props, selectable: false, onPress: undefined } : props}
      footer={hasActions && <ActionRow actions={actions} />}
    >
      <View style={[styles.content, !hasActions && styles.lastContent]}>
        {previewFlag ? <Placeholder /> : <Lines {...props} />}
      </View>
    </DocumentCardFrame>
  );
}

function Lines(props: ClaimHeaderContainerProps) {
  const { title, statusInfo, formulaDescription } = props;
  const amount = presentAmount(formulaDescription);
  // `join` treats missing parts as empty. A prefix "USD" and a value "12.50" give "USD 12.50";
  // without the prefix, `trim` removes the leading space. A suffix follows the value directly, and
  // no amount at all gives an empty string.
  const amountText = [amount?.amountPrefix, amount?.value && ` ${amount.value}`, amount?.amountSuffix].join('').trim();
  const { creator, extraDate } = props;
  const warned = props.exceptionLevel === WARNING_LEVEL;
  // `Boolean` matters in the conditions below: an empty title or creator would otherwise itself be
  // the result of `&&`, and a string must not stand outside a `Text`.
  return (
    <>
      <View style={[styles.line, wrapsWhenLarge()]}>
        <Text numberOfLines={1} size="title" weight="medium" color={AMOUNT_COLOR}>
          {amountText}
        </Text>
        <Text numberOfLines={1} color={ink.muted} align="right" style={styles.grow}>
          {props.documentNum}
        </Text>
      </View>
      {Boolean(statusInfo || title) && (
        <View style={[styles.line, wrapsWhenLarge()]}>
          {!!props.iconUrl && <DocumentTypeIcon {...props} />}
          <Text numberOfLines={1} weight="medium" color={ink.strong} style={styles.grow}>
            {title}
          </Text>
          <Text weight="medium" color={statusInfo?.statusColor && readable(statusInfo.statusColor.primary)}>
            {statusInfo?.statusValue}
          </Text>
        </View>
      )}
      {Boolean(warned || creator || extraDate) && (
        <View style={[styles.line, styles.wrapping]}>
          {warned && <Icon name="RuleResultWarnIcon" size={12} />}
          <Detail lines={2} text={creator} />
          <Detail lines={2} text={extraDate} />
        </View>
      )}
      <Detail lines={3} text={formulaDescription?.description} />
      <Detail lines={2} text={amount?.showDate} />
    </>
  );
}

/**
 * Returns nothing for an empty text, so that no blank line, and no gap for one, appears in the
 * column.
 */
function Detail({ text, lines }: { text?: string; lines: number }) {
  if (!text) return null;
  return (
    <Text numberOfLines={lines} size="caption" color={ink.soft} style={styles.detail}>
      {text}
    </Text>
  );
}

/**
 * Two short bars at the ends of the first line and two longer ones below imitate the lines of a
 * loaded card.
 */
function Placeholder() {
  return (
    <View style={styles.placeholder}>
      <View style={styles.ends}>
        <View style={[styles.bar, styles.quarter]} />
        <View style={[styles.bar, styles.quarter]} />
      </View>
      <View style={styles.bar} />
      <View style={styles.bar} />
    </View>
  );
}

/**
 * "More" comes first in the row, before the actions that are shown, and opens the modal with the
 * remaining actions as they are.
 */
function ActionRow({ actions }: { actions: readonly CardAction[] }) {
  const { openModal } = useModal();
  const { shown, more } = splitActions(actions);
  return (
    <View style={styles.actions}>
      {more.length > 0 && (
        <ActionButton name={t('button.more')} testID="AI_APPROVAL_MORE" onPress={() => openModal(more)} />
      )}
      {shown.map((action) => (
        <ActionButton key={action.name} {...action} />
      ))}
    </View>
  );
}

function ActionButton({ name, onPress, disabled, testID, theme }: CardAction) {
  // The theme's own disabled colour is used only when the button is disabled and the theme has
  // one; in all other cases it is the page colour.
  const backgroundColor = (disabled && theme?.disable_secondary) || surface.page;
  return (
    <Touchable
      {...{ onPress, testID }}
      accessibilityState={{ disabled }}
      pressedOpacity={disabled ? 1 : 0.6}
      style={styles.buttonTarget}
    >
      <View style={[SystemStyle.CardBottomActionItem, { backgroundColor }]}>
        <Text size="caption" align="center" weight="medium" color={disabled ? ink.faint : ink.soft}>
          {name}
        </Text>
      </View>
    </Touchable>
  );
}

/**
 * `quarter` has to come after `bar` in a style array, since both set `width` and the later one
 * wins. `maxWidth` on `buttonTarget` keeps a long action name within the row.
 */
const styles = StyleSheet.create({
  content: { paddingTop: space.md, paddingHorizontal: space.md, gap: space.xs },
  lastContent: { paddingBottom: space.md },
  line: { flexDirection: 'row', alignItems: 'center', gap: space.xs },
  wrapping: { flexWrap: 'wrap', columnGap: space.sm },
  grow: flexible,
  detail: { flexShrink: 1 },
  placeholder: { gap: space.sm },
  ends: { flexDirection: 'row', justifyContent: 'space-between' },
  bar: { width: '50%', height: 14, borderRadius: radius.sm, backgroundColor: surface.line },
  quarter: { width: '25%' },
  actions: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    columnGap: space.sm,
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
  },
  buttonTarget: { maxWidth: '100%', minHeight: touchTarget, justifyContent: 'center' },
});
