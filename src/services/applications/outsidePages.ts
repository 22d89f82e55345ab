/** The ways to pages of other services. Failed requests pass on to the caller. */
import { Platform } from 'react-native';
import type { Application, Banner } from '@contract/api/home';
import { getFormRequestSource } from '@/common/formPage';
import { asNumber, asText } from '@/common/json';
import { t } from '@/i18n';
import { joinAddress } from '@/services/addresses';
import { getTmcSSOUrl } from '@/services/api/booking';
import { agreesToLeave, fetchExternalPage } from '@/services/externalPage';
import { _HandleHud_, withBusy } from '@/services/host/hud';
import { openInHostPage } from '@/services/host/links';
import { readLaunchValues } from '@/services/launch';
import type { Navigator } from '@/services/navigation';
import { pageOfSignOn } from '@/services/signOn';
import { signedInAddress } from './signedInAddress';

export async function openBookingPlatform(navigator: Navigator, application: Application): Promise<void> {
  const { title, destination, source, plat } = application;
  // Empty texts are passed as undefined. `plat` may be text or a number, and text is left as it
  // is.
  const { data: reply } = await getTmcSSOUrl(
    asText(destination) || undefined,
    asText(source) || undefined,
    Platform.OS === 'ios' ? 'iOS' : 'android',
    typeof plat === 'string' ? plat : asNumber(plat),
  );
  // Without a `sso_type` there is no page, even if the request itself succeeded.
  const page = reply?.data?.sso_type && pageOfSignOn(reply.data);
  // The server's own message comes before the general one.
  if (!page) return _HandleHud_('error', reply?.resMsg || t('HUD.ServerError'));
  // The user is asked only once there is a page to go to. A refusal ends it silently.
  if (!(await agreesToLeave(title))) return;
  navigator.push('WebView', { source: page, title, incognito: false });
}

/** The server resolves the link, and may add what signs the user in there. */
export async function openExternalUrl(navigator: Navigator, link: string, title?: string): Promise<void> {
  // The link is resolved before the user is asked, so a failed request rejects without a question.
  const source = await withBusy(fetchExternalPage(link));
  if (await agreesToLeave(title)) navigator.push('WebView', { source, title });
}

export async function openReport(navigator: Navigator, resource_id: string, title?: string): Promise<void> {
  // An application without a resource opens nothing, and the launch values aren't read.
  if (!resource_id) return;
  const { api_server, token } = await readLaunchValues('api_server', 'token');
  const fields = { access_token: token, resource_id, time_stamp: new Date().toString() };
  const source = getFormRequestSource(joinAddress(api_server, 'productapi/smartbi/resource'), fields);
  navigator.push('WebView', { source, title });
}

export async function openBanner(navigator: Navigator, banner: Banner): Promise<void> {
  // An address of blanks counts as none.
  const url = banner.url?.trim();
  if (!url) return;
  // Banners of other types open as they are, with neither token nor language added.
  if (banner.type !== 'URL-auth') return navigator.push('WebView', { source: { uri: url } });
  // `signedInAddress` decides by the host whether the token goes along. The language is added
  // either way.
  const uri = signedInAddress(url, await readLaunchValues('api_server', 'lang', 'token'));
  // On Android the host shows the page, so no screen is pushed there.
  if (Platform.OS === 'android') openInHostPage('banner_link', uri);
  else navigator.push('WebView', { source: { uri } });
}
