import { useRef, useState, type ReactNode } from 'react';
import { ScrollView, View, type NativeScrollEvent } from 'react-native';
import { ScrollingTabs } from '@/components/UIComponent/kit/ScrollingTabs';

export interface Section {
  key: string;
  title: string;
  content: ReactNode;
}

/** Sections on one scrolling page. From three on they have tabs, which lead to them and follow the scrolling. */
export function TabbedSections({ sections }: { sections: readonly Section[] }) {
  const page = useRef<ScrollView>(null);
  const heights = useRef(new Map<string, number>());
  const offset = useRef(0);
  const [current, setCurrent] = useState(0);
  const topOf = (index: number) =>
    sections.slice(0, index).reduce((top, { key }) => top + (heights.current.get(key) ?? 0), 0);

  function jumpTo(index: number) {
    setCurrent(index);
    page.current?.scrollTo({ y: topOf(index) });
  }

  function follow({ contentOffset: { y } }: NativeScrollEvent) {
    const atTop = Math.max(
      0,
      sections.findLastIndex((_section, index) => topOf(index) <= y + 1),
    );
    const isDownwards = y >= offset.current;
    offset.current = y;
    // A picked tab stays while the page moves towards it: a short last section never reaches the top.
    setCurrent((picked) => (isDownwards ? Math.max(picked, atTop) : atTop));
  }

  return (
    <>
      {sections.length > 2 && (
        <ScrollingTabs
          entries={sections}
          chosen={sections[current]?.key}
          onPick={(section) => jumpTo(sections.indexOf(section))}
        />
      )}
      <ScrollView ref={page} scrollEventThrottle={50} onScroll={({ nativeEvent }) => follow(nativeEvent)}>
        {sections.map(({ key, content }) => (
          <View key={key} onLayout={({ nativeEvent }) => heights.current.set(key, nativeEvent.layout.height)}>
            {content}
          </View>
        ))}
      </ScrollView>
    </>
  );
}
