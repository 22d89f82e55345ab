import type { HostEvents } from '@contract/host';
import { NavigationContext } from '@react-navigation/native';
import { useContext, useEffect, useEffectEvent } from 'react';
import { showFailureOf } from '../failures';
import { subscribeToHost } from './nativeModules';

interface Options {
  /** For news that concerns covered screens too, such as finished downloads. */
  evenUnfocused?: boolean;
}

/**
 * Hands the host's events to the latest `handler` while the screen is focused, and shows its failure. The host tells
 * every open screen, so without that rule a picker's answer would also edit the screens underneath.
 */
export function useHostEvent<Name extends keyof HostEvents>(
  name: Name,
  handler: (event: HostEvents[Name]) => unknown,
  { evenUnfocused = false }: Options = {},
): void {
  const screen = useContext(NavigationContext);
  const onEvent = useEffectEvent(async (event: HostEvents[Name]) => {
    if (evenUnfocused || !screen || screen.isFocused()) await handler(event);
  });
  useEffect(() => subscribeToHost(name, (event) => showFailureOf(onEvent(event))), [name]);
}
