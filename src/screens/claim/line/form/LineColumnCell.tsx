/*
 * Draws one column of the line, choosing between nothing, a cell of its own for receipts,
 * transactions and trips, and the shared ColumnCell. What the cell shows comes from readField,
 * what it may do comes from the form of formOf, and presses are passed on to actPress. The
 * exchange rate may get a second row with the company's reference rate.
 */
import { useMemo } from 'react';
import { StyleSheet, View } from 'react-native';
import { asText, isPresent, isYes } from '@/common/json';
import { Colors } from '@/common/theme';
import { ColumnCell } from '@/components/columns/ColumnCell';
import { CellRow } from '@/components/UIComponent/cells/CellParts';
import { getTitleColor } from '@/components/UIComponent/cells/columnCell';
import { Button, ink, space, Text } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { ReceiptCell, TransSerialCell, TripCell } from '../cards/BindingCells';
import type { RowProps } from '../rows/row';
import type { LinePartProps } from '../screen/types';
import { showExtraInfo } from '../standards/actExtraInfo';
import { applyReferenceRate, pressColumn, runButtonFunction } from './actPress';
import { formOf } from './lineForm';
import { isNeedlessConversion, readField, showsReferenceRate } from './readField';

export function LineColumnCell({ screen, row: { column } }: RowProps<'column_cell'>) {
  // The hook stays above the early return, since React needs the same hooks at each render. One
  // form per screen object is enough, because its functions read the screen when they are called.
  const form = useMemo(() => formOf(screen), [screen]);
  // With 'USD' as both receipt and claim currency, an editable line leaves out exchange_rate,
  // claim_amount and claim_currency. Two missing currencies count as equal as well.
  if (isNeedlessConversion(screen, column)) return null;
  const field = readField(screen, column);
  const binding = { screen, column, titleColor: getTitleColor(field.editable, field.invalid) };
  if (column.column_type === 'receipt') return <ReceiptCell {...binding} />;
  if (column.column_type === 'trans_serial') return <TransSerialCell {...binding} />;
  if (column.column_type === 'trip_record') return <TripCell {...binding} />;

  const withRate = showsReferenceRate(screen, column);
  // Both the switch and a configured function are needed, as the press hands the function's name
  // to the host.
  const functionButton = isYes(column.button_enabled) && Boolean(column.button_func) && (
    <Button
      compact
      title={column.button_name || t('button.update')}
      faceStyle={!withRate && styles.functionButton}
      onPress={() => runButtonFunction(screen, column)}
    />
  );
  // The separator is hidden when the reference rate follows, so that the two rows read as one.
  return (
    <>
      <ColumnCell
        {...field}
        form={form}
        column={column}
        buttonFuncElement={functionButton}
        hideSeparator={withRate}
        onPress={() => pressColumn(screen, column)}
        onPressExtraInfo={(name) => showExtraInfo(screen, name)}
      />
      {withRate && <ReferenceRate screen={screen} editable={field.editable} />}
    </>
  );
}

/**
 * Drawn under exchange_rate only, so editable is the right to that column. Without a rate_ref the
 * row keeps its label but offers no button, as there would be nothing to apply.
 */
function ReferenceRate({ screen, editable }: LinePartProps & { editable: boolean }) {
  const { rate_ref } = screen.line;
  return (
    <CellRow>
      <View style={styles.rate}>
        <Text size="caption" color={ink.soft}>
          {t('claim.DirectiveRate')}
        </Text>
        <Text align="right" color={Colors.DarkGray} style={styles.wide}>
          {asText(rate_ref)}
        </Text>
        {editable && isPresent(rate_ref) && (
          <Button
            compact
            title={t('button.apply')}
            faceStyle={styles.applyButton}
            onPress={() => applyReferenceRate(screen)}
          />
        )}
      </View>
    </CellRow>
  );
}

const styles = StyleSheet.create({
  functionButton: { backgroundColor: Colors.ClaimHeaderAmountBase, borderColor: Colors.ClaimHeaderAmountBase },
  applyButton: { backgroundColor: Colors.DarkGray, borderColor: Colors.DarkGray },
  rate: { flex: 1, flexDirection: 'row', alignItems: 'center', gap: space.md },
  wide: { flex: 1 },
});
