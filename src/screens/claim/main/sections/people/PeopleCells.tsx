/*
 * Draws the rows of deliveries, of sharing and of a project's staff. A delivery row carries its
 * own data, while the other kinds carry none and read what they show from the screen. The cells
 * change nothing themselves: a press goes to deleteDelivery or editStaffList. The map at the end
 * ties each kind of row to its cell.
 */
import { generateDatetimeInfo, getStatusInfo } from '@/common/delivery';
import { ClaimActionButton } from '@/components/UIComponent/BottomActionBar';
import { ClaimDeliveryItem } from '@/components/UIComponent/widgets/ClaimDeliveryItem';
import { ClaimShareInfoCell } from '@/components/UIComponent/widgets/ClaimShareInfoCell';
import { t } from '@/i18n';
import { useAppSelector, useTheme } from '@/store';
import { isDeliveryEditable } from '../../facts/rights';
import { sectionButton } from '../../list/sectionButton';
import { useScreenChanges, useScreenValue } from '../../screen/hooks';
import type { CellProps, Cells, ScreenPartProps } from '../../screen/types';
import { deleteDelivery } from './actDeliveries';
import { editStaffList } from './actPeople';
import { readShareParagraphs, readStaffParagraphs, type DeliveryRow, type PeopleRow } from './readPeople';

function DeliveryCell({ row: { delivery, index }, screen }: CellProps<DeliveryRow>) {
  const { delivery_num = '', creation_date, delivered_date, received_date, rejected_date } = delivery;
  const theme = useTheme();
  const statuses = useAppSelector((state) => state.baseDataReducer.delivery_status);
  // Without this right the item gets no action at all, so no delete button is offered.
  const editable = useScreenValue(screen, isDeliveryEditable);
  // Deleting goes by number and not by row: in an editable claim it takes out each delivery that
  // has this number.
  const onPress = () => deleteDelivery(screen, delivery_num);
  return (
    <ClaimDeliveryItem
      deliveryNum={delivery_num}
      note={delivery.note}
      statusInfo={getStatusInfo(delivery.delivery_status, statuses, theme)}
      datetimeInfo={generateDatetimeInfo(creation_date, delivered_date, received_date, rejected_date, theme)}
      action={editable ? { onPress, iconUrl: 'LineDelete', testID: `delivery_${index}_delete` } : undefined}
    />
  );
}

function ShareCell({ screen }: ScreenPartProps) {
  // Nothing is taken from this hook, because the row holds no data: the paragraphs are read from
  // the screen at each render.
  useScreenChanges(screen);
  return <ClaimShareInfoCell share={readShareParagraphs(screen)} />;
}

function StaffCell({ screen }: ScreenPartProps) {
  useScreenChanges(screen);
  return <ClaimShareInfoCell share={readStaffParagraphs(screen)} />;
}

function StaffButtonCell({ screen }: ScreenPartProps) {
  const title = t('claim.StaffList.EditAssign');
  const edit = sectionButton(title, 'SectionActionEdit', 'CLAIM_ACTION_project_info_staff_list', () =>
    editStaffList(screen),
  );
  return <ClaimActionButton actions={[edit]} inline />;
}

/**
 * The keys must be the kinds that readPeople puts on its rows; `satisfies` checks the map while
 * each cell keeps its own type.
 */
export const peopleCells = {
  delivery: DeliveryCell,
  share: ShareCell,
  staff_list: StaffCell,
  staff_list_edit: StaffButtonCell,
} satisfies Cells<PeopleRow>;
