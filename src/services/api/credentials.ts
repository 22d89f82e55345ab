/** Identity cards and business licences, read from their pictures. */
import type { Id, UnknownRecord } from '@contract/base';
import type { ServerReply } from '@contract/server';
import { productService } from './request';

type CredentialReply = ServerReply<UnknownRecord & { id?: number }>;

/** With an id, the stored record is completed by the new picture. */
export function credentialsOcr(type: string, attachment_url: string, id?: Id) {
  return productService.post<CredentialReply>('credentialsOcr/ocr', { type, attachment_url, id });
}

export function getCredentialById(type: string, id: Id) {
  return productService.get<CredentialReply>('credentialsOcr/findById', { id, type });
}
