/*
 * Compares the five language tables with the English one, whose keys and placeholders are the
 * measure. The checks collect offending keys and expect an empty list, so a failure names the keys
 * to mend.
 */
import { describe, expect, it } from 'vitest';
import { isTextKey, tables, type Language, type TextKey } from './tables';

const english = tables.en_US;
const keys = Object.keys(english).filter(isTextKey);

/**
 * The dollar sign is optional, so this finds both "${name}" and "{0}".
 */
const PLACEHOLDER = /\$?\{[^{}]*\}/g;
const CJK = /[\p{Script=Han}\p{Script=Hiragana}\p{Script=Katakana}]/u;
const ASCII_PUNCTUATION = '!"#$%&\'()*+,-./:;<=>?@[\\]^_`{|}~';

const NAMES = ['WeChat', 'WeChat Pay', 'Alipay', 'Didi'];

/** Latin texts that rightly stand in a table other than the English one. */
const KEPT_LATIN: Partial<Record<Language, string[]>> = {
  ja_JP: [...NAMES, 'From: ', 'To: ', 'Auto', 'Manual'],
  es_ES: [...NAMES, 'No', 'Manual', 'Total', 'Taxi', 'Hotel', 'Shenzhen', 'Yunnan'],
};

/** These titles keep their official Chinese names in English too. */
const CHINESE_IN_ENGLISH: TextKey[] = [
  'claim.action.blue_invoice',
  'claim.action.red_confirm',
  'claim.action.red_invoice',
];

/**
 * The punctuation list contains "{|}", which would pass for a placeholder, so it is removed first.
 * Sorting lets a translation reorder its placeholders, but a changed name or number of them shows.
 */
function placeholdersOf(text: string): string {
  return (text.replace(ASCII_PUNCTUATION, '').match(PLACEHOLDER) ?? []).sort().join();
}

function isUntranslated(language: Language, key: TextKey): boolean {
  const text = tables[language][key];
  if (language === 'en_US') return CJK.test(text) && !CHINESE_IN_ENGLISH.includes(key);
  if (language === 'es_ES' && CJK.test(text)) return true;

  // Names inside placeholders are Latin in every language, so they are taken out first:
  // "${name}を入力" leaves no Latin letters.
  const hasLatinWords = /[a-z]/i.test(text.replace(PLACEHOLDER, ''));
  if (!hasLatinWords || KEPT_LATIN[language]?.includes(text)) return false;
  // Spanish shares its script with English, so only an identical text gives it away. In the other
  // tables Latin words may stand beside CJK ones, as in "AIアシスタント", but not alone.
  return language === 'es_ES' ? text === english[key] : !CJK.test(text);
}

describe.each<Language>(['en_US', 'zh_CN', 'ja_JP', 'zh_TW', 'es_ES'])('the %s table', (language) => {
  const table = tables[language];

  it('has one line of text for every key, and no other keys', () => {
    expect(Object.keys(table).sort()).toEqual(keys.toSorted());
    expect(keys.filter((key) => table[key].trim() === '' || /[\n\t]/.test(table[key]))).toEqual([]);
  });

  it('carries the placeholders of the English texts', () => {
    expect(keys.filter((key) => placeholdersOf(table[key]) !== placeholdersOf(english[key]))).toEqual([]);
  });

  it('leaves nothing untranslated', () => {
    expect(keys.filter((key) => isUntranslated(language, key))).toEqual([]);
  });

  it.each<TextKey[]>([
    ['MeInfo.Detail.Male', 'MeInfo.Detail.Female'],
    ['claim.CopyDocument', 'claim.UserInterfaceSetting', 'claim.ViewDocumentFile', 'claim.MailDocumentToMe'],
  ])('tells %s apart from the other entries of its menu', (...menu) => {
    // A set drops duplicates, so two entries with the same text make it smaller than the menu.
    expect(new Set(menu.map((key) => table[key])).size).toBe(menu.length);
  });

  it('lists every special character that a password may use', () => {
    // The characters must close the text, in this order, with nothing after them.
    expect(table['MePassword.Rule.SpecialCharacter'].slice(-ASCII_PUNCTUATION.length)).toBe(ASCII_PUNCTUATION);
  });
});
