import {
  useNavigation,
  usePreventRemove,
  useRoute,
  type NavigationProp,
  type ParamListBase,
} from '@react-navigation/native';
import { useEffect, useEffectEvent, useMemo, useSyncExternalStore } from 'react';
import { showFailureOf } from '../failures';
import type { HandBack } from './declared';
import type { NavigationPageType } from './names';
import { createNavigator, isUserBack, type Navigator } from './navigator';

type Navigation = NavigationProp<ParamListBase>;

/** The ways out of the screen that the calling component stands in. The same object for the screen's life. */
export function useNavigator(): Navigator {
  const navigation = useNavigation<Navigation>();
  return useMemo(() => {
    const stack = navigation.getParent<Navigation | undefined>() ?? navigation;
    return createNavigator({ stackState: stack.getState, dispatch: stack.dispatch, isFocused: navigation.isFocused });
  }, [navigation]);
}

/**
 * Numbers the spells in which the screen has the focus; 0 between them. Unlike the navigator's own hook, it doesn't
 * draw a screen again for being covered.
 */
function useFocusSpell(navigation: Navigation): number {
  const spells = useMemo(() => {
    let blurs = 0;
    let latest = 0;
    return {
      read: () => (navigation.isFocused() ? (latest = blurs + 1) : latest),
      subscribe(onFocus: () => void) {
        const stops = [navigation.addListener('focus', onFocus), navigation.addListener('blur', () => (blurs += 1))];
        return () => stops.forEach((stop) => stop());
      },
    };
  }, [navigation]);
  const spell = useSyncExternalStore(spells.subscribe, spells.read);
  return navigation.isFocused() ? spell : 0;
}

/**
 * Acts once on each result that a child hands back, as soon as this screen has the focus. A screen may listen in
 * several places; each gets every result. The caller says who it is: `useHandBack<'ClaimList'>(…)`.
 */
export function useHandBack<Name extends NavigationPageType>(act: (result: HandBack<Name>) => unknown): void {
  const navigation = useNavigation<Navigation>();
  const params: { handBack?: HandBack<Name> } | undefined = useRoute().params;
  const result = params?.handBack;
  const spell = useFocusSpell(navigation);
  const receive = useEffectEvent(act);
  useEffect(() => {
    if (!spell || !result) return;
    navigation.setParams({ handBack: undefined });
    showFailureOf(receive(result));
  }, [navigation, spell, result]);
}

/** Runs whenever the screen gains the focus, the first time included. What it returns runs when the focus goes. */
export function useOnFocus(act: () => void | (() => void)): void {
  const navigation = useNavigation<Navigation>();
  const spell = useFocusSpell(navigation);
  const gain = useEffectEvent(act);
  useEffect(() => {
    if (!spell) return undefined;
    let undo = gain();
    function lose() {
      undo?.();
      undo = undefined;
    }
    const stop = navigation.addListener('blur', lose);
    return () => {
      stop();
      lose();
    };
  }, [navigation, spell]);
}

/**
 * Takes over the back arrow, key and gesture: `onBack` decides, and leaves through the navigator. A screen has only one,
 * since each would act on the same press. `useEntryGuard` and `useRecordForm` bring theirs along.
 */
export function useBackGuard(onBack: () => unknown, enabled = true): void {
  const navigation = useNavigation();
  usePreventRemove(enabled, ({ data: { action } }) => {
    if (isUserBack(action)) showFailureOf(onBack());
    else navigation.dispatch(action);
  });
}
