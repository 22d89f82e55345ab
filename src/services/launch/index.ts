export { resolveLaunch } from './resolveLaunch';
export { readLaunchValue, readLaunchValues, storeDelegation, storeLaunchValues } from './storedValues';
