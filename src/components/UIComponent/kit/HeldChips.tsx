/*
 * Draws the held entries as wrapping chips in a scroll area of limited height. Only a leading
 * slice of the list is rendered, and scrolling near the end of the content makes that slice
 * longer. Pressing an editable chip hands its entry to the owner; nothing is removed here, so the
 * chip goes only when the owner passes a list without it.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, useWindowDimensions, View, type NativeScrollEvent } from 'react-native';
import { getActionColor } from '@/common/theme';
import { useTheme } from '@/store';
import { Icon, ink, radius, space, Text, Touchable, touchTarget } from '../foundation';

interface ChipContent {
  display: string;
  editable?: boolean;
}

interface HeldChipsProps<Entry> {
  entries: readonly Entry[];
  onRemove: (entry: Entry) => void;
}

const MAX_HEIGHT = 110;
/** "Select All" can hold a whole company, and wrapping chips can't be windowed: more are drawn as the end comes near. */
const BATCH = 60;

/** What a picker holds, in an area that scrolls. */
export function HeldChips<Entry extends ChipContent>({ entries, onRemove }: HeldChipsProps<Entry>) {
  // Only ever grows while mounted. It may exceed the number of entries, since `slice` stops at the
  // end of the list.
  const [drawn, setDrawn] = useState(BATCH);

  function drawMoreNearEnd({ contentOffset, contentSize }: NativeScrollEvent) {
    // The difference still includes the visible part. The limit is 3 * 110 = 330, so at least 220
    // are left below the view when the next batch is asked for.
    const isNearEnd = contentSize.height - contentOffset.y < 3 * MAX_HEIGHT;
    // With 150 entries `drawn` goes 60, 120, 180 and then stays, as 180 is no longer below 150.
    if (isNearEnd && drawn < entries.length) setDrawn(drawn + BATCH);
  }

  return (
    <ScrollView
      keyboardShouldPersistTaps="handled"
      scrollEventThrottle={100}
      onScroll={({ nativeEvent }) => drawMoreNearEnd(nativeEvent)}
      style={styles.area}
      contentContainerStyle={styles.chips}
    >
      {entries.slice(0, drawn).map((entry, index) => (
        <Chip key={index} display={entry.display} editable={entry.editable} onPress={() => onRemove(entry)} />
      ))}
    </ScrollView>
  );
}

function Chip({ display, editable = false, onPress }: ChipContent & { onPress: () => void }) {
  const { borderColor } = getActionColor(useTheme(), true, editable, 'secondary');
  // Just under half the window, so a long name is cut: a width of 390 gives 181.
  const maxWidth = useWindowDimensions().width / 2 - 14;
  return (
    <Touchable disabled={!editable} onPress={onPress} style={[styles.target, { maxWidth }]}>
      <View style={[styles.chip, { borderColor }]}>
        <Text numberOfLines={1} size="caption" color={editable ? borderColor : ink.soft}>
          {display}
        </Text>
        {editable && (
          <View style={[styles.badge, { backgroundColor: borderColor }]}>
            <Icon name="ActionClose" size={10} color={ink.inverse} />
          </View>
        )}
      </View>
    </Touchable>
  );
}

const styles = StyleSheet.create({
  area: { maxHeight: MAX_HEIGHT, flexGrow: 0 },
  chips: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.md, paddingTop: space.xs },
  target: { minHeight: touchTarget, justifyContent: 'center', paddingLeft: space.xs, paddingRight: space.sm },
  chip: { paddingHorizontal: space.md, paddingVertical: space.xs, borderWidth: 0.5, borderRadius: radius.sm },
  badge: { position: 'absolute', top: -6, right: -6, padding: space.xxs, borderRadius: radius.round },
});
