/*
 * Checks that equal requests share one run and that pending and remembered requests are limited
 * separately. The tasks that never end keep requests pending for as long as a test needs them.
 */
import { expect, it, vi } from 'vitest';
import { createRequestDeduplicator } from './RequestDeduplicator';

const request = (requestId: string, payload: object = {}) => ({ channelId: 'c', requestId, payload });
const never = () => new Promise<never>(() => {});

it('runs a request once, whatever the order of its fields, and refuses another under its id', async () => {
  const requests = createRequestDeduplicator();
  const task = vi.fn(() => 'opened');
  // Both calls are made before either is awaited, so the second joins a pending run and reports
  // executed, not replay.
  const both = [requests.run(request('1', { a: 1, b: 2 }), task), requests.run(request('1', { b: 2, a: 1 }), task)];
  expect(await Promise.all(both)).toMatchObject([{ status: 'executed' }, { status: 'executed' }]);
  expect(await requests.run(request('1', { a: 1, b: 2 }), task)).toMatchObject({ status: 'replay', value: 'opened' });
  expect(await requests.run(request('1', { a: 2 }), task)).toMatchObject({ code: 'page.request_conflict' });
  expect(task).toHaveBeenCalledOnce();
});

it('limits the pending requests and the remembered ones apart', async () => {
  const requests = createRequestDeduplicator({ maxInFlight: 2 });
  // With a limit of 2, finishing c drops a and keeps b and c. That is why a runs again below.
  for (const id of ['a', 'b', 'c']) await requests.run(request(id), () => id);
  expect(await requests.run(request('c'), never)).toMatchObject({ status: 'replay' });

  const pending = [requests.run(request('a'), never), requests.run(request('d'), never)];
  expect(await requests.run(request('e'), never)).toMatchObject({ code: 'page.request_limit' });
  requests.invalidate();
  expect(await Promise.all(pending)).toMatchObject([{ code: 'page.context_changed' }, { status: 'failed' }]);
  // Invalidating also forgot c, so its task runs again.
  expect(await requests.run(request('c'), () => 'afresh')).toMatchObject({ value: 'afresh' });
});
