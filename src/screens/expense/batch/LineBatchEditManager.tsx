/*
 * Lists the columns that can be edited on the picked claim lines and opens the edit screen for the
 * one that is tapped. The picked positions from the params are resolved to lines, the lines yield
 * the columns, and each column is paired with a batch value. Coded values among these are looked
 * up so that the cells can show texts. A summary at the bottom counts the picked lines by type.
 */
import { useMemo } from 'react';
import { ScrollView, StyleSheet, View } from 'react-native';
import { useSafeAreaInsets } from 'react-native-safe-area-context';
import { getBaseColumnValueDisplay } from '@/common/columns/display';
import { joinTexts } from '@/common/format';
import { groupBy } from '@/common/lists';
import { useDisplayTexts } from '@/components/columns/useDisplayTexts';
import { useCardMasterData } from '@/components/UIComponent/cards/useCardMasterData';
import { ClaimSectionHeader } from '@/components/UIComponent/cells/ClaimSectionHeader';
import { ColumnItemPickerCell } from '@/components/UIComponent/cells/ColumnItemPickerCell';
import { findLineType } from '@/components/UIComponent/expense/masterData';
import { ink, space, surface, Text } from '@/components/UIComponent/foundation';
import { HeaderButton } from '@/components/UIComponent/HeaderButton';
import { TypeIcon } from '@/components/UIComponent/kit/TypeIcon';
import { ScreenFrame } from '@/components/UIComponent/ScreenFrame';
import { t } from '@/i18n';
import { codedValuesOf } from '@/services/document/codedValues';
import { fetchDisplayTexts } from '@/services/document/lookups';
import { showFailureOf } from '@/services/failures';
import { useNavigator, useOnFocus, type ScreenProps } from '@/services/navigation';
import { useTheme } from '@/store';
import type { HeldLine } from './lines';
import { getColumnBatchValue, getEditColumns } from './readColumns';
import { useSelectedLines } from './useSelectedLines';

/** The columns that can be set on all picked lines, each with the value that they share. */
export function LineBatchEditManager({ params }: ScreenProps<'LineBatchEditManager'>) {
  const navigator = useNavigator();
  // The positions handed on to LineBatchEdit are read from these lines and not passed through from
  // the params.
  const lines = useSelectedLines(params.selected_index);
  // Column and batch value are computed together, because the cell shows the value and the edit
  // screen starts from the same one. Both follow from the lines alone, so they are kept until the
  // lines change.
  const offered = useMemo(
    () => getEditColumns(lines).map((column) => ({ column, batch_value: getColumnBatchValue(lines, column) })),
    [lines],
  );
  // One list of codes serves both the texts shown and the repeated lookup on focus, so the two
  // cannot drift apart.
  const codes = offered.flatMap(({ column, batch_value }) => codedValuesOf(column, batch_value));
  const texts = useDisplayTexts(codes);
  // A lookup that failed is tried again on the way back here.
  useOnFocus(() => showFailureOf(fetchDisplayTexts(codes)));

  // Also selects the heading: without a column in common, the title and description ask for other
  // lines instead of a column.
  const hasColumns = offered.length > 0;
  // Passes on the Root that the picker put into the params, so this screen need not know where the
  // batch edit was started.
  const back = (
    <HeaderButton title={t('button.back')} testID="GLOBAL_BACK" onPress={() => navigator.handBack(params.Root)} />
  );
  return (
    <ScreenFrame headerLeft={back} style={styles.page}>
      <ScrollView>
        <ClaimSectionHeader
          title={t(hasColumns ? 'LineBatch.pick_column' : 'LineBatch.no_column_available')}
          description={t(hasColumns ? 'LineBatch.column_available_is_shown_below' : 'LineBatch.repick_your_lines')}
        />
        {offered.map(({ column, batch_value }) => (
          <ColumnItemPickerCell
            key={column.application_column_name}
            column={column}
            value={getBaseColumnValueDisplay(batch_value, column, texts)}
            titleColor={ink.normal}
            readOnlyFlag={false}
            onPressItem={() =>
              navigator.push('LineBatchEdit', { column, batch_value, selected_index: lines.map(({ index }) => index) })
            }
          />
        ))}
      </ScrollView>
      {lines.length > 0 && <TypeSummary lines={lines} />}
    </ScreenFrame>
  );
}

/**
 * Kept as a component of its own, so its hooks run only while there are lines to summarise.
 */
function TypeSummary({ lines }: { lines: readonly HeldLine[] }) {
  const master = useCardMasterData();
  const backgroundColor = useTheme().theme.secondary;
  // The larger of the two, not their sum: without a bottom inset the padding is space.md, and an
  // inset above that replaces it.
  const paddingBottom = Math.max(useSafeAreaInsets().bottom, space.md);
  // Lines of types 7, 7, 9, 7 and 9 give the counts 3 and 2. A group whose type is not in the
  // master data is left out, so the counts can add up to less than the number of picked lines.
  const counts = [...groupBy(lines, ({ line }) => line.type_id)].flatMap(([typeId, { length }]) => {
    const type = findLineType(master, typeId);
    return type ? { type, length } : [];
  });
  // A type without an icon is missing from the icon row but still counted in the text below it.
  return (
    <View style={[styles.summary, { backgroundColor, paddingBottom }]}>
      <View style={styles.icons}>
        {counts.map(({ type }) => !!type.attachment_url && <TypeIcon key={type.type_id} type={type} size={28} />)}
      </View>
      <Text weight="bold">
        {joinTexts(
          counts.map(({ type, length }) => type.type && `${type.type} * ${length}`),
          ', ',
        )}
      </Text>
    </View>
  );
}

const styles = StyleSheet.create({
  page: { backgroundColor: surface.card },
  summary: { gap: space.sm, paddingTop: space.md, paddingHorizontal: space.lg },
  icons: { flexDirection: 'row', gap: space.sm, overflow: 'hidden' },
});
