/*
 * Keeps the latest list of pages offered to the chat and gives each a short reference in place of
 * its application key. A refresh with a changed list replaces all references, so an older one
 * resolves to nothing. Searching and resolving read the same map, so a refresh has to come first.
 */
import type { PageCandidate, PageList } from './protocol';
import { stableStringify, utf8ByteLength } from './text';

const PageCatalogLimits = { maxCandidates: 10, maxItems: 256, maxResultBytes: 3300 };

/** One page that the chat may open. */
export interface CatalogEntry {
  /** The application key. The chat never sees it. */
  keyValue: string;
  title: string;
  category?: string;
}

/** Hands out the references by which the chat names pages. They hold only until the catalogue changes. */
export class EntryRefDirectory {
  private generation = 0;
  private fingerprint = '';
  private entries = new Map<string, CatalogEntry>();

  /** Answers the generation. */
  refresh(offered: readonly CatalogEntry[]): number {
    // The cut comes before the comparison, so a change beyond the 256th page keeps the references
    // valid.
    const entries = offered.slice(0, PageCatalogLimits.maxItems);
    const fingerprint = stableStringify(entries);
    if (fingerprint === this.fingerprint) return this.generation;
    this.fingerprint = fingerprint;
    // Both numbers are written in base 36: the eleventh page of the first generation is entry_1_a.
    const generation = (this.generation += 1).toString(36);
    this.entries = new Map(entries.map((entry, index) => [`entry_${generation}_${index.toString(36)}`, entry]));
    return this.generation;
  }

  resolve(entryRef: string): Readonly<CatalogEntry> | undefined {
    return this.entries.get(entryRef);
  }

  getCandidates(query?: unknown, offset?: unknown): PageList {
    const wanted = typeof query === 'string' ? query.trim().toLocaleLowerCase() : '';
    const matches = [...this.entries]
      .map(([entryRef, { title, category }]): PageCandidate => ({ entryRef, title, ...(category && { category }) }))
      .filter(({ entryRef, title, category = '' }) =>
        [title, category, entryRef].some((text) => text.toLocaleLowerCase().includes(wanted)),
      );

    const start = typeof offset === 'number' && Number.isInteger(offset) ? Math.max(offset, 0) : 0;
    const candidates = matches.slice(start, start + PageCatalogLimits.maxCandidates);
    // The size is measured with null, four characters, which is never shorter than a real offset,
    // at most 255.
    while (utf8ByteLength(stableStringify({ candidates, nextOffset: null })) > PageCatalogLimits.maxResultBytes)
      candidates.pop();
    const end = start + candidates.length;
    return { candidates, nextOffset: end < matches.length ? end : null };
  }
}
