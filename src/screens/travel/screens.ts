import type { Screens } from '@/services/navigation';

export const travelScreens: Screens = {};
