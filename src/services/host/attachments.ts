import type { Maybe } from '@contract/base';
import type { Attachment } from '@contract/claim';
import type { NativePickerParams } from '@contract/host';
import { isImageAttachment } from '@/common/attachments';
import { store } from '@/store';
import { ReactActionHandler } from './nativeModules';

const DEFAULT_MAX_SIZE = 20 * 1024 * 1024;
const NO_ID = -1;

/** What the company lets through the host's attachment picker. */
export function attachmentLimits(): NativePickerParams {
  const settings = store.getState().baseDataReducer.profile.company_interface;
  return {
    max_size: settings?.claim_max_attachment_size || DEFAULT_MAX_SIZE,
    filetype_whitelist: settings?.filetype_whitelist ?? [],
  };
}

/** Has the host fetch files before they are drawn. */
export function prefetchFiles(files: readonly object[]): void {
  if (files.length > 0) ReactActionHandler.downloadAttachments(JSON.stringify(files), 'N');
}

interface ImageViewing {
  /** The picture that is shown first. */
  url: string;
  id?: Maybe<number>;
  removable?: boolean;
  /** A removal comes back like a picker's answer, under this key. */
  key: string;
}

export function showImages(attachments: readonly Attachment[], { url, id, removable, key }: ImageViewing): void {
  ReactActionHandler.pressImageAttachment(JSON.stringify(attachments), url, id || NO_ID, removable ? 1 : 0, 'Y', key);
}

export function showFile(url: string, fileName: string): void {
  ReactActionHandler.pressFileAttachment(url, fileName, 'Y');
}

/** A printed document, in the host's report viewer. */
export function showReport(address: string, headerId: number, suffix: '.pdf' | '.xls'): void {
  ReactActionHandler.pressReportAttachment(address, headerId, suffix);
}

/** Shows one attachment in the host's image or file viewer, where it can't be removed. */
export function showAttachment({ file_name, attachment_url }: Attachment): void {
  if (!attachment_url) return;
  if (!isImageAttachment(attachment_url)) return showFile(attachment_url, file_name ?? '');
  showImages([{ file_name, attachment_url }], { url: attachment_url, key: 'attachments' });
}
