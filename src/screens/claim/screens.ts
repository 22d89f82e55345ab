import type { Screens } from '@/services/navigation';

export const claimScreens: Screens = {};
