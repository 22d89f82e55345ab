/** Filtering and sorting by what a request names. Only fields of the given tables can be named. */
import type { Fields } from './input';
import { numberOf, textOf, valuesOf } from './input';
import { badRequest } from './refusal';

/** Makes a row test out of the query's members that belong to `code`, if it has any. */
type Filter<Row> = (query: Fields, code: string) => ((row: Row) => boolean) | undefined;

export type Filters<Row> = Record<string, Filter<Row>>;

export const contains = (text: unknown, part: string): boolean =>
  textOf(text).toLowerCase().includes(part.trim().toLowerCase());

export const like =
  <Row>(read: (row: Row) => unknown): Filter<Row> =>
  (query, code) => {
    const part = textOf(query[code]);
    return part ? (row) => [read(row)].flat().some((text) => contains(text, part)) : undefined;
  };

export const oneOf =
  <Row>(read: (row: Row) => unknown): Filter<Row> =>
  (query, code) => {
    const wanted = valuesOf(query[code]);
    if (wanted.length === 0) return undefined;
    return (row) => [read(row)].flat().some((value) => wanted.includes(textOf(value)));
  };

/** Between `<code>_from` and `<code>_to`, both included. */
export const between =
  <Row>(read: (row: Row) => unknown, readBound = numberOf): Filter<Row> =>
  (query, code) => {
    const from = readBound(query[`${code}_from`]);
    const to = readBound(query[`${code}_to`]);
    if (from === undefined && to === undefined) return undefined;
    return (row) => {
      const value = numberOf(read(row));
      return value !== undefined && value >= (from ?? -Infinity) && value <= (to ?? Infinity);
    };
  };

export function filtered<Row>(rows: readonly Row[], query: Fields, filters: Filters<Row>): Row[] {
  const tests = Object.entries(filters).flatMap(([code, filter]) => filter(query, code) ?? []);
  return rows.filter((row) => tests.every((test) => test(row)));
}

export interface Sort {
  field?: unknown;
  order?: unknown;
}

/** Sorts by the first of `sorts`. Rows that compare equal keep their order, so pages never overlap. */
export function sorted<Row>(
  rows: readonly Row[],
  [sort]: readonly Sort[],
  fields: Record<string, (row: Row) => number>,
): readonly Row[] {
  if (!sort) return rows;
  const name = textOf(sort.field);
  const read = Object.hasOwn(fields, name) ? fields[name] : undefined;
  if (!read) throw badRequest(`This list cannot be sorted by "${name}".`, `无法按“${name}”排序。`);
  const direction = sort.order === 'asc' ? 1 : -1;
  return rows.toSorted((a, b) => direction * (read(a) - read(b)));
}
