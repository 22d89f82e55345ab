/*
 * Picks the editor body by the class of the condition: amount inputs with preset bands, a text
 * input, or a plain list of options for the rest. Typing and pressing take different paths. Typed
 * text is applied to the item at once and then reported, while a pressed option goes only to the
 * owner, who has to apply it. Since the item is changed in place, the two typing bodies also set
 * state of their own to get drawn again.
 */
import { useReducer, useState } from 'react';
import { FlatList, ScrollView, StyleSheet, View } from 'react-native';
import { asNumber } from '@/common/json';
import { validateDecimalNumber } from '@/common/typedNumber';
import { t } from '@/i18n';
import { useTheme } from '@/store';
import { ink, radius, space, surface, Text, Touchable, touchTarget } from '../foundation';
import { PickerRow } from '../kit/PickerRow';
import type { SelectionValue } from './columns/filterColumn';
import { AmountItem } from './conditions/AmountItem';
import { isInverted } from './conditions/bounds';
import { FilterTypeEnum, type FilterItem } from './conditions/FilterItem';
import { applyValue } from './conditions/fromColumns';
import { SearchTextItem } from './conditions/SearchTextItem';
import { FilterInput, RangeRow } from './fields';

export interface FilterOptionListProps<Item extends FilterItem = FilterItem> {
  /** What is typed is written into it; a pressed option is only reported. */
  item: Item;
  onPressOption: (value: SelectionValue) => void;
  /**
   * The second argument comes only from the amount inputs and tells which bound was typed; the
   * text is as entered, before validation.
   */
  onChangeText?: (text: string, amount?: { minFlag: boolean }) => void;
}

/** The body of one open condition: its choices, its amount inputs or its text input. */
export function FilterOptionList({ item, ...handlers }: FilterOptionListProps) {
  // The key gives each amount condition a fresh body, so half-typed text can't carry over from one
  // to the next. The text body keeps no text of its own and needs no key.
  if (item instanceof AmountItem) return <AmountBody key={item.application_column_name} item={item} {...handlers} />;
  if (item instanceof SearchTextItem) return <TextBody item={item} {...handlers} />;
  const prefix = item.type() === FilterTypeEnum.Selection ? 'selection' : 'date_range';
  // With "handled", a tap on a row counts at once even while the keyboard is up, instead of only
  // closing it.
  return (
    <FlatList
      data={item.options()}
      keyExtractor={({ value }) => `${prefix}-${value}`}
      keyboardShouldPersistTaps="handled"
      renderItem={({ item: { value, display, selected } }) => (
        <PickerRow title={display} selected={selected} mark="check" onPress={() => handlers.onPressOption(value)} />
      )}
    />
  );
}

function TextBody({ item, onChangeText }: FilterOptionListProps<SearchTextItem>) {
  // React can't notice a change inside the item, so this counter forces the drawing that puts the
  // new text into the input.
  const [, redraw] = useReducer((count: number) => count + 1, 0);
  const type = (text: string) => {
    applyValue(item, { search_text: text });
    redraw();
    onChangeText?.(text);
  };
  return (
    <View style={styles.body}>
      <Text weight="bold">{item.title}</Text>
      <FilterInput accessibilityLabel={item.title} value={item.search_text} onChangeText={type} />
    </View>
  );
}

function AmountBody({ item, onPressOption, onChangeText }: FilterOptionListProps<AmountItem>) {
  const { primary, secondary } = useTheme().theme;
  // The condition holds numbers, and "1." or "-" must survive the next drawing.
  const [typing, setTyping] = useState<{ min?: string; max?: string }>({});

  // Called as a function, not used as a component: a component defined in here would be a new type
  // at every drawing, and the input would lose focus with each key.
  const input = (bound: 'min' | 'max') => {
    const typed = typing[bound];
    // Typed text is shown only while it still means the number in the item. If "5." was typed and
    // the bound then becomes 100 by another way, the two differ and the input shows 100. Leaving
    // the input clears the typed text, so the plain number returns.
    const isCurrent = typed !== undefined && asNumber(typed) === asNumber(item[bound]);
    return (
      <FilterInput
        value={isCurrent ? typed : String(item[bound] ?? '')}
        half
        placeholder={t(`Placeholder.${bound}Amount`)}
        keyboardType="decimal-pad"
        clearButtonMode="while-editing"
        invalid={isInverted(item)}
        testID={`FILTER_${item.application_column_name}_${bound}`}
        onBlur={() => setTyping({})}
        onChangeText={(text) => {
          const { value } = validateDecimalNumber(text, Infinity);
          // Both bounds are passed on, with the typed one laid over them: 7 typed as the minimum
          // of 5 to 20 gives 7 to 20.
          applyValue(item, { min: item.min, max: item.max, [bound]: asNumber(value) });
          // This replaces the whole object, so text kept for the other bound is dropped and that
          // input shows its number. The new object also triggers the drawing that refreshes the
          // range text and the bands.
          setTyping({ [bound]: value });
          onChangeText?.(text, { minFlag: bound === 'min' });
        }}
      />
    );
  };

  return (
    <ScrollView keyboardShouldPersistTaps="handled" contentContainerStyle={styles.body}>
      <View style={styles.heading}>
        <Text weight="bold">{t('Filter.AmountRange')}</Text>
        <Text color={primary}>{item.getAmountRange()}</Text>
      </View>
      <RangeRow from={input('min')} to={input('max')} />
      <View role="radiogroup" style={styles.bands}>
        {item.options().map(({ value, display, selected }) => (
          <Touchable
            key={value}
            role="radio"
            aria-checked={selected}
            onPress={() => onPressOption(value)}
            style={styles.band}
          >
            <View style={[styles.bandFace, selected && { backgroundColor: secondary }]}>
              <Text
                size="caption"
                align="center"
                weight={selected ? 'bold' : 'regular'}
                color={selected ? primary : ink.normal}
              >
                {display}
              </Text>
            </View>
          </Touchable>
        ))}
      </View>
    </ScrollView>
  );
}

/**
 * Three bands fit in a row. Their padding makes the gaps, and the negative margin cancels it at
 * the outer edges, so the faces line up with the inputs above.
 */
const styles = StyleSheet.create({
  body: { padding: space.lg, gap: space.md },
  heading: { flexDirection: 'row', justifyContent: 'space-between', gap: space.md },
  bands: { flexDirection: 'row', flexWrap: 'wrap', marginHorizontal: -space.xs },
  band: { width: '33.33%', minHeight: touchTarget, padding: space.xs },
  bandFace: { flex: 1, justifyContent: 'center', borderRadius: radius.md, backgroundColor: surface.page },
});
