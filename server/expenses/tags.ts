/** The tags that a person puts on their expenses. Everybody starts with the company's. */
import type { ExpenseGroup } from '@contract/api/expenses';
import { expenseGroups } from '../company/receiptTypes';
import type { Asker } from '../documents/access';
import type { Caller } from '../http/call';
import type { Fields } from '../http/input';
import { idsOf, numberOf, textOf } from '../http/input';
import { badRequest, forbidden, notFound } from '../http/refusal';
import { findExpenses } from './holding';

const isActive = ({ enabled_flag }: ExpenseGroup) => enabled_flag === 'Y';

export function tagsOf({ state, userId, language }: Asker & Pick<Caller, 'language'>): ExpenseGroup[] {
  const changed = state.tags.get(userId) ?? [];
  // Later entries with the same id win, so a person's changes override the company's tags. A Map
  // keeps the place of the first entry, so a renamed tag does not move in the list.
  return [...new Map([...expenseGroups[language], ...changed].map((tag) => [tag.id, tag])).values()];
}

export const activeTags = (...asker: Parameters<typeof tagsOf>) => tagsOf(...asker).filter(isActive);

function keep({ state, userId }: Asker, tag: ExpenseGroup): void {
  // Changes are appended and nothing is edited in place; for one id, `tagsOf` lets the latest
  // count. The company's own tags stay untouched for everybody else.
  state.tags.set(userId, [...(state.tags.get(userId) ?? []), tag]);
}

function freeName(caller: Caller, text: unknown, ownId?: number): string {
  const name = textOf(text).trim();
  if (!name) throw badRequest('A tag needs a name.', '请输入标签名称。');
  // Only active tags block a name, so that of a switched-off tag can be used again. `ownId` lets a
  // tag keep its present name.
  if (activeTags(caller).some((tag) => tag.name === name && tag.id !== ownId)) {
    throw badRequest('There is a tag of this name already.', '已有同名标签。');
  }
  return name;
}

export function addTag(caller: Caller, name: unknown): void {
  keep(caller, { name: freeName(caller, name), id: caller.state.newId('other'), enabled_flag: 'Y' });
}

export function changeTag(caller: Caller, { group_id, group_name, enabled_flag }: Fields): void {
  const tag = tagsOf(caller).find(({ id }) => id === numberOf(group_id));
  if (!tag) throw notFound();
  // Switching a tag off needs no name and skips the check of it. Any other change goes through
  // `freeName` and leaves the tag's flag as it was.
  keep(
    caller,
    enabled_flag === 'N' ? { ...tag, enabled_flag } : { ...tag, name: freeName(caller, group_name, tag.id) },
  );
}

/** All of them or none. */
export function tagExpenses(caller: Caller, entries: readonly Fields[]): void {
  const known = tagsOf(caller).map(({ id }) => id);
  // Every record is looked up before any is changed, so an unknown id in the last entry still
  // stops the first.
  const changes = entries.flatMap(({ expense_id, group_id }) =>
    findExpenses(caller, expense_id).map((expense) => ({ expense, groups: idsOf(group_id) })),
  );
  if (
    changes.some(({ expense, groups }) => expense.holder !== caller.userId || groups.some((id) => !known.includes(id)))
  ) {
    throw forbidden();
  }
  // The list replaces the former tags and does not add to them. If a record comes in two entries,
  // the later one stands.
  for (const { expense, groups } of changes) expense.groups = groups;
}
