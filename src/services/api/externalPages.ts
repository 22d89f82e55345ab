import type { ExternalPageReply } from '@contract/server';
import { productService } from './request';

/** Resolves a link into a page to open. Its success code is `ResCode.PageToOpen`, not the usual one. */
export function getExternalUrl(uri: string) {
  return productService.post<ExternalPageReply>('external/url', { uri });
}
