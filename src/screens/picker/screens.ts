import type { Screens } from '@/services/navigation';

export const pickerScreens: Screens = {};
