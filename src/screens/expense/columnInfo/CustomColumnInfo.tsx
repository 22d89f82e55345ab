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

function displayOf(column: ColumnDefinition, value: unknown, texts: DisplayTexts): string {
  const prefix = TEXT_PREFIXES.get(column.column_type);
  if (!prefix) return getBaseColumnValueDisplay(value, column, texts, true);
  return isNonEmptyText(value) ? findText(`${prefix}.${value}`) || value : '';
}

/** Any record, to be read by the columns that the opener brings. */
export function CustomColumnInfo({ params: { ColumnArray = [], DataSource } }: ScreenProps<'CustomColumnInfo'>) {
  const valueOf = (column: ColumnDefinition) => memberOf(DataSource, column.application_column_name);
  const texts = useDisplayTexts(ColumnArray.flatMap((column) => codedValuesOf(column, valueOf(column))));
  return (
    <ScreenFrame style={styles.page}>
      <ScrollView>
        {ColumnArray.map((column) => (
          <ClaimViewOnlyInfoCell
            key={column.application_column_name}
            column={column}
            value={displayOf(column, valueOf(column), texts)}
            titleColor={ink.muted}
          />
        ))}
      </ScrollView>
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card } });
