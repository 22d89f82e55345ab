export { ActionModule, getActionColor } from './actionColor';
export { Colors, DefaultTheme, RuleResultTheme, SystemTheme, type StatusColors } from './colors';
export { getMergedTheme, type MergedTheme } from './mergedTheme';
export { getHsvHex } from './palette';
