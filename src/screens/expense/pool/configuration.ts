/** What the pool needs of the company's setup, of which the home screen has usually loaded a part. */
import { ignoreFailure } from '@/common/promises';
import { getExpenseImportType } from '@/services/api/expenses';
import { commonNeeds, loadMissing } from '@/services/setup/loadMissing';
import { store } from '@/store';
import { updateExpenseImportTypeAction } from '@/store/actions';

/** The entrances of both pools are kept, and each pool picks its own. */
const loadEntrances = async () => updateExpenseImportTypeAction(await getExpenseImportType());

/** A failure shows nothing: a list asks again for what it can't do without. */
export async function loadMissingConfiguration(): Promise<void> {
  await loadMissing([
    ...commonNeeds(
      'accumulation_type',
      'pay_method',
      'expense_source',
      'order_source',
      'order_source_logo',
      'receipt_type',
    ),
    ...commonNeeds('menu_user', 'profile', 'invoice_type', 'global_header_types', 'expense_group'),
    [store.getState().expenseReceiptConfigReducer.expense_import_type, loadEntrances],
  ]).catch(ignoreFailure);
}
