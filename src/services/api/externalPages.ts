import type { ExternalPageReply } from '@contract/server';
import { ResCode } from '../http/judgeAnswer';
import { productService } from './request';

/** Resolves a link into a page to open. */
export function getExternalUrl(uri: string) {
  return productService.post<ExternalPageReply>('external/url', { uri }, { successCode: ResCode.PageToOpen });
}
