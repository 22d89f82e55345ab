import type { Screens } from '@/services/navigation';

export const approvalScreens: Screens = {};
