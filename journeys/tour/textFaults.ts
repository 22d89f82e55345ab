export interface TextRules {
  /** Any cut text is a fault. Otherwise only a cut amount is, or one of `actions` on a control. */
  nothingCut: boolean;
  actions: string[];
}

/** Runs in the page, so it stands by itself. Tells each text in front that is cut, broken, overflows or overlaps. */
export function findTextFaults({ nothingCut, actions }: TextRules): string[] {
  const SLACK = 2;
  const AMOUNT = /\d[\d,]*\.\d\d\b/;
  const WORD = /(?<![\w./@-])(\p{Script=Latin}{2,}|\d[\d,]*\.\d\d)(?![\w/@])/gu;
  const CONTROL = '[role=button], [role=tab], [role=radio], [role=checkbox]';
  const faults = new Set<string>();
  const tell = (fault: string, text: Element) => faults.add(`${fault}: "${text.textContent.slice(0, 50)}"`);

  const boxesAround = (element: Element): Element[] =>
    element.parentElement ? [element.parentElement, ...boxesAround(element.parentElement)] : [];
  const scrolls = (overflow: string) => overflow === 'auto' || overflow === 'scroll';
  const meet = (one: DOMRect, other: DOMRect) => {
    const [left, right] = [Math.max(one.left, other.left), Math.min(one.right, other.right)];
    const [top, bottom] = [Math.max(one.top, other.top), Math.min(one.bottom, other.bottom)];
    return right - left > SLACK && bottom - top > SLACK
      ? new DOMRect(left, top, right - left, bottom - top)
      : undefined;
  };

  /** For each match in a text, its rectangles: one for each line that it stands on. */
  function placesOf(pattern: RegExp, node: Node): DOMRect[][] {
    if (!node.nodeValue) return [...node.childNodes].flatMap((child) => placesOf(pattern, child));
    const range = document.createRange();
    return [...node.nodeValue.matchAll(pattern)].map(({ index, 0: match }) => {
      range.setStart(node, index);
      range.setEnd(node, index + match.length);
      return [...range.getClientRects()];
    });
  }

  /** Where the letters are: a text's box may be much wider, and a space may hang over the end of a line. */
  function inkOf(text: Element): DOMRect {
    const box = text.getBoundingClientRect();
    const edges = placesOf(/\S+/g, text)
      .flat()
      .flatMap(({ left, right }) => [left, right]);
    const letters = new DOMRect(Math.min(...edges), box.y, Math.max(...edges) - Math.min(...edges), box.height);
    return (getComputedStyle(text).overflowX !== 'visible' && meet(letters, box)) || letters;
  }

  /** What clipping and scrolling leave of a text. */
  const shownPartOf = (text: Element) =>
    boxesAround(text)
      .filter((box) => getComputedStyle(box).overflowX !== 'visible')
      .reduce<DOMRect | undefined>((part, box) => part && meet(part, box.getBoundingClientRect()), inkOf(text));

  function isCut(text: Element): boolean {
    if (getComputedStyle(text).overflowX === 'visible') return false;
    return text.scrollWidth > text.clientWidth || text.scrollHeight > text.clientHeight + 2 * SLACK;
  }

  function overflows(text: Element): boolean {
    const ink = inkOf(text);
    let [across, down, floats] = [true, true, getComputedStyle(text).position === 'absolute'];
    for (const box of boxesAround(text)) {
      const { overflowX, overflowY, position, display } = getComputedStyle(box);
      across &&= !scrolls(overflowX);
      down &&= !scrolls(overflowY);
      const { left, right, top, bottom } = box.getBoundingClientRect();
      // What floats may leave the boxes around it, as long as none of them clips it.
      if (display !== 'contents' && (!floats || overflowX !== 'visible')) {
        if (across && (ink.left < left - SLACK || ink.right > right + SLACK)) return true;
        if (down && (ink.top < top - SLACK || ink.bottom > bottom + SLACK)) return true;
      }
      floats ||= position === 'absolute' || position === 'fixed';
    }
    return false;
  }

  const breaksAWord = (text: Element) =>
    placesOf(WORD, text).some((lines) => new Set(lines.map(({ top }) => Math.round(top))).size > 1);

  /** A sheet or a sticky header lies over other texts by right: it has a ground of its own. */
  function isGroundBetween(texts: Element[], { x, y, width, height }: DOMRect): boolean {
    const stack = document.elementsFromPoint(x + width / 2, y + height / 2);
    const [upper = -1, lower = -1] = texts.map((text) => stack.indexOf(text)).sort((one, other) => one - other);
    return (
      upper < 0 || stack.slice(upper, lower).some((box) => getComputedStyle(box).backgroundColor !== 'rgba(0, 0, 0, 0)')
    );
  }

  const texts = [
    ...document.querySelectorAll('[dir=auto]:not(input, textarea, [aria-hidden=true], [aria-hidden=true] *)'),
  ]
    .filter((text) => text.textContent.trim() && text.checkVisibility({ opacityProperty: true }))
    .flatMap((text) => {
      const shown = shownPartOf(text);
      return shown ? [{ text, shown }] : [];
    });

  for (const [index, { text, shown }] of texts.entries()) {
    const words = text.textContent.trim();
    const matters = AMOUNT.test(words) ? words.length < 30 : text.closest(CONTROL) && actions.includes(words);
    if (isCut(text) && (nothingCut || matters)) tell('Cut', text);
    if (overflows(text)) tell('Overflows', text);
    if (breaksAWord(text)) tell('Broken word', text);
    for (const other of texts.slice(index + 1)) {
      const shared = meet(shown, other.shown);
      if (shared && !text.contains(other.text) && !isGroundBetween([text, other.text], shared))
        tell(`Overlaps "${other.text.textContent.slice(0, 30)}"`, text);
    }
  }

  for (const input of document.querySelectorAll<HTMLInputElement>('input:not([aria-hidden=true] *)')) {
    if (!input.checkVisibility() || input.type === 'checkbox') continue;
    const tooLow = input.clientHeight < parseFloat(getComputedStyle(input).fontSize);
    if (tooLow || (/^[\d,.-]+$/.test(input.value) && input.scrollWidth > input.clientWidth))
      faults.add(`Cut input: "${input.value}"`);
  }
  return [...faults];
}
