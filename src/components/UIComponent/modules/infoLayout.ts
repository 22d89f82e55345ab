/** The small grid of values under the header of a time, custom or budget line. */
import type { Maybe } from '@contract/base';
import type { DocumentLine } from '@contract/claim';
import type { ColumnDefinition, ColumnSet, DisplayTexts } from '@contract/columns';
import { clamp } from '@/common/clamp';
import { isColumnShown, listColumns } from '@/common/columns/definition';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import type { ValueOf } from '@/common/enums';
import { asList, asRecords, asText, isNonEmptyText, isYes } from '@/common/json';

/**
 * The values double as the `type` strings that a configured cell may carry.
 */
export const LineInfoLayoutTypeEnum = { raw: 'raw', label: 'label', default: 'default' } as const;
export type LineInfoLayoutTypeEnum = ValueOf<typeof LineInfoLayoutTypeEnum>;

export interface InfoLayoutCell {
  type: LineInfoLayoutTypeEnum;
  align: 'left' | 'center' | 'right';
  title: string;
  info: string;
  /** The largest share of its row, in percent. */
  maxWidth: number;
}

export type InfoLayout = InfoLayoutCell[][];

/** A line with what it takes to write out its values. */
export interface DisplayedLine {
  line: DocumentLine;
  columns: Maybe<ColumnSet>;
  displayTexts?: DisplayTexts;
}

/**
 * The limits hold for both kinds of layout where they apply; widths are percentages of a row.
 */
const MAX_ROWS = 3;
const MAX_CELLS = 4;
const MIN_WIDTH = 20;
const FULL_WIDTH = 100;

/** Column types whose values can't be told in a line of text. */
export const TEXTLESS_TYPES = ['attachments', 'button', 'checkbox', 'receipt', 'id_card', 'business_license'];

export function isCommentColumn({ application_column_name: name }: ColumnDefinition): boolean {
  return name === 'comments' || name === 'long_comments';
}

/**
 * Two filters keep the original order within each group: a, *b, c, *d becomes b, d, a, c. The
 * input array isn't changed.
 */
export function requiredFirst(columns: readonly ColumnDefinition[]): ColumnDefinition[] {
  const isRequired = (column: ColumnDefinition) => isYes(column.required_flag);
  return [...columns.filter(isRequired), ...columns.filter((column) => !isRequired(column))];
}

export function displayTextOf({ line, displayTexts }: DisplayedLine, column: ColumnDefinition): string {
  return getBaseColumnValueDisplay(line[column.application_column_name], column, displayTexts, true);
}

/**
 * The starting point of every cell. Configured cells override parts of it, automatic ones use it
 * as it is.
 */
function plainCell(column: ColumnDefinition, info: string): InfoLayoutCell {
  return { type: 'default', align: 'left', title: column.end_user_column_name ?? '', info, maxWidth: FULL_WIDTH };
}

/**
 * A cell disappears when its column is unknown, not shown or without a value, so the cells after
 * it move up.
 */
function configuredCells(source: DisplayedLine, row: unknown): InfoLayoutCell[] {
  return asRecords(row).flatMap(({ application_column_name: name, type, align, max_width: width }) => {
    const column = source.columns?.hash[asText(name)];
    const info = column && isColumnShown(column) && displayTextOf(source, column);
    if (!info) return [];
    // Later spreads win over the defaults of `plainCell`, and a false condition spreads nothing.
    // Unknown types and alignments thus keep the defaults. A width of 10 becomes 20 and 150
    // becomes 100, while the string "50" isn't a number and leaves 100.
    return {
      ...plainCell(column, info),
      ...((type === 'label' || type === 'raw') && { type }),
      ...((align === 'center' || align === 'right') && { align }),
      ...(typeof width === 'number' && { maxWidth: clamp(width, MIN_WIDTH, FULL_WIDTH) }),
    };
  });
}

/**
 * Both limits are applied after the empty parts are gone. A row of five cells with one empty still
 * shows four, and an empty row doesn't use up one of the three places.
 */
function configuredLayout(source: DisplayedLine, rows: unknown[]): InfoLayout {
  return rows
    .map((row) => configuredCells(source, row).slice(0, MAX_CELLS))
    .filter((cells) => cells.length > 0)
    .slice(0, MAX_ROWS);
}

function automaticLayout(source: DisplayedLine, leftOut: readonly string[]): InfoLayout {
  // A column needs an `id` or a `row_id` to be considered. The comment column is looked for in
  // this list too, so a hidden one reserves no row.
  const candidates = listColumns(source.columns).filter(
    (column) => (column.id || column.row_id) && isColumnShown(column) && !TEXTLESS_TYPES.includes(column.column_type),
  );
  // Each remaining column gets a row of its own. Values are tested before the rows are counted, so
  // an empty required column doesn't take the place of a filled one.
  const rows = requiredFirst(candidates)
    .filter((column) => !isCommentColumn(column) && !leftOut.includes(column.application_column_name))
    .map((column) => plainCell(column, displayTextOf(source, column)))
    .filter((cell) => cell.info)
    .map((cell) => [cell]);

  // The first comment column in list order is used; `leftOut` isn't applied to it.
  const commentColumn = candidates.find(isCommentColumn);
  if (!commentColumn) return rows.slice(0, MAX_ROWS);
  // The last row belongs to the comment, also while there is none.
  const comment = source.line[commentColumn.application_column_name];
  // With a comment column at most two other rows are kept. The comment is shown as it was entered,
  // without going through `displayTextOf`.
  return [...rows.slice(0, MAX_ROWS - 1), ...(isNonEmptyText(comment) ? [[plainCell(commentColumn, comment)]] : [])];
}

/** The block's `info_layout` where there is one; else the first columns that have a value, except `leftOut`. */
export function getLineModuleInfoLayout(
  source: DisplayedLine,
  leftOut: readonly string[],
  configured?: unknown,
): InfoLayout {
  // Something that isn't a usable list leads to the automatic layout. A configured list is final:
  // `leftOut` has no effect on it, and if none of its cells has a value the result is empty, with
  // no return to the automatic layout.
  const rows = asList(configured);
  return rows.length > 0 ? configuredLayout(source, rows) : automaticLayout(source, leftOut);
}
