/** A person's bank cards and certificates go to their editors and come back; they are saved with the person. */
import type { ExternalPersonRecord } from '@contract/api/accounts';
import type { RecordForm } from '@/components/columns/useRecordForm';
import type { HandBack } from '@/services/navigation';
import { isDefault, type Defaultable } from '../form/cards';

/**
 * These are the record's own field names. The form makes one add button for each, in this order.
 */
export const PERSON_LISTS = ['external_person_accounts', 'external_person_cards'] as const;

export type PersonListName = (typeof PERSON_LISTS)[number];

/** Without an index, a new entry. */
export function openEntry(form: RecordForm<ExternalPersonRecord>, name: PersonListName, card_index?: number): void {
  // The entry to edit is taken from what `finish` returns, so finishing has to come first.
  const person = form.finish();
  // `Root` brings the answer back to the person's form, where `changesOf` merges it.
  const params = { application_column_name: name, card_index, Root: 'ExternalPerson' } as const;
  // A new entry has no index, and its editor gets no `card_obj`.
  const at = <Entry>(list: Entry[] = []) => (card_index === undefined ? undefined : list[card_index]);
  if (name === 'external_person_cards')
    form.navigator.push('MeCertificateEdit', { ...params, card_obj: at(person[name]) });
  else
    form.navigator.push('BankAccountDetail', {
      ...params,
      edit_type: 'external_person_account',
      card_obj: at(person[name]),
    });
}

function withEntry<Entry extends Defaultable>(list: Entry[] = [], edited: Entry, index?: number): Entry[] {
  // With two entries held, index 1 replaces the second one, while index 2 or none at all appends.
  const isKnown = index !== undefined && index < list.length;
  const all = isKnown ? list.map((held, place) => (place === index ? edited : held)) : [...list, edited];
  // A list that has entries never leaves here without a default: if none is marked, the first
  // becomes it. The first card entered is thus the default even if its editor didn't mark it.
  return all.some(isDefault) ? all : all.map((held, place) => (place === 0 ? { ...held, primary_flag: 'Y' } : held));
}

/** What an editor's answer changes of the person. */
export function changesOf(person: ExternalPersonRecord, answer: HandBack<'ExternalPerson'>): ExternalPersonRecord {
  const { accountInfo, current_certificate, card_index } = answer;
  if (accountInfo)
    return { external_person_accounts: withEntry(person.external_person_accounts, accountInfo, card_index) };
  // An answer with neither kind of entry changes nothing.
  if (!current_certificate) return {};
  return { external_person_cards: withEntry(person.external_person_cards, current_certificate, card_index) };
}
