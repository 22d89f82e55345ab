/** The line editor's edits. Edits wait their turn; a failing one rejects and changes nothing. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { withFields } from '@/components/columns/hostAnswer';
import { valueEdits } from '@/common/columns/values';
import { commitCopy, editDocument, type DocumentEdit } from '@/services/document/editing';
import { isViewOnly } from '../facts/mode';
import { takesEntries } from '../facts/rights';
import type { LineScreen, LineView } from '../screen/types';
import { generateLineOption } from './option';

/** Runs edits on the working document, and makes the result the working line. With `into`, it goes there instead. */
export async function editLine(
  screen: LineScreen,
  edits: DocumentEdit['edits'],
  into?: DocumentEdit['into'],
): Promise<DocumentEngineResult | undefined> {
  // The working line belongs to whoever comes next once this editor is gone, and never to one that only shows.
  if (!screen.isOpen || isViewOnly(screen)) return undefined;
  const { lease } = screen;
  return editDocument({ place: 'line', edits, into, lease, option: (claim) => generateLineOption(screen, claim) });
}

/** The edits that give the line's fields their values. A column of a sub-record is written there. */
export function fieldEdits(
  { path, index, line, columns }: Pick<LineView, 'path' | 'index' | 'line' | 'columns'>,
  fields: UnknownRecord,
): ClaimModification[] {
  const values = withFields(fields, (name) => columns.hash[name]);
  return valueEdits(line, values).map((edit) => ({ ...edit, path: pathOf({ path, index }, edit.path) }));
}

/** The path of a member of the line, from the top of its document. */
export function pathOf({ path, index }: Pick<LineView, 'path' | 'index'>, name: string): string {
  return `${path}/${index}/${name}`;
}

/** From here on the claim screen shows the edited line. Nothing is uploaded. */
export function commit(screen: LineScreen): void {
  if (!isViewOnly(screen)) commitCopy('line', screen.lease);
}

/** What leaving without "done" keeps: all but the template of a batch. */
export function keepEntries(screen: LineScreen): void {
  if (!screen.params.BatchAddFlag && takesEntries(screen)) commit(screen);
}

export function setFields(screen: LineScreen, fields: UnknownRecord): Promise<unknown> {
  return editLine(screen, () => fieldEdits(screen, fields));
}
