/*
 * Renders a row of tabs from a list of names, asking the caller's functions for each title and
 * optional count. It holds no state: a tap passes the name to `onPick`, and the underline moves
 * once the parent sends a new `shown`. The names also serve as React keys and test ids, so they
 * must be distinct.
 */
import { StyleSheet, View } from 'react-native';
import { getFormattedBadge } from '@/common/format';
import { useTheme } from '@/store';
import { BAR_TEXT_SCALE, hairline, ink, radius, space, surface, Text, Touchable } from '../foundation';

interface TabStripProps<Name extends string> {
  tabs: readonly Name[];
  shown: Name;
  titleOf: (tab: Name) => string;
  /** A tab without a count has no badge. */
  countOf?: (tab: Name) => number | undefined;
  /** Counts above 99 are written out. */
  exactCounts?: boolean;
  /**
   * Also called for a tap on the tab that is already shown.
   */
  onPick: (tab: Name) => void;
}

/** A few tabs that share the width, the shown one underlined. */
export function TabStrip<Name extends string>({
  tabs,
  shown,
  titleOf,
  countOf,
  exactCounts,
  onPick,
}: TabStripProps<Name>) {
  const { primary } = useTheme().theme;
  return (
    <View role="tablist" style={styles.row}>
      {tabs.map((tab) => {
        const active = tab === shown;
        // Only `undefined` leaves the badge out. A count of 0 still draws one, in the muted colour
        // instead of the danger colour.
        const count = countOf?.(tab);
        return (
          <Touchable
            key={tab}
            role="tab"
            aria-selected={active}
            testID={`Segment_item_${tab}`}
            onPress={() => onPick(tab)}
            style={[styles.tab, active && { borderBottomColor: primary }]}
          >
            <Text
              maxFontSizeMultiplier={BAR_TEXT_SCALE}
              align="center"
              weight="medium"
              color={active ? primary : ink.soft}
              style={styles.title}
            >
              {titleOf(tab)}
            </Text>
            {count !== undefined && (
              <View style={[styles.badge, { backgroundColor: count > 0 ? ink.danger : ink.muted }]}>
                <Text
                  maxFontSizeMultiplier={BAR_TEXT_SCALE}
                  size="tiny"
                  weight="medium"
                  align="center"
                  color={ink.inverse}
                >
                  {exactCounts ? count : getFormattedBadge(count, true)}
                </Text>
              </View>
            )}
          </Touchable>
        );
      })}
    </View>
  );
}

/**
 * Each tab carries a transparent bottom border of 2.5 from the start, and the active one merely
 * colours it, so titles don't shift when the selection changes. The badge's bottom margin lifts it
 * above the middle of the row, since the tab centres its children vertically.
 */
const styles = StyleSheet.create({
  row: {
    minHeight: 48,
    flexDirection: 'row',
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
    backgroundColor: surface.card,
  },
  tab: {
    flexGrow: 1,
    flexShrink: 1,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xxs,
    borderBottomWidth: 2.5,
    borderBottomColor: 'transparent',
  },
  title: { flexShrink: 1 },
  badge: { minWidth: 14, marginBottom: space.lg, paddingHorizontal: space.xs, borderRadius: radius.round },
});
