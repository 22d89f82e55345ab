/*
 * Maps route names to components, several names sharing one screen. `satisfies` checks the names
 * against `Screens` while keeping each component's exact type.
 */
import type { Screens } from '@/services/navigation';
import { LineDetailScreen } from './line';
import { ClaimHeaderMainScreen } from './main';
import { HeaderTypePicker } from './types/HeaderTypePicker';
import { LineTypePicker } from './types/LineTypePicker';

export const claimScreens = {
  ClaimMain: ClaimHeaderMainScreen,
  LinkDocument: ClaimHeaderMainScreen,
  LinkedClaim: ClaimHeaderMainScreen,
  LineDetail: LineDetailScreen,
  LinkLineDetail: LineDetailScreen,
  HeaderTypePicker,
  LineTypePicker,
} satisfies Partial<Screens>;
