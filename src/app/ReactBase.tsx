import { useState } from 'react';
import { Provider } from 'react-redux';
import type { LaunchProps } from '@contract/host';
import { store } from '@/store';
import { AppNavigator } from './AppNavigator';
import { startUp } from './startUp';

/** The root that the host opens. */
export function ReactBase(props: LaunchProps) {
  // Once for each opening, and before anything is drawn: the first screen already needs the language and the token.
  useState(() => startUp(props));
  return (
    <Provider store={store}>
      <AppNavigator />
    </Provider>
  );
}
