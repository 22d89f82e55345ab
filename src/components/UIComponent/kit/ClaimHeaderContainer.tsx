/*
 * Lays out one card of a list inside `DocumentCardFrame`, which supplies the plate, the press and
 * the select box. The main part holds the title row and a box with a description and an amount or
 * ledger, while the status sits in the top corner. The footer goes to the frame separately,
 * because its action buttons must not lie inside the card's own button. Which parts appear depends
 * only on the props; nothing here keeps state.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import {
  BAR_TEXT_SCALE,
  flexible,
  hairline,
  Icon,
  ink,
  isTextLarge,
  radius,
  readable,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
  wrapsWhenLarge,
} from '../foundation';
import {
  presentAmount,
  WARNING_LEVEL,
  type CardAction,
  type CardAmount,
  type CardDescription,
  type ClaimHeaderContainerProps,
} from './documentCard';
import { DocumentCardFrame, DocumentTypeIcon } from './DocumentCardFrame';

/**
 * Worked out once on import, against the default light ground of `readable`.
 */
const footerColor = readable(SystemTheme.status_identifier.processing.primary);

/** A document, ledger, delivery or certificate as a card of a list. */
export function ClaimHeaderContainer(props: ClaimHeaderContainerProps) {
  const { title, documentNum, iconUrl, statusInfo, exceptionLevel, creator, extraDate, actions = [] } = props;
  // Must cover all that `Footer` can draw, or that part would be lost. It also decides who leaves
  // room at the bottom: without a footer the content takes the padding itself.
  const hasFooter = exceptionLevel === WARNING_LEVEL || Boolean(creator || extraDate) || actions.length > 0;
  // `previewFlag: false` stands after the spread, so a flag in the props can't disable the press
  // or hide this card from screen readers.
  return (
    <DocumentCardFrame card={{ ...props, previewFlag: false }} footer={hasFooter && <Footer {...props} />}>
      <View style={[styles.content, !hasFooter && styles.lastContent]}>
        <View style={[styles.titleRow, wrapsWhenLarge()]}>
          {typeof iconUrl === 'string' && <DocumentTypeIcon {...props} />}
          <Text numberOfLines={1} weight="medium" color={ink.normal} style={flexible}>
            {title}
          </Text>
          <Text numberOfLines={1} size="caption" color={ink.soft} align="right" style={!isTextLarge() && styles.number}>
            {documentNum}
          </Text>
        </View>
        <DescriptionBox {...props.formulaDescription} />
      </View>
      {statusInfo && (
        <View style={[styles.status, { backgroundColor: statusInfo.statusColor?.background }]}>
          <Text
            maxFontSizeMultiplier={BAR_TEXT_SCALE}
            size="caption"
            color={statusInfo.statusColor && readable(statusInfo.statusColor.primary)}
          >
            {statusInfo.statusValue}
          </Text>
        </View>
      )}
    </DocumentCardFrame>
  );
}

/**
 * The rule is drawn only between two parts, so a description or an amount on its own has no line
 * beside it.
 */
function DescriptionBox(content: CardDescription) {
  const { description, ledgerAmountObj: ledger = {} } = content;
  const amount = presentAmount(content);
  // An amount wins over a ledger. For the ledger only the presence of keys counts: `{ payValue:
  // undefined }` still draws both captions.
  const amountPart = amount ? <AmountRow {...amount} /> : Object.keys(ledger).length > 0 && <Ledger {...ledger} />;
  // Returns before the box, whose padding and background would otherwise show as an empty plate.
  if (!description && !amountPart) return null;
  return (
    <View style={styles.box}>
      {!!description && (
        <Text numberOfLines={3} size="caption" color={ink.soft}>
          {description}
        </Text>
      )}
      {!!description && amountPart && <View style={styles.rule} />}
      {amountPart}
    </View>
  );
}

/**
 * The date stays in the row even when it is empty: it takes the free width and so keeps the figure
 * at the right end.
 */
function AmountRow({ showDate, amountPrefix, value, amountSuffix }: CardAmount) {
  return (
    <View style={styles.amountRow}>
      <Text numberOfLines={2} size="caption" color={ink.soft} style={styles.date}>
        {showDate}
      </Text>
      {!!amountPrefix && <Caption>{amountPrefix}</Caption>}
      <Figure>{value}</Figure>
      {!!amountSuffix && <Caption>{amountSuffix}</Caption>}
    </View>
  );
}

/**
 * The second half grows and aligns to the right, so its figure stays at the right edge even when
 * the row breaks and it stands on a line of its own.
 */
function Ledger({ remainingValue, payValue }: NonNullable<CardDescription['ledgerAmountObj']>) {
  return (
    <View style={styles.ends}>
      <View style={styles.shrinking}>
        <Caption>{t('Ledger.content.remaining')}</Caption>
        <Figure>{remainingValue}</Figure>
      </View>
      <View style={styles.last}>
        <Caption>{t('Ledger.content.pay')}</Caption>
        <Figure>{payValue}</Figure>
      </View>
    </View>
  );
}

