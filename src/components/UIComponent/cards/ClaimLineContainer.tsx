/*
 * Frames a card: margins and plate by its place in a group, an optional header band, the content
 * with its bottom row, and a side button. A selectable card goes into a selection cell, which
 * takes the background colour; any other card lies on plates drawn behind it. Both ways end in the
 * same content, whose pressable area also offers the chips inside it to screen readers.
 */
import { memo, type ReactNode } from 'react';
import { StyleSheet, View, type StyleProp, type ViewStyle } from 'react-native';
import { SystemTheme } from '@/common/theme';
import { t } from '@/i18n';
import { showFailureOf } from '@/services/failures';
import { IconButton, radius, space, surface, testId, Touchable, touchTarget } from '../foundation';
import { SelectableContainerCell } from '../kit/SelectableContainerCell';
import { SystemStyle } from '../kit/styles';
import {
  LineContainerBorderMarginEnum,
  type LineCardAction,
  type LineCardHeader,
  type LineContainerProps,
} from './cardProps';
import { LineCardBottom } from './LineCardBottom';

const { Full, Header, Body, Footer, Parent, Child } = LineContainerBorderMarginEnum;
const BORDER_COLOR = SystemTheme.m_claim_content.border;
const CHILD_COLOR = surface.inset;
/**
 * Only the plate of a child moves in by this much on both sides; its content keeps the full width.
 */
const CHILD_INSET = 6;

/**
 * Plates, band and joint share these corners, so their edges lie on one another.
 */
const roundTop = { borderTopLeftRadius: radius.md, borderTopRightRadius: radius.md };
const roundBottom = { borderBottomLeftRadius: radius.md, borderBottomRightRadius: radius.md };

/** The margins of a card and the shape of its plate, by its place in a group. */
const PLACES: Partial<Record<string, { margins?: ViewStyle; lastMargins?: ViewStyle; plate: ViewStyle }>> = {
  [Full]: { margins: { paddingTop: space.xs, paddingBottom: space.sm }, plate: { ...roundTop, ...roundBottom } },
  [Header]: { margins: { paddingTop: space.xs }, plate: { ...roundTop, borderBottomWidth: 0 } },
  [Body]: { plate: { borderTopWidth: 0, borderBottomWidth: 0 } },
  [Footer]: { margins: { paddingBottom: space.sm }, plate: { ...roundBottom, borderTopWidth: 0 } },
  [Parent]: {
    margins: { paddingTop: space.sm },
    lastMargins: { paddingBottom: space.sm },
    plate: { ...roundTop, ...roundBottom },
  },
  [Child]: { lastMargins: { paddingBottom: space.sm }, plate: { marginHorizontal: CHILD_INSET } },
};

export interface ClaimLineContainerProps extends LineContainerProps {
  children: ReactNode;
}

/** The frame of every card of a line, an expense, a transaction or a rule result. */
export const ClaimLineContainer = memo(function ClaimLineContainer(props: ClaimLineContainerProps) {
  const { borderMarginStyle, header } = props;
  // A style without an entry gives undefined: such a card has no margins, plate or tint, but still
  // shows its header and content.
  const place = PLACES[borderMarginStyle];
  // A child keeps its own colour, even when the caller passes another.
  const color = borderMarginStyle === Child ? CHILD_COLOR : props.contentBackgroundColor;
  // Only a parent and a child have lastMargins, so lastFlag changes nothing for the other places.
  const margins = [place?.margins, props.lastFlag && place?.lastMargins];

  // The test id goes to the cell and is cleared on the content, or two views would carry it. The
  // content gets the colour without the fallback to surface.card, so that a card without a colour
  // of its own doesn't count as coloured further down.
  if (props.selectable) {
    return (
      <View style={margins}>
        {header && <SelectableBand {...header} />}
        <SelectableContainerCell
          {...flush}
          withBorderFlag
          contentBackgroundColor={color ?? surface.card}
          selected={props.selected}
          disable={props.selectDisable}
          label={props.selectLabel}
          onPressSelect={props.onPressSelect}
          testID={props.testID}
        >
          <Content {...props} color={color} testID={undefined} />
        </SelectableContainerCell>
      </View>
    );
  }

  // A card's own colour shows as a faint tint of it.
  const tint = color !== undefined && {
    backgroundColor: color,
    borderColor: color,
    opacity: borderMarginStyle === Child ? 1 : 0.1,
  };
  // Later siblings cover earlier ones, so the order matters: plate with shadow, tint, band,
  // content. The tint is a view of its own because opacity fades all that a view holds; on the
  // content it would fade the texts too. At 0.1 the white or grey plate below still shows through,
  // while a child's colour covers it in full.
  return (
    <View style={[styles.inset, margins]}>
      <View>
        {place && <View style={[styles.plate, SystemStyle.DefaultShadow, place.plate]} />}
        {place && tint && <View style={[styles.plate, place.plate, tint]} />}
        {header && <Band {...header} />}
        {header && <Joint />}
        <Content {...props} color={color} />
      </View>
    </View>
  );
});

