import { LegendList } from '@legendapp/list/react-native';
import { useMemo, type ReactElement } from 'react';
import { StyleSheet } from 'react-native';
import type { UnknownRecord } from '@contract/base';
import type { ColumnDefinition, DisplayTexts } from '@contract/columns';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { codedValuesOf } from '@/services/document/codedValues';

export type FieldRow = { key: string } & (
  | { kind: 'title'; title: string }
  /** `text` stands in place of what the column makes of the value. */
  | { kind: 'field'; column: ColumnDefinition; value?: unknown; text?: string }
  | { kind: 'other'; element: ReactElement }
);

export function fieldRows(
  section: string,
  columns: readonly ColumnDefinition[],
  record: UnknownRecord | undefined,
  textOf: (column: ColumnDefinition, value: unknown) => string | undefined,
): FieldRow[] {
  return columns.map((column) => {
    const value = record?.[column.application_column_name];
    return {
      kind: 'field',
      key: `${section}_${column.application_column_name}`,
      column,
      value,
      text: textOf(column, value),
    };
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
  const value = row.text ?? getBaseColumnValueDisplay(row.value, row.column, texts, true);
  return <ClaimViewOnlyInfoCell column={row.column} value={value} titleColor={ink.muted} />;
}

/** Records to read, column by column, with the texts that their codes stand for. */
export function FieldList({ rows }: { rows: readonly FieldRow[] }) {
  const codes = useMemo(
    () =>
      rows.flatMap((row) =>
        row.kind === 'field' && row.text === undefined ? codedValuesOf(row.column, row.value) : [],
      ),
    [rows],
  );
  const texts = useDisplayTexts(codes);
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
