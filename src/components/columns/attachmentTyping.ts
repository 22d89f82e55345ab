/** New attachments get their category from a service, where the column is set up for that. */
import type { AttachmentTypingService } from '@contract/api/home';
import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { asList, asRecords, asText, isYes, sameId } from '@/common/json';
import { getAttachmentType } from '@/services/api/attachmentTyping';
import { showFailureOf } from '@/services/failures';
import { readPickedList } from '@/services/host/pickers';
import { store } from '@/store';
import { updateAiAttachmentTypeHashDataAction } from '@/store/actions';
import type { AttachmentTypingStatus } from '@/store/slices/baseDataState';
import { attachmentsOf } from './attachments';
import type { DocumentForm } from './form';

function findTypingService({ scope }: ColumnDefinition): AttachmentTypingService | undefined {
  if (!isYes(scope?.enable_attachment_type) || asList(scope?.available_attachment_type).length === 0) return undefined;
  return store.getState().baseDataReducer.ai_attachment_config_list.find(({ id }) => sameId(id, scope?.ai_attachment));
}

function mark(attachments: readonly Attachment[], status: AttachmentTypingStatus): void {
  if (attachments.length === 0) return;
  const marks = attachments.map(({ attachment_url }) => [asText(attachment_url), status]);
  store.dispatch(updateAiAttachmentTypeHashDataAction(Object.fromEntries(marks)));
}

const sameFileAs = (one: Attachment) => (other: Attachment) => one.attachment_url === other.attachment_url;

async function typeAttachment(form: DocumentForm, column: ColumnDefinition, attachment: Attachment): Promise<void> {
  const { attachment_type_id } = await getAttachmentType(column.scope, attachment, findTypingService(column));
  try {
    if (attachment_type_id) await form.categorise(column, { ...attachment, attachment_type_id });
  } finally {
    mark([attachment], { status: 'N' });
  }
}

/**
 * The host knows the list as it was when the picker opened, without the categories that arrived since. Nor does it
 * know which files are protected: its picker lets people remove any.
 */
function withAnswer(current: Attachment[], answered: Attachment[], keepsStored: boolean): Attachment[] {
  const isProtected = (entry: Attachment) => keepsStored && entry.attachment_id;
  return [
    ...current.filter((entry) => isProtected(entry) || answered.some(sameFileAs(entry))),
    ...answered.filter((entry) => !current.some(sameFileAs(entry))),
  ];
}

/** Takes the whole new list that the host answered. Resolves once it is written; the typings go on by themselves. */
export async function takeAttachments(
  form: DocumentForm,
  column: ColumnDefinition,
  answer: unknown,
  { typing = true } = {},
): Promise<void> {
  const list = asRecords<Attachment>(readPickedList(answer));
  const before = attachmentsOf(form, column);
  const isNew = (entry: Attachment) => entry.attachment_url && !before.some(sameFileAs(entry));
  const toType = typing && findTypingService(column) ? list.filter(isNew) : [];

  mark(toType, { status: 'Y', session_uuid: form.sessionUuid });
  try {
    await form.write(column, (current) => withAnswer(asRecords(current), list, form.keepsStoredAttachments()));
  } catch (failure) {
    mark(toType, { status: 'N' });
    throw failure;
  }
  for (const attachment of toType) showFailureOf(typeAttachment(form, column, attachment));
}
