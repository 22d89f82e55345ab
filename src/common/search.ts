import { asText } from './json';

/** Whether one of the texts holds what was typed, in any case. A blank search finds everything. */
export function matchesSearch(search: string, texts: readonly unknown[]): boolean {
  const wanted = search.toLowerCase();
  return !wanted.trim() || texts.some((text) => asText(text).toLowerCase().includes(wanted));
}
