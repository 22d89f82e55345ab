import { createTranslationSet } from './TranslationSet';

export { getValidLang, type Language, type TextKey } from './tables';
export { fillTemplate } from './template';
export type { TranslationSet } from './TranslationSet';

/**
 * The texts of the whole client. Start-up sets the language after the modules have loaded,
 * so look texts up when they are needed, never into a module-level constant.
 */
export const translations = createTranslationSet();

/** The privacy-consent screen's own set: its language switch leaves every other screen alone. */
export const backupTranslations = createTranslationSet();

/** The text of a key in the user's language: `t('button.save')`, `t('Approver.withSuffix', { createdByName })`. */
export const t = translations.get;

/** The text of a key built from a server code, or undefined, so that the caller can show the code instead. */
export const findText = translations.find;
