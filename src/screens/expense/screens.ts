import type { Screens } from '@/services/navigation';

export const expenseScreens: Screens = {};
