/*
 * Draws records as a flat list of titles, fields and ready-made elements. fieldRows pairs columns
 * with a record's values and settles at once the texts that the store can give; FieldList looks up
 * the remaining codes and draws the rows again when their texts arrive. Callers may mix rows from
 * several records as long as the keys differ.
 */
import { LegendList } from '@legendapp/list/react-native';
import { useMemo, type ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition, DisplayTexts } from '@contract/columns';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { asText, sameId } from '@/common/json';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { findText } from '@/i18n';
import { codedValuesOf } from '@/services/document/codedValues';
import { store } from '@/store';

export type FieldRow = { key: string } & (
  | { kind: 'title'; title: string }
  /** `text` stands in place of what the column makes of the value. */
  | { kind: 'field'; column: ColumnDefinition; value?: unknown; text?: string }
  | { kind: 'other'; element: ReactElement }
);

/** Of the values that the company's setup names. */
function ownText({ application_column_name, column_type }: ColumnDefinition, value: unknown): string | undefined {
  // This is a snapshot of the store and not a subscription, so types that load after the rows are
  // built don't appear until the rows are built again.
  const { globalConfigReducer: setup, claimHeaderReducer } = store.getState();
  if (column_type === 'header_type') return asText(setup.global_header_types.hash[asText(value)]?.type);
  if (column_type === 'standard_ledger_book_status') return findText(`Ledger.Status.${asText(value)}`) ?? '';
  // Undefined hands the value on to the general column display. An empty string is a final answer:
  // the code was looked up here, has no name and is shown blank.
  if (application_column_name !== 'type_id') return undefined;
  // The document's own line types come first, so they win over a global type with the same id.
  const lineTypes = [...claimHeaderReducer.claim_header_line_types, ...setup.global_line_types];
  return lineTypes.find(({ type_id }) => sameId(type_id, value))?.type ?? '';
}

/** The document and line types have to be loaded. */
export function fieldRows(section: string, columns: readonly ColumnDefinition[], record?: UnknownRecord): FieldRow[] {
  return columns.map((column) => {
    const name = column.application_column_name;
    const value = record?.[name];
    // The section prefix keeps keys apart when two records share a column name. Without a record
    // the rows are still made, with undefined values.
    return { kind: 'field', key: `${section}_${name}`, column, value, text: ownText(column, value) };
  });
}

function drawRow(row: FieldRow, texts: DisplayTexts): ReactElement {
  if (row.kind === 'other') return row.element;
  if (row.kind === 'title')
    return (
      <Text role="heading" size="title" weight="bold" style={styles.title}>
        {row.title}
      </Text>
    );
  // The nullish operator matters here, since an empty text has to stay empty and not fall back to
  // the raw value's display.
  const value = row.text ?? getBaseColumnValueDisplay(row.value, row.column, texts, true);
  return <ClaimViewOnlyInfoCell column={row.column} value={value} titleColor={ink.muted} />;
}

/** Records to read, column by column, with the texts that their codes stand for. */
export function FieldList({ rows }: { rows: readonly FieldRow[] }) {
  // Fields that already have a text need no lookup. The memo hangs on the rows array, so a render
  // caused by arriving texts asks for the same codes and not a new list.
  const codes = useMemo(
    () =>
      rows.flatMap((row) =>
        row.kind === 'field' && row.text === undefined ? codedValuesOf(row.column, row.value) : [],
      ),
    [rows],
  );
  const texts = useDisplayTexts(codes);
  // The rows array stays the same when texts arrive, so extraData is what makes the list draw
  // again. Recycling is off because rows differ in kind and may hold elements with state of their
  // own.
  return (
    <LegendList
      data={rows}
      extraData={texts}
      recycleItems={false}
      keyExtractor={({ key }) => key}
      renderItem={({ item }) => drawRow(item, texts)}
      style={styles.list}
    />
  );
}

const styles = StyleSheet.create({
  list: { flex: 1, backgroundColor: surface.card },
  title: { paddingHorizontal: space.lg, paddingVertical: space.md, backgroundColor: surface.page },
});
