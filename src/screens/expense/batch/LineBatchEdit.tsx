/*
 * Edits one column for several claim lines at once. A form with a single field starts from the
 * value passed in the params and takes changes from typing, from a screen that hands a value back,
 * or from an event of the host. Nothing reaches the lines until the done button submits the form
 * and the finished value is written to all of them. Below the edit cell the picked lines are
 * listed.
 */
import { LegendList } from '@legendapp/list/react-native';
import { useMemo } from 'react';
import { StyleSheet } from 'react-native';
import type { ColumnDefinition } from '@contract/columns';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { getFormattedColumnType, isInputColumn, typeSet } from '@/common/columns/types';
import { valueIn } from '@/common/columns/values';
import { uniqueBy } from '@/common/lists';
import { ColumnCell } from '@/components/columns/ColumnCell';
import type { ColumnForm } from '@/components/columns/form';
import { askHost, openPicker } from '@/components/columns/openColumnEditor';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { useRecordForm } from '@/components/columns/useRecordForm';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { ClaimSectionHeader } from '@/components/UIComponent/cells/ClaimSectionHeader';
import { surface } from '@/components/UIComponent/foundation';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { codedValuesOf } from '@/services/document/codedValues';
import { useHostEvent } from '@/services/host/useHostEvent';
import { useHandBack, type ScreenProps } from '@/services/navigation';
import { writeColumn } from './actBatch';
import { LineSummary } from './LineSummary';
import { useSelectedLines } from './useSelectedLines';

/** Of all times, only plain days are picked in the calendar here. */
const LEFT_TO_HOST = typeSet('datetime pair_date month_string');

/** The city picker and the host's start without a value. */
function pickValue(form: ColumnForm, column: ColumnDefinition): void {
  const type = getFormattedColumnType(column.column_type);
  // Overrides the lookup of the current value, so whoever receives this form finds none, while
  // changes still go through the same form.
  const blank = { ...form, valueOf: () => undefined };
  // The column's own scope wins. User columns without one are limited to enabled users.
  const scope = column.scope ?? (type === 'user' || type === 'users' ? { enabled: 'Y' } : undefined);
  const opener = type === 'city' ? blank : { ...form, filtersUsers: true };
  // Types in LEFT_TO_HOST never get to openPicker. For the others the host is asked when
  // openPicker returns a falsy result, and it then gets the column as it came, without the scope
  // filled in above.
  if (LEFT_TO_HOST.has(type) || !openPicker(opener, { ...column, scope })) askHost(blank, column);
}

/** Takes one value for one column, and writes it into all picked lines. */
export function LineBatchEdit({ params: { column, selected_index, batch_value } }: ScreenProps<'LineBatchEdit'>) {
  const { application_column_name: name, column_type } = column;
  const lines = useSelectedLines(selected_index);
  const isTyped = isInputColumn(column_type);

  const form = useRecordForm('LineBatchEdit', { [name]: batch_value });
  // The check is on ModifyParams and not on new_value, so an empty value handed back is still
  // taken over.
  useHandBack<'LineBatchEdit'>(({ ModifyParams }) => ModifyParams && form.change({ [name]: ModifyParams.new_value }));
  // Testing for the key lets an event that carries null or an empty value change the field, while
  // events about other columns are ignored.
  useHostEvent('ValueChange', ({ value }) => {
    if (value && name in value) form.change({ [name]: value[name] });
  });

  const value = form.record[name];
  // Duplicates are found by their string form, so 5 and '5' count as one value. The form's value
  // is no dependency, so typing does not gather the stored values again.
  const stored = useMemo(() => {
    const values = lines.map(({ line }) => valueIn(line, column));
    return uniqueBy(values, String);
  }, [lines, column]);
  const texts = useDisplayTexts([value, ...stored].flatMap((held) => codedValuesOf(column, held)));

  // The form is finished inside the submit callback, so the value written is the one read when
  // submit runs it.
  const done = () => form.submit(() => writeColumn(form.navigator, lines, column, form.finish()[name]));
  const editArea = (
    <>
      <ClaimSectionHeader title={t('LineBatch.EditColumn')} />
      <ColumnCell
        {...{ form, value }}
        column={{ ...column, hint: column.hint || t('button.tapToEdit') }}
        display={getBaseColumnValueDisplay(value, column, texts)}
        kind={isTyped ? undefined : 'picker'}
        editable
        hideSeparator
        onPress={() => pickValue(form, column)}
      />
      <ClaimSectionHeader title={t('LineBatch.SelectedLines')} />
    </>
  );
  return (
    <ScreenFrame style={styles.page}>
      <LegendList
        data={lines}
        recycleItems={false}
        keyboardShouldPersistTaps="handled"
        keyExtractor={({ id }) => String(id)}
        ListHeaderComponent={editArea}
        renderItem={({ item }) => <LineSummary {...item} column={column} />}
        style={styles.list}
      />
      <ClaimActionButton actions={[{ title: t('button.done'), testID: 'BatchEditDone', onPress: done }]} />
    </ScreenFrame>
  );
}

const styles = StyleSheet.create({ page: { backgroundColor: surface.card }, list: { flex: 1 } });
