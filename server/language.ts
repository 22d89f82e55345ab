export type Language = 'en' | 'zh';

/** Picks the English or the Chinese wording of a name. */
export type Say = (english: string, chinese: string) => string;

export const sayIn: Record<Language, Say> = {
  en: (english) => english,
  zh: (_english, chinese) => chinese,
};

export type Bilingual<T> = Record<Language, T>;

/** Lets something be described once, with its names side by side, and served in either language. */
export function bilingual<T>(describe: (say: Say, language: Language) => T): Bilingual<T> {
  return { en: describe(sayIn.en, 'en'), zh: describe(sayIn.zh, 'zh') };
}

export function languageOf(locale: string | undefined): Language {
  return locale?.toLowerCase().startsWith('zh') ? 'zh' : 'en';
}
