/** Recognising a file's category can outlast the editor, and nobody should have to wait for it. */
import type { Attachment, ClaimHeader, DocumentLine, LinePath } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { DocumentLinePathEnum } from '@/common/enums';
import { asRecords } from '@/common/json';
import { editDocument, type DocumentEdit } from '@/services/document/editing';
import { readSlot, writeLine, writeMain, writeWorking, type Slot } from '@/services/document/slots';
import { isLiveHandle } from '@/services/engine';
import { store, type StoredDocument } from '@/store';

function categoryEdits(claim: ClaimHeader, path: LinePath, name: string, file: Attachment): ClaimModification[] {
  const { attachment_url, attachment_type_id } = file;
  const lacksIt = (entry: Attachment) => entry.attachment_url === attachment_url && !entry.attachment_type_id;
  return (claim[path] ?? []).flatMap((line: DocumentLine, index) => {
    const files = asRecords<Attachment>(line[name]);
    const value = files.map((entry) => (lacksIt(entry) ? { ...entry, attachment_type_id } : entry));
    return files.some(lacksIt) ? { path: `${path}/${index}/${name}`, value } : [];
  });
}

/** By now the working line may be another editor's. */
function writeAtWorkingLine(result: StoredDocument): void {
  const { claim, data, index = 0 } = store.getState().claimHeaderReducer.currentClaimLineIndexData;
  const path = Object.values(DocumentLinePathEnum).find((each) => data && claim?.[each]?.[index] === data);
  if (path) writeLine(result, path, index);
}

/** Every copy of the document in which a line holds the file without a category takes it. */
export function categoriseInEveryCopy(path: LinePath, name: string, file: Attachment): Promise<unknown> {
  const edits = (claim: ClaimHeader) => categoryEdits(claim, path, name, file);
  const carryInto = (from: Slot, write: DocumentEdit['write']) => {
    const { claim = {}, engine } = readSlot(from);
    return isLiveHandle(engine) && edits(claim).length > 0 ? editDocument({ from, edits, write }) : Promise.resolve();
  };
  return Promise.all([
    carryInto('main', writeMain),
    carryInto('working', writeWorking),
    carryInto('line', writeAtWorkingLine),
  ]);
}
