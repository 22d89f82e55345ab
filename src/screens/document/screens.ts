import type { Screens } from '@/services/navigation';

export const documentScreens: Screens = {};
