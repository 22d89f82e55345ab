/*
 * Shows the request's expense types as tiles in a scrolling area, and answers with the `type` of
 * the tile that is tapped. The window's width and the text scale decide between one and two
 * columns, and that choice also goes into the height of the scrolling area. Without any types only
 * the title and an empty area remain.
 */
import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { t } from '@/i18n';
import { HostPicture, ink, NARROW_WINDOW, radius, space, surface, Text, textScale, Touchable } from '../foundation';
import type { PickerProps } from './pickerProps';
import { TILE_HEIGHT, tileArea } from './picks';

/** The ways to add an expense, two tiles to a row where there is room. */
export function ExpenseKindPicker({ options: { expenseTypes = [] }, sheet }: PickerProps) {
  const window = useWindowDimensions();
  // The limit grows with the text scale, so enlarged text turns to one column on a wider window
  // too.
  const isNarrow = window.width < NARROW_WINDOW * textScale();
  // A tile that fills a whole row counts as two: 5 types are passed as 10 when narrow, and as 5
  // otherwise.
  const { height, scrolls } = tileArea(expenseTypes.length * (isNarrow ? 2 : 1), window.height);
  return (
    <View style={styles.content}>
      <View style={styles.titleArea}>
        <Text role="heading" size="title" weight="bold" align="center">
          {t('Expense.PickAddType')}
        </Text>
      </View>
      <ScrollView bounces={scrolls} showsVerticalScrollIndicator={false} style={{ height }}>
        <View style={styles.tiles}>
          {expenseTypes.map(({ type, title, description, icon }) => (
            <Touchable
              key={type}
              testID={`EXPENSE.add_from_${type}`}
              onPress={() => sheet.answer(type)}
              style={[styles.tile, isNarrow && styles.wide]}
            >
              <View style={styles.box}>
                <HostPicture name={icon} fallback="inv_manual" size={32} />
                <View style={styles.texts}>
                  <Text weight="bold">{title}</Text>
                  <Text size="caption" color={ink.soft}>
                    {description}
                  </Text>
                </View>
              </View>
            </Touchable>
          ))}
        </View>
      </ScrollView>
    </View>
  );
}

/**
 * `wide` comes after `tile` in the style array and so overrides its width of 50%. The tile's
 * height is only a minimum, which lets a long description make it taller.
 */
const styles = StyleSheet.create({
  content: { paddingBottom: 36 },
  titleArea: { minHeight: 56, justifyContent: 'center' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.md },
  tile: { width: '50%', minHeight: TILE_HEIGHT, padding: space.xs },
  wide: { width: '100%' },
  box: {
    flexGrow: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.md,
    borderRadius: radius.md,
    backgroundColor: surface.page,
  },
  texts: { flex: 1 },
});
