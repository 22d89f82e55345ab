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

/** Shows one attachment in the host's image or file viewer, where it can't be removed. */
export function showAttachment({ file_name, attachment_url }: Attachment): void {
  if (!attachment_url) return;
  if (!isImageAttachment(attachment_url)) {
    return ReactActionHandler.pressFileAttachment(attachment_url, file_name ?? '', 'Y');
  }
  const list = JSON.stringify([{ file_name, attachment_url }]);
  ReactActionHandler.pressImageAttachment(list, attachment_url, NO_ID, 0, 'Y', 'attachments');
}
