export { resolveLaunch, type Launch } from './resolveLaunch';
export { readLaunchValue, readLaunchValues, storeDelegation, storeLaunchValues, type LaunchKey } from './storedValues';
