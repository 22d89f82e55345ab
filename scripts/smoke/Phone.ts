/** The Android bundle, running in Node on React Native's own renderer. */
import { readFileSync } from 'node:fs';
import { setTimeout as sleep } from 'node:timers/promises';
import { inspect } from 'node:util';
import { createContext, runInContext, type Context } from 'node:vm';
import type { HudKind, LaunchProps } from '@contract/host';
import { nativeModules } from './nativeModules';
import { isNativeView, NativeTree, type View } from './NativeTree';
import { nothing } from './standIns';

/** Only there to end a walk that is stuck. */
const PATIENCE_MS = 120_000;
const ERROR_LEVEL = 3;

/** A phone's timers are numbers. */
const numbered =
  (start: (run: () => void, ms?: number) => unknown) =>
  (run: (...values: unknown[]) => void, ms?: number, ...values: unknown[]) =>
    Number(start(() => run(...values), ms));

export class Phone {
  hud: HudKind = 'hide';

  private readonly errors: string[] = [];
  readonly fail = (error: unknown) => void this.errors.push(typeof error === 'string' ? error : inspect(error));
  readonly tree = new NativeTree(this.fail);

  private readonly globals: Context = createContext({
    RN$Bridgeless: true,
    RN$registerCallableModule: nothing,
    HermesInternal: { hasPromise: () => true },
    nativeFabricUIManager: this.tree.manager,
    nativeModuleProxy: nativeModules({
      fail: this.fail,
      emit: (name, payload) => this.emit(name, payload),
      showHud: (kind) => (this.hud = kind),
    }),
    nativeLoggingHook: (text: string, level: number) => level >= ERROR_LEVEL && this.fail(text),
    nativePerformanceNow: () => performance.now(),
    __nativeComponentRegistry__hasComponent: isNativeView,
    setTimeout: numbered(setTimeout),
    setInterval: numbered(setInterval),
    requestAnimationFrame: (run: (now: number) => void) => Number(setTimeout(() => run(performance.now()), 16)),
    clearTimeout,
    clearInterval,
    cancelAnimationFrame: clearTimeout,
  });

  open(bundle: string, initialProps: LaunchProps): void {
    runInContext(readFileSync(bundle, 'utf8'), this.globals, { filename: bundle });
    this.globals['RN$AppRegistry'].runApplication('ReactBase', { rootTag: 1, initialProps, fabric: true });
  }

  emit(name: string, payload: unknown): void {
    this.globals['__rctDeviceEventEmitter'].emit(name, payload);
  }

  /** Rejects at the first error of any kind. */
  async until<Found>(what: string, look: () => Found | undefined | false): Promise<Found> {
    for (const end = Date.now() + PATIENCE_MS; Date.now() < end; await sleep(20)) {
      if (this.errors.length > 0) throw new Error(`While waiting for ${what}: ${this.errors.join('\n')}`);
      const found = look();
      if (found) return found;
    }
    throw new Error(`Waited in vain for ${what}. The last texts: ${this.tree.texts().slice(-30).join(' | ')}`);
  }

  see(text: string): Promise<boolean> {
    return this.until(`"${text}"`, () => this.tree.texts().includes(text));
  }

  view(name: string): Promise<View> {
    return this.until(name, () => this.tree.views().find((view) => view.name === name));
  }

  /** The topmost view whose identifier matches the pattern, once the busy display lets touches through. */
  find(id: string): Promise<View> {
    return this.until(id, () => this.hud !== 'loading' && this.look(id));
  }

  gone(id: string): Promise<boolean> {
    return this.until(`${id} to go`, () => !this.look(id));
  }

  async press(id: string): Promise<void> {
    this.touch(await this.find(id));
  }

  /** For what is on a sheet, which takes no press while it slides. */
  async pressUntilGone(id: string): Promise<void> {
    await this.find(id);
    await this.until(`${id} to go`, () => {
      const view = this.look(id);
      if (view) this.touch(view);
      return !view;
    });
  }

  async type(id: string, text: string): Promise<void> {
    this.tree.send(await this.find(id), 'topChange', { text, eventCount: 1 });
    await this.see(text);
  }

  /** Each view has a place of its own, as quick touches at one place are a double tap. */
  private touch(view: View): void {
    const touch = { identifier: 0, target: view.tag, pageX: 1, pageY: 100 * view.tag, timestamp: performance.now() };
    this.tree.send(view, 'topTouchStart', { ...touch, touches: [touch], changedTouches: [touch] });
    this.tree.send(view, 'topTouchEnd', { ...touch, touches: [], changedTouches: [touch] });
  }

  /** On Android most identifiers stand in the label. */
  private look(id: string): View | undefined {
    const pattern = new RegExp(`^${id}$`);
    return this.tree
      .views()
      .findLast(({ props }) => pattern.test(String(props['testID'] ?? props['accessibilityLabel'])));
  }
}
