/** Identity cards and business licences, read from their pictures. */
import type { CredentialRecord } from '@contract/api/credentials';
import type { Id } from '@contract/base';
import type { ServerReply } from '@contract/server';
import { payloadRecord } from './answers';
import { productService } from './request';

type CredentialReply = ServerReply<CredentialRecord>;

/** With an id, the stored record is completed by the new picture. */
export function credentialsOcr(type: string, attachment_url: string, id?: Id): Promise<CredentialRecord> {
  return productService.post<CredentialReply>('credentialsOcr/ocr', { type, attachment_url, id }).then(payloadRecord);
}

export function getCredentialById(type: string, id: Id): Promise<CredentialRecord> {
  return productService.get<CredentialReply>('credentialsOcr/findById', { id, type }).then(payloadRecord);
}
