/** The files of a document and of its claim lines. One that the company keeps has an id. */
import type { Attachment } from '@contract/claim';
import type { Fields } from '../http/input';
import { recordsOf, textOf } from '../http/input';
import type { State } from '../state';
import type { Revision, StoredDocument } from './document';

export function withAttachmentIds<Holder extends Fields>(state: State, holder: Holder): Holder {
  if (!holder['attachments']) return holder;
  const attachments = recordsOf(holder['attachments']).map((file) => ({
    ...file,
    attachment_id: file['attachment_id'] ?? state.newId('other'),
  }));
  return { ...holder, attachments };
}

function withAdded<Holder extends Fields>(state: State, holder: Holder, sent: Fields | undefined): Holder {
  const kept: Attachment[] = recordsOf(holder['attachments']);
  const isNew = (url: string) => state.files.has(url) && !kept.some(({ attachment_url }) => attachment_url === url);
  const added = recordsOf(sent?.['attachments']).filter(({ attachment_url }) => isNew(textOf(attachment_url)));
  return added.length > 0 ? withAttachmentIds(state, { ...holder, attachments: [...kept, ...added] }) : holder;
}

/** Takes the new files from an approver's copy of the document. Those that were there stay as they are. */
export function keepAddedAttachments(state: State, document: StoredDocument, edited: Fields): void {
  const sentLines = new Map(recordsOf(edited['claim_line']).map((line) => [line['line_id'], line]));
  const claim_line = document.content.claim_line?.map((line) => withAdded(state, line, sentLines.get(line.line_id)));
  document.content = { ...withAdded(state, document.content, edited), claim_line };
}

/** The files of a document once `revision` applies: those of the revision, and what others have added meanwhile. */
export function filesAfter({ old_value, new_value }: Revision, content: Fields): Fields {
  if (!('attachments' in new_value)) return {};
  const revised = recordsOf(new_value['attachments']);
  const known = [...recordsOf(old_value['attachments']), ...revised].map((file) => file['attachment_url']);
  const added = recordsOf(content['attachments']).filter((file) => !known.includes(file['attachment_url']));
  return { attachments: [...revised, ...added] };
}
