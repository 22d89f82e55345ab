import type { UnknownRecord } from '@contract/base';
import type { HandBack } from '../handBack';
import type { NavigationPageType } from '../names';
import type { ApprovalParams } from './approval';
import type { ClaimParams } from './claim';
import type { DocumentParams } from './document';
import type { ExpenseParams } from './expense';
import type { HomeParams } from './home';
import type { PickerParams } from './picker';
import type { RouteReturnParams } from './routeReturn';

type DeclaredParams = ApprovalParams & ClaimParams & DocumentParams & ExpenseParams & HomeParams & PickerParams;

/** What a screen is opened with. A screen that isn't built yet has declared nothing and takes anything. */
export type ScreenParams<Name extends NavigationPageType> = RouteReturnParams & {
  handBack?: HandBack;
} & (Name extends keyof DeclaredParams ? DeclaredParams[Name] : UnknownRecord);
