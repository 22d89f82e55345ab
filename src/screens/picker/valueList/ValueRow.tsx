/*
 * Turns described values into list items and draws one of them as a row. `listItems` works out
 * from the held and locked ids whether each value is selected and editable, and `ValueRow` only
 * displays that state. With `favourites` given, the row is wrapped in a mark that switches on its
 * own, apart from the press that picks the value.
 */
import type { Id } from '@contract/base';
import { getDisplayKey } from '@/common/columns/keys';
import { PickerRow } from '@/components/UIComponent/kit/PickerRow';
import type { DescribedValue } from '@/services/lists/pickerSources';
import { isListed } from '../selection';
import { WithFavourite } from '../WithFavourite';
import type { Favourites } from './useFavourites';

interface PickerListItem extends DescribedValue {
  key: string;
  selected: boolean;
  editable: boolean;
}

/**
 * The key joins list type and value. It serves the row as test id and the favourite mark as id.
 */
export function listItems(type: string, rows: readonly DescribedValue[], held: readonly Id[], locked?: readonly Id[]) {
  return rows.map((entry): PickerListItem => ({
    ...entry,
    key: getDisplayKey(type, entry.value),
    selected: isListed(held, entry.value),
    editable: !isListed(locked, entry.value),
  }));
}

interface ValueRowProps {
  item: PickerListItem;
  disabled: boolean;
  favourites?: Favourites;
  multiple?: boolean;
  onPress: () => void;
}

export function ValueRow({ item, disabled, favourites, multiple, onPress }: ValueRowProps) {
  const { key, display, description, selected, editable, data } = item;
  const row = (
    <PickerRow
      {...{ description, selected, disabled, onPress }}
      title={display}
      locked={!editable}
      mark={multiple ? 'box' : 'check'}
      testID={key}
    />
  );
  // Lists without favourites get the bare row.
  if (!favourites) return row;
  return (
    <WithFavourite
      id={key}
      marked={favourites.isMarked(data)}
      disabled={disabled || !editable}
      onPress={() => favourites.flip(data)}
    >
      {row}
    </WithFavourite>
  );
}
