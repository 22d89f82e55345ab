import { Listeners } from '@/common/Listeners';
import { onceAlertsAreRead } from '../alerts';

let unanswered = 0;
const readers = new Listeners();

/** A request has ended without telling whether it was carried out, or found its object changed or removed by others. */
export function noteUnanswered(): void {
  unanswered += 1;
  onceAlertsAreRead(readers.notify);
}

export const countUnanswered = () => unanswered;

/** Called each time that the user has read of it. */
export const onUnansweredRead = readers.subscribe;
