/*
 * Flattens the grouped application list in a service's answer into catalogue entries. An
 * application stays if its key is text and has a catalogue kind for this user. Without a title or
 * name it shows its key, and without a category its group's title.
 */
import type { ApplicationList } from '@contract/api/home';
import { asRecords, memberOf } from '@/common/json';
import { catalogKindOf } from '@/services/applications/keys';
import type { CatalogEntry } from './EntryRefDirectory';

const cut = (text: unknown) => (typeof text === 'string' ? text.slice(0, 160) : undefined);

type Group = NonNullable<ApplicationList['allApps']>[number];

/** The pages that the chat may open, out of the company's applications. */
export function normalizeCatalogResponse(answer: unknown, { agentFlag }: { agentFlag: boolean }): CatalogEntry[] {
  const body = memberOf(answer, 'data');
  // The list may sit at the top, under data or under data.data.
  const groups = [answer, body, memberOf(body, 'data')]
    .map((holder) => memberOf(holder, 'allApps'))
    .find(Array.isArray);
  return asRecords<Group>(groups).flatMap((group) =>
    asRecords(group.list).flatMap(({ key_value: keyValue, title, name, category }) =>
      typeof keyValue === 'string' && catalogKindOf(keyValue, agentFlag)
        ? [{ keyValue, title: cut(title || name) || keyValue, category: cut(category || group.title) }]
        : [],
    ),
  );
}
