import { ScrollView, StyleSheet, useWindowDimensions, View } from 'react-native';
import { t } from '@/i18n';
import { HostPicture, ink, radius, space, surface, Text, Touchable } from '../foundation';
import type { PickerProps } from './pickerProps';
import { TILE_HEIGHT, tileArea } from './picks';

/** The ways to add an expense, two tiles to a row. */
export function ExpenseKindPicker({ options: { expenseTypes = [] }, sheet }: PickerProps) {
  const { height, scrolls } = tileArea(expenseTypes.length, useWindowDimensions().height);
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
              style={styles.tile}
            >
              <View style={styles.box}>
                <HostPicture name={icon} fallback="inv_manual.png" size={32} />
                <View style={styles.texts}>
                  <Text numberOfLines={1} weight="bold">
                    {title}
                  </Text>
                  <Text numberOfLines={2} size="caption" color={ink.soft}>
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

const styles = StyleSheet.create({
  content: { paddingBottom: 36 },
  titleArea: { minHeight: 56, justifyContent: 'center' },
  tiles: { flexDirection: 'row', flexWrap: 'wrap', paddingHorizontal: space.md },
  tile: { width: '50%', height: TILE_HEIGHT, padding: space.xs },
  box: {
    flex: 1,
    flexDirection: 'row',
    alignItems: 'center',
    gap: space.sm,
    paddingHorizontal: space.md,
    borderRadius: radius.md,
    backgroundColor: surface.page,
  },
  texts: { flex: 1 },
});
