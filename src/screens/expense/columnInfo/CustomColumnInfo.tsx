/*
 * Shows a record as a read-only page of cells, one for each column definition. The screen
 * component takes the columns and the record from its route parameters, collects the coded values
 * found in them and gets the display texts for those. The exported page component then turns each
 * column's value into a string and renders it. It takes the texts from its caller, so it does no
 * lookups itself.
 */
import { ScrollView, StyleSheet } from 'react-native';
import type { ColumnDefinition, DisplayTexts } from '@contract/columns';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { isNonEmptyText, memberOf } from '@/common/json';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { ink, surface } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { findText } from '@/i18n';
import { codedValuesOf } from '@/services/document/codedValues';
import type { ScreenProps } from '@/services/navigation';

const TEXT_PREFIXES = new Map([
  ['transaction_bank', 'TransactionBank'],
  ['transaction_type', 'TransactionType'],
  ['standard_ledger_book_status', 'Ledger.Status'],
]);

const valueOf = (record: unknown, column: ColumnDefinition) => memberOf(record, column.application_column_name);

/**
 * Column types with a prefix in the map are worded from the translations, and the others go to the
 * shared column display. A 'transaction_type' column with the value 'X' looks up
 * 'TransactionType.X'.
 */
function displayOf(column: ColumnDefinition, value: unknown, texts: DisplayTexts): string {
  const prefix = TEXT_PREFIXES.get(column.column_type);
  if (!prefix) return getBaseColumnValueDisplay(value, column, texts, true);
  // An empty value, or one that isn't text, gives an empty cell. A code without a translation is
  // shown as it stands.
  return isNonEmptyText(value) ? findText(`${prefix}.${value}`) || value : '';
}

/** Any record, to be read by the columns that the opener brings. */
export function CustomColumnInfo({ params: { ColumnArray = [], DataSource } }: ScreenProps<'CustomColumnInfo'>) {
  const texts = useDisplayTexts(ColumnArray.flatMap((column) => codedValuesOf(column, valueOf(DataSource, column))));
  return <ColumnPage columns={ColumnArray} record={DataSource} texts={texts} />;
}

interface ColumnPageProps {
  title?: string;
  columns: readonly ColumnDefinition[];
  record: unknown;
  texts: DisplayTexts;
}

export function ColumnPage({ title, columns, record, texts }: ColumnPageProps) {
  return (
    <ScreenFrame title={title} style={styles.page}>
      <ScrollView>
        {columns.map((column) => (
          <ClaimViewOnlyInfoCell
            key={column.application_column_name}
            column={column}
            value={displayOf(column, valueOf(record, column), texts)}
            titleColor={ink.muted}
          />
        ))}
      </ScrollView>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });
