import { withQuery } from '@/services/addresses';

/** The address of a company page that signs the user in. It carries the token: never log, show or report it. */
export function signedInAddress(
  address: string,
  { token, lang, api_server }: Record<'token' | 'lang' | 'api_server', string>,
): string {
  return withQuery(address, {
    access_token: token,
    locale: lang,
    api_server: api_server.replace(/\/$/, '') || undefined,
  });
}