const Caption = ({ children }: { children: string }) => (
  <Text size="caption" color={ink.soft}>
    {children}
  </Text>
);

/**
 * Where no cap applies, `Text` adds lines for a large text size: at a scale of 1.2, one line
 * becomes 1.2 squared = 1.44, rounded up to 2.
 */
const Figure = ({ children }: { children?: string }) => (
  <Text numberOfLines={1} size="heading" weight="medium" color={ink.normal}>
    {children}
  </Text>
);

/**
 * The creator's text is drawn even when empty, as it fills the left side. With a creator, that
 * side keeps a least width, so the pills wrap to another line rather than squeeze the name away.
 * `extraDate` shows only when there are no actions. Action names serve as keys and must differ
 * within a card.
 */
function Footer({ exceptionLevel, creator, extraDate, actions = [] }: ClaimHeaderContainerProps) {
  return (
    <View style={styles.footer}>
      <View style={[styles.creator, !!creator && styles.readable]}>
        {exceptionLevel === WARNING_LEVEL && <Icon name="RuleResultWarnIcon" size={12} />}
        <Text numberOfLines={2} size="caption" color={footerColor} style={styles.grow}>
          {creator}
        </Text>
      </View>
      {actions.map((action) => (
        <ActionPill key={action.name} {...action} />
      ))}
      {actions.length === 0 && (
        <Text numberOfLines={1} size="caption" color={footerColor}>
          {extraDate}
        </Text>
      )}
    </View>
  );
}

/**
 * The outer target is `touchTarget` high and the visible pill can be lower, 32 at least.
 * `disabled` is passed on only as accessibility state, along with `onPress`; besides that it
 * changes the colours and stops the dimming.
 */
function ActionPill({ name, onPress, disabled, testID, theme }: CardAction) {
  const { positive } = useTheme().action;
  // An action's own theme replaces the host's as a whole; the two are not merged, so it has to
  // bring each colour it needs.
  const { primary, secondary, disable_secondary } = theme ?? positive;
  // A quarter of the window, so 90 in one of 360. The hook draws the pill again when the window
  // changes size.
  const minWidth = useWindowDimensions().width / 4;
  // The disabled background also steps in for an enabled pill whose theme has no `secondary`. The
  // text colour is then made readable on whichever was chosen, except `ink.faint`, which `Text`
  // keeps pale.
  const backgroundColor = (!disabled && secondary) || disable_secondary;
  return (
    <Touchable
      {...{ onPress, testID }}
      accessibilityState={{ disabled }}
      pressedOpacity={disabled ? 1 : 0.6}
      style={[styles.pillTarget, { minWidth }]}
    >
      <View style={[styles.pill, { backgroundColor }]}>
        <Text weight="medium" align="center" color={disabled ? ink.faint : primary} ground={backgroundColor}>
          {name}
        </Text>
      </View>
    </Touchable>
  );
}

/**
 * The status takes no room in the layout, so the content's top padding has to clear it: at the
 * usual text size it is 17 + 2 × 2 = 21 high, under the 24 of `space.xl`.
 */
const styles = StyleSheet.create({
  content: { paddingTop: space.xl, paddingHorizontal: space.lg, gap: space.md },
  lastContent: { paddingBottom: space.lg },
  titleRow: { flexDirection: 'row', alignItems: 'center', gap: space.md },
  grow: { flex: 1 },
  number: { maxWidth: '55%' },
  status: {
    position: 'absolute',
    top: 0,
    right: 0,
    paddingHorizontal: space.sm,
    paddingVertical: space.xxs,
    borderTopRightRadius: radius.md,
    borderBottomLeftRadius: radius.md,
  },
  box: { padding: space.md, gap: space.sm, borderRadius: radius.md, backgroundColor: surface.inset },
  rule: { height: hairline, backgroundColor: surface.border },
  // Where the row is too narrow, it breaks: an amount is never cut.
  amountRow: {
    flexDirection: 'row',
    flexWrap: 'wrap',
    justifyContent: 'flex-end',
    alignItems: 'baseline',
    columnGap: space.xs,
  },
  date: { flexGrow: 1, flexShrink: 1 },
  ends: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: space.md },
  shrinking: { flexShrink: 1 },
  last: { ...flexible, alignItems: 'flex-end' },
  footer: {
    minHeight: touchTarget,
    flexDirection: 'row',
    flexWrap: 'wrap',
    alignContent: 'center',
    alignItems: 'center',
    justifyContent: 'flex-end',
    columnGap: space.sm,
    paddingHorizontal: space.lg,
    paddingVertical: space.xs,
  },
  readable: { minWidth: 88 },
  creator: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.xs },
  pillTarget: { maxWidth: '100%', minHeight: touchTarget, justifyContent: 'center' },
  pill: { minHeight: 32, justifyContent: 'center', paddingHorizontal: space.xl, borderRadius: radius.round },
});
