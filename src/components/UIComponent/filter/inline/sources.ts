/*
 * Turns engine records and ready-made items into the options of an inline picker. The search of a
 * source gives the rows for a typed text, and its resolve gives names for values already held.
 * Users and cities come page by page, the others as a single page. User, city and department
 * options carry their ids as texts, so held ids should pass through readIds before they are
 * compared.
 */
import type { UnknownRecord } from '@contract/base';
import type { FndUser } from '@contract/people';
import { asText } from '@/common/json';
import { getWebConfig, getWebConfigByIds, searchWebConfig } from '@/services/engine';
import type { Page } from '@/services/lists/Pager';
import {
  cityName,
  describeUser,
  describeValues,
  fetchUserPage,
  parseIds,
  pickableRecords,
} from '@/services/lists/pickerSources';
import type { SelectionValue } from '../columns/filterColumn';
import type { PickerItem } from '../selectionRoute';

export interface PickerOption {
  value: SelectionValue;
  display: string;
  description?: string;
  /** Departments only. */
  outOfScope?: boolean;
  hasChildren?: boolean;
}

/** Where an inline picker gets its rows from. */
export interface PickerSource {
  search(text: string, page: number): Promise<Page<PickerOption>>;
  /** Names the values that are held on opening, which need not be among the rows. */
  resolve(values: SelectionValue[]): Promise<PickerOption[]>;
  /** Absent when there is one page only. */
  pageSize?: number;
}

/**
 * Sent with the requests and also reported as pageSize by the paged sources, so the two have to
 * stay the same number.
 */
const PAGE_SIZE = 100;
const ENABLED = { enabled_flag: 'Y' };

/** Held values as decimal texts, each read from its leading digits; what has none is dropped. */
export function readIds(values: readonly SelectionValue[] = []): string[] {
  return parseIds(values).map(String);
}

/**
 * An item without a title shows its value, but the search looks at titles only and respects case,
 * so such an item is listed only while the text is empty.
 */
export function itemSource(items: readonly PickerItem[]): PickerSource {
  const optionOf = ({ value, title }: PickerItem) => ({ value, display: title ?? String(value) });
  return {
    search: async (text) => ({ rows: items.filter(({ title = '' }) => title.includes(text)).map(optionOf) }),
    resolve: async () => items.map(optionOf),
  };
}

/**
 * Only search narrows the records with pickableRecords. A held value that it would no longer offer
 * still gets its name from resolve.
 */
export function valueListSource(type: string, scope: UnknownRecord = ENABLED): PickerSource {
  return {
    async search(text) {
      const records = await searchWebConfig(type, text, PAGE_SIZE, 1, scope);
      return { rows: await describeValues(type, scope, pickableRecords(type, records)) };
    },
    resolve: async (values) => describeValues(type, scope, await getWebConfigByIds(type, values)),
  };
}

/**
 * The default scope says enabled here, not enabled_flag, so ENABLED cannot stand in for it.
 */
export function userSource(scope: UnknownRecord = { enabled: 'Y' }): PickerSource {
  const optionOf = (user: FndUser): PickerOption => ({
    value: asText(user.user_id),
    display: asText(user.full_name || user.user_name || user.user_id),
    description: describeUser(user),
  });
  return {
    pageSize: PAGE_SIZE,
    async search(search_text, page) {
      // The typed text is spread last and so wins over a search_text in the scope.
      const { rows, total } = await fetchUserPage({ ...scope, search_text }, page, PAGE_SIZE);
      return { rows: rows.map(optionOf), total };
    },
    resolve: async (ids) => (await getWebConfigByIds<FndUser>('user', ids.map(Number))).map(optionOf),
  };
}

export function citySource(scope: UnknownRecord = ENABLED): PickerSource {
  const optionOf = (city: UnknownRecord): PickerOption => ({
    value: asText(city['city_id']),
    display: cityName(city),
    description: asText(city['description']),
  });
  return {
    pageSize: PAGE_SIZE,
    search: async (text, page) => ({
      rows: (await searchWebConfig('city', text, PAGE_SIZE, page, scope)).map(optionOf),
    }),
    resolve: async (ids) => (await getWebConfigByIds('city', ids.map(Number))).map(optionOf),
  };
}

/** All enabled departments in one flat list; the scope says which of them can be chosen. */
export function departmentSource(scope: UnknownRecord = ENABLED): PickerSource {
  const optionOf = (department: UnknownRecord) => ({
    value: asText(department['department_id']),
    display: asText(department['department_name'] || department['department_id']),
    description: asText(department['description']).trim(),
  });
  return {
    async search(text) {
      // The full list is fetched even for a search, since it tells which departments have
      // children. A blank text skips the search and shows the full list.
      const [all, inScope, found] = await Promise.all([
        getWebConfig('department', ENABLED),
        getWebConfig('department', scope),
        text.trim() ? searchWebConfig('department', text, PAGE_SIZE, 1, scope) : undefined,
      ]);
      // Both sets hold ids as texts, to match option.value whether a record has 3 or "3".
      const allowed = new Set(inScope.map(({ department_id }) => asText(department_id)));
      const parents = new Set(all.map(({ supervisor_id }) => asText(supervisor_id)));
      // With departments 1 and 2 and a scope that answers 2, department 1 is out of scope. If the
      // scope answers nothing, no row is marked.
      const rows = (found ?? all).map(optionOf).map((option) => ({
        ...option,
        outOfScope: allowed.size > 0 && !allowed.has(option.value),
        hasChildren: parents.has(option.value),
      }));
      return { rows };
    },
    // Ignores the ids asked for and names every enabled department.
    resolve: async () => (await getWebConfig('department', ENABLED)).map(optionOf),
  };
}
