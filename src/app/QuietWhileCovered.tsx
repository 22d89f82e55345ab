import { PreventRemoveContext, useNavigation, usePreventRemoveContext } from '@react-navigation/native';
import { useMemo, type ReactNode } from 'react';
import { Provider } from 'react-redux';
import { store, type AppStore } from '@/store';

/** Keeps from a screen the news that would draw it while nobody sees it. It catches up when it has the focus again. */
export function QuietWhileCovered({ children }: { children: ReactNode }) {
  const navigation = useNavigation();
  const quietStore = useMemo<AppStore>(
    () => ({
      ...store,
      subscribe(listener) {
        const stops = [
          store.subscribe(() => navigation.isFocused() && listener()),
          navigation.addListener('focus', listener),
        ];
        return () => stops.forEach((stop) => stop());
      },
    }),
    [navigation],
  );

  // Which screens guard their way back concerns the navigator alone, yet each change would draw all that do.
  const { setPreventRemove, notifyPreventRemove } = usePreventRemoveContext();
  const guards = useMemo(
    () => ({ setPreventRemove, notifyPreventRemove, preventedRoutes: {} }),
    [setPreventRemove, notifyPreventRemove],
  );

  return (
    <Provider store={quietStore}>
      <PreventRemoveContext value={guards}>{children}</PreventRemoveContext>
    </Provider>
  );
}
