import type { Screens } from '@/services/navigation';

export const meScreens: Screens = {};
