import type { ReactElement } from 'react';
import { AppRegistry } from 'react-native';
import type { LaunchProps } from '@contract/host';
import '@/app';
import { boot } from './boot';

/** The browser's registry can also hand out a component, where `runApplication` would log the token. */
const registry = AppRegistry as typeof AppRegistry & {
  getApplication(name: string, parameters: { initialProps: LaunchProps }): { element: ReactElement };
};

void boot((launch) => registry.getApplication('ReactBase', { initialProps: launch }).element);
