/** Asks an outside chat service which of the company's attachment types a new file is. */
import type { AttachmentTypingService } from '@contract/api/home';
import type { Maybe } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { ColumnScope } from '@contract/columns';
import { AllowLoopbackTypingService } from '@/common/enums';
import { asNumber, asRecord, asText, valueOnPath } from '@/common/json';
import { ignoreFailure } from '@/common/promises';
import { searchWebConfig } from '../engine/data';
import { sendOverNetwork } from '../http/transport';
import { bodyList } from './answers';
import { productService } from './request';

/**
 * Extensions are lower-cased before they are compared, so entries here and in `FILE_EXTENSIONS`
 * must be lower case and without a dot.
 */
const IMAGE_EXTENSIONS = ['png', 'gif', 'jpg', 'jpeg', 'svg', 'bmp', 'ico', 'jfif', 'webp'];
const FILE_EXTENSIONS = ['pdf', 'txt', 'md', 'html', 'docx', 'pptx', 'csv', 'xlsx'];
const LOOPBACK = /^http:\/\/(localhost|127\.0\.0\.1|\[::1\])(:\d+)?(\/|$)/i;
/**
 * The candidates are fetched as a single page of this size; types beyond it are not offered to the
 * service.
 */
const ALL_CANDIDATES = 1000;
const TIMEOUT_MS = 120_000;

/**
 * `recognized` is true even when no type was found. The missing `attachment_type_id` is what tells
 * the two apart.
 */
export interface AttachmentTypeResult {
  recognized: true;
  attachment_url: Attachment['attachment_url'];
  attachment_type_id?: number;
}

export function getAiAttachMentConfig() {
  return productService.get<AttachmentTypingService[]>('ai/list').then(bodyList);
}

/** The service's token must not travel in the clear. */
function isSafeAddress(address: string): boolean {
  return /^https:\/\//i.test(address) || (AllowLoopbackTypingService && LOOPBACK.test(address));
}

/** How the chat message refers to the file; nothing for a kind of file that the service cannot read. */
function fileParts({ attachment_url, download_url, file_name }: Attachment): object[] | undefined {
  const extension = asText(attachment_url).split('.').at(-1)?.toLowerCase() ?? '';
  const isImage = IMAGE_EXTENSIONS.includes(extension);
  if (!isImage && !FILE_EXTENSIONS.includes(extension)) return undefined;

  const url = asText(download_url);
  // An empty list differs from undefined: `findTypeId` goes on with it, and the service is asked
  // without a file part.
  if (!url) return [];
  if (isImage) return [{ type: 'image_url', image_url: { url } }];
  const name = file_name || url.split('?')[0]?.split('/').at(-1) || 'unknown';
  return [{ type: 'file_url', name, url }];
}

/**
 * Goes straight to the transport, because the address and token belong to the outside service and
 * not to the app's own server. The candidate types travel in `variables`, the file in the message.
 */
async function chat(url: string, token: string, variables: object, parts: object[]): Promise<unknown> {
  const messages = [{ role: 'user', content: [{ type: 'text', text: '' }, ...parts] }];
  const { status, data } = await sendOverNetwork({
    method: 'POST',
    url,
    headers: { authorization: `Bearer ${token}`, 'content-type': 'application/json' },
    body: JSON.stringify({ stream: false, detail: false, variables, messages }),
    timeout: TIMEOUT_MS,
  });
  // The transport also resolves for a failed status such as 503, so the status has to be tested
  // before the body is read.
  if (status < 200 || status >= 300) throw new Error(`HTTP error! status: ${status}`);
  return valueOnPath(data, 'choices/0/message/content');
}

async function findTypeId(
  scope: Maybe<ColumnScope>,
  attachment: Attachment,
  service: Maybe<AttachmentTypingService>,
): Promise<number | undefined> {
  const parts = fileParts(attachment);
  // All conditions are tested before the first request, so a scope without typing, an unreadable
  // file or an unsuitable address costs no traffic.
  if (!scope?.ai_attachment || !parts || !service?.token || !service.url || !isSafeAddress(service.url)) {
    return undefined;
  }
  const { available_attachment_type: ids, link_code, parent_value } = scope;
  const candidates = { ids, link_code, parent_value };
  const types = await searchWebConfig('attachment_type', '', ALL_CANDIDATES, 1, candidates);
  // Without candidates the service would have nothing to choose from.
  if (types.length === 0) return undefined;

  const answer = await chat(service.url, service.token, { types }, parts);
  // `{"_type_id":"12"}` gives 12. An answer in prose has no such member, and an id of 0 counts as
  // none.
  return asNumber(asRecord(answer)['_type_id']) || undefined;
}

/** Never rejects: the type is a convenience, and without one the user picks it by hand. */
export async function getAttachmentType(
  scope: Maybe<ColumnScope>,
  attachment: Maybe<Attachment>,
  service: Maybe<AttachmentTypingService>,
): Promise<AttachmentTypeResult> {
  // A missing attachment becomes an empty one, whose extension is in neither list, so it ends as
  // no type without a request.
  const attachment_type_id = await findTypeId(scope, attachment ?? {}, service).catch(ignoreFailure);
  return { recognized: true, attachment_url: attachment?.attachment_url, attachment_type_id };
}
