import { onOpening } from '@/common/opening';
import { showFailureOf } from '@/services/failures';

/** The drafts that were typed into and whose owners haven't been told yet. */
const unfinished = new Set<TextDraft>();
onOpening(() => unfinished.clear());

export function finishDrafts(): void {
  for (const draft of Array.from(unfinished)) draft.finish();
}

/**
 * What a text cell holds between the first key and the owner's answer. Before and after, the cell
 * shows the owner's value. Each spell of typing is handed over exactly once, however it ends. A mere
 * visit hands over nothing: the input may show fewer decimals than the owner holds.
 */
export class TextDraft {
  private handOver: (text: string) => unknown = () => {};
  private typed: string | undefined;
  private stored = '';
  private focused = false;
  private timer: ReturnType<typeof setTimeout> | undefined;

  constructor(private readonly show: (typed: string | undefined) => void) {}

  /** When `handOver` answers with a promise, the typed text stays on show until that has settled. */
  deliverTo(handOver: (text: string) => unknown): void {
    this.handOver = handOver;
  }

  focus(): void {
    this.focused = true;
    clearTimeout(this.timer);
  }

  type(text: string): void {
    this.hold(text);
    unfinished.add(this);
    // An autocorrection can arrive after the focus has gone.
    if (!this.focused) this.finishSoon();
  }

  blur(): void {
    this.focused = false;
    this.finishSoon();
  }

  /** The owner's value has changed. What is being typed is newer: the change may come from a slow edit before it. */
  follow(stored: string): void {
    this.stored = stored;
    if (!unfinished.has(this)) this.hold(undefined);
  }

  /** Shows a text of the owner's, unless it is only the unchanged value and the user is typing over that. */
  replace(text: string): void {
    if (text !== this.stored) this.hold(text);
    else if (!unfinished.has(this)) this.hold(undefined);
  }

  finish(): void {
    clearTimeout(this.timer);
    const { typed } = this;
    if (!unfinished.delete(this) || typed === undefined) return;
    const answer = Promise.resolve(this.handOver(typed));
    showFailureOf(
      answer.finally(() => {
        if (this.typed === typed && !unfinished.has(this)) this.hold(undefined);
      }),
    );
  }

  /** The cell goes away, for instance because a windowed list has scrolled past it. */
  leave(): void {
    this.focused = false;
    this.finish();
  }

  /** Never inside the input's own event: the owner's redraw would disturb the move of the focus to the next input. */
  private finishSoon(): void {
    clearTimeout(this.timer);
    this.timer = setTimeout(() => this.finish(), 0);
  }

  private hold(text: string | undefined): void {
    this.typed = text;
    this.show(text);
  }
}
