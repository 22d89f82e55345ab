/*
 * Runs a task under a channel and request id, and lets repeats share its pending promise or replay
 * its outcome. A run ends by its task, its timer or an invalidation, whichever comes first, and
 * later endings are ignored. The record in the map is what ties these together: a run whose record
 * has gone can no longer change anything.
 */
import { asRecord, isNonEmptyText, memberOf } from '@/common/json';
import { PAGE_REQUEST_TIMEOUT_MS, PageStatus } from './protocol';
import { stableStringify } from './text';

export interface Outcome<Value> {
  status: 'executed' | 'replay' | 'timeout' | 'failed';
  code: string;
  value?: Value;
  /** Of a replay: how the request ended the first time. */
  resultStatus?: Outcome<Value>['status'];
  error?: unknown;
}

interface RequestRecord<Value> {
  fingerprint: string;
  promise: Promise<Outcome<Value>>;
  /** Stops the timer and answers all who wait. */
  settle(outcome: Outcome<Value>): void;
  /** Missing while the request is pending. */
  result?: Outcome<Value>;
}

const getKey = (channelId: string, requestId: string) => `${channelId}:${requestId}`;

/**
 * An error without a code of its own becomes page.result_unknown, which isTransient recognises, so
 * such a request can be sent again.
 */
export function codeOfFailure(failure: unknown): string {
  const code = memberOf(failure, 'code');
  return isNonEmptyText(code) ? code : 'page.result_unknown';
}

/** Such an outcome isn't held: the same request runs afresh. */
function isTransient({ code, value }: Outcome<unknown>): boolean {
  // A time-out carries the first of these codes. Its task isn't stopped, so a repeat may start the
  // task a second time while the first is still working.
  return (
    code === 'page.result_unknown' ||
    code === 'page.context_changed' ||
    asRecord(value)['status'] === PageStatus.Unknown
  );
}

/** Runs a request once however often it is sent, and gives up on one that takes too long. */
class RequestDeduplicator<Value> {
  /** The earliest first. */
  private readonly records = new Map<string, RequestRecord<Value>>();
  private readonly maxInFlight;
  private readonly timeoutMs;

  constructor({ maxInFlight = 256, timeoutMs = PAGE_REQUEST_TIMEOUT_MS } = {}) {
    this.maxInFlight = maxInFlight;
    this.timeoutMs = timeoutMs;
  }

  async run(
    { channelId, requestId, payload }: { channelId: string; requestId: string; payload: unknown },
    task: () => Value | Promise<Value>,
  ): Promise<Outcome<Value>> {
    const key = getKey(channelId, requestId);
    const fingerprint = stableStringify(payload);
    const known = this.records.get(key);
    // This comes before the replay, so another payload under a used id gets neither the old answer
    // nor a run of its own.
    if (known && known.fingerprint !== fingerprint) return { status: 'failed', code: 'page.request_conflict' };
    if (known?.result) return { ...known.result, status: 'replay', resultStatus: known.result.status };
    if (known) return known.promise;
    // Only pending requests count here. Remembered ones are limited by pruneCompleted.
    if (this.getInFlightCount() >= this.maxInFlight) return { status: 'failed', code: 'page.request_limit' };

    const complete = (outcome: Outcome<Value>) => this.complete(key, record, outcome);
    const timer = setTimeout(() => complete({ status: 'timeout', code: 'page.result_unknown' }), this.timeoutMs);
    let answer: (outcome: Outcome<Value>) => void;
    // The promise runs its callback at once, so answer is set before anything can settle the
    // record.
    const record: RequestRecord<Value> = {
      fingerprint,
      promise: new Promise((resolve) => (answer = resolve)),
      settle(outcome) {
        clearTimeout(timer);
        answer(outcome);
      },
    };
    this.records.set(key, record);
    // The task starts a step later, when the record is already in the map. Without that, a watch
    // taken at the start of the task would find no record. It also turns an error thrown directly
    // by the task into a failed outcome.
    Promise.resolve()
      .then(task)
      .then(
        (value) => complete({ status: 'executed', code: 'ok', value }),
        (error: unknown) => complete({ status: 'failed', code: codeOfFailure(error), error }),
      );
    return record.promise;
  }

  /** Tells whether this very run is still wanted: after a time-out, a repeat may be pending under the same key. */
  watch(channelId: string, requestId: string): () => boolean {
    const key = getKey(channelId, requestId);
    const record = this.records.get(key);
    return () => this.isPending(channelId, requestId) && this.records.get(key) === record;
  }

  isPending(channelId: string, requestId: string): boolean {
    const record = this.records.get(getKey(channelId, requestId));
    return record !== undefined && !record.result;
  }

  getInFlightCount(): number {
    return [...this.records.values()].filter(({ result }) => !result).length;
  }

  /** Fails what is pending and forgets everything. */
  invalidate(code = 'page.context_changed'): void {
    // Settling a finished record again does nothing, as its promise already has its answer.
    // Clearing the map afterwards makes watch report false to the tasks still running.
    for (const record of this.records.values()) record.settle({ status: 'failed', code });
    this.records.clear();
  }

  private complete(key: string, record: RequestRecord<Value>, outcome: Outcome<Value>): void {
    // The first outcome wins. A task that ends after its time-out finds its record gone, or
    // another in its place, and leaves that one alone.
    if (this.records.get(key) !== record || record.result) return;
    record.result = outcome;
    // The record goes before the waiters are answered, so one that repeats the request at once
    // gets a new run.
    if (isTransient(outcome)) this.records.delete(key);
    else this.pruneCompleted();
    record.settle(outcome);
  }

  private pruneCompleted(): void {
    const completed = [...this.records].filter(([, { result }]) => result);
    // Drops the earliest and keeps the last maxInFlight: with a limit of 2 and a, b and c
    // finished, a goes. Pending records aren't touched.
    for (const [key] of completed.slice(0, -this.maxInFlight)) this.records.delete(key);
  }
}

export const createRequestDeduplicator = <Value>(options?: { maxInFlight?: number; timeoutMs?: number }) =>
  new RequestDeduplicator<Value>(options);
