import { dataEngine } from '@engines/data';
import { ajaxWrapper } from '../http/ajaxWrapper';

/** Points the HTTP client at the server for this user and language, and hands it to the data engine. */
export function setDataEngineConfigure(serverRoot: string, token: string | undefined, lang: string): void {
  ajaxWrapper.setBaseUrl(serverRoot);
  ajaxWrapper.setToken(token);
  ajaxWrapper.setLang(lang);
  // The host may open the client again in the same process, for another user or language.
  ajaxWrapperCleanCache();
}

/** Forgets every cached answer, for when a failed load suggests that they are out of date. */
export function ajaxWrapperCleanCache(): void {
  ajaxWrapper.clearCache();
  dataEngine.setAjaxWrapper(ajaxWrapper);
  dataEngine.clearCachedData();
}
