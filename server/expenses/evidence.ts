/** What reaches the company from outside and backs a cost: orders, card and bank transactions, recorded trips. */
import type { Asker } from '../documents/access';
import { maySee } from '../documents/access';
import type { Held, State } from '../state';
import { summaryOf } from '../trips/trip';

export function findTrip({ evidence }: State, id: unknown) {
  const trip = evidence.trips.find((known) => known.id === id);
  return trip && summaryOf(trip);
}

export const heldBy = <Item>({ userId }: Asker, records: readonly Held<Item>[]) =>
  records.filter(({ user_id }) => user_id === userId);

export const boundTo = <Item>(expenseId: number | undefined, records: readonly Held<Item>[]) =>
  records.filter(({ expense_id }) => expense_id !== undefined && expense_id === expenseId);

/** Its holder sees a record, and so does whoever may see a document whose line names it under `field`. */
export function inSight<Item>(asker: Asker, record: Held<Item> | undefined, field: string, id: number) {
  if (!record || record.user_id === asker.userId) return record;
  const isNamed = [...asker.state.documents.values()].some(
    (document) => document.content.claim_line?.some((line) => line[field] === id) && maySee(asker, document),
  );
  return isNamed ? record : undefined;
}
