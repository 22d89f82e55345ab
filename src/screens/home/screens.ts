import type { Screens } from '@/services/navigation';

export const homeScreens: Screens = {};
