/*
 * Asks for the users and display texts that a list of expense records refers to. It returns
 * nothing, so callers don't wait, and failures go to the shared handler.
 */
import type { ExpenseRecord } from '@contract/expense';
import { codedIds } from '@/common/columns/keys';
import { formatReceipts } from '@/components/UIComponent/expense/receipts';
import { fetchDisplayTexts, fetchUsers } from '@/services/document/lookups';
import { showFailureOf } from '@/services/failures';

/** Asks for the users and cities that the cards name and the store lacks. */
export function fetchNamesOf(records: readonly ExpenseRecord[]): void {
  // The two requests are separate, so a failure of one doesn't hold up the other.
  showFailureOf(fetchUsers(records.flatMap((record) => [record.submit_user, record.created_by, record.charge_user])));
  showFailureOf(
    fetchDisplayTexts(
      records.flatMap((record) => [
        ...codedIds('city', [record.destination_city, record.destination_city_to]),
        ...codedIds('user', [
          record.submit_user,
          ...formatReceipts(record.receipts).map(({ submit_user }) => submit_user),
        ]),
      ]),
    ),
  );
}
