/** The assistant has changed the saved document while one of its lines is open here. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { isColumnChangable, listColumns } from '@/common/columns/definition';
import { valueIn, type Field } from '@/components/columns/values';
import { endEditing } from '@/components/UIComponent/cells/endEditing';
import { inTurn, runEdits } from '@/services/document/editing';
import { readSlot, writeMain } from '@/services/document/slots';
import { fieldEdits, storeLine } from '../bridge/edit';
import { generateLineOption } from '../bridge/option';
import { leave } from '../screen/leave';
import type { LineScreen, LineView } from '../screen/types';
import { fetchRemoteAttachments } from './downloads';

const isSame = (one: unknown, other: unknown) => JSON.stringify(one ?? null) === JSON.stringify(other ?? null);

function findLine({ path, line }: LineView, claim: ClaimHeader | undefined) {
  const lines: DocumentLine[] = claim?.[path] ?? [];
  const index = lines.findIndex((other) => other['_DE:id'] === line['_DE:id']);
  return { index: index < 0 ? lines.length : index, line: lines[index] };
}

/** What the line is tied to, without a column to say so. These fill columns in, so they are written first. */
const BINDINGS = [
  'type_id',
  'link_header_id',
  'link_line_id',
  'link_ledger_lines',
  'expense_id',
  'serial_id',
  'trip_record_id',
];

/** What was entered here and is not committed yet, unless the assistant has set the same field. */
function readOwnChanges({ line, columns }: LineView, before: DocumentLine, after: DocumentLine): UnknownRecord {
  const fields: Field[] = [
    ...BINDINGS.map((name) => ({ application_column_name: name })),
    ...listColumns(columns).filter(isColumnChangable),
  ];
  const changed = fields.filter((field) => {
    const former = valueIn(before, field);
    return !isSame(valueIn(line, field), former) && isSame(valueIn(after, field), former);
  });
  return Object.fromEntries(changed.map((field) => [field.application_column_name, valueIn(line, field) ?? null]));
}

export function takeAssistantResult(screen: LineScreen, result: DocumentEngineResult): Promise<void> {
  endEditing();
  return inTurn(async () => {
    const before = findLine(screen, readSlot('main').claim).line;
    writeMain(result);
    if (screen.params.CacheDataFlag || screen.params.RelatedViewOnly) return;

    const { index, line: after } = findLine(screen, result.claim);
    if (before && !after) return leave(screen);
    // A line that was never committed is unknown to the assistant, and joins its document whole.
    const edits: ClaimModification[] = after
      ? fieldEdits(
          { path: screen.path, index, line: after, columns: screen.columns },
          readOwnChanges(screen, before ?? after, after),
        )
      : [{ path: `${screen.path}/__NEXT__`, value: screen.line }];
    storeLine(screen, await runEdits(result, edits, (claim) => generateLineOption(screen, claim)), index);
    fetchRemoteAttachments(screen);
  });
}
