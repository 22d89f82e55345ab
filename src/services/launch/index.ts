export { resolveLaunch, type Launch } from './resolveLaunch';
export { readLaunchValue, readLaunchValues, storeLaunchValues, type LaunchKey } from './storedValues';
