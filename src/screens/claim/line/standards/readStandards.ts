/** What the company's expense standard allows for the line. */
import type { ClaimLine } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { LongHintCount } from '@/common/enums';
import { getAmountFormat, joinTexts } from '@/common/format';
import { asList, asRecord, asRecords, asText, isNonEmptyText, isPresent } from '@/common/json';
import { t } from '@/i18n';

const KINDS_WITH_CLASSES = ['flight', 'train', 'ship'];

/** Whether this is the class column of the line's own means of travel. */
function isOwnClassColumn({ internal_type: kind }: ClaimLine, name: string): boolean {
  return KINDS_WITH_CLASSES.includes(kind ?? '') && name === `${kind}_class`;
}

function readSeats(line: ClaimLine): string[] {
  return asList<string>(asRecords(asRecord(line.standard_obj)['detail'])[0]?.['seat']);
}

function hasStandardObj(line: ClaimLine, name: string): boolean {
  const { standard, currency_code, description } = asRecord(line.standard_obj);
  if (name === 'price') return Boolean(standard || currency_code) || asList(description).length > 0;
  return name.includes('class') && readSeats(line).length > 0;
}

/** Whether the column's cell shows the information mark. */
export function hasExtraInfo(line: ClaimLine, { hint, application_column_name: name }: ColumnDefinition): boolean {
  return (
    (hint ?? '').length > LongHintCount ||
    hasStandardObj(line, name) ||
    (name === 'price' && Boolean(line.standard_id)) ||
    (isOwnClassColumn(line, name) && asList(line[`standard_${name}`]).length > 0)
  );
}

/** The codes of the classes that may be booked; none for any other column than the line's class column. */
export function readAllowedClasses(line: ClaimLine, name: string): string[] {
  if (!line.standard_id || !isOwnClassColumn(line, name)) return [];
  const own = asList<string>(line[`standard_${name}`]);
  return own.length > 0 ? own : readSeats(line);
}

function describeAmount(amount: unknown, currency: unknown): string {
  return joinTexts([isPresent(amount) && getAmountFormat(amount), asText(currency)], ' ');
}

export function readPriceStandard(line: ClaimLine): string[] {
  if (!line.standard_id) return [];
  const { log_info, standard, currency_code, description } = asRecord(line.standard_obj);
  const heading = t('claim.ExpenseStandard') + (isNonEmptyText(log_info) ? ` (${log_info}): ` : '');
  const amount = describeAmount(line.standard_price, line.standard_currency) || describeAmount(standard, currency_code);
  return [heading, ...(amount ? [amount] : []), ...asList(description).map(asText)];
}
