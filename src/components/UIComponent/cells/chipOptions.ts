/*
 * Supplies the choices of a list column as chips and works out what a press does to the column's
 * value. Loading goes from records to keys to display texts, while the choice functions are pure
 * and read every form of a value through `chosenKeys`.
 */
import type { Id, Maybe } from '@contract/base';
import type { ColumnScope } from '@contract/columns';
import type { WebConfigItem } from '@contract/config';
import { getPrimaryKey } from '@/common/columns/keys';
import { getFormattedColumnType, getRawColumnType } from '@/common/columns/types';
import { sameId } from '@/common/json';
import { searchLongWebConfig } from '@/services/api/lookups';
import { searchWebConfig, stringifyColumns } from '@/services/engine';

const CHIP_COUNT = 8;

export interface ChipOption {
  value: Id;
  display: string;
}

/** One key, or for a multiple-choice column a list of keys. */
export type ChipChoice = Maybe<Id | readonly Id[]>;

/** The first values of a list column, from the data engine or, with `fromServer`, from the long-list search. */
export async function loadChipOptions(
  columnType: string,
  scope: ColumnScope | undefined,
  fromServer: boolean,
): Promise<ChipOption[]> {
  // A type that yields no formatted type gives an empty list, without a search.
  const type = getFormattedColumnType(columnType);
  if (!type) return [];
  const records: WebConfigItem[] = fromServer
    ? await searchLongWebConfig({
        ...scope,
        type: getRawColumnType(type),
        search_text: '',
        page_num: 1,
        page_size: CHIP_COUNT,
      })
    : await searchWebConfig(type, '', CHIP_COUNT, 1, scope);
  // Records without a key drop out here, so fewer than `CHIP_COUNT` chips can result. A key of 0
  // stays.
  const values = records.flatMap((record) => getPrimaryKey(type, record) ?? []);
  // Texts are matched to keys by position, hence the filtering of records before this call.
  const texts = await stringifyColumns(values.map((value) => ({ column: { scope, column_type: type }, value })));
  return values.map((value, index) => ({ value, display: texts[index] ?? '' }));
}

/**
 * `typeof null` is 'object' too, so null ends as an empty list in the first branch. A key of 0
 * counts as chosen; an empty text doesn't.
 */
export function chosenKeys(choice: ChipChoice): readonly Id[] {
  if (typeof choice === 'object') return choice ?? [];
  return choice === undefined || choice === '' ? [] : [choice];
}

export function isChosen(choice: ChipChoice, key: Id): boolean {
  return chosenKeys(choice).some((chosen) => sameId(chosen, key));
}

/** The column's value after a press on the chip of `key`. */
export function choiceAfterPress(choice: ChipChoice, key: Id, multiple: boolean): Id | Id[] | null {
  // A second press on the chosen key clears the value to null.
  if (!multiple) return isChosen(choice, key) ? null : key;
  const keys = chosenKeys(choice);
  // The owner's list is never changed in place: with 1 and 2 chosen, a press on 2 gives [1] and a
  // press on 3 gives [1, 2, 3]. Removing the last key leaves an empty list, not null.
  return isChosen(choice, key) ? keys.filter((chosen) => !sameId(chosen, key)) : [...keys, key];
}
