/*
 * Checks the form and uniqueness of ids, with and without `crypto`.
 */
import { afterEach, expect, test, vi } from 'vitest';

afterEach(() => vi.unstubAllGlobals());

test.each([
  ['with', globalThis.crypto],
  ['without', undefined],
])('ids keep the version-4 form and never repeat, %s a cryptographic source', async (_, source) => {
  // The counter lives in the module, so only a fresh import seeds it again from the stubbed
  // source.
  vi.resetModules();
  vi.stubGlobal('crypto', source);
  const { uuid } = await import('./uuid');
  // Enough for the lowest cell of the counter to overflow twice.
  const ids = Array.from({ length: 5000 }, uuid);
  expect(new Set(ids).size).toBe(ids.length);
  expect(ids.filter((id) => !/^[\da-f]{8}-[\da-f]{4}-4[\da-f]{3}-[89ab][\da-f]{3}-[\da-f]{12}$/.test(id))).toEqual([]);
});
