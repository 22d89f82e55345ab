/** Booking for the whole claim on a travel platform, and looking up its orders there. */
import type { PlatformItem } from '@contract/api/booking';
import { oneAtATime } from '@/common/promises';
import { chooseAmong } from '@/components/UIComponent/sheets/chooseAmong';
import { t } from '@/i18n';
import { _HandleError_ } from '@/services/alerts';
import { settle } from '@/services/document/editing';
import { fetchPlatformPage, hasPlatformPage } from '@/services/signOn';
import { getOfferedPlatform, getPlatformItems } from '../facts/booking';
import { isClaimChangable } from '../facts/rights';
import type { ClaimScreen } from '../screen/types';
import { saveAndStay } from '../submit/actUpload';

/** The platform reads the claim from the server, so what can still be changed is saved first. */
const openPlatform = oneAtATime(async (screen: ClaimScreen, item: PlatformItem) => {
  // Looked up at the tap, not when the list was built; without an offered platform the tap does
  // nothing.
  const type = getOfferedPlatform(screen);
  if (!type) return;
  if (!hasPlatformPage(item)) return _HandleError_(t('MSG.NoAvailableData'));
  // A claim that can't be changed goes straight on. Otherwise both steps must answer yes, and
  // saving starts after the edits have settled; if either fails, the platform is not opened.
  if (isClaimChangable(screen) && !((await settle()) && (await saveAndStay(screen)))) return;
  const { claim, name, navigator } = screen;
  // The claim was read after the save, so these values are the ones the save left behind.
  const source = await fetchPlatformPage(type, item, {
    header_id: claim.header_id,
    dep_city: claim['destination_city'],
    arr_city: claim['destination_city_to'],
    start_date: claim.start_datetime,
    end_date: claim.end_datetime,
  });
  // The fetch takes time. If the user has moved on meanwhile, the page is not pushed over the
  // other screen.
  if (navigator.isFocused()) navigator.push('WebView', { source, title: item.title, Root: name });
});

export function showPlatformBookQuery(screen: ClaimScreen): unknown {
  const choices = getPlatformItems(screen, 'header').map((item) => ({
    name: item.title ?? '',
    onPress: () => openPlatform(screen, item),
  }));
  return chooseAmong(screen.modal, choices);
}
