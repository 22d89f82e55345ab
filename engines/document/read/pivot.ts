/*
 * Turns the claim lines into a small table of texts for a pivot setting. Lines are first grouped
 * by their raw values in the row columns; then each group yields its titles and one cell for each
 * requested value. Sums are formed from numbers and only then written out, while the titles of all
 * groups are fetched in one call and dealt out again by position. The result depends on groups,
 * titles and summed columns keeping their order throughout.
 */
import type { ClaimHeader, ClaimLine } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { PivotSummary, PivotTableSetting } from '@contract/engine';
import { multiply, sum } from '../decimal';
import { isAmountColumn } from '../model/columns';
import type { DocumentModel } from '../model/DocumentModel';
import { isAdvanceType } from '../model/misc';
import { groupBy, numberOf, textOf } from '../values';
import { amountText, stringifyColumns } from './stringify';

/** In the currency that was spent, so they add up for each currency only. */
const SPENT_AMOUNTS = ['receipt_amount', 'original_amount', 'tax_amount', 'net_amount'];
/** They carry no sign of their own; the line's accumulation type gives it. */
const UNSIGNED_AMOUNTS = [...SPENT_AMOUNTS, 'claim_amount', 'pay_claim_amount'];

/** The ordinary claim lines, grouped by the columns of `row`, counted and summed up. */
export async function summarize(
  model: DocumentModel,
  claim: ClaimHeader,
  { row, value }: PivotTableSetting,
): Promise<PivotSummary> {
  const lines = (claim.claim_line ?? []).filter((line) => !isAdvanceType(line));

  // The first line in `among` that has the column supplies its definition, which overrides the
  // guessed type. The label works the other way round: the summary's own label wins over that of
  // the line, and the bare name comes last.
  function columnNamed(name: string, among: readonly ClaimLine[] = lines): ColumnDefinition {
    const shown = among.map((line) => model.partOf('claim_line', line).columns.get(name)).find(Boolean);
    const listed = model.type.summary_columns?.find((column) => column.application_column_name === name);
    return {
      application_column_name: name,
      column_type: listed?.column_type ?? (name.endsWith('_amount') ? 'amount' : 'text'),
      ...shown,
      end_user_column_name: listed?.end_user_column_name ?? shown?.end_user_column_name ?? name,
    };
  }

  // Gives one text for each currency, such as "CNY 1,000.00" and "USD -8.00". Other columns fall
  // into a single group with an empty currency, whose leading space the trim removes. The factor
  // is applied to each line before the sum, so credit notes reduce it.
  function totalsOf(group: readonly ClaimLine[], column: ColumnDefinition): string[] {
    const name = column.application_column_name;
    const factorOf = (line: ClaimLine) =>
      UNSIGNED_AMOUNTS.includes(name) ? model.tables.accumulationFactor(line.accumulation_type_id) : 1;
    const byCurrency = groupBy(group, (line) => (SPENT_AMOUNTS.includes(name) ? textOf(line.receipt_currency) : ''));
    return [...byCurrency].map(([currency, alike]) => {
      const total = sum(alike.map((line) => multiply(numberOf(line[name]), factorOf(line))));
      return `${currency} ${isAmountColumn(column) ? amountText(total, column) : total}`.trim();
    });
  }

  // An entry that isn't a column name leaves undefined here, and its cell then shows the number of
  // lines in the group.
  const summed = value.map((entry) => (typeof entry === 'string' ? columnNamed(entry) : undefined));
  // JSON keeps the borders between the values, so ["a", "bc"] and ["ab", "c"] remain two groups. A
  // missing value and an empty text share one.
  const groups = [...groupBy(lines, (line) => JSON.stringify(row.map((name) => line[name] ?? ''))).values()];
  const titles = await stringifyColumns(
    groups.flatMap((group) => row.map((name) => ({ column: columnNamed(name, group), value: group[0]?.[name] }))),
    model.option,
  );
  // `titles` is one flat list with `row.length` entries for each group: with two row columns, the
  // group at position 1 owns the entries 2 and 3.
  return {
    header: summed.map((column) => ({
      key: column?.application_column_name ?? '',
      value: column?.end_user_column_name ?? '',
    })),
    line: {
      children: groups.map((group, position) => ({
        lineHeader: { value: titles.slice(position * row.length, (position + 1) * row.length) },
        value: summed.map((column) => ({ value: column ? totalsOf(group, column) : [String(group.length)] })),
      })),
    },
  };
}
