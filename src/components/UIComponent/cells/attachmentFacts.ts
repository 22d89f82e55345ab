import type { Attachment } from '@contract/claim';
import type { ColumnDefinition } from '@contract/columns';
import { getAdvanceConfigValue } from '@/common/columns/definition';
import { isPresent, isYes } from '@/common/json';
import type { AttachmentTypingStatus } from '@/store/slices/baseDataState';

export interface AttachmentAccess {
  column: ColumnDefinition;
  /** Nothing can be added, removed or categorised. */
  viewOnly?: boolean;
  /** Only attachments that were added in this editing can be removed or categorised. */
  editable?: boolean;
}

export function mayEditAttachments({ column, viewOnly }: AttachmentAccess): boolean {
  return !viewOnly && !isYes(column.read_only);
}

export function isRemovable(access: AttachmentAccess, attachment: Attachment): boolean {
  return mayEditAttachments(access) && !(access.editable && isPresent(attachment.attachment_id));
}

export function mayEditCategories(access: AttachmentAccess, attachments: readonly Attachment[]): boolean {
  return (
    isYes(getAdvanceConfigValue('enable_attachment_type', access.column)) &&
    !isYes(getAdvanceConfigValue('attachment_type_readonly', access.column)) &&
    attachments.some((attachment) => isRemovable(access, attachment))
  );
}

/** Whether this editing's automatic categorisation of the attachment is still under way. */
export function isBeingCategorised(
  attachment: Attachment,
  detections: Record<string, AttachmentTypingStatus>,
  sessionUuid: string | undefined,
): boolean {
  const detection = detections[attachment.attachment_url ?? ''];
  return detection !== undefined && detection.session_uuid === sessionUuid && isYes(detection.status);
}
