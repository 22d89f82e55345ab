/** The assistant or another phone has changed the saved document while one of its lines is open here. */
import type { ClaimHeader, DocumentLine } from '@contract/claim';
import type { ClaimModification } from '@contract/engine';
import { isColumnChangable, listColumns } from '@/common/columns/definition';
import { valueIn, type Field } from '@/common/columns/values';
import { isNonEmptyText } from '@/common/json';
import { t } from '@/i18n';
import { runEdits } from '@/services/document/editing';
import { fieldEdits } from '../bridge/edit';
import { generateLineOption } from '../bridge/option';
import { leave } from '../screen/leave';
import type { LineScreen, LineView } from '../screen/types';
import { fetchRemoteAttachments } from './downloads';

/** A server may leave out what was emptied. */
const textOf = (value: unknown) => (value === '' ? undefined : JSON.stringify(value ?? undefined));
const isSame = (one: unknown, other: unknown) => textOf(one) === textOf(other);

/** The server's ids come first: the engine may number the lines afresh when the document is read again. */
const KEYS = ['line_id', 'id', '_DE:id'];

function findLine({ path, line }: LineView, claim: ClaimHeader | undefined) {
  const lines: DocumentLine[] = claim?.[path] ?? [];
  const isBy = (key: string) => (other: DocumentLine) => Boolean(line[key]) && other[key] === line[key];
  const index = KEYS.map((key) => lines.findIndex(isBy(key))).find((found) => found >= 0) ?? -1;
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

/** The fields that were filled in here and are not committed yet. */
function listEntered({ line, columns }: LineView, before: DocumentLine): Field[] {
  const fields: Field[] = [
    ...BINDINGS.map((name) => ({ application_column_name: name })),
    ...listColumns(columns).filter(isColumnChangable),
  ];
  return fields.filter((field) => !isSame(valueIn(line, field), valueIn(before, field)));
}

type Change = Parameters<Parameters<LineScreen['lease']['follow']>[0]>;

/** Works out the line with both changes, and answers how to show it. */
async function takeChange(screen: LineScreen, ...[result, former, keepsEntries]: Change) {
  const { path, columns, navigator, lease } = screen;
  const before = findLine(screen, former).line;
  const { index, line: after } = findLine(screen, result.claim);
  if (before && !after) {
    // A picker may be open on the line that is gone.
    return () => {
      if (navigator.isFocused()) leave(screen);
      else navigator.navigate(navigator.topClaim());
      return t('MSG.ErrorNeedRefresh');
    };
  }
  const [base = {}, now = base] = [before ?? after, after];
  const entered = listEntered(screen, base);
  const contested = entered.filter((field) => !isSame(valueIn(now, field), valueIn(base, field)));
  const kept = keepsEntries ? entered : entered.filter((field) => !contested.includes(field));
  const own = Object.fromEntries(
    kept.map((field) => [field.application_column_name, valueIn(screen.line, field) ?? null]),
  );
  // A line that was never committed is unknown to the assistant, and joins its document whole.
  const edits: ClaimModification[] = after
    ? fieldEdits({ path, index, line: after, columns }, own)
    : [{ path: `${path}/__NEXT__`, value: screen.line }];
  const merged = await runEdits(result, edits, (claim) => generateLineOption(screen, claim));
  return () => {
    lease.keep(merged, [{ path, index }]);
    fetchRemoteAttachments(screen);
    const titleOf = ({ application_column_name: name }: Field) => columns?.hash?.[name]?.end_user_column_name;
    const names = keepsEntries && contested.map(titleOf).filter(isNonEmptyText).join(', ');
    return names ? t('Claim.changedElsewhere', { names }) : undefined;
  };
}

/** Until what it returns is called. A line of a linked document has nothing to follow. */
export function followOutsideChanges(screen: LineScreen): (() => void) | undefined {
  if (screen.params.CacheDataFlag || screen.params.RelatedViewOnly) return undefined;
  return screen.lease.follow((...change) => takeChange(screen, ...change));
}
