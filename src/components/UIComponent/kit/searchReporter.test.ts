/*
 * Checks the reporter's timing on a fake clock, so the stamps are exact.
 */
import { afterEach, expect, it, vi } from 'vitest';
import { createSearchReporter } from './searchReporter';

afterEach(() => vi.useRealTimers());

it('reports the first and the last text of a burst, and nothing after a clear', () => {
  // "a" goes out at 1000; "ab" (1120) and "abc" (1240) both wait for 1300, where only "abc"
  // survives. "abcd" at 1360 is cancelled by the clear.
  vi.useFakeTimers({ now: 1000 });
  const report = vi.fn();
  const reporter = createSearchReporter(report);
  for (const text of ['a', 'ab', 'abc']) {
    reporter.change(text);
    vi.advanceTimersByTime(120);
  }
  reporter.change('abcd');
  reporter.clear();
  vi.runAllTimers();
  expect(report.mock.calls).toEqual([
    ['a', 1000],
    ['abc', 1300],
    ['', 1360],
  ]);
});
