/*
 * Spreads the host's launch props over the app at each opening. The props are resolved once, and
 * that one result feeds the launch storage, the store, the translations, the date picker and the
 * data engine, so they all start from the same values.
 */
import type { LaunchProps } from '@contract/host';
import { beginOpening } from '@/common/opening';
import { setupDatePickerLocale } from '@/components/UIComponent/calendar/locale';
import { backupTranslations, getValidLang, translations } from '@/i18n';
import { setDataEngineConfigure } from '@/services/engine';
import { resolveLaunch, storeLaunchValues } from '@/services/launch';
import { store } from '@/store';
import {
  updateApiServerAction,
  updateBaseUrlAction,
  updateLocaleAction,
  updateThemeAction,
  updateTokenAction,
} from '@/store/actions';

/** Forgets the opening before, and puts each launch value where it belongs. */
export function startUp(props: LaunchProps): void {
  beginOpening();
  const launch = resolveLaunch(props);
  storeLaunchValues(launch);

  store.dispatch(updateThemeAction(launch.theme));
  store.dispatch(updateTokenAction(launch.token));
  store.dispatch(updateApiServerAction(launch.api_server));
  store.dispatch(updateLocaleAction(launch.lang));
  store.dispatch(updateBaseUrlAction(launch.base_url));

  // Translations get the language through getValidLang, while the store, the date picker and the
  // engine receive it as launched.
  translations.setLanguage(getValidLang(launch.lang));
  backupTranslations.setLanguage(getValidLang(launch.lang));
  setupDatePickerLocale(launch.lang);

  // The engine is given its own copy of server, token and language, apart from the store's.
  setDataEngineConfigure(launch.api_server, launch.token, launch.lang);
}
