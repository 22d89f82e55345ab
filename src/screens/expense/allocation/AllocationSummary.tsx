/*
 * Draws the summary above the lines: a ring with the percentage, the allocated and remaining
 * amounts and, if the record has them, the tax figures. The numbers and their tones come ready
 * from `readSummary`; only the rounding of the percentage and the choice of colours happen here.
 */
import { StyleSheet, View } from 'react-native';
import Svg, { Circle } from 'react-native-svg';
import { Colors } from '@/common/theme';
import {
  BAR_TEXT_SCALE,
  ink,
  space,
  surface,
  Text,
  wrapsWhenLarge,
  type TextProps,
} from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import type { Figure, Summary } from './readSummary';

const RING_SIZE = 56;
const RING_WIDTH = 6;
const CENTRE = RING_SIZE / 2;
/**
 * The stroke is centred on the radius, so half its width is taken off: 28 - 3 = 25, and the outer
 * edge just touches the 56 wide box.
 */
const RING = { cx: CENTRE, cy: CENTRE, r: CENTRE - RING_WIDTH / 2, strokeWidth: RING_WIDTH, fill: 'none' };
/**
 * The circumference, about 157, is the unit for the dashes below.
 */
const RING_LENGTH = 2 * Math.PI * RING.r;

/**
 * Rounds away from 100, so that the ring never claims a full allocation too early or hides an
 * excess: 99.9 shows 99%, and 100.2 shows 101%.
 */
function PercentageCircle({ percent }: { percent: number }) {
  const { theme } = useTheme();
  // A phone takes only whole numbers as a control's value.
  const whole = percent > 100 ? Math.ceil(percent) : Math.floor(percent);
  // The arc stops at a full circle; beyond that only the text and the colour tell of the excess.
  // At 25 the dash is about 39 long, and the gap of a whole circumference keeps a second dash from
  // appearing.
  const filled = Math.min(whole, 100);
  const color = percent > 100 ? Colors.ClaimInvalid : theme.primary;
  return (
    <View
      role="progressbar"
      aria-label={t('itemize.Allocated')}
      aria-valuenow={filled}
      aria-valuetext={`${whole}%`}
      style={styles.ring}
    >
      <Svg width={RING_SIZE} height={RING_SIZE} style={styles.fromTop}>
        <Circle {...RING} stroke={surface.line} />
        <Circle {...RING} stroke={color} strokeDasharray={[(RING_LENGTH * filled) / 100, RING_LENGTH]} />
      </Svg>
      <Text maxFontSizeMultiplier={BAR_TEXT_SCALE} size="tiny" color={Colors.DarkGray}>{`${whole}%`}</Text>
    </View>
  );
}

/**
 * `look` is spread after the colour, so a colour passed by a caller would win over the tone.
 */
function Amount({ text, tone, ...look }: Figure & TextProps) {
  const { theme } = useTheme();
  const colors = { quiet: ink.muted, open: theme.primary, invalid: Colors.ClaimInvalid };
  return (
    <Text color={colors[tone]} {...look}>
      {text}
    </Text>
  );
}

function Item({ title, figure, testID }: { title: string; figure: Figure; testID: string }) {
  return (
    <View style={styles.item}>
      <Text size="caption" color={Colors.DarkGray}>
        {title}
      </Text>
      <Amount {...figure} size="heading" weight="medium" testID={testID} />
    </View>
  );
}

/** How much of the record's amount and tax the lines have taken. */
export function AllocationSummary({ percent, allocated, remaining, tax }: Summary) {
  return (
    <View style={styles.summary}>
      <View style={[styles.amounts, wrapsWhenLarge()]}>
        <PercentageCircle percent={percent} />
        <Item title={t('itemize.Allocated')} figure={allocated} testID="Itemize_allocated" />
        <Item title={t('itemize.Remaining')} figure={remaining} testID="Itemize_remaining" />
      </View>
      {tax && (
        <View style={styles.tax}>
          <Text size="caption" color={Colors.DarkGray}>
            {tax.ofRecord}
          </Text>
          <Text size="caption" color={Colors.DarkGray}>
            {`${t('itemize.Allocated')}: `}
            <Amount {...tax.allocated} size="caption" testID="Itemize_allocated_tax" />
          </Text>
        </View>
      )}
    </View>
  );
}

/**
 * SVG circles begin at three o'clock, hence the quarter turn back in `fromTop`, which makes the
 * arc grow from the top. Its absolute position lets the text sit in the middle of the ring.
 */
const styles = StyleSheet.create({
  summary: { gap: space.md, padding: space.lg, backgroundColor: surface.card },
  amounts: { flexDirection: 'row', alignItems: 'center', gap: space.xl },
  ring: { width: RING_SIZE, height: RING_SIZE, alignItems: 'center', justifyContent: 'center' },
  fromTop: { position: 'absolute', transform: [{ rotate: '-90deg' }] },
  item: { flexGrow: 1, flexShrink: 1, gap: space.xxs },
  tax: { flexDirection: 'row', flexWrap: 'wrap', justifyContent: 'space-between', columnGap: space.lg },
});
