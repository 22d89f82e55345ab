/** The picker that each of the pool's conditions opens. */
import { isYes } from '@/common/json';
import { getFormatReceiptType, isStandardReceipt } from '@/components/UIComponent/expense/receiptTypes';
import type { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import {
  getSelectionRouteParam,
  type PickerItem,
  type SelectionRouteParam,
} from '@/components/UIComponent/filter/selectionRoute';
import { t } from '@/i18n';
import type { AppState } from '@/store';
import { Root } from '../pool';

/** Stands for all standard VAT invoices. */
const ALL_STANDARD_TYPES = 'ZZ';

/**
 * Lists the enabled receipt types, followed by the expense sources unless the pool is for
 * purchases. Sources go by their key in `expense_source`, and 'manual' is left out.
 */
function typeItems(config: AppState['expenseReceiptConfigReducer'], purchase: boolean): PickerItem[] {
  const { receipt_type, invoice_type, invoices_support_verify, expense_source } = config;
  const types = Object.values(getFormatReceiptType(receipt_type, invoice_type) ?? {}).filter(({ enabled_flag }) =>
    isYes(enabled_flag),
  );
  // Marks where the entry for all standard types goes. With types A, B and C, of which B and C are
  // standard, the picker shows A, ZZ, B, C. If none is standard, `find` gives undefined, no type
  // equals it, and ZZ isn't offered.
  const firstStandard = types.find((type) =>
    isStandardReceipt(type.invoice_type, receipt_type, invoices_support_verify),
  );
  const receipts = types.flatMap((type) => [
    ...(type === firstStandard ? [{ value: ALL_STANDARD_TYPES, title: t('ReceiptTypePicker.vatTypeMeaning') }] : []),
    { value: type.invoice_type, title: type.type_meaning },
  ]);
  const platforms = Object.entries(expense_source)
    .filter(([source]) => source !== 'manual')
    .map(([value, { source_meaning }]) => ({ value, title: source_meaning }));
  return purchase ? receipts : [...receipts, ...platforms];
}

/**
 * Gives the route for a condition's picker. Three column types get their items from the store or a
 * fixed pair; the others, including a condition without `column_info`, go to the general
 * `getSelectionRouteParam`.
 */
export function readPickerRoute(
  condition: SelectionItem,
  purchase: boolean,
  { baseDataReducer, expenseReceiptConfigReducer }: AppState,
): SelectionRouteParam | undefined {
  const { application_column_name, selected, title } = condition;
  const type = condition.column_info?.column_type;
  const card = { target: 'BasicItemPicker', edit_type: 'filter', ModalFlag: true, Root } as const;
  // With no items the result is undefined, so the caller must be ready for a condition without a
  // picker.
  const among = (items: PickerItem[]) =>
    items.length > 0 ? { ...card, type, application_column_name, selected, title, items, MultiFlag: false } : undefined;

  switch (type) {
    case 'invoice_type':
      return among(typeItems(expenseReceiptConfigReducer, purchase));
    case 'pay_method': {
      // Disabled payment methods are left out, and if none is enabled there is no route.
      const methods = baseDataReducer.pay_method.filter(({ enabled }) => isYes(enabled));
      return among(methods.map(({ method_id, pay_method }) => ({ value: method_id, title: pay_method })));
    }
    case 'invoice_status':
      return among((['Y', 'I'] as const).map((value) => ({ value, title: t(`InvoiceStatus.${value}`) })));
    default:
      return getSelectionRouteParam(condition, Root, { source: 'TallyCraftDesk' });
  }
}
