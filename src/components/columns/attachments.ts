/** Adding, viewing, removing and categorising the files of an "attachments" column. */
import type { Maybe } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import type { AttachmentType } from '@contract/config';
import { getAdvanceConfigValue } from '@/common/columns/definition';
import { asList, asRecords, isYes } from '@/common/json';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { searchWebConfig } from '@/services/engine';
import { _NetworkError_ } from '@/services/failures';
import { attachmentLimits, showImages } from '@/services/host/attachments';
import { withBusy } from '@/services/host/hud';
import { _ShowNativePicker_ } from '@/services/host/pickers';
import type { DocumentForm } from './form';

/**
 * Goes into the one search that `editAttachmentCategories` makes; no second request asks for more.
 */
const ALL_CATEGORIES = 1000;

export function attachmentsOf(form: DocumentForm, column: ColumnDefinition): Attachment[] {
  return asRecords<Attachment>(form.valueOf(column));
}

/** The host answers with the whole new list, which goes to `takeAttachments`. */
export function addAttachment(
  form: DocumentForm,
  column: ColumnDefinition,
  kind: 'attachments' | 'giant_file_attachments',
): void {
  // The host has to start from the present list, because `takeAttachments` drops unprotected files
  // that the answer lacks.
  _ShowNativePicker_(
    JSON.stringify(attachmentsOf(form, column)),
    column.application_column_name,
    kind,
    attachmentLimits(),
  );
}

/** A removal in the viewer comes back like a picker's answer. */
export function viewImage(
  form: DocumentForm,
  column: ColumnDefinition,
  url: string,
  id: Maybe<number>,
  removable: boolean,
): void {
  showImages(attachmentsOf(form, column), { url, id, removable, key: column.application_column_name });
}

export function removeAttachment(form: DocumentForm, column: ColumnDefinition, url: string): Promise<unknown> {
  // The filter runs on the value at the time of writing, so files added since the cell was drawn
  // survive. Files are told apart by URL alone: entries that share one go together, and an unknown
  // URL removes nothing.
  return form.write(column, (current) =>
    asRecords<Attachment>(current).filter(({ attachment_url }) => attachment_url !== url),
  );
}

/** Takes what the category editor hands back with `AttachmentCategoryEditFlag`. */
export function takeCategories(
  form: DocumentForm,
  column: ColumnDefinition,
  changed: readonly Attachment[] = [],
): Promise<unknown> {
  // Only the two category fields are taken over, so whatever else changed on the file in the
  // meantime is kept. A choice without a category clears the one the file had, while a file
  // without a choice stays as it is.
  const categorised = (file: Attachment): Attachment => {
    const choice = changed.find(({ attachment_url }) => attachment_url === file.attachment_url);
    if (!choice) return file;
    const { attachment_type_id, attachment_type_name } = choice;
    return { ...file, attachment_type_id, attachment_type_name };
  };
  // Going through the current list rather than the editor's means that a file removed while the
  // editor was open does not come back.
  return form.write(column, (current) => asRecords<Attachment>(current).map(categorised));
}

/** The editor answers to `takeCategories`. */
export async function editAttachmentCategories(
  form: DocumentForm,
  column: ColumnDefinition,
  ValidationFlag = false,
): Promise<void> {
  const filter = {
    ids: asList(getAdvanceConfigValue('available_attachment_type', column)),
    link_code: column.scope?.link_code,
    parent_value: column.scope?.parent_value,
  };
  try {
    const found = await withBusy(searchWebConfig<AttachmentType>('attachment_type', '', ALL_CATEGORIES, 1, filter));
    // Disabled categories are dropped before the count, so a search that finds nothing else ends
    // in the message instead of an empty editor.
    const attachmentTypes = found.filter(({ enabled_flag }) => isYes(enabled_flag));
    if (attachmentTypes.length === 0) return _HandleError_(t('MSG.NoAvailableData'));
    // The search takes time, and the user may have left the screen by now. Without this check the
    // editor would open on top of another one.
    if (!form.navigator.isFocused()) return;
    form.navigator.push('AttachmentCategoryEdit', {
      application_column_name: column.application_column_name,
      attachmentTypes,
      attachments: attachmentsOf(form, column),
      Editable: form.keepsStoredAttachments(),
      Root: form.Root,
      ValidationFlag,
      RequiredFlag: isYes(getAdvanceConfigValue('attachment_type_required', column)),
    });
  } catch (failure) {
    // Failures are reported here and the promise still resolves, so the cell can call this without
    // a catch of its own.
    _NetworkError_(failure);
  }
}
