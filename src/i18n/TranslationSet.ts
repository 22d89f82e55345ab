import { DEFAULT_LANGUAGE, isTextKey, tables, type Language, type TextKey } from './tables';
import { fillPositions, fillTemplate } from './template';

/** The five tables, read in one current language. */
export interface TranslationSet {
  /** The text of a key; `values` fill its "${name}" placeholders. */
  get: (key: TextKey, values?: object) => string;
  /** The text of a key built at run time from a server code, or undefined when there is none. */
  find: (key: string) => string | undefined;
  setLanguage: (language: Language) => void;
  getLanguage: () => Language;
  /** Fills the "{0}", "{1}"… of a text that was already looked up. */
  formatString: (template: string, ...values: (string | number)[]) => string;
}

export function createTranslationSet(): TranslationSet {
  let current = DEFAULT_LANGUAGE;
  return {
    get: (key, values) => (values ? fillTemplate(tables[current][key], values) : tables[current][key]),
    find: (key) => (isTextKey(key) ? tables[current][key] : undefined),
    setLanguage: (language) => {
      current = language;
    },
    getLanguage: () => current,
    formatString: (template, ...values) => fillPositions(template, values),
  };
}
