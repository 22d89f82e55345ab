import { StyleSheet, View } from 'react-native';
import type { ColumnDefinition } from '@contract/columns';
import { getNegativeFlag } from '@/common/columns/input';
import { isInputColumn } from '@/common/columns/types';
import { LongHintCount } from '@/common/enums';
import { asList, isYes } from '@/common/json';
import { ClaimCheckboxCell } from '@/components/UIComponent/cells/ClaimCheckboxCell';
import { ClaimViewOnlyInfoCell } from '@/components/UIComponent/cells/ClaimViewOnlyInfoCell';
import { getTitleColor } from '@/components/UIComponent/cells/columnCell';
import { ColumnItemPickerCell } from '@/components/UIComponent/cells/ColumnItemPickerCell';
import { TextAreaColumnCell } from '@/components/UIComponent/cells/TextAreaColumnCell';
import { TextInputColumnCell } from '@/components/UIComponent/cells/TextInputColumnCell';
import { getReceiptColumnValueDisplay } from '@/components/UIComponent/expense/receipts';
import { ink, space, surface } from '@/components/UIComponent/foundation';
import { t } from '@/i18n';
import { useAppSelector } from '@/store';
import type { ReceiptEditor, ReceiptView } from '../editor/editor';
import { readTypeRow } from '../editor/readType';
import { FlightSection } from '../sections/FlightSection';
import { INVOICE_TO_PERSON, pressColumn, pressType, showHint } from './actPress';
import { FLIGHTS, ITEMS, nameOf, readLayout, SCENE } from './readColumns';
import { valueOf, withValue } from './values';

const NESTED_TITLE_COLOR = ink.soft;
const SERIAL_GROUP_LENGTH = 4;

interface FormProps {
  editor: ReceiptEditor;
  view: ReceiptView;
}

/** The type, and the columns that it asks for. */
export function ReceiptColumns(form: FormProps) {
  const { main, nested } = readLayout(form.view);
  return (
    // No input may carry its text over into a column of the same name of another type.
    <View key={form.view.draft.invoice_type}>
      <TypeRow {...form} />
      {main.map((column) => (
        <View key={nameOf(column)}>
          <ColumnCell {...form} column={column} />
          {nameOf(column) === SCENE && (
            <View style={styles.nested}>
              {nested.map((inner) => (
                <ColumnCell key={nameOf(inner)} {...form} column={inner} isNested />
              ))}
            </View>
          )}
        </View>
      ))}
    </View>
  );
}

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

function ColumnCell({ editor, view, column, isNested }: FormProps & { column: ColumnDefinition; isNested?: boolean }) {
  const texts = useAppSelector((state) => state.claimHeaderReducer.global_display_info);
  const { application_column_name: name, column_type: type } = column;
  const raw = valueOf(view, name);
  // The line items are never edited, but they always open.
  const editable = type === ITEMS || (!view.params.ViewOnlyFlag && !isYes(column.read_only));
  const value = getReceiptColumnValueDisplay(raw, column, texts, !editable, view.draft.invoice_type);
  const picker = { column, value, readOnlyFlag: !editable, onPressItem: () => pressColumn(editor, column) };

  if (name === SCENE) return <ColumnItemPickerCell {...picker} titleColor={getTitleColor(editable, false)} />;
  if (name === FLIGHTS) return <FlightSection flights={view.params.receipt?.[FLIGHTS]} texts={texts} />;

  const invalid = view.draft.invalidColumnNames.includes(name);
  const shared = {
    column,
    titleColor: isNested && editable && !invalid ? NESTED_TITLE_COLOR : getTitleColor(editable, invalid),
    hasExtraInfo: (column.hint?.length ?? 0) > LongHintCount || name === INVOICE_TO_PERSON,
    onPressExtraInfo: () => showHint(column),
  };
  const set = (_name: string, entered: unknown) => editor.change(withValue(editor, name, entered));

  if (!editable) {
    const shown = type === 'checkbox' ? t(isYes(raw) ? 'button.Yes' : 'button.No') : value;
    return <ClaimViewOnlyInfoCell {...shared} value={shown} />;
  }
  if (type === 'checkbox') {
    const flip = () => set(name, isYes(valueOf(editor, name)) ? 'N' : 'Y');
    return <ClaimCheckboxCell {...shared} value={isYes(raw)} onPress={flip} />;
  }
  if (type === 'textarea') return <TextAreaColumnCell {...shared} value={value} editable onBlur={set} />;
  if (isInputColumn(type)) {
    return (
      <TextInputColumnCell
        {...shared}
        value={value}
        editable
        multiline
        negativeFlag={getNegativeFlag(type, name)}
        autoSliceLength={SERIAL_GROUP_LENGTH}
        // A percentage is stored as a fraction, which its half-typed text is not.
        onChangeText={type === 'percentage' ? undefined : set}
        onBlur={set}
      />
    );
  }
  if (type === ITEMS && asList(raw).length === 0) return null;
  return <ColumnItemPickerCell {...shared} {...picker} />;
}

const styles = StyleSheet.create({
  nested: { marginLeft: space.lg, borderLeftWidth: 2, borderLeftColor: surface.border },
});
