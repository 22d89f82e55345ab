/*
 * Fills filter columns with the values they offer and with defaults read from request fields. Each
 * column goes through `loadChoices`, which yields value and text pairs for the types that have a
 * lookup; `listOf` splits these into an ordered list and a table of texts. Types without a lookup
 * get only a default, read from one field or from a `_from` and `_to` pair according to the type.
 * The columns are loaded in parallel and come back in the order given, as copies.
 */
import type { UnknownRecord } from '@contract/base';
import { asList, asText, sameId } from '@/common/json';
import { getWebConfig, searchWebConfig } from '@/services/engine';
import { FILTER_CODE, SORT_CODE, type FilterColumn, type FilterDefault, type SelectionValue } from './filterColumn';

export interface SelectionContext {
  /** `header_type_id` lists the document types that the user picked lately; they come first. */
  user_default?: UnknownRecord;
  /** Request fields to take the default values from. */
  scope?: UnknownRecord | null;
}

type Selection = Pick<FilterColumn, 'list' | 'hash' | 'default_value'>;
/**
 * Pairs keep their order, which an object keyed by number-like values would lose by listing them
 * in ascending order.
 */
type Choice = [value: SelectionValue, text: unknown];

/** Completes columns with their value lists and default values. Fails as a whole when one lookup fails. */
export function getSelectionUpdatedColumns(
  columns: readonly FilterColumn[] | undefined,
  context: SelectionContext = {},
): Promise<FilterColumn[]> {
  return Promise.all(
    (columns ?? []).map(async (column) => {
      const { list, hash, default_value } = await getSelectionListAndHash(column, context);
      // Only what was found is spread over the copy, so a column keeps its own list or default
      // where the lookup gave none. An empty range is an object and therefore counts as found.
      return { ...column, ...(list && hash && { list, hash }), ...(default_value && { default_value }) };
    }),
  );
}

/** The values that a condition offers, for one that is opened while they are missing. Undefined where none are loaded. */
export async function loadMissingList(type: string): Promise<Selection | undefined> {
  // The empty context means no recent types, so document types come by priority and id alone.
  const choices = await loadChoices(type, {});
  return choices && listOf(choices);
}

const listOf = (choices: readonly Choice[]) => ({
  list: choices.map(([value]) => value),
  hash: Object.fromEntries(choices.map(([value, text]) => [value, asText(text)])),
});

async function getSelectionListAndHash(column: FilterColumn, context: SelectionContext = {}): Promise<Selection> {
  const { code, type } = column;
  const scope = context.scope ?? {};
  // Undefined means that the type has no lookup and the rules below apply; an empty array means
  // that the lookup found nothing, and then the default isn't read either.
  const choices = await loadChoices(type, context);
  if (choices) {
    if (choices.length === 0) return {};
    // The scope may hold several values or a single one for the same code, and the default keeps
    // that shape.
    return {
      ...listOf(choices),
      default_value: Array.isArray(scope[code]) ? asList<SelectionValue>(scope[code]) : plainValue(scope[code]),
    };
  }
  // For the code `day` these are `day_from` and `day_to`.
  const [from, to] = [plainValue(scope[`${code}_from`]), plainValue(scope[`${code}_to`])];
  // A missing bound becomes `NaN` in `Number`, which is falsy, so `withoutGaps` removes it: a
  // `day_from` of 5 alone gives `{ start: 5 }`. Amounts skip the conversion and may stay texts.
  if (type === 'date') return { default_value: withoutGaps({ start: Number(from), end: Number(to) }) };
  if (type.includes('amount')) return { default_value: withoutGaps({ min: from, max: to }) };
  // Returns the column's own values, so they pass through unchanged and no default is read from
  // the scope.
  if (type === 'line_type') return { list: column.list, hash: column.hash };
  return type === FILTER_CODE || type === SORT_CODE ? {} : { default_value: plainValue(scope[code]) };
}

/** None for the types whose values are not loaded beforehand. */
async function loadChoices(type: string, { user_default }: SelectionContext): Promise<Choice[] | undefined> {
  switch (type) {
    case 'header_type':
      return headerTypeChoices(await getWebConfig('header_type'), asList(user_default?.['header_type_id']));
    case 'header_group':
      return choicesById(await getWebConfig('header_type'), 'group_num', 'group_name');
    case 'department':
      return choicesById(await getWebConfig('department'), 'department_id', 'department_name');
    case 'lov:Transaction Flag': {
      const records = await searchWebConfig(type, '', 100, 1, { enabled_flag: 'Y' });
      return records.map((record) => [asText(record.value_code), record.value_meaning]);
    }
    default:
      return undefined;
  }
}

function headerTypeChoices(records: readonly UnknownRecord[], recentIds: readonly unknown[]): Choice[] {
  // Stands for both "no priority" and "not recent", so such records sort behind the others and two
  // of them compare as equal.
  const last = Number.MAX_SAFE_INTEGER;
  const priority = (record: UnknownRecord) => (typeof record['priority'] === 'number' ? record['priority'] : last);
  const recency = (record: UnknownRecord) => {
    const index = recentIds.findIndex((id) => sameId(id, record['type_id']));
    return index < 0 ? last : index;
  };
  const byPriority = (a: UnknownRecord, b: UnknownRecord) =>
    priority(a) === last && priority(b) === last
      ? Number(a['type_id']) - Number(b['type_id'])
      : priority(a) - priority(b);
  // `filter` makes a new array, so sorting leaves the loaded records in their order. A recency
  // difference of 0, as between two types that aren't recent, hands the decision to `byPriority`.
  const ordered = records
    .filter((record) => record['enabled'] === 'Y' && typeof record['type_id'] === 'number')
    .sort((a, b) => recency(a) - recency(b) || byPriority(a, b));
  return choicesById(ordered, 'type_id', 'type');
}

/** One choice for each id above 0, named by the first record that has it. */
function choicesById(records: readonly UnknownRecord[], idField: string, textField: string): Choice[] {
  // A `Map` keeps insertion order even for numeric keys, so the sorting done by
  // `headerTypeChoices` survives the removal of duplicates.
  const texts = new Map<number, unknown>();
  for (const record of records) {
    // A missing or unreadable id becomes `NaN`, fails the comparison and is skipped. Numeric texts
    // are accepted and turned into numbers.
    const id = Number(record[idField]);
    if (id > 0 && !texts.has(id)) texts.set(id, record[textField]);
  }
  return [...texts];
}

function plainValue(value: unknown): SelectionValue | undefined {
  // Zero counts as no value, as do objects and arrays.
  return (typeof value === 'string' || typeof value === 'number') && value ? value : undefined;
}

function withoutGaps(range: Record<string, SelectionValue | undefined>): FilterDefault {
  return Object.fromEntries(Object.entries(range).filter(([, bound]) => bound));
}
