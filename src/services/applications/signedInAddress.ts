import { mayCarryToken, withQuery } from '@/services/addresses';
import { store } from '@/store';

/** The address of a company page that signs the user in. It may carry the token: never log, show or report it. */
export function signedInAddress(
  address: string,
  { token, lang, api_server }: Record<'token' | 'lang' | 'api_server', string>,
): string {
  return withQuery(address, {
    access_token: mayCarryToken(address, [api_server, store.getState().baseDataReducer.base_url]) ? token : undefined,
    locale: lang,
    api_server: api_server.replace(/\/$/, '') || undefined,
  });
}
