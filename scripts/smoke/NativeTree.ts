/** Stands in for the native side of React Native's renderer: it keeps the tree of views, and sends them events. */
import { lenient, WINDOW } from './standIns';

export interface View {
  tag: number;
  name: string;
  props: Record<string, unknown>;
  children: View[];
  /**
   * The renderer's own handle for the view, kept untouched and given back with each event so that
   * it finds the component.
   */
  fiber: unknown;
}

type Dispatch = (fiber: unknown, type: string, event: object) => void;

/** What an Android host has: React Native's own views, those of the linked libraries, and its own two. */
const NATIVE_VIEWS = new Set(
  `RCTView RCTText RCTVirtualText RCTRawText RCTImageView RCTScrollView RCTModalHostView AndroidTextInput AndroidSwitch
  AndroidProgressBar AndroidSwipeRefreshLayout AndroidHorizontalScrollView AndroidHorizontalScrollContentView
  RNCSafeAreaProvider RNCSafeAreaView RNCWebView RNGestureHandlerRootView RNGestureHandlerDetector
  RNSScreen RNSScreenStack RNSScreenContainer RNSScreenNavigationContainer RNSScreenContentWrapper
  RNSScreenStackHeaderConfig RNSScreenStackHeaderSubview
  RNSVGSvgViewAndroid RNSVGGroup RNSVGPath RNSVGCircle RNSVGEllipse RNSVGLine RNSVGRect RNSVGDefs RNSVGLinearGradient
  CacheImage ZoomableImage`.split(/\s+/),
);

export const isNativeView = (name: string) => NATIVE_VIEWS.has(name);

/** There is no layout: what stretches fills the window, and all else is one row high. */
const boxOf = ({ props }: View) => (props['flex'] || props['flexGrow'] ? WINDOW : { ...WINDOW, height: 44 });

/**
 * Every view sits at the window's origin; only the height varies, between the full window and 44.
 */
export const measuring = {
  measure: (view: View, done: (...box: number[]) => void) => done(0, 0, WINDOW.width, boxOf(view).height, 0, 0),
  getBoundingClientRect: (view: View) => [0, 0, WINDOW.width, boxOf(view).height],
};

/**
 * The copy keeps its tag and fiber, so it still counts as the same view. New props are laid over
 * the old ones, which stay where the update doesn't name them.
 */
const clone = (view: View, children: View[], props = {}) => ({ ...view, children, props: { ...view.props, ...props } });

export class NativeTree {
  /** What the renderer draws into. */
  readonly manager: object;

  /**
   * The tree last completed; nodes still being built are not seen here.
   */
  private roots: View[] = [];
  private dispatch: Dispatch | undefined;
  /**
   * Holds tags, not views, because an update replaces the view by a copy with the same tag.
   */
  private readonly laidOut = new Set<number>();

  constructor(fail: (error: unknown) => void) {
    // The renderer never changes a finished view's props: it asks for a copy, fills it with
    // children and hands over a whole new set of roots.
    this.manager = lenient({
      ...measuring,
      createNode(tag: number, name: string, _root: number, props: object, fiber: unknown): View {
        // The failure is only reported, and the node is made all the same, so the renderer can
        // carry on.
        if (!isNativeView(name)) fail(`No host has the native view "${name}".`);
        return { tag, name, props: { ...props }, children: [], fiber };
      },
      cloneNodeWithNewProps: (view: View, props: object) => clone(view, view.children, props),
      cloneNodeWithNewChildren: (view: View) => clone(view, []),
      cloneNodeWithNewChildrenAndProps: (view: View, props: object) => clone(view, [], props),
      appendChild: (parent: View, child: View) => parent.children.push(child),
      createChildSet: () => [],
      appendChildToSet: (set: View[], child: View) => set.push(child),
      // Swaps the tree at once but puts off the layout events, so that their handlers run after
      // the renderer has finished this call.
      completeRoot: (_root: number, set: View[]) => {
        this.roots = set;
        setImmediate(() => this.layOut());
      },
      registerEventHandler: (handler: Dispatch) => (this.dispatch = handler),
    });
  }

  /** Those of the screen in front come last. */
  views(among = this.roots): View[] {
    // A parent comes before its children and siblings keep their order, so a search from the end
    // meets the view drawn last.
    return among.flatMap((view) => [view, ...this.views(view.children)]);
  }

  texts(): unknown[] {
    // A missing or empty text becomes an empty list, which `flatMap` drops.
    return this.views().flatMap(({ props }) => props['text'] || []);
  }

  send(view: View, type: string, event: object): void {
    // Without a registered handler the event is dropped.
    this.dispatch?.(view.fiber, type, { target: view.tag, ...event });
  }

  /**
   * Each tag is told its layout once, when it first appears in a completed tree; a later change of
   * its box sends nothing.
   */
  private layOut(): void {
    for (const view of this.views().filter(({ tag }) => !this.laidOut.has(tag))) {
      this.laidOut.add(view.tag);
      if (view.props['onLayout']) this.send(view, 'topLayout', { layout: boxOf(view) });
      // This provider also needs the insets, which come from the native side: here 24 at the top
      // and 16 at the bottom.
      if (view.name === 'RNCSafeAreaProvider')
        this.send(view, 'topInsetsChange', { frame: WINDOW, insets: { top: 24, right: 0, bottom: 16, left: 0 } });
    }
  }
}
