import type { UnknownRecord } from '@contract/base';
import type { ValueOf } from './enums';
import { isRecord } from './json';

export const ExtractDataType = { ARRAY: 'A', OBJECT: 'O' } as const;
export type ExtractDataType = ValueOf<typeof ExtractDataType>;

/**
 * The part of a server answer at `path`, provided that it has the wanted shape; a list keeps its
 * records only. Otherwise the fallback is returned or, when it is a text, thrown as an error's message.
 */
export function extractFormattedData<Fallback>(
  shape: 'A',
  data: unknown,
  fallback: Fallback,
  path?: readonly string[],
): UnknownRecord[] | Exclude<Fallback, string>;
export function extractFormattedData<Fallback>(
  shape: 'O',
  data: unknown,
  fallback: Fallback,
  path?: readonly string[],
): UnknownRecord | Exclude<Fallback, string>;
export function extractFormattedData(
  shape: ExtractDataType,
  data: unknown,
  fallback: unknown,
  path: readonly string[] = [],
): unknown {
  const value = path.filter(Boolean).reduce((current, key) => (isRecord(current) ? current[key] : null), data);
  if (shape === ExtractDataType.ARRAY && Array.isArray(value)) return value.filter(isRecord);
  if (shape === ExtractDataType.OBJECT && isRecord(value)) return value;
  if (typeof fallback === 'string') throw new Error(fallback);
  return fallback;
}
