import type { Page } from '@playwright/test';

/** What shows that a step is done: the element is in sight and says `text`, or says anything but what it did before. */
export interface Outcome {
  selector: string;
  text?: string;
  changes?: boolean;
}

/** Runs in the page. Starts at the next key, click or scroll, and stops when the outcome has been painted. */
function watch({ selector, text = '', changes }: Outcome) {
  const read = () => {
    const element = document.querySelector(`${selector}:not([aria-hidden="true"] *)`);
    if (!element?.checkVisibility()) return undefined;
    const isField = element instanceof HTMLInputElement || element instanceof HTMLTextAreaElement;
    return isField ? element.value : (element.textContent ?? '');
  };
  const before = read();
  const isDone = (shown = read()) => shown?.includes(text) && !(changes && shown === before);

  const milliseconds = new Promise<number>((resolve, reject) => {
    setTimeout(() => reject(new Error(`${selector} still shows "${read()}"`)), 10_000);
    const listening = new AbortController();
    const start = () => {
      listening.abort();
      const started = performance.now();
      const look = () => {
        if (!isDone()) return void requestAnimationFrame(look);
        // A message that is posted while a frame is prepared arrives once that frame is painted.
        const { port1, port2 } = new MessageChannel();
        port1.addEventListener('message', () => resolve(performance.now() - started));
        port1.start();
        port2.postMessage(undefined);
      };
      requestAnimationFrame(look);
    };
    for (const type of ['keydown', 'pointerup', 'scroll'])
      addEventListener(type, start, { capture: true, signal: listening.signal });
  });
  return { milliseconds };
}

/** Milliseconds from the real input that `act` makes until its outcome is painted. */
export async function timeOf(page: Page, act: () => Promise<unknown>, outcome: Outcome): Promise<number> {
  const stopwatch = await page.evaluateHandle(watch, outcome);
  await act();
  return stopwatch.evaluate(({ milliseconds }) => milliseconds);
}
