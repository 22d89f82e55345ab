import type { OutputInvoiceConditions } from '@contract/api/expenses';
import type { ReceiptType } from '@contract/expense';
import { asNumber, isYes } from '@/common/json';
import { unique } from '@/common/lists';
import { AmountItem } from '@/components/UIComponent/filter/conditions/AmountItem';
import { DateRangeItem } from '@/components/UIComponent/filter/conditions/DateRangeItem';
import type { FilterItem } from '@/components/UIComponent/filter/conditions/FilterItem';
import { SelectionItem } from '@/components/UIComponent/filter/conditions/SelectionItem';
import { t } from '@/i18n';

const utcMidnight = (day: string | undefined) => (day ? Date.parse(day) : undefined);

/** The three conditions of the output invoices. What is chosen takes effect when its editor closes. */
export class InvoiceFilter {
  private readonly type = new SelectionItem('source_invoice_type', t('Filter.Type'), true);
  private readonly amount = new AmountItem('receipt_amount', t('Filter.Amount'));
  private readonly date = new DateRangeItem('creation_date', t('Filter.DateRange'));
  readonly conditions: readonly FilterItem[] = [this.type, this.amount, this.date];
  private ofFirstPage: OutputInvoiceConditions = {};

  get open(): FilterItem | undefined {
    return this.conditions.find(({ in_editing }) => in_editing);
  }

  /** Without an index, closes. */
  show(index?: number): void {
    this.conditions.forEach((condition, position) => condition.setEditing(position === index));
  }

  offerTypes(types: readonly ReceiptType[]): void {
    const standard = types.filter(({ vat_flag }) => isYes(vat_flag));
    this.type.list = unique(standard.map(({ invoice_type }) => invoice_type));
    this.type.hash = Object.fromEntries(standard.map((type) => [type.invoice_type, type.type_meaning ?? '']));
  }

  /** Later pages go on with what the first was asked for, or they would be pages of another list. */
  fieldsFor(page: number): OutputInvoiceConditions {
    if (page === 1) this.ofFirstPage = this.readFields();
    return this.ofFirstPage;
  }

  private readFields(): OutputInvoiceConditions {
    const { start_date, end_date } = this.date.getFilterFetchData();
    const fields = {
      invoice_type: this.type.isActive() ? this.type.selected : undefined,
      amount_from: asNumber(this.amount.min),
      amount_to: asNumber(this.amount.max),
      approved_date_from: utcMidnight(start_date),
      approved_date_to: utcMidnight(end_date),
    };
    // A condition that isn't set must not wipe the same field of the column's scope.
    return Object.fromEntries(Object.entries(fields).filter(([, value]) => value !== undefined));
  }
}
