/*
 * Draws the form of a receipt: a row for the type, then a cell for each column that the type asks
 * for. The layout, the coded values to be shown as texts and the lock of the type are all read
 * from the view, so drawing changes nothing. Presses and input go to the editor, through the
 * functions of actPress and through receiptForm. The columns of the chosen scene are drawn
 * indented under the scene's own cell.
 */
import { StyleSheet, View } from 'react-native';
import type { ColumnDefinition, DisplayTexts } from '@contract/columns';
import { LongHintCount } from '@/common/enums';
import { asList, isYes } from '@/common/json';
import { ColumnCell } from '@/components/columns/ColumnCell';
import { getColumnCellKind, type ColumnCellKind } from '@/components/columns/readColumnCell';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { getTitleColor } from '@/components/UIComponent/cells/columnCell';
import { ColumnItemPickerCell } from '@/components/UIComponent/cells/ColumnItemPickerCell';
import { getReceiptColumnValueDisplay } from '@/components/UIComponent/expense/receipts';
import { ink, space, surface } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import type { ReceiptEditor, ReceiptView } from '../editor/editor';
import { readTypeRow } from '../editor/readType';
import { FlightSection } from '../sections/FlightSection';
import { INVOICE_TO_PERSON, pressColumn, pressType, showHint } from './actPress';
import { readCodedValues } from './readCodedValues';
import { FLIGHTS, ITEMS, nameOf, readLayout, SCENE } from './readColumns';
import { receiptForm } from './receiptForm';
import { valueOf } from './values';

const NESTED_TITLE_COLOR = ink.soft;
const INPUT = { multiline: true, autoSliceLength: 4 };
/**
 * The kinds whose value is entered in the cell itself. An editable column of another kind is drawn
 * as a picker, and its press goes to pressColumn.
 */
const ENTERED_KINDS: readonly ColumnCellKind[] = ['text_input', 'text_area', 'checkbox'];

interface FormProps {
  editor: ReceiptEditor;
  view: ReceiptView;
}

interface CellProps extends FormProps {
  texts: DisplayTexts;
  column: ColumnDefinition;
  isNested?: boolean;
}

/** The type, and the columns that it asks for. */
export function ReceiptColumns(form: FormProps) {
  // The nested columns hang on the scene's cell: if main has no scene column, they aren't drawn at
  // all.
  const { main, nested } = readLayout(form.view);
  // The texts are loaded once for the whole form and shared by the cells and the flights.
  const texts = useDisplayTexts(readCodedValues(form.view));
  return (
    // No input may carry its text over into a column of the same name of another type.
    <View key={form.view.draft.invoice_type}>
      <TypeRow {...form} />
      {main.map((column) => (
        <View key={nameOf(column)}>
          <ReceiptCell {...form} texts={texts} column={column} />
          {nameOf(column) === SCENE && (
            <View style={styles.nested}>
              {nested.map((inner) => (
                <ReceiptCell key={nameOf(inner)} {...form} texts={texts} column={inner} isNested />
              ))}
            </View>
          )}
        </View>
      ))}
    </View>
  );
}

/**
 * The value and the lock come from readTypeRow. The row isn't a configured column, so it gets a
 * made-up one with a translated title.
 */
function TypeRow({ editor, view }: FormProps) {
  const { value, locked } = readTypeRow(view);
  const end_user_column_name = t('ReceiptDetail.InvoiceType');
  return (
    <ColumnItemPickerCell
      column={{ application_column_name: 'invoice_type', column_type: '', end_user_column_name }}
      value={value}
      titleColor={getTitleColor(!locked, false)}
      readOnlyFlag={locked}
      onPressItem={() => pressType(editor)}
    />
  );
}

/** A receipt has neither chips nor the cells that lead to a document's records. */
function cellKindOf(column: ColumnDefinition, editable: boolean): ColumnCellKind {
  // Settled before editability is looked at, so the scene keeps the picker kind in a receipt that
  // is only viewed.
  if (nameOf(column) === SCENE) return 'picker';
  if (!editable) return 'view_only';
  const kind = getColumnCellKind(column, editable, undefined);
  return ENTERED_KINDS.includes(kind) ? kind : 'picker';
}

/**
 * Turns a column into its cell, or into nothing or a whole section for the special ones. The raw
 * value goes to the cell beside its display text, since input works on the value and not on the
 * text.
 */
function ReceiptCell({ editor, view, texts, column, isNested }: CellProps) {
  const { application_column_name: name, column_type: type } = column;
  const raw = valueOf(view, name);
  // Flights are taken from the receipt that was passed in, not from the draft, so entries and a
  // change of type don't touch them.
  if (name === FLIGHTS) return <FlightSection flights={view.params.receipt?.[FLIGHTS]} texts={texts} />;
  // Without line items there would be nothing to open, so the cell is left out.
  if (type === ITEMS && asList(raw).length === 0) return null;

  // The line items are never edited, but they always open.
  const editable = type === ITEMS || (!view.params.ViewOnlyFlag && !isYes(column.read_only));
  // The scene is never marked as faulty, even if the last check names it.
  const invalid = name !== SCENE && view.draft.invalidColumnNames.includes(name);
  // Line items count as editable, so their text is asked for as that of an editable column even in
  // a view-only receipt.
  const display = getReceiptColumnValueDisplay(raw, column, texts, !editable, view.draft.invoice_type);
  return (
    <ColumnCell
      {...{ column, editable, invalid }}
      form={receiptForm(editor)}
      kind={cellKindOf(column, editable)}
      value={raw}
      display={display ?? ''}
      titleColor={isNested && editable && !invalid ? NESTED_TITLE_COLOR : undefined}
      input={INPUT}
      writesAtOnce
      hasExtraInfo={name !== SCENE && ((column.hint?.length ?? 0) > LongHintCount || name === INVOICE_TO_PERSON)}
      onPress={() => pressColumn(editor, column)}
      onPressExtraInfo={() => showHint(column)}
    />
  );
}

const styles = StyleSheet.create({
  nested: { marginLeft: space.lg, borderLeftWidth: 2, borderLeftColor: surface.border },
});
