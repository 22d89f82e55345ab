/** The check of a header or line against its columns, before it is saved, submitted or approved. */
import type { Maybe, UnknownRecord } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { t } from '@/i18n';
import { ClaimHeaderHidden } from '../claim/documentTypes';
import { isEmptyColumnValue } from '../format';
import { asList, asRecord, asRecords, asText, isPresent, isYes } from '../json';
import { getAdvanceConfigValue, isColumnShown } from './definition';

export interface ColumnValidationItem {
  source?: string;
  applicationColumnName: string;
  errorMsg: string;
  extraInfo?: 'attachment_type_required';
}

export interface ColumnValidation {
  validFlag: boolean;
  /** One entry for each failure, in the order of the columns. */
  infoItems: ColumnValidationItem[];
}

type Failure = 'required' | 'checkbox_required' | 'attachment_type_required' | 'invalid_value';

const GOODS_TRANSPORT = 'goods_transport_detail';

function needsCategories(column: ColumnDefinition): boolean {
  const isOn = (property: string) => isYes(getAdvanceConfigValue(property, column));
  return isOn('enable_attachment_type') && isOn('attachment_type_required') && !isOn('attachment_type_readonly');
}

/** An approver answers only for the attachments added in this approval, which have no id yet. */
function attachmentFailures(value: unknown, column: ColumnDefinition, approvalMode: boolean): Failure[] {
  const attachments = asRecords<Attachment>(value);
  if (attachments.length === 0) return isYes(column.required_flag) ? ['required'] : [];
  const lacksCategory = attachments
    .filter((attachment) => !approvalMode || !attachment.attachment_id)
    .some((attachment) => typeof attachment.attachment_type_id !== 'number');
  return lacksCategory && needsCategories(column) ? ['attachment_type_required'] : [];
}

/** A pattern that doesn't compile is the company's mistake, and must not keep the user from submitting. */
export function matchesPattern(value: unknown, pattern: string): boolean {
  try {
    return new RegExp(pattern).test(String(value));
  } catch {
    return true;
  }
}

function isMissing(value: unknown, { column_type }: ColumnDefinition): boolean {
  // A calendar that was confirmed after one tap answers "start,", and half a period is none.
  if (column_type === 'pair_date') return asText(value).split(',').filter(Boolean).length < 2;
  return Array.isArray(value) ? value.length === 0 : isEmptyColumnValue(value);
}

function valueFailures(value: unknown, column: ColumnDefinition): Failure[] {
  const failures: Failure[] = [];
  if (isYes(column.required_flag)) {
    const isCheckbox = column.column_type === 'checkbox' && column.source !== GOODS_TRANSPORT;
    if (isCheckbox && !isYes(value)) failures.push('checkbox_required');
    else if (isMissing(value, column)) failures.push('required');
  }
  // An optional field that was typed in and cleared again holds the empty text, and must pass as if untouched.
  const hasValue = isPresent(value) && (value !== '' || isYes(column.required_flag));
  if (hasValue && column.validation && !matchesPattern(value, column.validation)) failures.push('invalid_value');
  return failures;
}

function columnFailures(record: UnknownRecord, column: ColumnDefinition, approvalMode: boolean): Failure[] {
  const holder = column.source === GOODS_TRANSPORT ? asRecord(record[GOODS_TRANSPORT]) : record;
  const value = holder[column.application_column_name];
  const required = isYes(column.required_flag);
  switch (column.column_type) {
    case 'receipt':
      return required && !record['expense_id'] ? ['required'] : [];
    case 'attachments':
      return attachmentFailures(value, column, approvalMode);
    case 'cities':
      return required && asList(value).length === 0 ? ['required'] : [];
    default:
      return valueFailures(value, column);
  }
}

function describeFailure(column: ColumnDefinition, failure: Failure): ColumnValidationItem {
  return {
    source: column.source,
    applicationColumnName: column.application_column_name,
    errorMsg: `${column.end_user_column_name ?? ''} ${t(`claim.validation.${failure}`)}`,
    ...(failure === 'attachment_type_required' && { extraInfo: failure }),
  };
}

/**
 * Checks only what the user can put right: in modify mode the columns that an approver may change,
 * in revision mode those that a revision may change.
 */
export function getDocumentHeaderLineValidationInfo(
  record: Maybe<UnknownRecord>,
  columns: Maybe<readonly ColumnDefinition[]>,
  modifyMode = false,
  revisionMode = false,
  approvalMode = false,
): ColumnValidation {
  const isChecked = (column: ColumnDefinition) =>
    isColumnShown(column) &&
    !isYes(column.read_only) &&
    !ClaimHeaderHidden.includes(column.application_column_name) &&
    (!modifyMode || isYes(column.modify_enabled)) &&
    (!revisionMode || isYes(column.revision_flag));

  const infoItems = (columns ?? [])
    .filter(isChecked)
    .flatMap((column) =>
      columnFailures(record ?? {}, column, approvalMode).map((failure) => describeFailure(column, failure)),
    );
  return { validFlag: infoItems.length === 0, infoItems };
}
