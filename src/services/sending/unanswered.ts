import { Listeners } from '@/common/Listeners';

let unanswered = 0;
const readers = new Listeners();

/** A request has ended without telling whether it was carried out, or found its object changed or removed by others. */
export function noteUnanswered(): void {
  unanswered += 1;
  readers.notify();
}

export const countUnanswered = () => unanswered;

/** Called at once, each time. */
export const onUnanswered = readers.subscribe;
