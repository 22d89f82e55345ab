const EMOJI = /[\u2600-\u2B55\u{1F300}-\u{1F64F}\u{1F680}-\u{1F6FF}]/u;

/** Wraps the change handler of a filter input: a text that holds an emoji is dropped, so the input stays as it was. */
export function refusingEmoji(accept: (text: string) => void): (text: string) => void {
  return (text) => {
    if (!EMOJI.test(text)) accept(text);
  };
}
