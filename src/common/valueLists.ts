import type { Maybe } from '@contract/base';
import type { WebConfigItem } from '@contract/config';
import { sameId } from './json';

/** The entries of a value list or dictionary. */
export type ValueList = Maybe<readonly WebConfigItem[]>;

export function findValueListEntry(list: ValueList, code: unknown): WebConfigItem | undefined {
  return list?.find((entry) => sameId(entry.value_code, code));
}
