import type { Screens } from '@/services/navigation';
import { ClaimItemizeManagerScreen } from './allocation/ClaimItemizeManagerScreen';
import { ExpenseImportQuickLook } from './quickLook/ExpenseImportQuickLook';

export const expenseScreens: Screens = {
  ExpenseItemize: ClaimItemizeManagerScreen,
  LinkExpenseItemize: ClaimItemizeManagerScreen,
  ExpenseImportQuickLook,
};
