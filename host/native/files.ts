/*
 * Holds the attachments that were fetched or uploaded, in an observable map from name to an
 * address the browser can show. `download` and `upload` both end in `keep`, while `downloads` lets
 * callers share a request still under way. `downloadAttachments` runs a whole list and then emits
 * an event with the names that are there.
 */
import type { UploadedFile } from '@contract/demo';
import { asRecords, asText } from '@/common/json';
import { callDemo, fetchFromServer } from '../demoServer';
import { currentToken } from '../phone/session';
import { observable } from '../ui/observable';
import { emit } from './events';

export const EXTERNAL_FILES_DIR = '/storage/emulated/0/Android/data/host/files';

const ATTACHMENT_FOLDERS = [`file://${EXTERNAL_FILES_DIR}/attachments/`, '~/Documents/'];

export interface LocalFile {
  /** An address that the browser can show. */
  url: string;
  type: string;
}

/** The attachment folder, by `attachment_url`. */
export const folder = observable<ReadonlyMap<string, LocalFile>>(new Map());

const downloads = new Map<string, Promise<LocalFile>>();

function keep(name: string, content: Blob): LocalFile {
  const file = { url: URL.createObjectURL(content), type: content.type };
  // Replaces the map instead of changing it, so a map that someone has already read stays as it
  // was.
  folder.set(new Map(folder.get()).set(name, file));
  return file;
}

/** The name of the attachment that a local address points to, if it is one. */
export function nameInFolder(address: string): string | undefined {
  const prefix = ATTACHMENT_FOLDERS.find((known) => address.startsWith(known));
  return prefix && address.slice(prefix.length);
}

async function fetchFile(name: string): Promise<Blob> {
  // A name like `a.pdf` resolves below `/demo/files/`; a full address replaces that base and may
  // lead to another origin.
  const address = new URL(name, `${location.origin}/demo/files/`);
  // The token goes to the company's server alone.
  const token = address.origin === location.origin ? currentToken() : undefined;
  return (await fetchFromServer(address.href, {}, token)).blob();
}

export async function download(name: string): Promise<LocalFile> {
  const known = folder.get().get(name) ?? downloads.get(name);
  if (known) return known;
  // `keep` fills the folder before `finally` drops the entry, so no gap is left in which a second
  // call would fetch again. A failure drops it too, and the next call starts afresh.
  const started = fetchFile(name)
    .then((content) => keep(name, content))
    .finally(() => downloads.delete(name));
  downloads.set(name, started);
  return started;
}

export async function downloadAttachments(list: string): Promise<void> {
  const names = asRecords(list)
    .map((attachment) => asText(attachment['attachment_url']))
    .filter(Boolean);
  // One failure must not hold back the other files, so the folder is asked afterwards which ones
  // arrived.
  await Promise.allSettled(names.map(download));
  const onDisk = names.filter((name) => folder.get().has(name));
  if (onDisk.length > 0) emit('DownloadStatusChange', onDisk);
}

export async function upload(file: File): Promise<UploadedFile> {
  const form = new FormData();
  form.set('file', file);
  const uploaded = await callDemo('POST demo/files', form, { token: currentToken() });
  keep(uploaded.attachment_url, file);
  return uploaded;
}
