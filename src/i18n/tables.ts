import { en_US } from './en_US';
import { es_ES } from './es_ES';
import { ja_JP } from './ja_JP';
import { zh_CN } from './zh_CN';
import { zh_TW } from './zh_TW';

/** The English table says which keys exist, so a misspelt or untranslated key fails the build. */
export type TextKey = keyof typeof en_US;

export type TranslationTable = Readonly<Record<TextKey, string>>;

export const tables = { en_US, zh_CN, ja_JP, zh_TW, es_ES } satisfies Record<string, TranslationTable>;

export type Language = keyof typeof tables;

export const DEFAULT_LANGUAGE: Language = 'zh_CN';

function isLanguage(value: unknown): value is Language {
  return typeof value === 'string' && Object.hasOwn(tables, value);
}

export function isTextKey(key: string): key is TextKey {
  return Object.hasOwn(en_US, key);
}

/** The value itself when it is exactly one of our language codes, else simplified Chinese. */
export function getValidLang(value: unknown): Language {
  return isLanguage(value) ? value : DEFAULT_LANGUAGE;
}
