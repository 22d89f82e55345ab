/*
 * Runs the navigator against a real stack router, with no screen drawn. The state lives in one
 * variable per stack: the navigator reads it through its port, a dispatched action replaces it,
 * and the tests compare the route names and the top route's parameters. A navigator stays tied to
 * the screen it was made for, so a test asks `onTop` for a new one to act from a screen opened
 * later.
 */
import { StackRouter, type StackActionType } from '@react-navigation/routers';
import { expect, it } from 'vitest';
import type { ScreenParams } from './declared';
import { stackScreenNames, type StackScreenName } from './names';
import { createNavigator } from './navigator';

/** A real stack router, and the navigator of the screen on top. */
function openStack(...screens: [StackScreenName, object?][]) {
  const router = StackRouter({});
  const options = { routeNames: [...stackScreenNames], routeParamList: {}, routeGetIdList: {} };
  const routes = [{ name: 'MainTab' }, ...screens.map(([name, params]) => ({ name, params }))];
  let state = router.getRehydratedState({ routes }, options);
  // The default key is read once, at the call, so `isFocused` turns false as soon as another route
  // lies on top.
  const navigatorOf = (own = state.routes.at(-1)?.key) =>
    createNavigator({
      stackState: () => state,
      isFocused: () => state.routes.at(-1)?.key === own,
      dispatch(action) {
        // The router returns null for an action it can't handle, which keeps the state;
        // rehydrating completes a partial one.
        state = router.getRehydratedState(
          router.getStateForAction(state, action as StackActionType, options) ?? state,
          options,
        );
      },
    });
  return {
    navigator: navigatorOf(),
    onTop: () => navigatorOf(),
    names: () => state.routes.map((route) => route.name),
    topParams: () => state.routes.at(-1)?.params,
  };
}

const picked = { selected: [7] };
const refresh = { RefreshFlag: true };

it('hands back to the upper of two open screens, beside its own parameters, and closes those above', () => {
  const stack = openStack(
    ['ClaimMain', { headerId: 1 }],
    ['ClaimMain', { headerId: 2 }],
    ['LineDetail'],
    ['UserPicker'],
  );
  stack.navigator.handBack('ClaimMain', refresh);
  expect(stack.names()).toEqual(['MainTab', 'ClaimMain', 'ClaimMain']);
  expect(stack.topParams()).toEqual({ headerId: 2, handBack: refresh });
});

it.each([
  [
    'a target that is not open opens',
    'ApprovalList',
    ['MainTab', 'MyDocuments', 'UserPicker', 'UserPicker', 'ApprovalList'],
  ],
  ['no target means the screen beneath', undefined, ['MainTab', 'MyDocuments', 'UserPicker']],
  ['its own name means the one further down', 'UserPicker', ['MainTab', 'MyDocuments', 'UserPicker']],
] as const)('%s', (_, target, names) => {
  const stack = openStack(['MyDocuments'], ['UserPicker'], ['UserPicker']);
  // In the last two rows `UserPicker` is found at index 2 of the three routes below and the top
  // one bears the same name, so one route is popped before the result is merged in.
  stack.navigator.handBack(target, picked);
  expect(stack.names()).toEqual(names);
  expect(stack.topParams()).toEqual({ handBack: picked });
});

it('returns to the very claim that opened another of its name, also through a child of that one', () => {
  const stack = openStack(['ClaimMain'], ['LinkedClaim', { headerId: 2 }]);
  stack.navigator.push('LinkedClaim', { headerId: 3, Root: 'LinkedClaim' });
  const { Root = 'MainTab' }: ScreenParams<'LinkedClaim'> = stack.topParams() ?? {};
  stack.onTop().push('WorkflowEdit', { Root });
  expect(stack.onTop().topClaim()).toBe('LinkedClaim');
  // The first push turned `Root` into a name with the key of the claim at index 2. Four routes lie
  // below the top, so 4 - 2 = 2 are popped; by name alone, claim 3 would get the result.
  stack.onTop().handBackChange(Root);
  expect(stack.names()).toEqual(['MainTab', 'ClaimMain', 'LinkedClaim']);
  expect(stack.topParams()).toMatchObject({ headerId: 2, handBack: refresh });
});

it('reaches a tab through the tab screen', () => {
  const stack = openStack(['MyDocuments'], ['ClaimMain']);
  stack.navigator.handBack('HomeMain', { fromPrivacy: true });
  expect(stack.names()).toEqual(['MainTab']);
  expect(stack.topParams()).toMatchObject({ screen: 'HomeMain', params: { handBack: { fromPrivacy: true } } });
});

it('goes to and fro between two screens, and never back to one that others lie above', () => {
  const stack = openStack(['TripRecord'], ['AMapCheckIn']);
  stack.navigator.navigate('TripRecord');
  expect(stack.names()).toEqual(['MainTab', 'TripRecord']);
  stack.onTop().push('ClaimMain');
  stack.onTop().push('AMapCheckIn');
  // `ClaimMain` is right beneath, not `TripRecord`, so a second one is pushed.
  stack.onTop().navigate('TripRecord');
  expect(stack.names()).toEqual(['MainTab', 'TripRecord', 'ClaimMain', 'AMapCheckIn', 'TripRecord']);
});

it('opens and closes one screen for a double tap', () => {
  const opening = openStack(['MyDocuments']);
  opening.navigator.push('Feedback');
  opening.navigator.push('Feedback');
  expect(opening.names()).toEqual(['MainTab', 'MyDocuments', 'Feedback']);

  const closing = openStack(['MyDocuments'], ['Feedback']);
  closing.navigator.goBack();
  // The navigator of the closed screen has lost the focus; without that check this would close
  // `MyDocuments`.
  closing.navigator.goBack();
  expect(closing.names()).toEqual(['MainTab', 'MyDocuments']);
});
