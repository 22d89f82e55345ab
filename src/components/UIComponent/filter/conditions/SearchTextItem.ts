/*
 * Keeps records whose field contains a typed text, matching case and ignoring spaces around the
 * text. The text is held as typed and trimmed where it is tested, so blanks alone leave the
 * condition inactive.
 */
import { FilterItem, FilterTypeEnum, type ConditionColumn, type FilterOption } from './FilterItem';

/** A typed text that a field must contain. */
export class SearchTextItem extends FilterItem {
  search_text: string;

  constructor(code: string, title?: string, text = '', column_info?: ConditionColumn) {
    super(code, title);
    this.search_text = text;
    this.column_info = column_info;
  }

  type() {
    return FilterTypeEnum.SearchText;
  }

  header(): string {
    return this.search_text || this.title;
  }

  value_display(): string {
    return this.title;
  }

  isActive(): boolean {
    return this.search_text.trim() !== '';
  }

  validate(value: unknown): boolean {
    // A null or undefined field counts as an empty text, so it fails an active search.
    return !this.isActive() || String(value ?? '').includes(this.search_text.trim());
  }

  options(): FilterOption[] {
    return [];
  }

  pressOption(): void {}

  reset(): void {
    this.search_text = '';
  }

  copy(): SearchTextItem {
    return new SearchTextItem(this.application_column_name, this.title);
  }
}