const flush = { backgroundColor: 'transparent', disableMarginVertical: true, disableMarginHorizontal: true };

interface AreaProps {
  onPress?: () => unknown;
  testID?: string;
  /** The chips inside. To the screen reader of an iPhone a link is one thing, so it offers them as its actions. */
  actions?: readonly LineCardAction[];
  style: StyleProp<ViewStyle>;
  children: ReactNode;
}

/** A link rather than a button, since it may hold buttons of its own; a plain view when it leads nowhere. */
function Area({ onPress, testID, actions = [], ...view }: AreaProps) {
  // A chip is offered when it has a handler and isn't marked as not editable; leaving `editable`
  // out counts as yes. The chosen action is found again by its name, so names within a card need
  // to differ.
  const offered = actions.filter(({ onPress: act, editable = true }) => act && editable);
  // The screen reader's actions exist only on the link. What a handler returns goes to
  // showFailureOf(), so a failure there is reported as well.
  return onPress ? (
    <Touchable
      role="link"
      pressedOpacity={0.8}
      accessibilityActions={offered.map(({ name }) => ({ name, label: name }))}
      onAccessibilityAction={({ nativeEvent }) =>
        showFailureOf(offered.find(({ name }) => name === nativeEvent.actionName)?.onPress?.())
      }
      {...{ onPress, testID }}
      {...view}
    />
  ) : (
    <View {...testId(testID)} {...view} />
  );
}

/**
 * The passed style comes last and can add to the band or override it.
 */
function Band({ element, onPress, testID, style }: LineCardHeader & { style?: ViewStyle }) {
  return (
    <Area {...{ onPress, testID }} style={[styles.band, style]}>
      {element}
    </Area>
  );
}

/**
 * The cell puts its select control beside the band and is labelled "select all" unless the header
 * brings a label. No joint follows here, so the band rounds its lower corners itself.
 */
function SelectableBand(header: LineCardHeader) {
  const { selected, selectDisable, onPressSelect, testID } = header;
  return (
    <SelectableContainerCell
      {...flush}
      groupSelectFlag
      disable={selectDisable}
      label={header.selectLabel ?? t('button.selectAll')}
      {...{ selected, onPressSelect, testID }}
    >
      <Band {...header} style={styles.selectableBand} />
    </SelectableContainerCell>
  );
}

/** The content's rounded top edge against the band's colour. */
function Joint() {
  // The outer strip has the band's colour and the inner one the card's, so the band shows in the
  // two cut corners. The padding of 1 matches the border width of the plate.
  return (
    <View style={styles.jointGround}>
      <View style={styles.jointEdge} />
    </View>
  );
}

function Content(props: ClaimLineContainerProps & { color: string | undefined }) {
  const { action, color } = props;
  // Tells the bottom row whether it stands on a colour. No colour and the two spellings of white
  // count as plain; the comparison is by exact text.
  const onColor = color !== undefined && color !== 'white' && color !== '#FFFFFF';
  // The side button stands next to the area, not in it, so it is a target apart from the card's
  // own link. The separator is positioned absolutely and takes no room from the row.
  return (
    <View style={[styles.content, props.selectable && styles.filling]}>
      <Area actions={props.extraActions} onPress={props.onPress} testID={props.testID} style={styles.filling}>
        {props.children}
        <LineCardBottom
          extraInfo={props.extraInfo}
          extraInfoArray={props.extraInfoArray}
          extraActions={props.extraActions}
          onColor={onColor}
        />
      </Area>
      {action?.onPress && (
        <IconButton
          name={action.iconUrl}
          size={18}
          color={SystemTheme.m_claim_content.text.secondary}
          label={action.label ?? t('button.delete')}
          onPress={action.onPress}
          testID={action.testID}
        />
      )}
      {props.showSeparator && <View style={styles.separator} />}
    </View>
  );
}

/**
 * The plate fills its parent without taking part in the layout, so header and content alone set
 * the height of a card.
 */
const styles = StyleSheet.create({
  inset: { paddingHorizontal: space.lg },
  plate: { ...StyleSheet.absoluteFill, borderWidth: 1, borderColor: surface.line, backgroundColor: surface.card },
  band: { minHeight: touchTarget, justifyContent: 'center', ...roundTop, backgroundColor: BORDER_COLOR },
  selectableBand: { flex: 1, marginRight: space.lg, ...roundBottom },
  jointGround: { paddingHorizontal: 1, backgroundColor: BORDER_COLOR },
  jointEdge: { height: space.sm, ...roundTop, backgroundColor: surface.card },
  content: { minHeight: 40, flexDirection: 'row' },
  filling: { flex: 1 },
  separator: {
    position: 'absolute',
    left: space.md,
    right: space.md,
    bottom: 0,
    height: 1,
    backgroundColor: BORDER_COLOR,
  },
});
