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

/** What an area of screens gives the navigator. */
export type Screens = { [Name in NavigationPageType]?: ComponentType<ScreenProps<Name>> };
