/*
 * Draws two equal segments and marks one of them as active. The parent owns the choice: a tap only
 * calls that segment's handler, and the mark moves when the parent passes a new `selectedIndex`.
 * One list describes both segments, and each entry is rendered as a pressable tab around a face,
 * which is either a plain title with a bar or a bordered box. An index other than 0 or 1 leaves
 * both segments inactive.
 */
import { StyleSheet, View } from 'react-native';
import { Colors } from '@/common/theme';
import { useTheme } from '@/store';
import { CappedText, ink, radius, readable, space, surface, Text, Touchable, touchTarget } from '../foundation';

export interface SegmentedControlProps {
  /** The control keeps no selection of its own. */
  selectedIndex: number;
  firstTitle: string;
  secondTitle: string;
  onFirstClick?: () => unknown;
  onSecondClick?: () => unknown;
  /** Two boxes, the active one filled, instead of two titles with a bar. */
  borderStyleFlag?: boolean;
  activateTextColor?: string;
  underlineFlag?: boolean;
  underlineColor?: string;
  paddingTop?: number;
  paddingBottom?: number;
  marginHorizontal?: number;
  backgroundColor?: string;
}

/** A switch between two segments. */
export function SegmentedControl(props: SegmentedControlProps) {
  const { paddingTop = space.sm, paddingBottom = space.sm, marginHorizontal = space.md } = props;
  // The text colour gets no default here because the faces differ: the plain one falls back to the
  // theme's primary colour, the bordered one to `Colors.DefaultTint`.
  const { backgroundColor = surface.card, underlineColor = Colors.WhiteSmoke, activateTextColor: color } = props;
  const Face = props.borderStyleFlag ? BorderedFace : PlainFace;
  // The test id doubles as the React key, so the two must stay different. Everything except
  // `title` is spread onto the pressable, so a field added here reaches it too.
  const segments = [
    { title: props.firstTitle, onPress: props.onFirstClick, testID: 'Segmented_first' },
    { title: props.secondTitle, onPress: props.onSecondClick, testID: 'Segmented_second' },
  ];
  return (
    <View style={[{ backgroundColor }, props.underlineFlag && { borderBottomWidth: 2, borderColor: underlineColor }]}>
      <CappedText>
        <View role="tablist" style={[styles.row, { marginHorizontal }]}>
          {segments.map(({ title, ...control }, index) => (
            <Touchable
              key={control.testID}
              {...control}
              role="tab"
              aria-selected={index === props.selectedIndex}
              pressedOpacity={1}
              style={[styles.segment, { paddingTop, paddingBottom }]}
            >
              <Face title={title} color={color} active={index === props.selectedIndex} first={index === 0} />
            </Touchable>
          ))}
        </View>
      </CappedText>
    </View>
  );
}

interface FaceProps {
  title: string;
  color?: string;
  active: boolean;
  first: boolean;
}

function PlainFace({ title, color, active }: FaceProps) {
  // The bar keeps the theme's primary colour even when `activateTextColor` recolours the active
  // title.
  const { primary } = useTheme().theme;
  return (
    <View style={styles.face}>
      <Text align="center" weight={active ? 'bold' : 'regular'} color={active ? (color ?? primary) : ink.soft}>
        {title}
      </Text>
      {active && <View style={[styles.bar, { backgroundColor: primary }]} />}
    </View>
  );
}

function BorderedFace({ title, color: tint = Colors.DefaultTint, active, first }: FaceProps) {
  const color = readable(tint);
  // The tint is used both ways round: the active box is filled with it under an inverse title, and
  // the inactive one keeps the card surface with a tinted border and title.
  const colors = { borderColor: color, backgroundColor: active ? color : surface.card };
  return (
    <View style={[styles.face, styles.box, first ? styles.leftBox : styles.rightBox, colors]}>
      <Text align="center" color={active ? ink.inverse : color}>
        {title}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  row: { flexDirection: 'row' },
  segment: { flex: 1, minHeight: touchTarget, justifyContent: 'center' },
  face: { minHeight: 33, alignItems: 'center', justifyContent: 'center', padding: space.xs },
  bar: { position: 'absolute', left: space.xxl, right: space.xxl, bottom: 0, height: 2, borderRadius: 1 },
  box: { borderWidth: 1 },
  leftBox: { borderTopLeftRadius: radius.md, borderBottomLeftRadius: radius.md },
  rightBox: { borderTopRightRadius: radius.md, borderBottomRightRadius: radius.md },
});
