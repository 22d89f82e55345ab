/*
 * Puts the home page together: hint lines, application grid, counters and itinerary in one scroll
 * view, with the banners and a possible notice above it. useHome supplies the data and the
 * refresh, while the screen itself owns only the scroll position. That value is written by the
 * scroll view and read by Banners.
 */
import { useState } from 'react';
import { Animated, StyleSheet, useWindowDimensions, View } from 'react-native';
import { space, surface } from '@/components/UIComponent/foundation';
import { Itinerary } from '../itinerary/Itinerary';
import { ApplicationGrid } from './ApplicationGrid';
import { bannerHeight, Banners } from './Banners';
import { Counters } from './Counters';
import { AgentLine, BulletinLine, IncompleteLine, TripReminder } from './infoLines';
import { NoticeModal } from './NoticeModal';
import { useHome } from './useHome';

/** The first tab. Its header belongs to the tab screen. */
export function HomeMainScreen() {
  // The itinerary defaults to an empty list, since the days may not have arrived on the first
  // render.
  const { AgentId, notice, itinerary = [], hasInprogressTrip, isLoading, isIncomplete, refresh } = useHome();
  const { width } = useWindowDimensions();
  // Created once through the initialiser, so every render hands the same value to the scroll event
  // and to Banners.
  const [scrollY] = useState(() => new Animated.Value(0));
  // Compared with `undefined`, so that even an ID of 0 counts as acting for someone. An agent sees
  // whose work is being done in place of the bulletin, and no trip reminder.
  const asAgent = AgentId !== undefined;
  // Banners comes after the scroll view in order to lie over it, and the top padding keeps the
  // first lines clear of it.
  return (
    <View style={styles.page}>
      <Animated.ScrollView
        showsVerticalScrollIndicator={false}
        scrollEventThrottle={10}
        onScroll={Animated.event([{ nativeEvent: { contentOffset: { y: scrollY } } }], { useNativeDriver: true })}
      >
        <View style={[styles.top, { paddingTop: bannerHeight(width) + space.sm }]}>
          {isIncomplete && <IncompleteLine onRetry={refresh} />}
          {asAgent ? <AgentLine agentId={AgentId} /> : <BulletinLine />}
          {!asAgent && hasInprogressTrip && <TripReminder />}
          <ApplicationGrid isLoading={isLoading} />
        </View>
        <Counters asAgent={asAgent} />
        <Itinerary days={itinerary} />
      </Animated.ScrollView>
      <Banners scrollY={scrollY} />
      {notice && <NoticeModal notice={notice} />}
    </View>
  );
}

const styles = StyleSheet.create({
  page: { flex: 1, backgroundColor: surface.page },
  top: { paddingBottom: space.md, backgroundColor: surface.card },
});
