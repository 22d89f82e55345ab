/** The host may open the client again in the same process, for another user. Nothing of one opening reaches the next. */
import { Listeners } from './Listeners';

const forgetters = new Listeners();
let opening = 0;

/** For whatever a module keeps between calls: a cache, a queue, a guard. */
export const onOpening = forgetters.subscribe;

export function beginOpening(): void {
  opening += 1;
  forgetters.notify();
}

/**
 * Never settles once the client has been opened again. Whatever waited for it would store the last user's data, show
 * their failure, or send their next request under the new user's token.
 */
export function withinOpening<Result>(work: Promise<Result>): Promise<Result> {
  const started = opening;
  return work.finally(() => (started === opening ? undefined : new Promise(() => {})));
}
