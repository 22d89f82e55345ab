import {
  CommonActions,
  StackActions,
  type NavigationAction,
  type NavigationState,
  type PartialState,
} from '@react-navigation/routers';
import type { HandBack } from './handBack';
import type { NavigationPageType, StackScreenName } from './names';
import type { ScreenParams } from './params';

/** The ways out of one screen. */
export interface Navigator {
  /** Opens a new screen on top. A second tap that would open it again is dropped. */
  push<Name extends StackScreenName>(name: Name, params?: ScreenParams<Name>): void;
  /** Returns to the topmost open screen of that name and closes those above; opens one if there is none. */
  navigate<Name extends NavigationPageType>(name: Name, params?: Partial<ScreenParams<Name>>, merge?: boolean): void;
  /** Returns to `target` with a result for its `useHandBack`; without a target, to the screen beneath. */
  handBack(target: NavigationPageType | undefined, result?: HandBack): void;
  replace<Name extends StackScreenName>(name: Name, params?: ScreenParams<Name>): void;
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
function focusedRoute(state: AnyState | undefined): AnyRoute | undefined {
  const route = state?.routes[state.index ?? state.routes.length - 1];
  return route?.state ? focusedRoute(route.state) : route;
}

/** The type picker is a tab and a stack screen too: the name means the tab when that is the one that is open. */
function meansTab(name: string, stack: NavigationState): boolean {
  if (name === 'HomeMain' || name === 'AboutMe') return true;
  return !stack.routes.some((route) => route.name === name) && focusedRoute(stack.routes[0]?.state)?.name === name;
}

const ownMark = { byNavigator: true };

/** Tells what the code asked for from what the user did with the back arrow, key or gesture. */
export const isUserBack = (action: NavigationAction) =>
  !('byNavigator' in action) && (action.type === 'GO_BACK' || action.type === 'POP');

export function createNavigator(port: NavigatorPort): Navigator {
  const dispatch = (action: NavigationAction) =>
    port.dispatch({ ...action, ...ownMark, target: port.stackState().key });
  // A screen leaves once: its second tap, or its late answer, must not close somebody else.
  const leave = (action: NavigationAction) => port.isFocused() && port.stackState().index > 0 && dispatch(action);

  function navigate(name: string, params?: object, merge = true) {
    if (meansTab(name, port.stackState()))
      dispatch(CommonActions.navigate('MainTab', { screen: name, params, merge }, { pop: true }));
    else dispatch(CommonActions.navigate(name, params, { merge, pop: true }));
  }

  return {
    navigate,
    push(name, params) {
      if (!port.isFocused() && focusedRoute(port.stackState())?.name === name) return;
      dispatch(StackActions.push(name, params));
    },
    handBack(target, result) {
      if (!port.isFocused()) return;
      const { routes } = port.stackState();
      const beneath = routes.at(-2);
      const name =
        target ?? (beneath?.name === 'MainTab' ? (focusedRoute(beneath.state)?.name ?? 'HomeMain') : beneath?.name);
      if (!name) return;
      // A screen that hands back to its own name means the one further down.
      if (name === routes.at(-1)?.name && routes.slice(0, -1).some((route) => route.name === name))
        dispatch(StackActions.pop(1));
      navigate(name, result && { handBack: result });
    },
    replace: (name, params) => void leave(StackActions.replace(name, params)),
    goBack: () => void leave(StackActions.pop(1)),
    pop: (count) => void leave(StackActions.pop(count)),
    isFocused: port.isFocused,
  };
}
