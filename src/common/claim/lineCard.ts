/** What a line's card says. */
import type { Maybe } from '@contract/base';
import type { ClaimLine, DocumentLine } from '@contract/claim';
import type { ColumnDefinition, ColumnHash, DisplayTexts } from '@contract/columns';
import type { AccumulationType, CardTemplate, PayMethod } from '@contract/config';
import { isColumnEnabled, isColumnShown } from '../columns/definition';
import { getBaseColumnValueDisplay } from '../columns/display';
import { joinTexts, withLabel } from '../format';
import { asText, sameId } from '../json';
import { getColumnTimeText } from './documentCard';

type Column = Maybe<ColumnDefinition>;

const LABEL_SUFFIX = '_with_label';
/** No real column: the line's start date, else its receipt date. */
const DEFAULT_DATE = 'default_date';

function getClaimLineDefaultDate(
  line: DocumentLine,
  showLabel: boolean,
  startColumn: Column,
  receiptColumn: Column,
): string | undefined {
  const dateText = (time: unknown, column: Column) => {
    const text = getColumnTimeText(time, column);
    return text && showLabel ? withLabel(column?.end_user_column_name, text) : text;
  };
  return dateText(line.start_datetime, startColumn) || dateText(line.receipt_date, receiptColumn) || undefined;
}

function referenceText(
  reference: string,
  line: DocumentLine,
  columns: Maybe<ColumnHash>,
  texts: Maybe<DisplayTexts>,
): string {
  const name = reference.replace(LABEL_SUFFIX, '');
  if (name === DEFAULT_DATE)
    return getClaimLineDefaultDate(line, true, columns?.['start_datetime'], columns?.['receipt_date']) ?? '';

  const column = columns?.[name];
  if (!column || !isColumnEnabled(column)) return '';
  const text = getBaseColumnValueDisplay(line[name], column, texts, true);
  return text && name !== reference ? withLabel(column.end_user_column_name, text) : text;
}

/**
 * Expands a template such as "&default_date - &comments". The literal text behind a reference shows
 * only between two values, or at the very end behind one.
 */
export function getLineCrdDescriptionInfo(
  line: DocumentLine,
  template: Maybe<CardTemplate>,
  columns: Maybe<ColumnHash>,
  texts?: Maybe<DisplayTexts>,
): string {
  if (!template?.includes('&')) return template ?? '';

  let description = '';
  let previousTail = '';
  for (const segment of template.split('&').filter(Boolean)) {
    const [reference = ''] = segment.split(' ', 1);
    const text = referenceText(reference, line, columns, texts);
    if (text) description += description ? previousTail + text : text;
    previousTail = segment.slice(reference.length);
  }
  return description && description + previousTail;
}

/** Names the pay method and the accumulation type where they keep the line from counting in full. */
export function getClaimLineExtraInfo(
  payMethodId: unknown,
  payMethodColumn: Column,
  payMethods: Maybe<readonly PayMethod[]>,
  accumulationTypeId: unknown,
  accumulationColumn: Column,
  accumulationTypes: Maybe<readonly AccumulationType[]>,
): string | undefined {
  const method = payMethods?.find((entry) => sameId(entry.method_id, payMethodId));
  const accumulation = accumulationTypes?.find((entry) => sameId(entry.type_id, accumulationTypeId));
  const names = [
    isColumnShown(payMethodColumn) && method?.factor !== 1 && method?.pay_method,
    isColumnShown(accumulationColumn) && accumulation?.factor !== 1 && accumulation?.accumulation_type,
  ];
  return joinTexts(names, ' / ') || undefined;
}

/** The line's share of its expense; the engine says which column holds it. */
export function getClaimLineItemizeAmount(line: ClaimLine, columns: Maybe<ColumnHash>): string {
  const field = columns?.[line['_DE:itemize_amount_column_name'] ?? '']?.application_column_name;
  return (field && asText(line[field])) || '0';
}
