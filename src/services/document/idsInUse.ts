import type { Maybe } from '@contract/base';
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import { DocumentLinePathEnum } from '@/common/enums';
import { asNumber } from '@/common/json';
import { unique } from '@/common/lists';

/** The columns that bind a line to a record from elsewhere. */
export type BindingField = 'expense_id' | 'trip_record_id' | 'serial_id';

/** The records that lines of any kind hold already. An importer must not offer them again: the server knows no unsaved line. */
export function getIdsInUse(claim: Maybe<ClaimHeader>, name: BindingField): number[] {
  const lines = Object.values(DocumentLinePathEnum).flatMap((path): readonly DocumentLine[] => claim?.[path] ?? []);
  return unique(lines.flatMap((line) => asNumber(line[name]) || []));
}
