import type { ComponentType } from 'react';
import type { ScreenParams } from './declared';
import type { NavigationPageType } from './names';

export interface ScreenProps<Name extends NavigationPageType> {
  /** The name under which this screen stands: its children's `Root`. */
  name: Name;
  params: ScreenParams<Name>;
  /** Merges over the screen's own parameters. */
  setParams(params: Partial<ScreenParams<Name>>): void;
}

/** A screen for every name but that of the tab bar and the reserved one. Each area gives its share. */
export type Screens = {
  [Name in Exclude<NavigationPageType, 'MainTab' | 'HeaderDetail'>]: ComponentType<ScreenProps<Name>>;
};
