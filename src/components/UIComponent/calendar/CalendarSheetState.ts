import { Listeners } from '@/common/Listeners';
import type { CalendarAnswer, CalendarOptions, ShowCalendar } from './calendarOptions';

interface CalendarRequest {
  /** Tells one showing from the next, so that no pick is carried over. */
  id: number;
  options: CalendarOptions;
  onSelect: (answer: CalendarAnswer) => void;
}

export interface Showing {
  phase: 'opening' | 'open' | 'closing';
  request: CalendarRequest;
}

/** The life of the one calendar sheet: one request at a time, and at most one that waits. */
export class CalendarSheetState {
  private showing?: Showing;
  private pending?: CalendarRequest;
  private requests = 0;
  private readonly listeners = new Listeners();

  getSnapshot = () => this.showing;

  subscribe = this.listeners.subscribe;

  show: ShowCalendar = (options, onSelect) => {
    // The picker is chosen by the same `type` that chose the type of `onSelect`.
    const request = { id: ++this.requests, options, onSelect: onSelect as CalendarRequest['onSelect'] };
    if (this.showing) this.pending = request;
    else this.enter({ phase: 'opening', request });
  };

  /** Closes without an answer, and says whether it did: a moving sheet stays its course. */
  cancel = (): boolean => {
    if (this.showing?.phase !== 'open') return false;
    this.enter({ ...this.showing, phase: 'closing' });
    return true;
  };

  /** A tap while the sheet slides is the second half of a double tap, and answers nothing. */
  answer = (answer: CalendarAnswer): void => {
    if (this.showing?.phase !== 'open') return;
    this.showing.request.onSelect(answer);
    this.cancel();
  };

  animationEnded = (): void => {
    const { showing, pending } = this;
    if (!showing || showing.phase === 'open') return;
    // What came in while opening was the second half of a double tap.
    this.pending = undefined;
    if (showing.phase === 'opening') this.enter({ ...showing, phase: 'open' });
    else this.enter(pending && { phase: 'opening', request: pending });
  };

  private enter(showing: Showing | undefined): void {
    this.showing = showing;
    this.listeners.notify();
  }
}
