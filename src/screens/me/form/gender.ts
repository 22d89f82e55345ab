/*
 * Keeps the gender codes with their label keys in one table, so that the text shown and the
 * choices offered agree; a code outside it shows as empty text.
 */
import type { Choices } from '@/components/UIComponent/sheets/ChoiceSheet';
import { t } from '@/i18n';

const GENDERS = [
  ['F', 'MeInfo.Detail.Female'],
  ['M', 'MeInfo.Detail.Male'],
] as const;

export function genderText(gender: unknown): string {
  const key = GENDERS.find(([code]) => code === gender)?.[1];
  return key ? t(key) : '';
}

/** For `showActionSheet`. */
export function genderChoices(choose: (gender: string) => void): Choices {
  return { options: GENDERS.map(([code, key]) => ({ name: t(key), onPress: () => choose(code) })) };
}
