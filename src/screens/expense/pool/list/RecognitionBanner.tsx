/*
 * Draws a pressable box with up to three rows of counts: records in recognition, those awaiting
 * verification and the other unavailable ones. The counts come in from outside and the component
 * keeps no state, so it changes only when it is drawn anew. Each row is left out while its count
 * is not above zero, and the separator needs a row on both sides.
 */
import type { ReactNode } from 'react';
import { StyleSheet, View } from 'react-native';
import {
  hairline,
  Icon,
  ink,
  radius,
  space,
  Spinner,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '@/components/UIComponent/foundation';
import { t, type TextKey } from '@/i18n';
import { useTheme } from '@/store';
import type { RecognitionCounts } from './useRecognition';

/**
 * Only the unavailable count is capped: 99 is shown as it is, 100 as "99+".
 */
const HIGHEST_SHOWN = 99;

/** How many records cannot be used yet, and why. Nothing while there are none. */
export function RecognitionBanner({ counts, onPress }: { counts: RecognitionCounts; onPress: () => void }) {
  const { theme, action } = useTheme();
  const { looping, verifying, failed } = counts;
  if (looping + verifying + failed === 0) return null;
  // The failed count is taken to include the other two: with 2 looping, 1 verifying and 8 failed,
  // 5 are left. A result of zero or less hides the row.
  const unavailable = failed - looping - verifying;
  const color = action.negative.primary;
  // The rows test with "> 0" since a bare 0 would be rendered as text outside a Text, which React
  // Native does not allow.
  return (
    <View style={styles.ground}>
      <Touchable testID="EXPENSE.pending_invoice" onPress={onPress} style={styles.box}>
        <View style={styles.rows}>
          {looping > 0 && (
            <Count count={looping} label="Expense.InRecognizing">
              <Spinner size="small" color={theme.primary} />
            </Count>
          )}
          {looping > 0 && (verifying > 0 || unavailable > 0) && <View style={styles.separator} />}
          {verifying > 0 && (
            <Count count={verifying} label="Expense.VerificationPending">
              <Icon name="RuleReusltInfo" />
            </Count>
          )}
          {unavailable > 0 && (
            <Count
              count={unavailable > HIGHEST_SHOWN ? `${HIGHEST_SHOWN}+` : unavailable}
              label="Expense.Unavailable"
              color={ink.danger}
            >
              <Icon name="RuleResultExpIcon" />
            </Count>
          )}
        </View>
        <Icon name="ArrowRight" size={16} color={color} />
      </Touchable>
    </View>
  );
}

/**
 * The count may be a string because of the capped form, and the children are the symbol in front
 * of the text.
 */
function Count(props: { count: number | string; label: TextKey; color?: string; children: ReactNode }) {
  return (
    <View style={styles.row}>
      {props.children}
      <Text color={props.color} style={styles.rows}>{`[${props.count}] ${t(props.label)}`}</Text>
    </View>
  );
}

/**
 * The rows style also serves the text of a Count: in both places flex makes it fill the width,
 * which keeps the arrow at the right edge.
 */
const styles = StyleSheet.create({
  ground: { paddingHorizontal: space.lg, paddingTop: space.md, paddingBottom: space.xs, backgroundColor: surface.page },
  box: {
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.md,
    borderWidth: 1,
    borderColor: surface.line,
    backgroundColor: surface.card,
    borderRadius: radius.md,
  },
  rows: { flex: 1 },
  row: { minHeight: 36, flexDirection: 'row', alignItems: 'center', gap: space.sm },
  separator: { height: hairline, backgroundColor: surface.line },
});
