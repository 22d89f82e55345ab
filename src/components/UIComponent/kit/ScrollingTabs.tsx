/*
 * Shows a row of tabs that scrolls sideways and brings the current tab to the middle. Each tab
 * records its position when it is laid out; when the current key or the window width changes, an
 * effect reads that position and scrolls there. The choice itself belongs to the owner: a press
 * only calls `onPick`, and the mark moves once `chosen` changes.
 */
import { useEffect, useRef } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View, type LayoutRectangle } from 'react-native';
import { useTheme } from '@/store';
import { BAR_TEXT_SCALE, hairline, ink, space, surface, Text, Touchable } from '../foundation';

/**
 * A share of the window's width: at 400, a tab is at most 360 wide and a longer title is cut.
 */
const WIDEST_TAB = 0.9;

interface ScrollingTabsProps<Entry> {
  entries: readonly Entry[];
  /** The key of the current one; the first, unless it is among them. */
  chosen: string | undefined;
  onPick: (entry: Entry) => unknown;
}

/** Names every section of a page, and keeps the current one in the middle. */
export function ScrollingTabs<Entry extends { key: string; title?: string }>({
  entries,
  chosen,
  onPick,
}: ScrollingTabsProps<Entry>) {
  // With no entries this is `undefined`, for which no position is recorded, so the effect does
  // nothing.
  const current = (entries.find(({ key }) => key === chosen) ?? entries[0])?.key;
  const { primary } = useTheme().theme;
  const { width } = useWindowDimensions();
  const bar = useRef<ScrollView>(null);
  // Kept in a ref, because recording a position must not cause another render.
  const places = useRef(new Map<string | undefined, LayoutRectangle>());

  useEffect(() => {
    const place = places.current.get(current);
    // In a window 400 wide, a tab at 500 with a width of 100 gives 500 + (100 - 400) / 2 = 350,
    // which puts its centre at 200. A tab at 50 would give -100, so the bar stays at 0.
    if (place) bar.current?.scrollTo({ x: Math.max(0, place.x + (place.width - width) / 2) });
  }, [current, width]);

  return (
    <ScrollView
      ref={bar}
      horizontal
      role="tablist"
      showsHorizontalScrollIndicator={false}
      keyboardShouldPersistTaps="handled"
      style={styles.bar}
      contentContainerStyle={styles.tabs}
    >
      {entries.map((entry) => {
        const selected = entry.key === current;
        return (
          <Touchable
            key={entry.key}
            role="tab"
            aria-selected={selected}
            onPress={() => onPick(entry)}
            onLayout={({ nativeEvent }) => places.current.set(entry.key, nativeEvent.layout)}
            style={[styles.tab, { maxWidth: width * WIDEST_TAB }]}
          >
            <Text
              size="title"
              numberOfLines={1}
              maxFontSizeMultiplier={BAR_TEXT_SCALE}
              color={selected ? primary : ink.soft}
            >
              {entry.title}
            </Text>
            {selected && <View style={[styles.mark, { backgroundColor: primary }]} />}
          </Touchable>
        );
      })}
    </ScrollView>
  );
}

const styles = StyleSheet.create({
  bar: {
    flexGrow: 0,
    flexShrink: 0,
    backgroundColor: surface.card,
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
  },
  tabs: { paddingHorizontal: space.xs },
  tab: { minHeight: 48, paddingHorizontal: space.md, justifyContent: 'center' },
  mark: { position: 'absolute', left: space.md, right: space.md, bottom: space.sm, height: 2, borderRadius: 1 },
});
