/** Recognising a file's category can outlast the editor, and nobody should have to wait for it. */
import type { Attachment, ClaimHeader, DocumentLine, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { asRecords } from '@/common/json';
import { editEveryCopy } from '@/services/document/editing';

function categoryEdits(claim: ClaimHeader, path: LinePath, name: string, file: Attachment): ClaimModification[] {
  const { attachment_url, attachment_type_id } = file;
  const lacksIt = (entry: Attachment) => entry.attachment_url === attachment_url && !entry.attachment_type_id;
  return (claim[path] ?? []).flatMap((line: DocumentLine, index) => {
    const files = asRecords<Attachment>(line[name]);
    const value = files.map((entry) => (lacksIt(entry) ? { ...entry, attachment_type_id } : entry));
    return files.some(lacksIt) ? { path: `${path}/${index}/${name}`, value } : [];
  });
}

/** Every copy of the document in which a line holds the file without a category takes it. */
export function categoriseInEveryCopy(path: LinePath, name: string, file: Attachment): Promise<unknown> {
  const edits = (claim: ClaimHeader) => categoryEdits(claim, path, name, file);
  return editEveryCopy(['main', 'working', 'line'], edits);
}
