/*
 * Draws a horizontally scrolling row of chips, each with the title and result count of a source.
 * `getSourceBlocks` supplies the keys and their blocks, and a press hands the key to `onChange`.
 * The selection belongs to the caller: a chip looks active once `activeSource` comes back with its
 * key.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import type { RuleResultLevel } from '@/common/enums';
import type { RuleResults } from '@/common/rules/levels';
import { getSourceBlocks } from '@/common/rules/summary';
import { ink, radius, space, Text, textScale, Touchable, touchTarget } from '../foundation';
import { levelBackground, levelLook } from './levelLook';

interface RuleSourcePickerProps {
  /** The results of one level. */
  results: RuleResults;
  level: RuleResultLevel;
  /**
   * Compared with the keys from `getSourceBlocks`; one that matches none leaves every chip idle.
   */
  activeSource: string;
  onChange: (source: string) => void;
  /** Behind warnings; exceptions have their own. */
  backgroundColor?: string;
}

/** A chip for each part of the document that has results. With a single part there is nothing to pick. */
export function RuleSourcePicker({ results, level, activeSource, onChange, backgroundColor }: RuleSourcePickerProps) {
  // Caps a chip's text at 0.3 of the window, times the text scale: 400 wide gives 120 at scale 1
  // and 180 at 1.5, so enlarged text isn't cut sooner.
  const { width } = useWindowDimensions();
  const { list, hash } = getSourceBlocks(results);
  // The list counts the "ALL" entry beside the parts, so two entries mean a single part, and chips
  // start at three.
  if (list.length <= 2) return null;
  const { accent, text } = levelLook[level];
  return (
    <View style={{ backgroundColor: levelBackground(level, backgroundColor) }}>
      <ScrollView
        role="tablist"
        horizontal
        bounces={false}
        showsHorizontalScrollIndicator={false}
        contentContainerStyle={styles.row}
      >
        {list.map((key) => {
          const isActive = key === activeSource;
          // Both states set a border colour, so the border is visible either way and a chip keeps
          // its size when picked.
          const paint = isActive ? { borderColor: text, backgroundColor: text } : { borderColor: accent };
          return (
            <Touchable
              key={key}
              role="tab"
              aria-selected={isActive}
              onPress={() => onChange(key)}
              style={styles.target}
            >
              <View style={[styles.chip, paint]}>
                <Text
                  numberOfLines={1}
                  ellipsizeMode="middle"
                  size="caption"
                  color={isActive ? ink.inverse : text}
                  style={{ maxWidth: 0.3 * width * textScale() }}
                >
                  {`${hash[key]?.title}(${hash[key]?.count})`}
                </Text>
              </View>
            </Touchable>
          );
        })}
      </ScrollView>
    </View>
  );
}

/**
 * The touch area is at least `touchTarget` high, while the chip centred in it is sized by its text
 * and padding.
 */
const styles = StyleSheet.create({
  row: { gap: space.sm, paddingHorizontal: space.lg },
  target: { minHeight: touchTarget, justifyContent: 'center' },
  chip: { paddingHorizontal: space.md, paddingVertical: space.xs, borderWidth: 2, borderRadius: radius.round },
});
