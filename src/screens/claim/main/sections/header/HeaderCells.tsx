/*
 * Draws the rows of the header and its history, one cell for each row kind, and the pop-up with
 * the remaining absences. A field's row carries only its column and kind: the cell reads the value
 * from the screen itself and sends presses to `pressColumn` with a matching form. The version,
 * credit and subheading cells draw from their row alone.
 */
import { StyleSheet, View } from 'react-native';
import { getHeaderNegativeFlag } from '@/common/columns/input';
import { ColumnCell } from '@/components/columns/ColumnCell';
import { ClaimSectionHeaderView } from '@/components/UIComponent/cells/ClaimSectionHeaderView';
import { space } from '@/components/UIComponent/foundation';
import { FailedRow } from '@/components/UIComponent/Loaded';
import { PopInfoModal } from '@/components/UIComponent/modules/PopInfoModal';
import { ClaimVersionInfoCell } from '@/components/UIComponent/widgets/ClaimVersionInfoCell';
import { CreditItemContent } from '@/components/UIComponent/widgets/CreditItemContent';
import { t } from '@/i18n';
import { withBusy } from '@/services/host/hud';
import { fetchProjectColumns } from '../../opening/surroundings';
import { useScreenValue } from '../../screen/hooks';
import type { CellProps, Cells, ScreenPartProps } from '../../screen/types';
import { pressColumn } from './actHeader';
import { showExtraInfo } from './extraInfo';
import { headerForm } from './headerForm';
import { readField } from './readField';
import type { ColumnRow, LackingRow, SubheadingRow } from './readHeader';
import type { CreditRow, VersionRow } from './readHistory';

function FieldCell({ row, screen }: CellProps<ColumnRow>) {
  const { column, kind } = row;
  // Compared member by member, so an edit of another field does not draw this cell again as long
  // as `readField` gives the same members.
  const field = useScreenValue(screen, (view) => readField(view, column, kind === 'revision_column'));
  // A `header_column` row works on the claim itself, also during a revision; a `revision_column`
  // row reads and writes the revision copy.
  const form = headerForm(screen, { former: kind === 'header_column' });
  return (
    <ColumnCell
      {...field}
      form={form}
      column={column}
      negativeFlag={getHeaderNegativeFlag(column.column_type, column.application_column_name)}
      onPress={() => pressColumn(screen, form, row)}
      onPressExtraInfo={() => showExtraInfo(screen, column)}
    />
  );
}

function LackingColumnsCell({ screen }: ScreenPartProps) {
  return (
    <View style={styles.lacking}>
      <FailedRow text={t('List.fieldsFailed')} onRetry={() => withBusy(fetchProjectColumns(screen))} />
    </View>
  );
}

export const headerCells = {
  header_column: FieldCell,
  revision_column: FieldCell,
  lacking_columns: LackingColumnsCell,
  section_header: ({ row }) => <ClaimSectionHeaderView title={row.title} />,
  version_info: ({ row }) => (
    <ClaimVersionInfoCell creationDateValue={row.creation_date} versionInfo={row.version_info} />
  ),
  // The members are named one by one because the row also has a `key`, which React keeps for
  // itself and warns about when it is spread into props.
  crd_rule_result: ({ row: { id, title, subTitle, adjustScore, type } }) => (
    <CreditItemContent {...{ id, title, subTitle, adjustScore, type }} />
  ),
} satisfies Cells<ColumnRow | LackingRow | SubheadingRow | VersionRow | CreditRow>;

export function LeaveBalancePopUp({ screen }: ScreenPartProps) {
  // The record is new at each read, but both members come straight from the state, so the pop-up
  // is drawn again only when one of them is replaced.
  const { showAbsence, absence_array } = useScreenValue(screen, ({ state }) => ({
    showAbsence: state.showAbsence,
    absence_array: state.absence_array,
  }));
  return (
    <PopInfoModal
      isVisible={showAbsence}
      title={t('Absence.Remaining')}
      info={absence_array}
      infoStyle="table"
      onClose={() => screen.setState({ showAbsence: false })}
    />
  );
}

const styles = StyleSheet.create({
  lacking: { paddingHorizontal: space.lg, paddingVertical: space.sm },
});
