import type { Maybe } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { AttachmentType } from '@contract/config';

const ImageAttachmentSuffix: readonly string[] = ['png', 'jpg', 'jpeg', 'heic', 'jfif'];

/** Whether a file name or address names a picture. */
export function isImageAttachment(name: unknown): boolean {
  return typeof name === 'string' && ImageAttachmentSuffix.some((suffix) => name.toLowerCase().endsWith(suffix));
}

/** A copy of the attachment that also carries the name of its category. */
export function getAttachmentItemWithTypeInfo<Item extends Attachment>(
  attachment: Item,
  types: Maybe<readonly AttachmentType[]>,
): Item {
  const typeId = attachment.attachment_type_id;
  const name = typeof typeId === 'number' ? types?.find((type) => type.id === typeId)?.type_name : undefined;
  return { ...attachment, ...(typeof name === 'string' && { attachment_type_name: name }) };
}
