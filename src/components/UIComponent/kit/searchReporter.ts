const REPORT_INTERVAL = 300;

type Report = (text: string, time: number) => void;

/**
 * Spaces the reports of a search field: the first change after a pause goes out at once, the last of a burst when the
 * interval is over. Stamps never fall, so a receiver can tell the newest search.
 */
export function createSearchReporter(report: Report) {
  let lastStamp = 0;
  let pending: ReturnType<typeof setTimeout> | undefined;

  const cancel = () => clearTimeout(pending);

  function send(text: string, stamp: number) {
    lastStamp = stamp;
    report(text, stamp);
  }

  return {
    reportTo(receiver: Report) {
      report = receiver;
    },
    change(text: string) {
      cancel();
      const now = Date.now();
      const due = lastStamp + REPORT_INTERVAL;
      if (now > due) send(text, now);
      else pending = setTimeout(() => send(text, due), due - now);
    },
    clear() {
      cancel();
      send('', Date.now());
    },
    cancel,
  };
}
