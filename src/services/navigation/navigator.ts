import {
  CommonActions,
  StackActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
} from '@react-navigation/routers';
import type { HandBack, ParamsArgument, ReturnTo } from './declared';
import { claimScreenNames, type ClaimScreenName, type NavigationPageType, type StackScreenName } from './names';

/** The ways out of one screen. */
export interface Navigator {
  /** Opens a new screen on top. A second tap that would open it again is dropped. */
  push<Name extends StackScreenName>(name: Name, ...params: ParamsArgument<NoInfer<Name>>): void;
  /** Goes to and fro between two screens: returns to the one right beneath, or opens one on top. */
  navigate<Name extends StackScreenName>(name: Name, ...params: ParamsArgument<NoInfer<Name>>): void;
  /**
   * Returns to the topmost open screen of that name, whose work those above it were part of: they are closed unasked,
   * with all that was entered there. Opens one if there is none.
   */
  returnTo<Name extends NavigationPageType>(name: Name, ...params: ParamsArgument<NoInfer<Name>>): void;
  /** Returns to `target` with a result for its `useHandBack`; without a target, to the screen beneath. */
  handBack<Name extends NavigationPageType>(target: ReturnTo<Name> | undefined, result?: HandBack<NoInfer<Name>>): void;
  /** Returns to any screen after a document has changed. The inbox, a list or a claim then loads afresh. */
  handBackChange(target: ReturnTo | undefined): void;
  /** The name of the topmost claim screen, for a screen that works on the open document and has no `Root`. */
  topClaim(): ClaimScreenName;
  replace<Name extends StackScreenName>(name: Name, ...params: ParamsArgument<NoInfer<Name>>): void;
  goBack(): void;
  pop(count: number): void;
  isFocused(): boolean;
}

export interface NavigatorPort {
  stackState(): NavigationState;
  dispatch(action: NavigationAction): void;
  isFocused(): boolean;
}

type AnyState = NavigationState | PartialState<NavigationState>;
type AnyRoute = AnyState['routes'][number];

/** The screen that has the focus, however deep it is nested. */
export function focusedRoute(state: AnyState | undefined): AnyRoute | undefined {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return route?.state ? focusedRoute(route.state) : route;
}

/** The type picker is a tab and a stack screen too: the name means the tab when that is the one that is open. */
function meansTab(name: string, stack: NavigationState): boolean {
  if (name === 'HomeMain' || name === 'AboutMe') return true;
  return !stack.routes.some((route) => route.name === name) && focusedRoute(stack.routes[0]?.state)?.name === name;
}

const shownName = (route: AnyRoute | undefined) =>
  route?.name === 'MainTab' ? (focusedRoute(route.state)?.name ?? 'HomeMain') : route?.name;

const isClaimScreen = (name: string): name is ClaimScreenName => claimScreenNames.some((claim) => claim === name);

/** Each receiver heeds the flag that it knows. */
const documentChanged: HandBack<'MyDocuments'> & HandBack<'ApprovalList'> = {
  RefreshFlag: true,
  ApprovalRefreshFlag: true,
};

const ownMark = { byNavigator: true };

/** Tells what the code asked for from what the user did with the back arrow, key or gesture. */
export const isUserBack = (action: NavigationAction) =>
  !('byNavigator' in action) && (action.type === 'GO_BACK' || action.type === 'POP');

export function createNavigator(port: NavigatorPort): Navigator {
  const dispatch = (action: NavigationAction) =>
    port.dispatch({ ...action, ...ownMark, target: port.stackState().key });
  // A screen leaves once: its second tap, or its late answer, must not close somebody else.
  const leave = (action: NavigationAction) => port.isFocused() && port.stackState().index > 0 && dispatch(action);

  /** A screen that opens under the name of its own `Root` would hide it, so that `Root` gets the key of the one meant. */
  function withExactRoot(name: string, params: object | undefined, beneath = port.stackState().routes) {
    const root = beneath.findLast((route) => route.name === name);
    return root && params && 'Root' in params && params.Root === name
      ? { ...params, Root: { name, key: root.key } }
      : params;
  }

  function push(name: string, params?: object) {
    if (!port.isFocused() && focusedRoute(port.stackState())?.name === name) return;
    dispatch(StackActions.push(name, withExactRoot(name, params)));
  }

  function returnTo(name: string, params?: object) {
    if (meansTab(name, port.stackState()))
      dispatch(CommonActions.navigate('MainTab', { screen: name, params, merge: true }, { pop: true }));
    else dispatch(CommonActions.navigate(name, params, { merge: true, pop: true }));
  }

  function handBack(target: ReturnTo | undefined, result?: object) {
    if (!port.isFocused()) return;
    const { routes } = port.stackState();
    const below = routes.slice(0, -1);
    const { name, key } =
      typeof target === 'object' ? target : { name: target ?? shownName(below.at(-1)), key: undefined };
    if (!name) return;
    // Only the screens further down count: one that hands back to its own name doesn't mean itself.
    const index = below.findLastIndex((route) => (key ? route.key === key : route.name === name));
    const hidden = index >= 0 && routes.slice(index + 1).some((route) => route.name === name);
    if (hidden) dispatch(StackActions.pop(below.length - index));
    returnTo(name, result && { handBack: result });
  }

  return {
    push: (name, ...[params]) => push(name, params),
    navigate: (name, ...[params]) => (port.stackState().routes.at(-2)?.name === name ? returnTo : push)(name, params),
    returnTo: (name, ...[params]) => returnTo(name, params),
    handBack,
    handBackChange: (target) => handBack(target, documentChanged),
    topClaim() {
      const names = port.stackState().routes.map(({ name }) => name);
      return names.findLast(isClaimScreen) ?? 'ClaimMain';
    },
    replace(name, ...[params]) {
      const beneath = port.stackState().routes.slice(0, -1);
      leave(StackActions.replace(name, withExactRoot(name, params, beneath)));
    },
    goBack: () => void leave(StackActions.pop(1)),
    pop: (count) => void leave(StackActions.pop(count)),
    isFocused: port.isFocused,
  };
}
