/** Counts the components that React draws, through the hook that it offers to developer tools. */
import type { App } from '../../journeys/support/App';
import { comeToRest, type Stage } from './Stage';
import { scrollToCard } from './steps';

interface Fiber {
  tag: number;
  flags: number;
  child: Fiber | null;
  sibling: Fiber | null;
  alternate: Fiber | null;
  memoizedProps: { testID?: unknown } | null;
}

interface Drawing {
  isNew: boolean;
  /** Missing for the navigator, its headers and the host. */
  screen?: string;
}

declare global {
  interface Window {
    drawings: Drawing[];
  }
}

/** Runs in the page. */
function noteDrawings() {
  const COMPONENT_TAGS = new Set([0, 1, 11, 15]);
  const PERFORMED_WORK = 1;
  window.drawings = [];

  function walk(fiber: Fiber, outerScreen?: string) {
    const { alternate: before, memoizedProps: props } = fiber;
    const screen = /^Screen_(.+)/.exec(String(props?.testID))?.[1] ?? outerScreen;
    if (COMPONENT_TAGS.has(fiber.tag) && (!before || fiber.flags & PERFORMED_WORK))
      window.drawings.push({ isNew: !before, screen });
    if (fiber.child === before?.child) return;
    for (let child = fiber.child; child; child = child.sibling) walk(child, screen);
  }

  const onCommitFiberRoot = (_renderer: number, root: { current: Fiber }) => walk(root.current);
  Object.assign(window, {
    __REACT_DEVTOOLS_GLOBAL_HOOK__: { supportsFiber: true, inject: () => 1, onCommitFiberRoot },
  });
}

/** `front` is the screen that the step ends on. */
async function count(app: App, front: string, act: () => Promise<unknown>) {
  const rest = () => app.idle().then(() => comeToRest(app.page));
  await rest();
  await app.page.evaluate(() => (window.drawings = []));
  await act();
  await rest();
  const drawings = await app.page.evaluate(() => window.drawings);
  return {
    new: drawings.filter(({ isNew }) => isNew).length,
    again: drawings.filter(({ isNew }) => !isNew).length,
    'of these, in covered screens': drawings.filter(({ screen }) => screen && screen !== front).length,
  };
}

export async function reportDrawings(stage: Stage): Promise<void> {
  const app = await stage.openClient({ situation: 'claimOf50Lines' }, noteDrawings);
  // A bare click: what dims under a finger would count as drawn in the screen that is left.
  const tap = (id: string) => () => app.id(id).dispatchEvent('click');
  await tap('HOME_static_document')();

  const claim = await count(app, 'ClaimMain', tap('MyDocument_0'));
  await scrollToCard(app.page);
  const line = await count(app, 'LineDetail', tap('CLAIM_LINE_1'));
  await app.id('COLUMN_amount_receipt_amount').fill('207');
  const edit = await count(app, 'LineDetail', () => app.page.keyboard.press('Tab'));
  const done = await count(app, 'ClaimMain', tap('LINE_DETAIL_done'));

  console.log('\nComponents drawn, in a claim of 50 lines');
  console.table({ 'open the claim': claim, 'open a line': line, 'edit one amount': edit, done });
  await stage.clear();
}
