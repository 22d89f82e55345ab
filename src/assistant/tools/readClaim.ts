/** The open claim as the chat gets to see it. */
import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition, ColumnSet } from '@contract/columns';
import type { DocumentData } from '@contract/engine';
import { isColumnEnabled, listColumns } from '@/common/columns/definition';
import { columnIn } from '@/common/columns/findColumn';
import { asRecord, isPresent, isRecord, isYes } from '@/common/json';
import { stringifyColumns } from '@/services/engine';

/** Budget breakdown lines are not read. */
const LINE_ARRAYS = [
  'claim_line',
  'custom_line',
  'budget_line',
  'budget_adjustment_line',
  'time_line',
  'budget_transfer_line',
] as const;

/**
 * An empty list is as hollow as an empty record, since both are objects without keys.
 */
const isHollow = (value: unknown) =>
  !isPresent(value) || (typeof value === 'object' && Object.keys(value).length === 0);

/** Without nulls, and without the fields that hold nothing else. */
function cleaned(value: unknown): unknown {
  // Nulls go before the items are cleaned, so an item that ends up as {} keeps its place in the
  // list.
  if (Array.isArray(value)) return value.filter(isPresent).map(cleaned);
  if (!isRecord(value)) return value;
  const fields = Object.entries(value).map(([name, member]) => [name, cleaned(member)]);
  // Members are cleaned before they are judged: { a: { b: null } } first becomes { a: {} }, and
  // then loses a as well.
  return Object.fromEntries(fields.filter(([, member]) => !isHollow(member)));
}

async function readableValue(column: ColumnDefinition, value: unknown): Promise<unknown> {
  if (column.application_column_name.startsWith('attachments')) return value;
  const [text] = await stringifyColumns([{ value, column }]);
  // A value without a display text is shown as it is stored.
  return text || value;
}

async function readableRecord(record: unknown, columns: ColumnSet | undefined): Promise<UnknownRecord> {
  const entries = Object.entries(asRecord(cleaned(record))).map(async ([name, value]) => {
    const column = columnIn(columns, name);
    // An empty list vanishes in the flat() below, so a field without a column is left out.
    if (!column) return [];
    const label = column.end_user_column_name ? `${name}(${column.end_user_column_name})` : name;
    return [[label, await readableValue(column, value)] as const];
  });
  // One level is flattened: [[], [[label, value]]] becomes [[label, value]], the pairs that
  // fromEntries needs.
  return Object.fromEntries((await Promise.all(entries)).flat());
}

/** The fields that have a column, by their labels and display texts. */
export async function readableClaim({ claim, config }: Pick<DocumentData, 'claim' | 'config'>): Promise<UnknownRecord> {
  const lineArrays = LINE_ARRAYS.filter((path) => claim[path]?.length).map(async (path) => {
    // A line finds its columns by its index, so the lines are taken from the claim itself, before
    // anything is filtered out of them.
    const lines = (claim[path] ?? []).map((line, index) => readableRecord(line, config[path]?.[index]?.columns));
    return [path, await Promise.all(lines)] as const;
  });
  const [header, lines] = await Promise.all([readableRecord(claim, config.columns), Promise.all(lineArrays)]);
  // The line arrays come last, and so win over a header field of the same name.
  return { ...header, ...Object.fromEntries(lines) };
}

function summariseColumns(columns: ColumnSet | undefined): Record<string, string> {
  // A required text column called Reason that may be written gives "Reason, text, rw, required". A
  // missing name or flag leaves no empty place between the commas.
  const summary = ({ end_user_column_name, column_type, read_only, required_flag }: ColumnDefinition) =>
    [end_user_column_name, column_type, isYes(read_only) ? 'ro' : 'rw', isYes(required_flag) && 'required']
      .filter(Boolean)
      .join(', ');
  const enabled = listColumns(columns).filter(isColumnEnabled);
  return Object.fromEntries(enabled.map((column) => [column.application_column_name, summary(column)]));
}

/** The claim in the engine's own form, with one short text for each column. */
export function compactClaimData({ claim, config, log, misc, summary }: DocumentData) {
  // Goes by the config and not by the claim's lines, so an array with an empty config list is
  // still named, and one without any is left out.
  const lineArrays = LINE_ARRAYS.flatMap((path) => {
    const lines = config[path]?.map(({ columns }) => ({ columns: summariseColumns(columns) }));
    return lines ? [[path, lines] as const] : [];
  });
  const compactConfig = {
    blocks: config.blocks?.map((block) => ({ ...block, columns: null })),
    columns: summariseColumns(config.columns),
    ...Object.fromEntries(lineArrays),
  };
  return { claim: cleaned(claim), config: compactConfig, log, misc, summary };
}
