/** What those who run edits from outside know of the document and of the edits' values. */
import type { ClaimHeader } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { valueAt } from '@/common/claim/linePaths';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { findColumn } from '@/common/columns/findColumn';
import { isNonEmptyText } from '@/common/json';
import { getPendingExchangeList, stringifyColumns, UnknownValueError } from '@/services/engine';
import type { StoredDocument } from '@/store';

export interface EditReader {
  takes(edit: ClaimModification, document: StoredDocument): boolean;
  /** Runs edits on a document and keeps nothing. */
  run(document: StoredDocument, edits: readonly ClaimModification[]): Promise<DocumentEngineResult>;
  /** Hears what the document can't hold. Unless this throws, the other edits are made. */
  refuse(failure: Error): void;
  /** A text that is the key of one record and the name of another means the first. */
  keysFirst?: boolean;
  /** For a chat, which may repeat any line that it has read, with the rate and the tax that were worked out for that. */
  read?: ClaimsRead;
}

export type DocumentRead = Pick<DocumentEngineResult, 'claim' | 'config'>;

export interface ClaimsRead {
  /** The open claim as it was last read: numbers mean the lines that stood there. Unread, it is meant as it stands. */
  last: DocumentRead | undefined;
  /** Every claim as it was read, the newest first. */
  all: readonly ClaimHeader[];
  /** The claim as the chat's own edits have left it by now. It may not have read that yet. */
  afterEdits?(): ClaimHeader | undefined;
}

/** An edit with its stored value, or why the column can't hold it. */
export interface Reading extends ClaimModification {
  column?: ColumnDefinition;
  failure?: UnknownValueError;
}

export async function readEdit(
  edit: ClaimModification,
  { claim = {}, config = {} }: StoredDocument,
  { keysFirst }: EditReader,
): Promise<Reading> {
  const column = findColumn(config, edit.path);
  if (column && isNonEmptyText(edit.value)) {
    const value = valueAt(claim, edit.path);
    const [text] = await stringifyColumns([{ value, column }]);
    // The text that a field shows means the value behind it: others may be called the same, and an address has more in it.
    if (edit.value === (text || getBaseColumnValueDisplay(value, column))) return { ...edit, value, column };
  }
  try {
    const [stored] = await Promise.all(getPendingExchangeList([edit], config, keysFirst));
    return { ...edit, ...stored, column };
  } catch (failure) {
    if (failure instanceof UnknownValueError) return { ...edit, column, failure };
    throw failure;
  }
}

export const refusal = () => new Error('The document takes no such change.');
