/*
 * Checks which ends of a load may change the state or be reported, and when older data stay. Loads
 * remain open until a test settles them, so an overtaken one can end after its successor.
 */
import { describe, expect, it, vi } from 'vitest';
import { keyOfQuery, Loader } from './Loader';

function setUp() {
  const calls: { resolve(data: string): void; reject(failure: unknown): void }[] = [];
  const told = { onLoaded: vi.fn(), onFailure: vi.fn() };
  const load = () => new Promise<string>((resolve, reject) => calls.push({ resolve, reject }));
  const loader = new Loader<number, string>({ load, ...told });
  // The loader calls `load` before its first wait, so the request of `started` is already in
  // `calls` when this runs.
  async function end(started: Promise<void>, answer: string | Error, index = -1) {
    if (typeof answer === 'string') calls.at(index)?.resolve(answer);
    else calls.at(index)?.reject(answer);
    await started;
    return loader.getState();
  }
  return { loader, end, ...told };
}

const broken = new Error('no line');

describe('Loader', () => {
  it('fails, loads again, and keeps its data through a failed refresh', async () => {
    const { loader, end, onFailure } = setUp();
    expect(await end(loader.ask(1), broken)).toEqual({ status: 'failed' });
    const retry = loader.reload();
    expect(loader.getState()).toEqual({ status: 'loading' });
    await end(retry, 'one');
    expect(await end(loader.reload(), broken)).toEqual({ status: 'ready', data: 'one' });
    // The same query again counts as a refresh: the failure is reported, but the data stay.
    expect(await end(loader.ask(1), broken)).toEqual({ status: 'ready', data: 'one' });
    expect(onFailure).toHaveBeenCalledTimes(3);
  });

  it('never gives the data of one query for another', async () => {
    const { loader, end } = setUp();
    await end(loader.ask(1), 'one');
    expect(loader.getState(keyOfQuery(2))).toEqual({ status: 'loading' });
    const second = loader.ask(2);
    expect(loader.getState()).toEqual({ status: 'loading' });
    // Asking 2 has dropped "one", so this failure has no data to fall back on.
    expect(await end(second, broken)).toEqual({ status: 'failed' });
  });

  it.each(['late', broken])('ignores the end (%s) of a load that was overtaken or stopped', async (late) => {
    const { loader, end, onLoaded, onFailure } = setUp();
    const overtaken = loader.ask(1);
    await end(loader.reload(), 'latest');
    // Index 0 is the first load, which ends here after the reload that overtook it.
    await end(overtaken, late, 0);
    const stopped = loader.reload();
    loader.stop();
    expect(await end(stopped, late)).toEqual({ status: 'ready', data: 'latest' });
    // One call in all, though three loads were started.
    expect(onLoaded.mock.calls).toEqual([['latest', 1]]);
    expect(onFailure).not.toHaveBeenCalled();
  });
});
