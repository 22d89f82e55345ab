import { useState, type ReactNode } from 'react';
import { DateItem } from '@/components/UIComponent/filter/conditions/DateItem';
import type { FilterItem, FilterResult } from '@/components/UIComponent/filter/conditions/FilterItem';
import { applyValue, valueOf } from '@/components/UIComponent/filter/conditions/fromColumns';
import { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import { Coverable } from '@/components/UIComponent/filter/Coverable';
import { DropDown } from '@/components/UIComponent/filter/DropDown';
import { FilterHeaderBar } from '@/components/UIComponent/filter/FilterHeaderBar';
import { FilterOptionList } from '@/components/UIComponent/filter/FilterOptionList';
import { PanelButtons } from '@/components/UIComponent/filter/panel/Panel';
import { findText, t } from '@/i18n';

export interface OrderConditions {
  order_status?: number;
  order_date_from?: number;
  order_date_to?: number;
}

const STATUSES = ['0', '1', '2', '3', '4', '5', '6', '7'];

/** The texts of flights speak of tickets for these two. */
const statusText = (code: string) =>
  findText(`OrderStatus.${code === '1' || code === '2' ? 'hotel' : 'flight'}.${code}`);

function conditionsOf(values: FilterResult, openIndex: number | undefined): FilterItem[] {
  const texts = Object.fromEntries(STATUSES.map((code) => [code, statusText(code)]));
  const conditions = [
    new SelectionItem('order_status', t('OrderList.Filter.order_status'), false, STATUSES, texts),
    new DateItem('order_date', t('OrderList.Filter.order_date')),
  ];
  for (const [index, condition] of conditions.entries()) {
    applyValue(condition, values[condition.application_column_name] ?? {});
    condition.in_editing = index === openIndex;
  }
  return conditions;
}

/** Status and order date, over the list. They take effect when their panel closes. */
export function OrderPickerFilter({
  onFilter,
  children,
}: {
  onFilter: (conditions: OrderConditions) => void;
  children: ReactNode;
}) {
  const [values, setValues] = useState<FilterResult>({});
  const [openIndex, setOpenIndex] = useState<number>();
  const conditions = conditionsOf(values, openIndex);
  const open = conditions.find(({ in_editing }) => in_editing);

  function change(condition: FilterItem, how: () => void) {
    how();
    setValues({ ...values, [condition.application_column_name]: valueOf(condition) });
  }

  function close() {
    const { order_status, order_date } = values;
    setOpenIndex(undefined);
    onFilter({
      order_status: order_status?.selected?.map(Number)[0],
      order_date_from: order_date?.start,
      order_date_to: order_date?.end,
    });
  }

  const panel = open && (
    <DropDown onPressBeneath={close}>
      <FilterOptionList item={open} onPressOption={(value) => change(open, () => open.pressOption(value))} />
      <PanelButtons onReset={() => change(open, () => open.reset())} onDone={close} />
    </DropDown>
  );
  return (
    <>
      <FilterHeaderBar items={conditions} onPress={(index) => (index === openIndex ? close() : setOpenIndex(index))} />
      <Coverable cover={panel}>{children}</Coverable>
    </>
  );
}
