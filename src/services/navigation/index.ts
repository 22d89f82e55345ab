export type { HandBack, ModifyParams } from './handBack';
export { useBackGuard, useHandBack, useNavigator, useOnFocus } from './hooks';
export { NavigationPageType, type StackScreenName } from './names';
export type { Navigator } from './navigator';
export type { ScreenParams } from './params';
export type { RouteReturnParams } from './params/routeReturn';
export type { ScreenProps, Screens } from './screens';
export { useFinishing } from './useFinishing';
