/** Which document types and line types are offered, under which headings and in what order. */
import type { HeaderType, KeyedList, LineType } from '@contract/config';
import { claimCreatable } from '@/common/claim/documentTypes';
import { asNumber, asText, isPresent, isYes, sameId } from '@/common/json';
import { groupBy, sortedBy } from '@/common/lists';
import { matchesSearch } from '@/common/search';

export interface TypeSection<Type> {
  key: string;
  title: string;
  data: Type[];
}

/** Types without a priority come last, by id. */
function inPriorityOrder<Type extends HeaderType | LineType>(types: readonly Type[]): Type[] {
  // Zero or missing priority becomes the largest safe integer, and the id then decides. Types with
  // a real priority get 0 as second key, so equal priorities stay in the order given.
  return sortedBy(
    types,
    ({ priority }) => asNumber(priority) || Number.MAX_SAFE_INTEGER,
    ({ priority, type_id = 0 }) => (asNumber(priority) ? 0 : type_id),
  );
}

export function readHeaderTypeSections(
  { list, hash }: KeyedList<HeaderType>,
  search: string,
  only: readonly number[] = [],
): TypeSection<HeaderType>[] {
  // Ids without an entry in the hash are skipped, and so are types without a group number. An
  // empty only list sets no limit.
  const offered = list
    .map((id) => hash[id])
    .filter(isPresent)
    .filter((type) => claimCreatable(type) && type.group_num)
    .filter(({ type_id }) => only.length === 0 || only.some((id) => sameId(id, type_id)))
    .filter(({ type, type_code, group_name }) => matchesSearch(search, [type, type_code, group_name]));
  const groups = groupBy(inPriorityOrder(offered), ({ group_num }) => Number(group_num));
  // Sections go by group number, not by priority. The title comes from the first type of each
  // group after sorting.
  return sortedBy([...groups], ([number]) => number).map(([number, data]) => ({
    key: String(number),
    title: data[0].group_name ?? '',
    data,
  }));
}

export function readLineTypeSections(types: readonly LineType[], search: string): TypeSection<LineType>[] {
  const offered = types.filter(
    ({ enabled, type, type_code, category }) => isYes(enabled) && matchesSearch(search, [type, type_code, category]),
  );
  // Grouping follows the sort, so a category stands where its best-placed type does. Types without
  // a category share a blank heading.
  const groups = groupBy(inPriorityOrder(offered), ({ category }) => asText(category));
  return [...groups].map(([title, data]) => ({ key: title, title, data }));
}
