/*
 * Shows the chosen cities as a strip of chips that scrolls to its end as it grows. A press
 * anywhere on a chip passes its city to onRemove. The chips are drawn from cities alone, so one
 * disappears only when the owner passes a shorter list.
 */
import { StyleSheet, useWindowDimensions, View } from 'react-native';
import type { CityRecord } from '@contract/api/lookups';
import { Icon, ink, radius, space, surface, Text, Touchable, touchTarget } from '@/components/UIComponent/foundation';
import { useTheme } from '@/store';
import { GrowingStrip } from '../GrowingStrip';
import { shortCityName } from './hotCities';

interface ChosenCitiesProps {
  cities: readonly CityRecord[];
  onRemove: (city: CityRecord) => void;
}

export function ChosenCities({ cities, onRemove }: ChosenCitiesProps) {
  const { primary } = useTheme().theme;
  // In a window 400 points wide a chip stops at 120. Together with the single line of text, this
  // keeps a long name from filling the strip.
  const maxWidth = useWindowDimensions().width * 0.3;
  return (
    <GrowingStrip style={styles.bar} contentContainerStyle={styles.chips}>
      {cities.map((city) => (
        <Touchable
          key={city.city_id}
          testID={`SELECTED_CITY_${city.city_id}`}
          onPress={() => onRemove(city)}
          style={styles.target}
        >
          <View style={[styles.chip, { maxWidth }]}>
            <Text numberOfLines={1}>{shortCityName(city)}</Text>
            <View style={[styles.badge, { backgroundColor: primary }]}>
              <Icon name="ActionClose" size={10} color={ink.inverse} />
            </View>
          </View>
        </Touchable>
      ))}
    </GrowingStrip>
  );
}

/**
 * The badge is placed absolutely, 7 points outside the chip's corner, so it takes no width from
 * the name. The bar's minimum height leaves it room above the chip.
 */
const styles = StyleSheet.create({
  bar: { minHeight: 80, borderTopWidth: space.md, borderColor: surface.page },
  chips: { alignItems: 'center', gap: space.lg, paddingHorizontal: space.lg },
  target: { minHeight: touchTarget, justifyContent: 'center' },
  chip: {
    paddingHorizontal: space.md,
    paddingVertical: space.xs,
    borderWidth: 1,
    borderColor: surface.border,
    borderRadius: radius.sm,
  },
  badge: { position: 'absolute', top: -7, right: -7, padding: space.xxs, borderRadius: radius.round },
});
