/*
 * Shows a picked line with its type and amount, and below them the value it now holds for the
 * column being edited. Master data serves twice: it resolves the line's type, and it helps turn
 * the stored value into readable text.
 */
import { StyleSheet, View } from 'react-native';
import type { ColumnDefinition } from '@contract/columns';
import { isColumnShown } from '@/common/columns/definition';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { valueIn } from '@/common/columns/values';
import { getNumberFormat } from '@/common/format';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { findLineType } from '@/components/UIComponent/expense/masterData';
import { hairline, ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { TypeIcon } from '@/components/UIComponent/kit/TypeIcon';
import { t } from '@/i18n';
import type { SelectedLine } from './useSelectedLines';

/** One picked line, with the value that it has stored for the column. */
export function LineSummary({ line, columns, column }: SelectedLine & { column: ColumnDefinition }) {
  const master = useCardMasterData();
  const type = findLineType(master, line.type_id);
  // Without a known type or a column set there is nothing to label, so the line is left out. The
  // hook above has to stay ahead of this return.
  if (!type || !columns) return null;
  const amount = isColumnShown(columns.hash['receipt_amount'])
    ? `  ${line.claim_currency ?? ''} ${getNumberFormat(line.claim_amount ?? 0)}`
    : '';
  // The line's own column set names the column first, as line types may label it differently. The
  // edited column's name steps in when that one is missing or empty.
  const label = columns.hash[column.application_column_name]?.end_user_column_name || column.end_user_column_name;
  const text = getBaseColumnValueDisplay(valueIn(line, column), column, master.displayInfo);
  return (
    <View style={styles.cell}>
      <View style={styles.row}>
        <TypeIcon type={type} size={28} />
        <Text style={styles.fill}>{`${type.type ?? ''}${amount}`}</Text>
      </View>
      <Text align="right" color={ink.soft}>
        {`${label ?? ''}  `}
        <Text weight="bold">{text || t('LineBatch.NoValue')}</Text>
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  cell: {
    marginHorizontal: space.lg,
    paddingVertical: space.sm,
    borderBottomWidth: hairline,
    borderBottomColor: surface.line,
  },
  row: { flexDirection: 'row', alignItems: 'center', gap: space.sm },
  fill: { flex: 1 },
});
