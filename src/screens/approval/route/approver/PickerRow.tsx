/*
 * Draws one row of the approver form whose value is chosen elsewhere, on a picker screen or in an
 * action sheet. The row's type decides what is shown and what a press does. Sheets report their
 * choice through `onChange`, while the pickers are opened with the whole editor. The values shown
 * come from the form, with names looked up in the store.
 */
import { getDisplayKey } from '@/common/columns/keys';
import { joinTexts } from '@/common/format';
import { isYes } from '@/common/json';
import { joinFullNames } from '@/common/users';
import { useModal } from '@/components/UIComponent/sheets/ModalProvider';
import { t } from '@/i18n';
import { multiLineFlag } from '@/services/approval/decisions';
import { useAppSelector } from '@/store';
import { ChoiceRow } from '../../ChoiceRow';
import { mayAddPositions } from '../pickers';
import { KIND_OF_PICKER, pickNode, pickPositions, pickUsers, type Editor } from './actPick';
import { getOrderTypes, LIST_OF, withOrderType, type ApproverForm, type FallbackType } from './readForm';
import type { EditRow } from './readRows';

const FALLBACK_TYPES: readonly FallbackType[] = ['1', '2'];

interface PickerRowProps {
  row: EditRow;
  editor: Editor;
  onChange: (changes: Partial<ApproverForm>) => void;
}

/** The rows whose value comes from a picker or a sheet. */
export function PickerRow({ row, editor, onChange }: PickerRowProps) {
  const { params, form, userId } = editor;
  const { title } = row;
  const { showActionSheet } = useModal();
  const users = useAppSelector((state) => state.baseDataReducer.fnd_user_list);
  const texts = useAppSelector((state) => state.claimHeaderReducer.global_display_info);
  const hasPositions = useAppSelector(mayAddPositions);

  // Switching on the type also narrows the row, which is why `picker_type` can be read in its own
  // case.
  switch (row.type) {
    case 'order_type': {
      // A transfer has no order to choose, so the row disappears.
      if (form.order_type === 'transfer') return null;
      const options = getOrderTypes(params, isYes(multiLineFlag())).map((type) => ({
        name: t(`Approver.OrderType.${type}`),
        // Passes the whole form, as the changes that come with a new order type are worked out
        // from what is already entered.
        onPress: () => onChange(withOrderType(params, form, type, userId)),
      }));
      return (
        <ChoiceRow
          title={title}
          value={t(`Approver.OrderType.${form.order_type}`)}
          description={`*  ${t(`Approver.OrderType.${form.order_type}Description`)}`}
          testID="APPROVAL_order_type_picker"
          onPress={() => showActionSheet({ options })}
        />
      );
    }
    case 'user_picker': {
      // The picker leads to a kind, and the kind to the form's field that holds the chosen ids. An
      // empty text of names becomes undefined, so that the row counts as having no value.
      const { picker_type: picker } = row;
      return (
        <ChoiceRow
          title={title}
          value={joinFullNames(users, form[LIST_OF[KIND_OF_PICKER[picker]]]) || undefined}
          placeholder={t(`Approver.PickerType.${picker === 'approve' && hasPositions ? 'approve.user' : picker}`)}
          testID={`UserPicker_${picker}`}
          onPress={() => pickUsers(editor, picker, title)}
        />
      );
    }
    case 'position_picker': {
      // The form holds ids alone. The check below counts these, not the texts found for them.
      const names = form.position_list.map((id) => texts[getDisplayKey('position', id)]);
      return (
        <ChoiceRow
          title={title}
          value={names.length > 0 ? joinTexts(names, ', ') : undefined}
          placeholder={t('Approver.PickerType.approve.position')}
          testID="PositionPicker_approve"
          onPress={() => pickPositions(editor, title)}
        />
      );
    }
    case 'workflow_node_picker':
      // The form already carries the text for the chosen node, so nothing is looked up here.
      return (
        <ChoiceRow
          title={`${title} *`}
          value={form.selected_path_display}
          valueLines={2}
          testID="APPROVAL_fallback_node_picker"
          onPress={() => pickNode(editor)}
        />
      );
    case 'fallback_type_picker': {
      const options = FALLBACK_TYPES.map((type) => ({
        name: t(`Approver.FallbackType.${type}`),
        // Unlike the order type, this choice touches no other field.
        onPress: () => onChange({ selected_fallback_type: type }),
      }));
      // The check on the type keeps a text from being looked up before anything is chosen.
      return (
        <ChoiceRow
          title={`${title} *`}
          value={form.selected_fallback_type && t(`Approver.FallbackType.${form.selected_fallback_type}`)}
          testID="APPROVAL_fallback_type_picker"
          onPress={() => showActionSheet({ options })}
        />
      );
    }
    // Row types without a picker or sheet draw nothing here.
    default:
      return null;
  }
}
