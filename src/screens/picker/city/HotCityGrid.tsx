/*
 * Shows the hot cities in tabs, one grid at a time, and reports each press to its owner. Which
 * cities are chosen is asked through isChosen; the only state kept here is the tab. That state
 * outlives a search, because the component then draws nothing but remains mounted.
 */
import { useState } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import type { CityRecord } from '@contract/api/lookups';
import { ink, isTextLarge, radius, space, surface, Text, Touchable } from '@/components/UIComponent/foundation';
import { TabStrip } from '@/components/UIComponent/kit/TabStrip';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { readCityTabs, shortCityName, type CityTab } from './hotCities';

interface HotCityGridProps {
  cities: readonly CityRecord[];
  /** It stays mounted under a search, so that it comes back on the same tab. */
  hidden: boolean;
  isChosen: (city: CityRecord) => boolean;
  onPress: (city: CityRecord) => void;
}

export function HotCityGrid({ cities, hidden, isChosen, onPress }: HotCityGridProps) {
  const { primary } = useTheme().theme;
  const tabs = readCityTabs(cities);
  const [wanted, setWanted] = useState<CityTab['name']>();
  // Falls back to the first tab when none was picked yet or the wanted one is gone. Without tabs
  // it is undefined.
  const shown = tabs.find(({ name }) => name === wanted) ?? tabs[0];
  // Setting its own state while rendering makes React render again at once, and by then the names
  // agree, so it does not loop. It pins the tab in view: with tabs A and B it stores A, and a new
  // tab placed before A later does not push A aside.
  if (shown && shown.name !== wanted) setWanted(shown.name);
  // Must stay below the hooks, which have to run in the same order at every render, hidden or not.
  if (!shown || hidden) return null;

  // A single tab needs no strip, so its grid stands alone.
  return (
    <>
      {tabs.length > 1 && (
        <TabStrip
          tabs={tabs.map(({ name }) => name)}
          shown={shown.name}
          titleOf={(name) => t(`CityPicker.${name}`)}
          onPick={setWanted}
        />
      )}
      <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.grid}>
        {shown.cities.map((city) => (
          <Touchable
            key={city.city_id}
            role="checkbox"
            aria-checked={isChosen(city)}
            testID={`HOT_CITY_${city.city_id}`}
            onPress={() => onPress(city)}
            style={[styles.cell, isTextLarge() && styles.wideCell]}
          >
            <View style={[styles.face, isChosen(city) && { borderWidth: 1, borderColor: primary }]}>
              <Text numberOfLines={1} color={isChosen(city) ? primary : ink.normal}>
                {shortCityName(city)}
              </Text>
            </View>
          </Touchable>
        ))}
      </ScrollView>
    </>
  );
}

/**
 * Three cells fill a row. With large text, wideCell overrides the width and makes each at least
 * half a row, so no more than two stand side by side.
 */
const styles = StyleSheet.create({
  grid: { flexDirection: 'row', flexWrap: 'wrap', padding: space.md },
  cell: { width: '33.33%', padding: 6 },
  wideCell: { width: 'auto', minWidth: '50%' },
  face: {
    minHeight: 36,
    alignItems: 'center',
    justifyContent: 'center',
    paddingHorizontal: space.xs,
    borderRadius: radius.sm,
    backgroundColor: surface.page,
  },
});
