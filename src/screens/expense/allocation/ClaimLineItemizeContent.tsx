/*
 * Shows one allocation line and its share, either as locked text or as an input.
 * `ClaimLineItemizeContent` draws the names and, for a line that is not editable, `ShownShare`;
 * the caller places `TypedShare` beside it for an editable one. Both forms use the same percentage
 * and sign. While typing, the text lives in a draft, and `onBlur` passes it on when typing ends.
 */
import { Platform, Pressable, StyleSheet, View } from 'react-native';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { getKeyboardType, MAX_NUMBER_LENGTH } from '@/common/columns/input';
import { Colors } from '@/common/theme';
import { DoneBar } from '@/components/UIComponent/cells/ColumnInput';
import { useTextDraft } from '@/components/UIComponent/cells/useTextDraft';
import {
  BAR_TEXT_SCALE,
  font,
  HostPicture,
  ink,
  Input,
  radius,
  space,
  surface,
  Text,
  textScale,
} from '@/components/UIComponent/foundation';
import { getValidText } from './amountText';
import type { AllocationLine } from './readRows';

/**
 * The shown amount has this as its least width, and the input takes it as its width before
 * scaling.
 */
const AMOUNT_WIDTH = 96;
const SIGN_WIDTH = 16;

interface Props extends AllocationLine {
  /** Receives the text when typing ends. Once its answer has settled, the input shows `value` again. */
  onBlur: (text: string) => unknown;
}

/** One line of an allocation: what it is and, unless that is typed beside it, its share. */
export function ClaimLineItemizeContent(props: AllocationLine) {
  const { title, titleColor, iconUrl, splitColumnsInfo } = props;
  return (
    <View style={styles.row}>
      <View style={styles.names}>
        <View style={styles.heading}>
          <HostPicture name={iconUrl} />
          <Text size="title" color={titleColor} numberOfLines={2} style={styles.title}>
            {title}
          </Text>
        </View>
        {splitColumnsInfo !== '' && (
          <Text size="caption" color={Colors.DarkGray}>
            {splitColumnsInfo}
          </Text>
        )}
      </View>
      {!props.editable && <ShownShare {...props} />}
    </View>
  );
}

/**
 * The minus is drawn only for a positive value with factor -1: 33.33 reads as -33.33. A value that
 * is negative already carries its own sign, and a zero needs none.
 */
const countsNegatively = ({ factor, value }: AllocationLine) => factor === -1 && Number(value) > 0;

/**
 * An empty or absent percentage takes no space at all.
 */
function Percentage({ percentage }: AllocationLine) {
  if (!percentage) return null;
  return (
    <Text size="tiny" align="right" color={Colors.DarkGray}>
      {percentage}
    </Text>
  );
}

function Sign(line: AllocationLine) {
  if (!countsNegatively(line)) return null;
  return (
    <Text weight="bold" color={ink.muted} style={styles.sign}>
      -
    </Text>
  );
}

function ShownShare(line: AllocationLine) {
  return (
    <View style={styles.share}>
      <Percentage {...line} />
      <View style={[styles.box, styles.locked]}>
        <Sign {...line} />
        <Text align="right" style={styles.shownAmount}>
          {getBaseColumnValueDisplay(line.value, line.column ?? { column_type: 'amount' }, undefined, true)}
        </Text>
      </View>
    </View>
  );
}

/**
 * `onBlur` is taken out first, so that `line` can be spread into the parts that know only the
 * line.
 */
export function TypedShare({ onBlur, ...line }: Props) {
  // A null precision becomes undefined, which leaves the choice of decimals to `getValidText`.
  const precision = line.column?.scope?.precision ?? undefined;
  // The stored value passes through the same cleaning as typed text, so both look alike. A plain 0
  // becomes an empty text, and the placeholder shows the 0 instead.
  const stored = getValidText(line.value, precision).value;
  const { text, draft, input, focusProps } = useTextDraft(stored, onBlur);
  // Ties the input to its own bar on iOS; the line id keeps the bars of several lines apart.
  const barID = `${line.id}_textinput`;

  function type(typed: string) {
    const { value, blurFlag } = getValidText(typed, precision);
    // A text that is too long is dropped whole. The draft keeps its last text, and the controlled
    // input goes back to that.
    if (value.length > MAX_NUMBER_LENGTH) return;
    draft.type(value);
    // The draft must have the cleaned text before the blur ends the typing. With two decimals,
    // 12.345 is cut to 12.34 and the input loses focus.
    if (blurFlag) input.current?.blur();
  }

  // A touch near the box is meant for the input.
  return (
    <Pressable accessible={false} tabIndex={-1} onPress={() => input.current?.focus()} style={styles.share}>
      <Percentage {...line} />
      <View style={styles.box}>
        <Sign {...line} />
        <Input
          ref={input}
          accessibilityLabel={line.column?.end_user_column_name}
          testID={`COLUMN_${line.id}`}
          {...focusProps}
          value={text}
          onChangeText={type}
          placeholder="0"
          keyboardType={getKeyboardType('amount', precision)}
          returnKeyType="done"
          underlineColorAndroid="transparent"
          inputAccessoryViewID={barID}
          maxFontSizeMultiplier={BAR_TEXT_SCALE}
          style={[
            styles.input,
            { width: AMOUNT_WIDTH * textScale(BAR_TEXT_SCALE) - (countsNegatively(line) ? SIGN_WIDTH : 0) },
          ]}
        />
      </View>
      {Platform.OS === 'ios' && <DoneBar nativeID={barID} />}
    </Pressable>
  );
}

/**
 * The input's width grows with the text scale and gives up the width of the sign where one is
 * drawn: at scale 1 it is 96, or 80 beside a minus. Boxes with and without a sign thus line up.
 */
const styles = StyleSheet.create({
  row: { flexGrow: 1, flexDirection: 'row', alignItems: 'center', paddingLeft: space.lg },
  names: { flex: 1, gap: space.xs, paddingVertical: space.sm },
  heading: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  title: { flex: 1 },
  share: {
    justifyContent: 'center',
    gap: space.xxs,
    paddingLeft: space.sm,
    paddingRight: space.lg,
    paddingVertical: space.sm,
  },
  box: {
    minHeight: 38,
    flexDirection: 'row',
    alignItems: 'center',
    paddingHorizontal: space.sm,
    borderWidth: 1,
    borderColor: surface.border,
    borderRadius: radius.sm,
  },
  locked: { backgroundColor: Colors.WhiteSmoke },
  sign: { width: SIGN_WIDTH },
  shownAmount: { minWidth: AMOUNT_WIDTH },
  input: {
    minHeight: 36,
    padding: 0,
    fontSize: font.body.fontSize,
    color: ink.strong,
    textAlign: 'right',
  },
});
