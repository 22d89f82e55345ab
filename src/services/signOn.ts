/** Into a partner platform, signed in by the server. */
import { Platform } from 'react-native';
import type { PlatformItem, PlatformRequest, SignOnPage } from '@contract/api/booking';
import type { Maybe } from '@contract/base';
import type { PlatformType } from '@/common/claim/booking';
import { isNonEmptyText } from '@/common/json';
import { t } from '@/i18n';
import { fetchLineBookLink, fetchLineQueryLink } from './api/booking';
import { pageAt, type ExternalPage } from './externalPage';
import { withBusy } from './host/hud';

/** None when the answer leads nowhere. */
export function pageOfSignOn(signOn: Maybe<SignOnPage>): ExternalPage | undefined {
  const { sso_type, url, data } = signOn ?? {};
  return isNonEmptyText(url) ? pageAt(url, sso_type, data) : undefined;
}

/** A comparison of prices has no page of its own. */
export const hasPlatformPage = ({ source }: PlatformItem) => source !== 'compare';

type Journey = Omit<PlatformRequest, 'platform' | 'equipment' | 'client' | 'destination'>;

/** Rejects when the sign-on is refused or leads nowhere. */
export async function fetchPlatformPage(
  type: PlatformType,
  { source: platform, destination }: PlatformItem,
  { header_id, line_id, ...places }: Journey,
): Promise<ExternalPage> {
  const equipment = Platform.OS === 'ios' ? 'iOS' : 'Android';
  const request = { platform, equipment, client: equipment, destination, ...places };
  const { data: reply } = await withBusy(
    type === 'book' ? fetchLineBookLink({ header_id, line_id, ...request }) : fetchLineQueryLink(request),
  );
  const page = pageOfSignOn(reply?.data);
  if (!page) throw new Error(reply?.resMsg || t('HUD.ServerError'));
  return page;
}
