import type { Attachment } from '@contract/claim';
import type { AttachmentType } from '@contract/config';
import type { AttachmentCategoryEditParams } from '@/services/navigation/params/expense';

type Rules = Pick<AttachmentCategoryEditParams, 'Editable' | 'ValidationFlag' | 'RequiredFlag'>;

export function mayCategorise({ Editable }: Rules, attachment: Attachment): boolean {
  return !Editable || !attachment.attachment_id;
}

/** Choosing the category that an attachment has takes it away. */
export function toggleCategory(attachment: Attachment, { id, type_name }: AttachmentType): Attachment {
  const { attachment_type_id: held, attachment_type_name: _name, ...bare } = attachment;
  return held === id ? bare : { ...bare, attachment_type_id: id, attachment_type_name: type_name };
}

/** Only what the user changed is handed back: the others may have been recognised meanwhile. */
export function findChanged(before: readonly Attachment[], after: readonly Attachment[]): Attachment[] {
  return after.filter((entry, index) => entry.attachment_type_id !== before[index]?.attachment_type_id);
}

export function lacksCategory(rules: Rules, attachments: readonly Attachment[]): boolean {
  if (!rules.ValidationFlag || !rules.RequiredFlag) return false;
  return attachments.some((entry) => typeof entry.attachment_type_id !== 'number' && mayCategorise(rules, entry));
}
