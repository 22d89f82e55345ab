/*
 * Checks how a language code is validated, how a key finds its text and how templates are filled.
 * The translation sets live as long as the module and keep their language from one test to the
 * next, so a test that depends on a language sets it first.
 */
import { describe, expect, it } from 'vitest';
import { backupTranslations, fillTemplate, findText, getValidLang, t, translations, type Language } from '.';

describe('getValidLang', () => {
  it('keeps one of our codes', () => {
    expect(getValidLang('zh_TW')).toBe('zh_TW');
  });

  // "constructor" is inherited by every plain object, so a bare `in` check on the tables would
  // accept it. "en_us" shows that case counts.
  it.each(['en_GB', 'en_us', '', 'constructor', undefined])('gives simplified Chinese for %j', (value) => {
    expect(getValidLang(value)).toBe('zh_CN');
  });
});

describe('looking up', () => {
  it("leaves the client's language alone when the privacy screen switches its own", () => {
    translations.setLanguage('es_ES');
    backupTranslations.setLanguage('en_US');
    expect([translations.getLanguage(), t('button.cancel')]).toEqual(['es_ES', 'Cancelar']);
    expect(backupTranslations.get('button.cancel')).toBe('Cancel');
  });

  it('gives no text for a code that no table knows', () => {
    translations.setLanguage('en_US');
    expect(findText('workflow.approved')).toBe('Approved');
    expect(findText('workflow.escalated')).toBeUndefined();
    // Another inherited name: it must not come back as a function in place of a text.
    expect(findText('toString')).toBeUndefined();
  });

  it.each<[Language, string]>([
    ['en_US', 'March 05,2023'],
    ['zh_CN', '2023年3月05日'],
    ['es_ES', '05 de marzo de 2023'],
  ])('puts the values of a template in the order of %s', (language, expected) => {
    translations.setLanguage(language);
    expect(t('Day.fullDate', { year: 2023, month: t('Day.Month.3'), day: '05' })).toBe(expected);
  });
});

describe('templates', () => {
  // The count 0 must show although it is falsy. An inserted "${b} $&" stays as it is: values are
  // neither filled again nor read as replacement patterns. Expressions and inherited names give
  // nothing.
  it.each<[string, object, string]>([
    ['${obj.length} added', ['Ann', 'Bo', 'Cy'], '3 added'],
    ['${ count } left', { count: 0 }, '0 left'],
    ['a-${type}-b', {}, 'a--b'],
    ['${a} ${b}', { a: '${b} $&', b: 'x' }, '${b} $& x'],
    ['${1 + 1}${constructor.name}', {}, ''],
  ])('fills %s', (template, values, expected) => {
    expect(fillTemplate(template, values)).toBe(expected);
  });

  it('fills numbered places by their number', () => {
    expect(translations.formatString('{1} of {0}', '1.2 km', 0)).toBe('0 of 1.2 km');
  });
});
