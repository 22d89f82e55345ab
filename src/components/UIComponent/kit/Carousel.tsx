/*
 * Shows one page at a time in a paging scroll view. The scroll position is the source of truth:
 * swipes, the timer and the buttons only scroll, and `follow` works out from the offset which page
 * is current. That page then sets the dots, the buttons and the timer's next target. To loop, the
 * view scrolls on to a copy of the page at the other end and, once at rest there, jumps unseen to
 * the real one.
 */
import { useEffect, useRef, useState, type ReactNode } from 'react';
import { ScrollView, StyleSheet, View, type NativeScrollEvent, type NativeSyntheticEvent } from 'react-native';
import { useTheme } from '@/store';
import { IconButton, radius, space, surface, touchTarget } from '../foundation';

interface CarouselProps {
  pages: readonly ReactNode[];
  width: number;
  dotColor: string;
  loop?: boolean;
  /** Turns the page by itself after this many seconds. */
  autoplaySeconds?: number;
  /** For pages that take swipes themselves: buttons turn them, and are called by these names of the pages. */
  pageNames?: readonly string[];
}

/** Pages side by side, with a dot for each. To loop, each end has a copy of the other end beside it. */
export function Carousel({ pages, width, dotColor, loop, autoplaySeconds, pageNames }: CarouselProps) {
  const { primary } = useTheme().theme;
  const scroller = useRef<ScrollView>(null);
  const [page, setPage] = useState(0);
  // True while a finger drags, so that the timer doesn't pull the page away from it.
  const [held, setHeld] = useState(false);
  const count = pages.length;
  // Doubles as the distance from a page's index to its slide. A single page has nothing to loop
  // to, so it gets no copies.
  const copies = loop && count > 1 ? 1 : 0;
  // Pages A, B, C become the slides C, A, B, C, A, with page 0 on slide 1.
  const slides = copies ? [pages.at(-1), ...pages, pages[0]] : pages;
  // Also runs when the content gets its size: that brings page 0 into view instead of the copy
  // before it, and keeps the current page when the width changes.
  const jumpTo = (target: number) => scroller.current?.scrollTo({ x: (target + copies) * width, animated: false });

  // `page` is a dependency, so a turn by hand also restarts the full wait.
  useEffect(() => {
    if (!autoplaySeconds || count < 2 || held) return undefined;
    // With three looping pages, page 2 goes on to slide 2 + 1 + 1 = 4, the copy of page 0.
    const turn = () => scroller.current?.scrollTo({ x: (page + copies + 1) * width });
    const timer = setInterval(turn, autoplaySeconds * 1000);
    return () => clearInterval(timer);
  }, [autoplaySeconds, count, held, page, copies, width]);

  function follow({ nativeEvent: { contentOffset } }: NativeSyntheticEvent<NativeScrollEvent>) {
    // Rounding moves the dot on once a swipe is halfway to the next slide.
    const slide = Math.round(contentOffset.x / width);
    // Adding `count` keeps the remainder from going negative: with three looping pages, slide 0
    // gives (0 - 1 + 3) % 3 = 2 and slide 4 gives 0.
    const shown = (slide - copies + count) % count;
    const isAtRest = Math.abs(contentOffset.x - slide * width) < 1;
    setPage(shown);
    // Only a copy at rest is swapped for its page; a jump in mid-swipe would break off the
    // movement. After the jump the slide and the page agree, so it doesn't repeat.
    if (isAtRest && slide !== shown + copies) jumpTo(shown);
  }

  function turner(step: -1 | 1) {
    // Before the first name and after the last there is none, and so no button: the buttons end
    // where the names do, even in a loop.
    const label = pageNames?.[page + step];
    return (
      label !== undefined && (
        <IconButton
          name={step < 0 ? 'NavigationBack' : 'ArrowRight'}
          size={28}
          color={primary}
          label={label}
          onPress={() => scroller.current?.scrollTo({ x: (page + copies + step) * width })}
          style={[styles.turner, step < 0 ? styles.left : styles.right]}
        />
      )
    );
  }

  return (
    <View style={pageNames && count > 1 && styles.dotsBelow}>
      <ScrollView
        ref={scroller}
        horizontal
        pagingEnabled
        showsHorizontalScrollIndicator={false}
        scrollEventThrottle={16}
        onScroll={follow}
        onScrollBeginDrag={() => setHeld(true)}
        onScrollEndDrag={() => setHeld(false)}
        onContentSizeChange={() => jumpTo(page)}
      >
        {slides.map((slide, index) => (
          <View key={index} style={{ width }}>
            {slide}
          </View>
        ))}
      </ScrollView>
      {turner(-1)}
      {turner(1)}
      {count > 1 && (
        <View style={styles.dots}>
          {pages.map((_, index) => (
            <View
              key={index}
              style={[
                styles.dot,
                { backgroundColor: dotColor },
                index === page && [styles.current, { backgroundColor: primary }],
              ]}
            />
          ))}
        </View>
      )}
    </View>
  );
}

const styles = StyleSheet.create({
  dotsBelow: { paddingBottom: space.md },
  turner: { position: 'absolute', top: '50%', marginTop: -touchTarget / 2 },
  left: { left: space.lg },
  right: { right: space.lg },
  dots: {
    position: 'absolute',
    bottom: space.sm,
    alignSelf: 'center',
    flexDirection: 'row',
    gap: space.xs,
    pointerEvents: 'none',
  },
  dot: { width: 12, height: 4, borderRadius: radius.round },
  // An edge around it, for a picture in the same colour.
  current: { width: 14, height: 6, margin: -1, borderWidth: 1, borderColor: surface.card },
});
