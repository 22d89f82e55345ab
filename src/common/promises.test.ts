/*
 * Checks that DirectPromise runs its handlers at once on plain values and carries a failure along
 * the chain.
 */
import { expect, test, vi } from 'vitest';
import { DirectPromise, safeForcePromise } from './promises';

function fail(): never {
  // Throwing a bare text lets the tests see it wrapped in an Error on the way out.
  throw 'broken';
}

test('a chain stays in the same turn until a real promise enters it', async () => {
  const join = (values: number[]) => values.join('+');
  expect(DirectPromise.all([1, 2]).then(join).finalize()).toBe('1+2');
  await expect(
    DirectPromise.all([1, Promise.resolve(2)])
      .then(join)
      .finalize(),
  ).resolves.toBe('1+2');
});

test('a failure skips the value handlers and is caught, or thrown after the last handler', async () => {
  const failed = DirectPromise.resolve(1).then(fail).then(String);
  expect(failed.catch(() => 'caught').finalize()).toBe('caught');

  const cleanUp = vi.fn();
  // The catch above returned a new chain, so failed still holds its failure; cleanUp runs before
  // the throw.
  expect(() => failed.finalize(cleanUp)).toThrow('broken');
  expect(cleanUp).toHaveBeenCalledOnce();
  await expect(safeForcePromise(fail)).rejects.toEqual(new Error('broken'));
});
