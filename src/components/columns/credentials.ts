/** Identity cards and business licences: a picture is recognised, and the record checked on a screen of its own. */
import type { CredentialRecord } from '@contract/api/credentials';
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getCredentialOCRType } from '@/common/columns/staticSets';
import { asRecords, asText } from '@/common/json';
import { t } from '@/i18n';
import { credentialsOcr, getCredentialById } from '@/services/api/credentials';
import { _NetworkError_ } from '@/services/failures';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_, readPickedList } from '@/services/host/pickers';
import { send, type Sender } from '@/services/sending';
import type { DocumentForm } from './form';

export function isCredentialColumn({ column_type }: ColumnDefinition): boolean {
  return column_type === 'id_card' || column_type === 'business_license';
}

function showCredentialData(form: DocumentForm, column: ColumnDefinition, record: CredentialRecord, editable: boolean) {
  if (!form.navigator.isFocused()) return;
  form.navigator.push('CredentialDetail', {
    ...form.placeOf(column),
    CredentialData: record,
    applicationColumnName: column.application_column_name,
    claim: form.claim(),
    ModalFlag: true,
    ViewOnlyFlag: !editable,
  });
}

/** Shows the stored credential, or asks the host for a picture of one. */
export async function openCredential(form: DocumentForm, column: ColumnDefinition): Promise<void> {
  const name = column.application_column_name;
  const id = form.valueOf(column);
  if (!id) return _ShowNativePicker_('', name, 'attachments', { MultiSelection: 'F' });
  const record = await withBusy(getCredentialById(getCredentialOCRType(name), asText(id))).catch(_NetworkError_);
  if (record) showCredentialData(form, column, record, form.isEditable(column));
}

/** Has the server read the picture in the host's answer: into the record of that id, or into a new one. */
export async function recognisePicture(from: Sender, type: string, answer: unknown, id?: number) {
  const url = asRecords<Attachment>(readPickedList(answer))[0]?.attachment_url;
  if (!url) return undefined;
  return (await send(from, { busy: t('Expense.InRecognizing'), request: () => credentialsOcr(type, url, id) })).answer;
}

/** Takes the host's answer with the first picture. */
export async function recogniseCredential(form: DocumentForm, column: ColumnDefinition, answer: unknown) {
  const record = await recognisePicture(form.navigator, getCredentialOCRType(column.application_column_name), answer);
  if (record) showCredentialData(form, column, record, true);
}
