/*
 * Registers the root component under the name by which the host starts it.
 */
import { AppRegistry } from 'react-native';
import { ReactBase } from './ReactBase';

AppRegistry.registerComponent('ReactBase', () => ReactBase);
