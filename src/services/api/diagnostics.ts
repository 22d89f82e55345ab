/** Reports that help to trace a fault. Nothing waits for them. */
import { mobileService, parsed, type Json } from './request';

export function uploadMiniapiError(report: Json) {
  return mobileService.unread.post('error/collection', parsed(report));
}

export function uploadModificationLogToServer(log: Json) {
  return mobileService.unread.post('error/collection', parsed(log));
}
