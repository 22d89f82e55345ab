/** Recognising a file's category takes its time. Meanwhile the file may have come into several copies of the document. */
import type { UnknownRecord } from '@contract/base';
import type { Attachment, ClaimHeader, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { valueEdits, valueIn, type Field } from '@/common/columns/values';
import { asRecords } from '@/common/json';
import { editEveryCopy } from './editing';
import type { SlotLease } from './SlotLease';

interface FileColumn {
  lease: SlotLease;
  column: Field;
  /** Of a line's column; otherwise it is the header's. */
  path?: LinePath;
}

function categoryEdits(claim: ClaimHeader, { path, column }: FileColumn, file: Attachment): ClaimModification[] {
  const { attachment_url, attachment_type_id } = file;
  const lacksIt = (entry: Attachment) => entry.attachment_url === attachment_url && !entry.attachment_type_id;
  const records: UnknownRecord[] = path ? (claim[path] ?? []) : [claim];
  return records.flatMap((record, index) => {
    const files = asRecords<Attachment>(valueIn(record, column));
    if (!files.some(lacksIt)) return [];
    const value = files.map((entry) => (lacksIt(entry) ? { ...entry, attachment_type_id } : entry));
    const edits = valueEdits(record, [[column, value]]);
    return path ? edits.map((edit) => ({ ...edit, path: `${path}/${index}/${edit.path}` })) : edits;
  });
}

/** Every copy that holds the file without a category takes it. What the user chose meanwhile stays. */
export function categoriseInEveryCopy(where: FileColumn, file: Attachment): Promise<unknown> {
  return editEveryCopy(['main', 'working', 'line'], (claim) => categoryEdits(claim, where, file), where.lease);
}
