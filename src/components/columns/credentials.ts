/** Identity cards and business licences: a picture is recognised, and the record checked on a screen of its own. */
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getCredentialOCRType } from '@/common/columns/staticSets';
import { asRecords, asText } from '@/common/json';
import { t } from '@/i18n';
import { credentialsOcr, getCredentialById } from '@/services/api/credentials';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import type { DocumentForm } from './form';

export function isCredentialColumn({ column_type }: ColumnDefinition): boolean {
  return column_type === 'id_card' || column_type === 'business_license';
}

async function showCredentialData(
  form: DocumentForm,
  column: ColumnDefinition,
  request: ReturnType<typeof credentialsOcr>,
  editable: boolean,
) {
  try {
    const answer = await request;
    if (!form.navigator.isFocused()) return;
    form.navigator.push('CredentialDetail', {
      ...form.placeOf(column),
      CredentialData: answer.data?.data,
      applicationColumnName: column.application_column_name,
      claim: form.claim(),
      ModalFlag: true,
      ViewOnlyFlag: !editable,
    });
  } catch (failure) {
    _NetworkError_(failure);
  }
}

/** Shows the stored credential, or asks the host for a picture of one. */
export async function openCredential(form: DocumentForm, column: ColumnDefinition): Promise<void> {
  const name = column.application_column_name;
  const id = form.valueOf(column);
  if (!id) return _ShowNativePicker_('', name, 'attachments', { MultiSelection: 'F' });
  const request = withBusy(getCredentialById(getCredentialOCRType(name), asText(id)));
  return showCredentialData(form, column, request, form.isEditable(column));
}

/** Takes the host's answer with the picture. */
export async function recogniseCredential(
  form: DocumentForm,
  column: ColumnDefinition,
  answer: unknown,
): Promise<void> {
  const url = asRecords<Attachment>(answer)[0]?.attachment_url;
  if (!url) return;
  const request = credentialsOcr(getCredentialOCRType(column.application_column_name), url);
  return showCredentialData(form, column, withBusy(request, t('Expense.InRecognizing')), true);
}
