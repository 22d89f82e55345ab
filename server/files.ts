/*
 * Keeps uploaded files in the state's memory and reads them back, together with a fixed set of
 * samples that lie on disk. `storeFile` files the bytes under a random name and returns that name,
 * by which `findFile` finds them later. The original name travels only in the download link and
 * the answer. The content type is derived from the suffix alone, never from the bytes.
 */
import { randomUUID } from 'node:crypto';
import { readFile } from 'node:fs/promises';
import { extname } from 'node:path';
import type { UploadedFile } from '@contract/demo';
import { MAX_FILE_SIZE } from './company/settings';
import { badRequest } from './http/refusal';
import type { State, StoredFile } from './state';

/** The files that the company has from the start; they lie in company/files. */
export const SAMPLE = {
  receipt: 'sample-receipt.png',
  invoice: 'sample-invoice.pdf',
  platformLogo: 'platform-logo.png',
  travelBannerEn: 'banner-travel-en.png',
  travelBannerZh: 'banner-travel-zh.png',
  receiptsBannerEn: 'banner-receipts-en.png',
  receiptsBannerZh: 'banner-receipts-zh.png',
};

/** Nothing that a browser would run is served as what it claims to be. */
const CONTENT_TYPES: Record<string, string> = {
  '.png': 'image/png',
  '.jpg': 'image/jpeg',
  '.jpeg': 'image/jpeg',
  '.jfif': 'image/jpeg',
  '.gif': 'image/gif',
  '.pdf': 'application/pdf',
  '.txt': 'text/plain; charset=utf-8',
};

/**
 * "Scan.PDF" gives ".pdf". A suffix with anything but word characters, as in "a.b-c", counts as
 * none.
 */
const suffixOf = (name: string) => /^\.\w+$/.exec(extname(name).toLowerCase())?.[0] ?? '';

export const contentTypeOf = (name: string) => CONTENT_TYPES[suffixOf(name)] ?? 'application/octet-stream';

export async function storeFile(state: State, file: File, root: string): Promise<UploadedFile> {
  // Refused by its stated size, before the content is read into memory.
  if (file.size > MAX_FILE_SIZE) throw badRequest('The file is too large.', '文件过大。');
  const attachment_url = randomUUID() + suffixOf(file.name);
  state.files.set(attachment_url, new Uint8Array(await file.arrayBuffer()));
  const download_url = `${root}demo/files/${attachment_url}?${new URLSearchParams({ name: file.name })}`;
  return { attachment_url, download_url, file_name: file.name, file_size: file.size };
}

export async function findFile(state: State, name: string): Promise<StoredFile | undefined> {
  const sample = Object.values(SAMPLE).find((known) => known === name);
  // Only an exact sample name leads to the disk; any other is just a key of the map, and an
  // unknown one gives undefined.
  if (!sample) return state.files.get(name);
  return new Uint8Array(await readFile(new URL(`company/files/${sample}`, import.meta.url)));
}
