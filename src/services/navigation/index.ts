export type { HandBack, Receiver, ReceiverName, ReturnTo, ScreenParams } from './declared';
export { useBackGuard, useHandBack, useNavigator, useOnFocus } from './hooks';
export { NavigationPageType, type ClaimScreenName } from './names';
export type { Navigator } from './navigator';
export type * from './results';
export type { ScreenProps, Screens } from './screens';
export { useEntryGuard } from './useEntryGuard';
export { useFinishing } from './useFinishing';
