/*
 * Draws the row of controls above a filtered list, one for each item in the order given. Items
 * with an extra flag become icon buttons and the rest become chips, and both take their lit or
 * open state from the item at each drawing. The bar holds no state: a press reports the item's
 * index, and the owner must change the item and draw again for the look to change.
 */
import { StyleSheet, View } from 'react-native';
import type { IconName } from '@/common/icons';
import { useTheme } from '@/store';
import {
  BAR_TEXT_SCALE,
  CappedText,
  Icon,
  ink,
  radius,
  space,
  surface,
  Text,
  Touchable,
  touchTarget,
} from '../foundation';
import { FittedText } from '../kit/FittedText';
import type { FilterItem } from './conditions/FilterItem';
import { SelectionItem } from './conditions/SelectionItem';

interface BarLook {
  viewOnlyFlag?: boolean;
  /** Chips as grey boxes, buttons without titles. */
  previewFlag?: boolean;
}

export interface FilterHeaderBarProps extends BarLook {
  items: readonly FilterItem[];
  /**
   * The index counts chips and buttons together, so it fits straight back into `items`.
   */
  onPress: (index: number) => void;
  hideBottomLine?: boolean;
}

interface ControlProps extends BarLook {
  item: FilterItem;
  testID: string;
  onPress: () => void;
}

/** A chip for each condition, sharing the width, and an icon button for each pseudo-condition. */
export function FilterHeaderBar({ items, onPress, hideBottomLine, ...look }: FilterHeaderBarProps) {
  // Buttons are not counted, so one chip beside two buttons is still alone and gets the
  // left-aligned layout.
  const alone = items.filter((item) => !item.extra_flag).length === 1;
  return (
    <CappedText>
      <View role="toolbar" style={[styles.bar, !hideBottomLine && styles.underlined]}>
        {items.map((item, index) => {
          // Serves as the React key, so two items in one bar must not share a column name.
          const key = item.application_column_name;
          const control = { ...look, item, testID: `${item.type()} - ${index}`, onPress: () => onPress(index) };
          return item.extra_flag ? (
            <ConditionButton key={key} {...control} />
          ) : (
            <Chip key={key} {...control} alone={alone} />
          );
        })}
      </View>
    </CappedText>
  );
}

function Chip({ item, alone, viewOnlyFlag, previewFlag, ...control }: ControlProps & { alone: boolean }) {
  const { primary } = useTheme().theme;
  // A chip stays lit while its editor is open, even if no value has been chosen yet.
  const lit = item.isActive() || item.in_editing;
  return (
    <Touchable
      {...control}
      aria-expanded={item.in_editing}
      disabled={viewOnlyFlag}
      style={[styles.chip, alone && styles.chipAlone, previewFlag && styles.chipInPreview]}
    >
      <FittedText
        size={previewFlag ? 'caption' : 'body'}
        align={alone ? 'left' : 'center'}
        weight={lit ? 'bold' : 'regular'}
        color={lit ? primary : ink.normal}
        style={[styles.chipText, previewFlag && styles.greyBox]}
      >
        {item.header()}
      </FittedText>
      {!previewFlag && (
        <Icon name={item.in_editing ? 'HeaderDismiss' : 'HeaderShow'} size={14} color={lit ? primary : ink.faint} />
      )}
    </Touchable>
  );
}

/**
 * Any other icon name falls back to the settings icon, which is why a lookup may give undefined.
 */
const BUTTON_ICONS: Record<string, IconName | undefined> = { filter: 'Filter', sort: 'SortIcon' };

/** The icon button of "filter" or "sort". */
export function ConditionButton({ item, viewOnlyFlag, previewFlag, ...control }: ControlProps) {
  const { theme, action } = useTheme();
  // Only a selection item carries this extra information. Another kind of item gets no title and
  // an empty icon name, and so the fallback icon.
  const { title, icon = '', editing } = item instanceof SelectionItem ? item.extra_info : {};
  const color = editing || item.in_editing || item.isActive() ? theme.primary : action.negative.primary;
  // The title remains the accessibility label in a preview, where the visible text is dropped.
  return (
    <Touchable
      {...control}
      accessibilityLabel={title}
      aria-expanded={item.in_editing}
      disabled={viewOnlyFlag}
      style={styles.button}
    >
      <Icon name={BUTTON_ICONS[icon] ?? 'FilterSettingIcon'} size={18} color={color} />
      {!previewFlag && (
        <Text numberOfLines={1} size="tiny" color={color} maxFontSizeMultiplier={BAR_TEXT_SCALE}>
          {title}
        </Text>
      )}
    </Touchable>
  );
}

/**
 * Chips have flex 1 and take up the free width between them, which leaves the buttons at the
 * right; without chips, `flex-end` on the bar keeps the buttons there.
 */
const styles = StyleSheet.create({
  bar: {
    flexDirection: 'row',
    justifyContent: 'flex-end',
    paddingRight: space.xs,
    backgroundColor: surface.card,
  },
  underlined: { borderBottomWidth: 1, borderBottomColor: surface.line },
  chip: {
    flex: 1,
    minHeight: touchTarget,
    flexDirection: 'row',
    alignItems: 'center',
    justifyContent: 'center',
    gap: space.xxs,
    paddingHorizontal: space.xs,
  },
  chipAlone: { justifyContent: 'flex-start', paddingLeft: space.lg },
  chipInPreview: { justifyContent: 'flex-end' },
  chipText: { flexShrink: 1 },
  greyBox: {
    padding: space.xs,
    borderRadius: radius.sm,
    backgroundColor: surface.page,
  },
  button: { minWidth: touchTarget, minHeight: touchTarget, alignItems: 'center', justifyContent: 'center' },
});
