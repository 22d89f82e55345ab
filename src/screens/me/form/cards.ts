/** What the cards of bank accounts and certificates share, the user's own and an external person's. */
import type { Flag } from '@contract/base';
import { isYes, memberOf } from '@/common/json';
import { SystemTheme } from '@/common/theme';
import type { CardAction, ClaimHeaderContainerProps } from '@/components/UIComponent/kit/documentCard';
import { t } from '@/i18n';

export interface Defaultable {
  primary_flag?: Flag;
}

export const isDefault = ({ primary_flag }: Defaultable) => isYes(primary_flag);

/** Only the entry at `index` is the default; with -1 none is. */
export function withDefaultAt<Entry extends Defaultable>(list: readonly Entry[], index: number): Entry[] {
  return list.map((entry, place) => ({ ...entry, primary_flag: place === index ? 'Y' : 'N' }));
}

/** The first default stays the only one; a list without any gets its first entry. */
export function withOneDefault<Entry extends Defaultable>(list: readonly Entry[]): Entry[] {
  const chosen = Math.max(list.findIndex(isDefault), 0);
  return list.map((entry, index) =>
    isDefault(entry) === (index === chosen) ? entry : { ...entry, primary_flag: index === chosen ? 'Y' : 'N' },
  );
}

export function cardStatus(statusValue: string): ClaimHeaderContainerProps['statusInfo'] {
  return { statusValue, statusColor: SystemTheme.status_identifier.pending };
}

/** The record owns it, and the list decides which of its entries is the default. */
const NOT_ENTERED = ['user_id', 'primary_flag'];
const contentOf = (value: unknown) => JSON.stringify(value || null);

/** The list with a new entry at its end, unless it holds the same one already: a second try must not add it twice. */
function withNewEntry<Entry extends Defaultable>(list: readonly Entry[], entry: Entry): Entry[] {
  const entered = Object.entries(entry).filter(([name]) => !NOT_ENTERED.includes(name));
  const isHeld = list.some((held) =>
    entered.every(([name, value]) => contentOf(memberOf(held, name)) === contentOf(value)),
  );
  return isHeld ? [...list] : [...list, entry];
}

/** The list with this entry in its place, or at the end when it is new. */
export function withEntry<Entry extends Defaultable>(list: readonly Entry[], edited: Entry, id: keyof Entry): Entry[] {
  return edited[id] ? list.map((held) => (held[id] === edited[id] ? edited : held)) : withNewEntry(list, edited);
}

/** Nothing for the entry that is the default already. */
export function setDefaultAction(entry: Defaultable, cardId: string, onPress: () => unknown): CardAction[] {
  return isDefault(entry) ? [] : [{ name: t('button.setDefault'), testID: `${cardId}_SET_DEFAULT`, onPress }];
}
