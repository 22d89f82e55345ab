/*
 * Turns a selection condition into the picker screen that edits it, with that screen's parameters,
 * or into undefined where none does. The column's formatted type decides, tested from special
 * cases through sets of types to the single names in the switch. Two tables lead from a source to
 * the screen that owns its bar: the sort route reads the narrower one, `getRootFromSource` the
 * wider.
 */
import type { Flag } from '@contract/base';
import { getFormattedColumnType, isLongWebConfigColumn, typeSet } from '@/common/columns/types';
import { findText } from '@/i18n';
import type { FilterAnswer, FilterBarResults, ReceiverName, ScreenParams } from '@/services/navigation';
import { SORT_CODE, type ConditionSource, type SelectionValue } from './columns/filterColumn';
import type { SelectionItem } from './conditions/SelectionItem';
import { generateSortConfigSections } from './sortSections';

export interface PickerItem {
  title?: string;
  value: SelectionValue;
}

/**
 * `SelectionRouteParam` has one member for each name here, so checking `target` also settles which
 * parameters a route has. A new name must be one that `ScreenParams` knows.
 */
type ConditionPicker =
  'LongWebConfigPicker' | 'BasicItemPicker' | 'DepartmentPicker' | 'UserPicker' | 'CityPicker' | 'UserInterfaceSetting';

/** The picker screen that edits a condition, and the parameters it is opened with. */
export type SelectionRouteParam = { [Name in ConditionPicker]: { target: Name } & ScreenParams<Name> }[ConditionPicker];

export interface RouteExtraInfo {
  source?: ConditionSource;
  contain_child_department?: Flag;
}

/** The screens whose bars have settings too: a sort order, or a choice of conditions. */
export const SETTING_ROOTS: Partial<Record<ConditionSource, ReceiverName<FilterBarResults>>> = {
  approveList: 'ApprovalList',
  approveHistory: 'ApprovalList',
  transSerial: 'TransSerialMain',
  TransSerialMain: 'TransSerialMain',
  myDocuments: 'MyDocuments',
  TransactionFlow: 'TransactionFlowManager',
  LinkDocument: 'LinkDocumentPicker',
  TallyCraftDesk: 'TallyCraftDesk',
  OrderMain: 'OrderMain',
  ClaimRepayment: 'RepaymentPicker',
  LeaseContractLedger: 'LedgerList',
};

/**
 * Holds the setting screens and, beyond them, those whose bars only take an answer back. A source
 * added to `SETTING_ROOTS` is thus found here too.
 */
const ROOTS: Partial<Record<ConditionSource, ReceiverName<FilterAnswer>>> = {
  ...SETTING_ROOTS,
  UserPicker: 'UserPicker',
  LinkDocumentBook: 'LinkDocumentBookPicker',
  ClaimAiApproval: 'ClaimAiApproval',
};

/** The screen that owns a filter bar. The screens that are missing here name themselves as `Root`. */
export function getRootFromSource(source: ConditionSource | undefined): ReceiverName<FilterAnswer> | undefined {
  return source && ROOTS[source];
}

/**
 * For these types the picker is handed the values that the condition already carries, rather than
 * a scope to search in.
 */
const ITEM_TYPES = typeSet(`header_type header_group bool line_type approval_exception_level mark_status expense_group
  business_type step_source answer_status`);

/** None when no picker edits the condition. */
export function getSelectionRouteParam(
  condition: SelectionItem,
  Root: ReceiverName<FilterAnswer> | undefined,
  { source, contain_child_department }: RouteExtraInfo = {},
): SelectionRouteParam | undefined {
  const { application_column_name, title, list, hash, selected, multiple: MultiFlag, column_info } = condition;
  // The tests below work on the formatted type, not the column's own: "multi_currency" arrives as
  // "currency".
  const type = getFormattedColumnType(column_info?.column_type ?? '');
  const scope = column_info?.scope ?? { enabled_flag: 'Y' };
  const common = {
    ModalFlag: true,
    Root,
    edit_type: 'filter',
    application_column_name,
    title,
    selected,
    MultiFlag,
  } as const;

  // Stands first, so that no later rule can give this type a picker.
  if (type === 'external_person') return undefined;
  if (isLongWebConfigColumn(type) || type === 'status')
    return { ...common, target: 'LongWebConfigPicker', type, scope };
  if (ITEM_TYPES.has(type)) {
    // A list of [1] with the hash { 1: 'Travel' } gives [{ value: 1, title: 'Travel' }]. A value
    // without a text stays in the list, with an undefined title.
    const items = list.map((value) => ({ value, title: hash[value] }));
    return { ...common, target: 'BasicItemPicker', type, items };
  }
  switch (type) {
    case 'department':
    case 'departments':
      return { ...common, target: 'DepartmentPicker', type: 'department', scope, contain_child_department };
    case 'user':
    case 'users':
      // Goes back to the column's scope because the default differs: users are narrowed by
      // `enabled`, the others by `enabled_flag`. `scope` already has the latter filled in.
      return { ...common, target: 'UserPicker', type, scope: column_info?.scope ?? { enabled: 'Y' } };
    case 'city':
    case 'cities':
    case 'destination_cities':
      // `MultiFlag` comes after the spread and so overrides the condition's own: cities are picked
      // as several even where `multiple` is false.
      return { ...common, target: 'CityPicker', column_type: type, scope, MultiFlag: true };
    case SORT_CODE:
      // Leaves `common` out, as this screen edits a preference. Its `Root` comes from the source
      // and not from the argument, and is undefined for a source without settings.
      return {
        ModalFlag: true,
        Root: source && SETTING_ROOTS[source],
        target: 'UserInterfaceSetting',
        title: findText(`UserInterface.${source}`) ?? title,
        sections: generateSortConfigSections(source),
      };
    default:
      return undefined;
  }
}
