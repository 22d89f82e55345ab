/*
 * Filters by an amount between two optional bounds, which come from a fixed band or from typed
 * input. The two fields are the whole state: the texts, the active mark, the check of a value and
 * the selected band are all worked out from them on each call, so nothing else has to be updated
 * when they change.
 */
import { getNumberFormat } from '@/common/format';
import { asNumber } from '@/common/json';
import { t } from '@/i18n';
import type { AmountRange, SelectionValue } from '../columns/filterColumn';
import { isSet, liesWithin } from './bounds';
import { FilterItem, FilterTypeEnum, type FilterOption } from './FilterItem';

type Bound = AmountRange['min'];

/**
 * The position in this list is the option's value, so `options` and `pressOption` must read the
 * same order.
 */
const AmountOptions: readonly AmountRange[] = [
  { max: 200 },
  { min: 200, max: 500 },
  { min: 500, max: 1000 },
  { min: 1000, max: 2000 },
  { min: 2000, max: 5000 },
  { min: 5000 },
];

/** A range of amounts, open at either end. */
export class AmountItem extends FilterItem {
  min: Bound;
  max: Bound;

  constructor(code: string, title?: string, min?: Bound, max?: Bound) {
    super(code, title);
    this.min = min;
    this.max = max;
    this.column_info = { column_type: 'amount' };
  }

  type() {
    return FilterTypeEnum.Amount;
  }

  /** A bound of zero is left unsaid. */
  getOptionsDisplay(min: Bound, max: Bound): string {
    // Bounds may be texts, so both are turned into numbers before formatting. With only a minimum
    // the text has the "greater" sign, with only a maximum the "less" sign.
    const [from, to] = [min, max].map(asNumber).map((bound) => (bound ? getNumberFormat(bound) : ''));
    if (from && to) return `${from} - ${to}`;
    if (from) return `${t('Filter.>')} ${from}`;
    return to ? `${t('Filter.<')} ${to}` : '';
  }

  getAmountRange(): string {
    return this.getOptionsDisplay(this.min, this.max);
  }

  header(): string {
    return this.getAmountRange() || this.title;
  }

  value_display(): string {
    return this.getAmountRange();
  }

  isActive(): boolean {
    return isSet(this.min) || isSet(this.max);
  }

  validate(value: unknown): boolean {
    return liesWithin(value, this.min, this.max);
  }

  options(): FilterOption[] {
    // The comparison is strict, so a typed "200" doesn't mark a band whose bound is the number
    // 200.
    return AmountOptions.map(({ min, max }, index) => ({
      value: String(index),
      display: this.getOptionsDisplay(min, max),
      selected: min === this.min && max === this.max,
    }));
  }

  pressOption(value: SelectionValue): void {
    // Option "1" sets 200 and 500. Both bounds are replaced, so an open-ended band also clears the
    // other bound; an unknown index changes nothing.
    const band = AmountOptions[Number.parseInt(String(value), 10)];
    if (!band) return;
    this.min = band.min;
    this.max = band.max;
  }

  reset(): void {
    this.min = undefined;
    this.max = undefined;
  }

  copy(): AmountItem {
    // The copy gets the code and title but no bounds, so it starts without a range.
    return new AmountItem(this.application_column_name, this.title);
  }
}
