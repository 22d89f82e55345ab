import type { Screens } from '@/services/navigation';
import { HeaderTypePicker } from './types/HeaderTypePicker';
import { LineTypePicker } from './types/LineTypePicker';

export const claimScreens: Screens = { HeaderTypePicker, LineTypePicker };
