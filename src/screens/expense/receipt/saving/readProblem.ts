/** What keeps a receipt from being saved. */
import type { ColumnDefinition } from '@contract/columns';
import { matchesPattern } from '@/common/columns/validation';
import { isEmptyColumnValue, joinTexts } from '@/common/format';
import { asList, isYes } from '@/common/json';
import { t } from '@/i18n';
import type { ReceiptView } from '../editor/editor';
import { isAttachmentRequired } from '../editor/readType';
import { ATTACHMENTS, columnsShown, FLIGHTS, ITEMS, named, nameOf } from '../form/readColumns';
import { valueOf } from '../form/values';

export interface Problem {
  title: string;
  message: string;
  /** The columns to mark. */
  names: string[];
}

function missingColumns(view: ReceiptView, columns: ColumnDefinition[]): ColumnDefinition[] {
  const missing = columns.filter((column) => {
    const value = valueOf(view, nameOf(column));
    const isList = column.column_type === 'cities' || Array.isArray(value);
    const isEmpty = isList ? asList(value).length === 0 : isEmptyColumnValue(value);
    return isEmpty && isYes(column.required_flag);
  });
  if (view.draft.invoice_attachments.length > 0 || !isAttachmentRequired(view)) return missing;
  const end_user_column_name = t('ReceiptDetail.Attachment');
  return [{ application_column_name: ATTACHMENTS, column_type: 'attachments', end_user_column_name }, ...missing];
}

/** A field that was typed in and cleared again passes like an untouched one. */
function breaksPattern(view: ReceiptView, column: ColumnDefinition): boolean {
  const value = valueOf(view, nameOf(column));
  return !!column.validation && !isEmptyColumnValue(value) && !matchesPattern(value, column.validation);
}

const asFigure = (value: unknown) => (typeof value === 'number' || typeof value === 'string' ? Number(value) : 0);

function breaksTaxRule(view: ReceiptView, columns: ColumnDefinition[]): boolean {
  const taxColumn = columns.find(named('tax_amount'));
  if (!columns.some(named('amount')) || !taxColumn || isYes(taxColumn.read_only)) return false;
  const amount = asFigure(view.draft.receipt_obj['amount']);
  const tax = asFigure(view.draft.receipt_obj['tax_amount']);
  if (tax === 0) return false;
  // A credit note gives back tax too, and less of it than its amount.
  if (amount < 0 && tax < 0) return tax <= amount;
  // What is not a number compares as false, and is left to the server.
  return tax >= amount;
}

function listing(title: string, columns: ColumnDefinition[]): Problem | undefined {
  if (columns.length === 0) return undefined;
  const labels = columns.map(({ end_user_column_name }) => end_user_column_name);
  return { title, message: joinTexts(labels, ', '), names: columns.map(nameOf) };
}

/** Flights and line items come with the receipt. */
function isEntered(column: ColumnDefinition): boolean {
  return !isYes(column.read_only) && nameOf(column) !== FLIGHTS && column.column_type !== ITEMS;
}

/** Only what the user can put right is checked: neither a column of another scene nor one that is only shown. */
export function readProblem(view: ReceiptView): Problem | undefined {
  const columns = columnsShown(view);
  const entered = columns.filter(isEntered);
  const malformed = entered.filter((column) => breaksPattern(view, column));
  return (
    listing(t('MSG.Invoice Column(s) followed are required'), missingColumns(view, entered)) ??
    listing(t('MSG.Column(s) followed are invalid'), malformed) ??
    (breaksTaxRule(view, columns) ? { title: '', message: t('MSG.TaxAmountError'), names: ['tax_amount'] } : undefined)
  );
}
