/** The conditions and the order of the order lists. */
import type { OrderKind, OrderPlatform, ThirdPartyOrderRecord } from '@contract/orders';
import { asText } from '@/common/json';
import { generateFilterColums } from '@/components/UIComponent/filter/columns/arrangeColumns';
import {
  ConditionTypeEnum,
  filterColumn,
  type FilterColumn,
} from '@/components/UIComponent/filter/columns/filterColumn';
import type { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import {
  getSelectionRouteParam,
  type PickerItem,
  type SelectionRouteParam,
} from '@/components/UIComponent/filter/selectionRoute';
import { t } from '@/i18n';

export type ListedOrder = ThirdPartyOrderRecord & { order_id: string };

const { Equal, In, Like, Scope } = ConditionTypeEnum;

export function orderFilterColumns(isRepayment: boolean): FilterColumn[] {
  const columns = [
    filterColumn('source_types', 'Filter.OrderMold', 'source_types', In),
    filterColumn('order_statuses', 'Filter.OrderStatus', 'order_statuses', In),
    filterColumn('sources', 'Filter.OrderSources', 'order_sources', In),
    filterColumn('start_date', 'Filter.TravelStartDate', 'date', Scope),
    filterColumn('order_datetime', 'Filter.orderCreationDate', 'date', Scope),
  ];
  const ofRepayments = [
    filterColumn('request_num', 'Filter.requestNum', 'text', Like),
    filterColumn('claim_num', 'Filter.claimNum', 'text', Like),
    filterColumn('repayment_status', 'Filter.repaymentStatus', 'repayment_status', Equal),
  ];
  return generateFilterColums(isRepayment ? [...columns, ...ofRepayments] : columns, true);
}

interface Platforms {
  order_source_platform: readonly OrderPlatform[];
  order_source_type: readonly OrderKind[];
}

function itemsOf(type: string | undefined, platforms: Platforms): PickerItem[] | undefined {
  switch (type) {
    case 'source_types':
      return platforms.order_source_type.map(({ source_type: value, title }) => ({ value, title }));
    case 'order_statuses':
      return (['2', '3', '4', '5', '6'] as const).map((value) => ({ value, title: t(`OrderStatus.status_${value}`) }));
    case 'order_sources':
      return platforms.order_source_platform.map(({ source: value, title }) => ({
        value,
        title: `${title ?? ''}(${value})`,
      }));
    case 'repayment_status':
      return ([1, 2, 3] as const).map((value) => ({ value, title: t(`OrederRepaymentStatus.${value}`) }));
    default:
      return undefined;
  }
}

export function readPickerRoute(condition: SelectionItem, platforms: Platforms): SelectionRouteParam | undefined {
  const { application_column_name, selected, title, multiple: MultiFlag, column_info } = condition;
  const type = column_info?.column_type;
  const items = itemsOf(type, platforms);
  if (!items) return getSelectionRouteParam(condition, 'OrderMain', { source: 'OrderMain' });
  const card = { target: 'BasicItemPicker', edit_type: 'filter', ModalFlag: true, Root: 'OrderMain' } as const;
  return { ...card, type, items, application_column_name, selected, title, MultiFlag };
}

export function readOrderBys(sortBy: unknown) {
  const [, field, type] = /^(start_date|order_date)_(asc|desc)$/.exec(asText(sortBy)) ?? [];
  return field ? { orderBys: [{ alias: 'eo', field, type }] } : {};
}
