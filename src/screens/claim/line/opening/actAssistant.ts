/** The saved document is changed, or this editor closed, from elsewhere while a line is open here. */
import type { UnknownRecord } from '@contract/base';
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import type { ClaimModification, DocumentEngineResult } from '@contract/engine';
import { isColumnChangable, listColumns } from '@/common/columns/definition';
import { valueIn, type Field } from '@/common/columns/values';
import { runEdits } from '@/services/document/editing';
import { fieldEdits, keepEntries } from '../bridge/edit';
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

/** Works out the line with both changes, and answers how to show it. */
async function takeChange(screen: LineScreen, result: DocumentEngineResult, former: ClaimHeader): Promise<() => void> {
  const { path, columns, navigator, lease } = screen;
  const before = findLine(screen, former).line;
  const { index, line: after } = findLine(screen, result.claim);
  if (before && !after) {
    // A picker may be open on the line that is gone.
    return () => (navigator.isFocused() ? leave(screen) : navigator.navigate(navigator.topClaim()));
  }
  // A line that was never committed is unknown to the assistant, and joins its document whole.
  const edits: ClaimModification[] = after
    ? fieldEdits({ path, index, line: after, columns }, readOwnChanges(screen, before ?? after, after))
    : [{ path: `${path}/__NEXT__`, value: screen.line }];
  const merged = await runEdits(result, edits, (claim) => generateLineOption(screen, claim));
  return () => {
    lease.keep(merged, [{ path, index }]);
    fetchRemoteAttachments(screen);
  };
}

/** Until what it returns is called. A line of a linked document has nothing to follow. */
export function followOutsideChanges(screen: LineScreen): (() => void) | undefined {
  if (screen.params.CacheDataFlag || screen.params.RelatedViewOnly) return undefined;
  return screen.lease.register({
    follow: (result, former) => takeChange(screen, result, former),
    keepEntries: () => keepEntries(screen),
  });
}
