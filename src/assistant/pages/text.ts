import { isRecord } from '@/common/json';

// oxlint-disable-next-line no-control-regex -- these are what is looked for
const CONTROL_CHARACTERS = /[\u0000-\u001f\u007f]/g;

export const withoutControlCharacters = (text: string) => text.replace(CONTROL_CHARACTERS, '');

export const hasControlCharacter = (text: string) => withoutControlCharacters(text) !== text;

/** JSON that doesn't depend on the order of a record's fields. */
export function stableStringify(value: unknown): string {
  if (Array.isArray(value)) return `[${value.map(stableStringify).join(',')}]`;
  if (!isRecord(value)) return JSON.stringify(value) ?? 'null';
  const fields = Object.keys(value)
    .sort()
    .map((key) => `${JSON.stringify(key)}:${stableStringify(value[key])}`);
  return `{${fields.join(',')}}`;
}

/** A text that UTF-8 can't hold counts its code units. */
export function utf8ByteLength(text: string): number {
  try {
    return encodeURIComponent(text).replace(/%../g, '%').length;
  } catch {
    return text.length;
  }
}
