/*
 * Derives what the applications screen shows and stores, through pure functions that leave their
 * arguments unchanged. Groups and search hits both pass through one narrowing step, which filters
 * the applications within each group; each caller then decides which of the groups remain. The
 * favourites functions keep the list between one and fifty entries when it is changed.
 */
import type { Application, ApplicationGroup } from '@contract/api/home';
import { matchesSearch } from '@/common/search';
import { getValidAgentHomeList, kindOf, type ApplicationKind } from '@/services/applications/keys';
import { GRID_COLUMNS, isOffered } from '../main/readGrid';

export const MOST_FAVOURITES = 50;

/** These are drawn in a group that is shown, but are no reason to show one. */
const MINOR_KINDS: readonly (ApplicationKind | undefined)[] = [
  undefined,
  'receiptImport',
  'ORDER_LIST_REPAYMENT-',
  'standardLedger-',
];

/**
 * An application of no known kind counts as minor, because undefined is in the list.
 */
const warrantsGroup = (application: Application) =>
  isOffered(application) && !MINOR_KINDS.includes(kindOf(application));

/**
 * The key is the position before any group is dropped, so a group keeps its key when others around
 * it disappear. A missing list becomes an empty one.
 */
function narrowed(groups: readonly ApplicationGroup[], keeps: (application: Application) => boolean) {
  return groups.map(({ title = '', list }, index) => ({ key: String(index), title, data: list?.filter(keeps) ?? [] }));
}

export type Section = ReturnType<typeof narrowed>[number];

interface View {
  /** The favourites being edited, which leave their groups. */
  pending?: readonly Application[];
  /** Set while somebody acts for the user. */
  agent?: { mayBook: boolean };
}

/**
 * The filter judges the group, not its entries: one warranting application is enough for the rest
 * to be drawn as well. For an agent the valid list decides instead, and it too is only counted.
 */
export function readGroups(groups: readonly ApplicationGroup[], { pending = [], agent }: View): Section[] {
  const taken = new Set(pending.map(({ key_value }) => key_value));
  return narrowed(groups, ({ key_value }) => !taken.has(key_value)).filter(({ data }) =>
    agent ? getValidAgentHomeList(data, agent.mayBook).length > 0 : data.some(warrantsGroup),
  );
}

export function readHits(groups: readonly ApplicationGroup[], text: string): Section[] {
  const wanted = text.trim();
  if (!wanted) return [];
  const isHit = (application: Application) =>
    isOffered(application) && matchesSearch(wanted, [application.name, application.type_code, application.category]);
  return narrowed(groups, isHit).filter(({ data }) => data.length > 0);
}

/**
 * A duplicate or a full list gives back the same array, so a state update with it changes nothing.
 */
export function withFavourite(pending: readonly Application[], added: Application): readonly Application[] {
  const isThere = pending.some(({ key_value }) => key_value === added.key_value);
  return isThere || pending.length >= MOST_FAVOURITES ? pending : [...pending, added];
}

/**
 * The last favourite cannot be removed.
 */
export function withoutFavourite(pending: readonly Application[], removed: Application): readonly Application[] {
  return pending.length > 1 ? pending.filter(({ key_value }) => key_value !== removed.key_value) : pending;
}

/** For each page of the home grid, how many rows there are up to its end. */
export function readPageEnds(count: number, rowsPerPage: number): number[] {
  // With four columns, 30 favourites fill 8 rows; at 3 rows a page the ends are 3, 6 and 8, the
  // last one cut to the rows there are.
  const rows = Math.ceil(count / GRID_COLUMNS);
  return Array.from({ length: Math.ceil(rows / rowsPerPage) }, (_, page) => Math.min(rows, (page + 1) * rowsPerPage));
}

/**
 * JSON leaves out undefined properties, so a favourite without a number is stored with its key
 * alone.
 */
export const favouritesText = (favourites: readonly Application[]) =>
  JSON.stringify(favourites.map(({ key_value, sequence_num }) => ({ key_value, sequence_num })));
