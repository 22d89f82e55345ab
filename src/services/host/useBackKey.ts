import { useEffect, useEffectEvent } from 'react';
import { BackHandler } from 'react-native';

/** Takes Android's back key while `enabled`. Whoever began to take it last gets it. */
export function useBackKey(onPress: () => void, enabled = true): void {
  const press = useEffectEvent(onPress);
  useEffect(() => {
    if (!enabled) return undefined;
    const subscription = BackHandler.addEventListener('hardwareBackPress', () => {
      press();
      return true;
    });
    return () => subscription.remove();
  }, [enabled]);
}
